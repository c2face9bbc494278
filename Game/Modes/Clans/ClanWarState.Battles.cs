namespace Game.Modes;

// Ships keep their wounds from battle to battle. Those of a battle that never ends count as lost.
public sealed partial class ClanWarState
{
    /// <summary>A battle has been entered, and its result is still to come.</summary>
    public bool IsStarted { get; private set; }

    public static void Init() => BattleCore.Modes[BattleType.ClanWar] = new BattleMode();

    /// <summary>A battle that was cut off never brings a result, and the next stage would wait for it.</summary>
    public void OnRestart() => IsStarted = false;

    /// <summary>The id by which a ship's wounds are kept, whatever form it has taken.</summary>
    public static int GetOriginalUnitId(Unit unit) => Wounds.GetOriginalId(unit);

    public bool StartBattle()
    {
        if (Current != Type.Phase2 || CurrentEnemy is not { Deck: { } fleet } enemy || fleet.IsEmpty())
            return false;

        var defender = new Player("Enemy", BattleSide.Defender);
        List<(UnitInfo Saved, HeroInstance Ship, int Place)> ships =
        [
            .. fleet.FilledPlaces.Where(place => GetSavedEnemyUnit(fleet[place]!.Id) != null)
                .Select(place => (GetSavedEnemyUnit(fleet[place]!.Id)!, fleet[place]!, place)),
        ];

        // An enemy who has lost everything and yet stands must still be beaten.
        bool isAllLost = ships.Count > 0 && ships.TrueForAll(ship => IsLost(ship.Saved));
        foreach ((UnitInfo saved, HeroInstance ship, int place) in ships.Where(ship => isAllLost || !IsLost(ship.Saved)))
        {
            if (isAllLost)
                saved.Health01 = float.Epsilon;
            defender.AddUnit(ship, (BattlePos)place);
        }

        if (!BattleCore.Enter(
            BattleCore.CreateAgressor(HeroDeckType.ClanWar), [defender], BattleType.ClanWar,
                enemyProfileInfo: new PvpEnemyProfileInfo(enemy)))
        {
            return false;
        }

        AllyScoresBeforeBattle = AllyScore;
        EnemyScoresBeforeBattle = EnemyScore;
        IsStarted = true;
        return true;
    }

    /// <summary>Gives the ships of a new battle their wounds, and counts the player's ships as lost until the battle has ended.</summary>
    /// <exception cref="ArgumentException">The battle has begun.</exception>
    public void ApplySavedData(BattleInstance battle)
    {
        if (battle.State != BattleInstanceState.IdleBegin)
            throw new ArgumentException($"Wounds come before the battle, not in its state {battle.State}", nameof(battle));

        // These ships count as lost already when the same battle is fought again.
        if (!IsRestartedByDeveloper)
            Wounds.Restore(battle.Agressor, GetSavedPlayerUnit);
        foreach (Unit ship in battle.Agressor.Units)
            Save(PlayerUnits, ship, level: 1, health: 0, shield: 0);
        Wounds.Restore(battle.Defender, GetSavedEnemyUnit);
    }

    /// <summary>The clan has paid the repair.</summary>
    public void FinishRepair() => RemoveSavedUnit(ShipInRepair);

    public void ProcessBattleResults(BattleResult result)
    {
        if (!IsStarted)
            KzLog.Error("ProcessBattleResult: IsStarted == false");
        IsStarted = false;

        if (result.BattleInstance is { } battle)
            SaveWounds(battle, result.EndType == BattleEndType.Victory);
        UpdateDeck();
        if (result.EndType == BattleEndType.Victory)
            Win(result);
        OnInfoReceived(Info);
    }

    private static bool IsLost(UnitInfo saved) => saved.Health01 <= float.Epsilon;

    private static void Save(List<UnitInfo> list, Unit ship, int level, float health, float shield)
    {
        int id = GetOriginalUnitId(ship);
        if (list.Find(known => known.Id == id) is not { } saved)
            list.Add(saved = new UnitInfo { Id = id, Level = level });
        saved.Health01 = health;
        saved.Shield01 = shield;
    }

    private void SaveWounds(BattleInstance battle, bool isWon)
    {
        foreach (Unit ship in battle.Agressor.Units)
        {
            bool isLeft = isWon && !ship.Instance.IsPhantom;
            Save(PlayerUnits, ship, ship.Level, isLeft ? ship.NormalizedHealth : 0, isLeft ? ship.NormalizedShield : 0);
        }

        foreach (Unit ship in battle.Defender.Units)
        {
            if (GetSavedEnemyUnit(GetOriginalUnitId(ship)) is { } saved)
                (saved.Health01, saved.Shield01) = ship.Instance.IsExecutorPhantom ? (0, 0)
                    : (ship.NormalizedHealth, ship.NormalizedShield);
        }
    }

    private void Win(BattleResult result)
    {
        SelectEnemy(EnemyIndex + 1);
        if (result.Reward is { } reward)
        {
            PlayerData.Current.Inventory.AddRange(reward.Items);
            PlayerData.Current.AddExperience(reward.PlayerExperience);
        }

        int count = Enemies?.Count ?? 0;
        InboxManager.AddEvent(new ClanWarKillMessage
        {
            Season = CachedSeason,
            StageNumber = CachedStageNumber,
            EnemyIndex = EnemyIndex - 1,

            // Beating the whole list reports all kills, however short it is.
            Kills = EnemyIndex == count ? ClanWarInfo.OPPONENTS + 1 - count : 1,
        });
        GameCore.Instance?.Session?.InboxManager.ForceSync();
        GameEventManager.SendEvent(new ClanWarBattleEvent(result.EndType));
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ClanWarLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpFleet";

        public void OnInstanceCreated(BattleInstance battle) => Instance?.ApplySavedData(battle);

        public BattleReward GetReward(BattleResult result) => new();

        public void ProcessResult(BattleResult result) => Instance?.ProcessBattleResults(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
