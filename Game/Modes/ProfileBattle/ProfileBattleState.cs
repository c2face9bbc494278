namespace Game.Modes;

/// <summary>
/// The player's battles against the fleets that defend other players' profiles. They are fought for nothing but the fight.
/// </summary>
public sealed class ProfileBattleState
{
    private PlayerProfileInfo? m_playerProfileInfo;

    public static ProfileBattleState? Instance => PlayerData.WorkingCopy?.ProfileBattleState;

    /// <summary>Whether the player has ever edited the own defence fleet.</summary>
    [Member(1), Key("profile_defense_fleet_dirty")] public bool ProfileDefenseFleetDirty { get; set; }

    /// <summary>The fleet to fight.</summary>
    public HeroInstanceDeck? OpponentDeck { get; private set; }

    public int LastOpponentId => m_playerProfileInfo?.ClientId ?? SharedConsts.INVALID_CLIENT_ID;

    public static void Initialize() => BattleCore.Modes[BattleType.ProfileDefense] = new BattleMode();

    public void SetupOpponent(PlayerProfileInfo opponent)
    {
        m_playerProfileInfo = opponent;
        OpponentDeck = opponent.ProfileDefenseDeck;
    }

    /// <summary>The record is committed also when the battle can't be entered, since the fleet has been arranged.</summary>
    public bool TryStartBattle()
    {
        if (m_playerProfileInfo is not { } opponent)
            return false;

        bool isEntered = BattleCore.Enter(
            BattleCore.CreateAgressor(HeroDeckType.PlayerProfileDefenseBattle),
            [PlayerFleets.CreateSide(opponent.Name ?? "", BattleSide.Defender, OpponentDeck)],
            BattleType.ProfileDefense,
            enemyProfileInfo: new PvpEnemyProfileInfo(opponent));
        DataSync.CommitAll();
        return isEntered;
    }

    public void ProcessBattleResult(BattleResult result) => GameEventManager.SendEvent(new ProfileBattleEvent(result.EndType));

    public void MarkDefenseFleetAsDirty() => ProfileDefenseFleetDirty = true;

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ProfileBattleLook();

        public BattleReward? GetReward(BattleResult result) => null;

        public void ProcessResult(BattleResult result) => Instance?.ProcessBattleResult(result);
    }
}
