namespace Game.Modes;

// The battle against the boss, which the controller tells of its start and end.
public sealed partial class ImmortalEventBossState : BattleCore.IBattleActionsCallback
{
    private const string BOSS = "Immortal Boss";

    public static void Init() => BattleCore.Modes[BattleType.ImmortalBoss] = new BattleMode();

    /// <summary>The try stays spent when the battle cannot be entered.</summary>
    public bool TryStartBattle()
    {
        if (BossDataStorage == null || TriesLeft <= 0)
            return false;

        TryHandler.TriesSpent++;
        bool isEntered = BattleCore.Enter(
            [BattleCore.CreateAgressor(HeroDeckType.ImmortalEventBoss, new AggressorBuff(this))],
            [TitanState.CreateBoss(BOSS, GetBossUnitId(), BossUnitBattlePos)],
            BattleType.ImmortalBoss,
            enemyProfileInfo: new PveEnemyProfileInfo(),
            cameraAnimatorType: BattleCameraAnimatorType.Foreground,
            battleActions: this);
        DataSync.CommitAll();
        return isEntered;
    }

    public void OnInstanceCreated(BattleInstance battleInstance)
    {
        if (battleInstance.State != BattleInstanceState.IdleBegin)
            throw new ArgumentException($"The battle has begun: {battleInstance.State}", nameof(battleInstance));

        Wounds.Restore(battleInstance.Agressor, GetPlayerUnit);
    }

    /// <summary>A quit pays nothing, and yet the ships have fought.</summary>
    public void ProcessBattleResult(BattleResult result)
    {
        if (result.EndType != BattleEndType.Quit)
        {
            var reward = new TitanBattleReward();
            reward.AddItems(Config.BattleRewards.SelectMany(entry => entry.items));
            result.SetReward(reward);
            PlayerData.Current.Inventory.AddRange(reward.Items);
            int damage = int.CreateSaturating(result.DamageDealtInBattle());
            GameEventManager.SendEvent(new ImmortalEventBossBattleEvent(m_gameplayEvent?.ServerId ?? -1, damage));
        }

        BannedPlayerUnits.AddRange(result.BattleInstance?.Agressor.Units.Select(Wounds.GetOriginalId) ?? []);
        UpdateDeck();
    }

    /// <summary>What the bought levels give the fleet.</summary>
    public sealed class AggressorBuff(ImmortalEventBossState state) : BattleCore.IAggressorBuffSource
    {
        private readonly PlayerBuff? m_buff =
            state.Config.Buffs.ElementAtOrDefault(Math.Min(state.BuffLevel, state.Config.Buffs.Count) - 1)?.Clone();

        public PlayerBuff? GetValue() => m_buff;
    }

    /// <summary>Each event's boss has a state of its own, and the one that entered the battle is told.</summary>
    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ImmortalBossLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpTryForNothing";

        public void OnInstanceCreated(BattleInstance battle) => BattleCore.BattleActions?.OnInstanceCreated(battle);

        public void ProcessResult(BattleResult result) => BattleCore.BattleActions?.ProcessBattleResult(result);
    }
}
