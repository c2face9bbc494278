namespace Game.Modes;

/// <summary>
/// The destroyer's runs: the player's capital ship alone against a row of waves, a few times a day. A won run makes the next one harder and
/// better paid.
/// </summary>
public sealed partial class DestroyerState : IRestartingSection
{
    private bool m_isInBattle;

    public static DestroyerState? Instance => PlayerData.WorkingCopy?.Destroyer;

    /// <summary>The day's tries are due. They come with the next change of screen, so that they don't disturb a run.</summary>
    [Member(1), Key("restart")] public bool ShouldRestart { get; set; } = true;

    /// <summary>The number of runs won so far.</summary>
    [Member(2), Key("global_wave_level")] public int GlobalWaveLevel { get; set; }

    /// <summary>The best result, counted over all runs won: what the leaderboard shows.</summary>
    [Member(3), Key("max_waves")] public int MaxWavesCompleted { get; set; }

    private static DestroyerStorage.Constants Const => DestroyerStorage.Const;

    public static void Init()
    {
        BattleCore.Modes[BattleType.Destroyer] = new BattleMode();
        DailyLogicTimer.OnDayStartGMT0 -= ResetCurrentPlayer;
        DailyLogicTimer.OnDayStartGMT0 += ResetCurrentPlayer;
    }

    public void OnRestart() => m_isInBattle = false;

    public void OnDailyTimer()
    {
        if (m_isInBattle || GameCore.Instance?.GameState == GameState.Destroyer)
            ShouldRestart = true;
        else
            Restart();
    }

    public void Restart()
    {
        ShouldRestart = false;
        PlayerData.Current.Inventory.SetResource(CurrencyType.DestroyerTry, Const.DailyTriesCount, ignoreCap: true);
    }

    public void CheckAndRestart()
    {
        if (ShouldRestart)
            Restart();
    }

    /// <summary>Enters a run, and only then takes the try for it.</summary>
    public bool Start()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        PlayerData player = PlayerData.Current;
        if (m_isInBattle || player.Inventory.GetResource(CurrencyType.DestroyerTry) < 1
            || player.DestroyerCollection.Get(Const.InitialDestroyerId) is not { } destroyer)
        {
            return false;
        }

        ResetAbilities();
        var agressor = new Player(player.Name, BattleSide.Agressor);
        agressor.AddUnit(destroyer, BattlePos.Front);
        List<List<UnitInfo>> waves = new DestroyerLineups(Const).Generate();

        // Asked before the entry, which counts the battle.
        bool isFirst = !player.InitiatedBattlesMap.ContainsKey(BattleType.Destroyer);
        List<Player> defenders = [];
        if (waves.Count == 0 || !BattleCore.Enter([agressor], defenders, BattleType.Destroyer, enemyProfileInfo: new PveEnemyProfileInfo()))
            return false;

        defenders.AddRange(waves.Select((units, wave) => DestroyerLineups.CreateSide(units, wave, DrawPower(wave, isFirst))));
        player.Inventory.ReduceResource(CurrencyType.DestroyerTry, 1, true);
        DataSync.CommitAll();
        GameEventManager.SendEvent(new DestroyerBattleEvent());
        m_isInBattle = true;
        return true;
    }

    public void ProcessBattleResult(BattleResult result)
    {
        if (!m_isInBattle)
            KzLog.Error("ProcessBattleResult: m_isInBattle == false");
        m_isInBattle = false;

        PlayerData player = PlayerData.Current;
        if (result.Reward is { } reward)
        {
            player.Inventory.AddRange(reward.Items);
            player.AddExperience(reward.PlayerExperience);
        }

        int passed = CountWaves(result) + GlobalWaveLevel * Const.CycleSize;
        if (result.EndType == BattleEndType.Victory)
            GlobalWaveLevel++;
        if (passed > MaxWavesCompleted)
        {
            MaxWavesCompleted = passed;
            PlayerSession.PostScore(LeaderboardType.DestroyerWaves, useShortCheckCycle: true);
        }

        DataSync.CommitAll();
    }

    /// <summary>What a run pays, also a lost one: never less than one that reached the last wave a level below.</summary>
    public BattleReward GetRewards(BattleResult result)
    {
        int count = Math.Max(
            Const.CalculateRewardsCount(GlobalWaveLevel, CountWaves(result)),
                Const.CalculateRewardsCount(GlobalWaveLevel - 1, Const.WaveCount - 1));
        var reward = new BattleReward();
        if (count > 0)
        {
            reward.AddItem(new ItemPack(Const.DestroyerExpCurrencyId, Saturating.Multiply(count, Const.DestroyerExpCoeff)));
            reward.AddItem(new ItemPack(Const.ShipsExpCurrencyId, Saturating.Multiply(count, Const.ShipsExpCoeff)));
        }

        return reward;
    }

    /// <summary>Whether the waves pay an item that the condition accepts.</summary>
    public bool IsItemDropped(Predicate<int> condition) => condition(Const.DestroyerExpCurrencyId) || condition(Const.ShipsExpCurrencyId);

    public bool IsItemInShop(Predicate<int> condition) => condition(Const.DestroyerExpCurrencyId);

    private static int CountWaves(BattleResult result) =>
        (result.BattleInstance?.DefenderIndex ?? 0) + (result.EndType == BattleEndType.Victory ? 1 : 0);

    /// <summary>Static, so that a record which has been replaced hears nothing more.</summary>
    private static void ResetCurrentPlayer() => Instance?.OnDailyTimer();

    /// <summary>The upper bound is outside, and equal bounds are that power.</summary>
    private int DrawPower(int wave, bool isFirst)
    {
        (float min, float max) = Const.GetWavePowerRange(GlobalWaveLevel, wave);
        if (isFirst)
        {
            min = BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(min);
            max = BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(max);
        }

        return Math.Max(min, max) > int.MaxValue ? int.MaxValue
            : RandomStatic.Next((int)MathF.Round(min, MidpointRounding.ToEven), (int)MathF.Round(max, MidpointRounding.ToEven));
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new DestroyerLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpTry";
        public bool PaysForDefeat => true;

        public BattleReward? GetReward(BattleResult result) => PlayerData.Current.Destroyer.GetRewards(result);

        public void ProcessResult(BattleResult result) => PlayerData.Current.Destroyer.ProcessBattleResult(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
