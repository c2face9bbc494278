/*
 * Carries a battle against the titan from the spent life to the reported damage. Start takes the
 * life, remembers the titan and its league in s_fought and enters the battle. BattleMode passes a
 * new instance to ApplySavedData, which sets the titan's remaining durability, and the result to
 * ProcessBattleResult, which pays the player, queues the damage for the server and clears
 * s_fought. Both read s_fought and not the latest poll, so it must be set before the battle is
 * entered.
 */
namespace Game.Modes;

// The battle against the titan.
public sealed partial class TitanState
{
    private const string TITAN = "Titan";

    /// <summary>
    /// The titan as it was when the battle began, and its league: a poll may end in the middle of the battle, and bring another titan or
    /// none.
    /// </summary>
    private static (TitanBattleInfo Info, TitanLeagueInfo? League)? s_fought;

    /// <summary>
    /// The field is static and would otherwise outlive the account whose battle it describes.
    /// </summary>
    static TitanState() => AccountScope.OnEnd(static () => s_fought = null);

    /// <summary>Lets the titan's battles be fought.</summary>
    public static void Init() => BattleCore.Modes[BattleType.Titan] = new BattleMode();

    /// <summary>Spends a life, also when the battle cannot be entered.</summary>
    public bool Start()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        PlayerData player = PlayerData.Current;
        // Both tests come before the first change, so a refusal here costs no life.
        if (TitanStateObserverTask.TitanInfo is not { TitanDescription: not null } info
            || player.Inventory.GetResource(CurrencyType.TitanLife) < 1)
            return false;

        player.Inventory.ReduceResource(CurrencyType.TitanLife, 1, true);
        GameEventManager.SendEvent(new TitanBattleEvent());

        Player fleet = BattleCore.CreateAgressor(HeroDeckType.Titan);
        // Adds just the ships not yet listed: with 1 and 2 banned, a fleet of 2 and 3 adds 3.
        // ToList finishes reading the list before AddRange changes it.
        if (PlayerSession.Config.TitanShipBanEnabled)
            BannedPlayerUnits.AddRange(fleet.Units.Select(ship => ship.Data.Id).Except(BannedPlayerUnits).ToList());
        fleet.Precharge(Config.PlayerActiveCharge01);
        s_fought = (info, TitanStateObserverTask.LeagueConfig);
        bool isEntered = BattleCore.Enter(
            [fleet], [CreateBoss(TITAN, GetTitanId(), TitanBattlePos)], BattleType.Titan, enemyProfileInfo: new PveEnemyProfileInfo());
        // A battle that could not be entered leaves the bought buff for the next try.
        if (isEntered)
            BuffLevel = 0;
        DataSync.CommitAll();
        return isEntered;
    }

    /// <summary>Gives the titan the health that the division has left it.</summary>
    public void ApplySavedData(BattleInstance battleInstance)
    {
        if (s_fought?.Info.TitanDescription is not { } titan)
            return;

        var modifiers = new BattleModifiers { DamageResist = Math.Min(Config.DamageResist, 100) };
        // With a maximum of 1000 and 700 left, each half is 500: health is 500 of 500, shield 200
        // of 500. With 300 left, health is 300 and the shield 0.
        modifiers.SetHealth(titan.CurrentHealth, titan.MaxHealth);
        modifiers.SetShield(titan.CurrentShield, titan.MaxShield);
        battleInstance.Modifiers[(int)BattleSide.Defender] = modifiers;
    }

    /// <summary>Pays the battle, and tells the server what the titan has lost.</summary>
    public void ProcessBattleResult(BattleResult result)
    {
        if (result.BattleInstance?.Defender.GetUnitAt(TitanBattlePos) is not { } titan)
            return;

        var reward = new TitanBattleReward();
        // Without a common reward, the league remembered at the start pays; if there was none,
        // only the event drops below remain.
        if (Config.CommonReward)
        {
            reward.AddItems(Config.BattleReward);
            reward.AddDamageRewards(titan, Config);
        }
        else if (s_fought?.League is { } league)
        {
            reward.AddItems(league.BattleReward);
            reward.AddDamageRewards(titan, league);
        }

        reward.AddItems(GameplayEventHelper.ProcessItemDropEvents(EventActivity.Boss, new ItemBundleData(), isBundleCopied: false)
            .RollDrop(randomOrder: true));
        result.SetReward(reward);
        PlayerData.Current.Inventory.AddRange(reward.Items);
        // The items are already paid at this point; without a remembered titan, the damage report
        // and the events after it are left out.
        if (s_fought?.Info is not { } fought)
            return;

        long damage = titan.DamageReceived + titan.ShieldDamageReceived;
        InboxManager.AddEvent(new TitanDamageMessage { Season = fought.Season, Damage = damage });
        GameCore.Instance?.Session?.InboxManager.ForceSync();
        GameEventManager.SendEvent(new TitanBattleFinishedEvent(damage));
        EventManager.SendBattleStats(result);
        s_fought = null;
    }

    /// <summary>A side with one unit that is the same for everybody.</summary>
    internal static Player CreateBoss(string name, int mobId, BattlePos place)
    {
        var side = new Player(name, BattleSide.Defender);
        // If no mob comes back for the id, the side stays empty.
        if (CreateBoss(mobId) is { } boss)
            side.AddUnit(boss, place);
        return side;
    }

    internal static MobInstance? CreateBoss(int mobId) =>
        MobInstance.Create(mobId, 1, 1, 1, new ProtectionModule(MobStorage.Const.ProtectionModuleId, null, 1, 1), null);

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new TitanLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpTry";

        public void OnInstanceCreated(BattleInstance battle)
        {
            PlayerData.Current.TitanState.ApplySavedData(battle);
            Array.Fill(battle.ExpressionParamsModes, ExpressionParams.Mode.Titan);
        }

        /// <summary>
        /// Null because ProcessBattleResult builds the reward and sets it on the result itself.
        /// </summary>
        public BattleReward? GetReward(BattleResult result) => null;

        public void ProcessResult(BattleResult result) => PlayerData.Current.TitanState.ProcessBattleResult(result);
    }
}
