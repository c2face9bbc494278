namespace Game.Modes;

/// <summary>
/// What the player record keeps of the arena, and its battles. The server runs the season and chooses the opponents; the numbers here say
/// which of its battles <see cref="Result"/> answers.
/// </summary>
public sealed partial class ArenaState : IRestartingSection
{
    private const int NONE = -1;

    /// <summary>The streak whose next victory is the third in a row.</summary>
    private const int TWO_WINS = 2;

    /// <summary>Seconds that a result needs to reach the server before the pick or the season ends.</summary>
    private static int s_battleTimeMargin = 2;

    private bool m_isStarted;

    public enum ResultType { None = 0, Victory = 1, Defeat = 2, Repick = 4 }

    public static ArenaState? Instance => PlayerData.WorkingCopy?.ArenaState;

    [Member(1), Key("seasonNum")] public int SeasonNumber { get; set; } = NONE;
    [Member(2), Key("battleNum")] public int BattleNumber { get; set; } = NONE;

    /// <summary>Of the battle that the server has not yet heard of.</summary>
    [Member(3), Key("result")] public ResultType Result { get; set; }

    [Member(4), Key("life_purc_date"), Moment(nameof(TimeManager.CurrentDate))] public DateTime LifePurchaseDate { get; set; }
    [Member(5), Key("life_purc_count")] public int LifePurchaseCount { get; set; }
    [Member(6), Key("pickNum")] public int PickNumber { get; set; }

    /// <summary>Bought for one season.</summary>
    [Member(7), Key("arenaBuff")] public PlayerBuff? ArenaBuff { get; set; }

    [Member(8), Key("enemy")] public int EnemyId { get; set; } = SharedConsts.INVALID_CLIENT_ID;

    /// <summary>With <see cref="ActiveBattleNumber"/> the battle that is being fought; -1 between battles.</summary>
    public int ActiveSeasonNumber { get; private set; } = NONE;

    public int ActiveBattleNumber { get; private set; } = NONE;

    // What the last battle was entered with.
    public int LastBattleNumber { get; set; } = NONE;
    public int LastRank { get; set; }
    public int LastPoints { get; set; }

    /// <summary>Server time by which the battle must be over, since the opponent changes.</summary>
    public int LastPickEndTime { get; set; } = int.MaxValue;

    /// <summary>Server time by which the battle must be over, since the season ends.</summary>
    public int LastEndTime { get; set; } = int.MaxValue;

    private static ArenaLeagueConfig? League => ArenaStateObserverTask.IsValidData ? ArenaStateObserverTask.LeagueConfig : null;

    public static void Init() => BattleCore.Modes[BattleType.Arena] = new BattleMode();

    /// <summary>Forgets a battle that will never end.</summary>
    public void OnRestart() => m_isStarted = false;

    /// <summary>Enters the battle against the opponent whom the server has sent.</summary>
    public bool Start()
    {
        if (m_isStarted || !ArenaStateObserverTask.IsValidData || ArenaStateObserverTask.ArenaInfo is not { Enemy: { } enemy } info)
            return false;

        Player own = BattleCore.CreateAgressor(HeroDeckType.Arena);
        Player other = PlayerFleets.CreateSide(enemy.FormattedName, BattleSide.Defender, enemy.Deck);
        own.Precharge(ArenaConfig.Current.StartPlayerCharge / 100f);
        other.Precharge(ArenaConfig.Current.StartEnemyCharge / 100f);
        if (!BattleCore.Enter(own, [other], BattleType.Arena, enemyProfileInfo: new PvpEnemyProfileInfo(enemy)))
            return false;

        LastRank = info.Rank;
        LastPoints = info.PointReward;
        LastPickEndTime = info.PickEndTime - s_battleTimeMargin;
        LastEndTime = info.EndTime - s_battleTimeMargin;
        m_isStarted = true;
        ActiveSeasonNumber = SeasonNumber;
        ActiveBattleNumber = BattleNumber;
        return true;
    }

    /// <summary>Pays and notes the outcome, unless the server has moved on during the battle: then it counts for nothing.</summary>
    public void ProcessBattleResult(BattleResult result)
    {
        if (!m_isStarted)
            return;

        m_isStarted = false;
        if (ActiveSeasonNumber != SeasonNumber || ActiveBattleNumber != BattleNumber || !ArenaStateObserverTask.IsValidData)
            return;

        Result = result.EndType == BattleEndType.Victory ? ResultType.Victory : ResultType.Defeat;
        if (Result == ResultType.Victory)
        {
            PlayerData.Current.Inventory.AddRange(result.Reward?.Items ?? []);
            PlayerData.Current.Won3ArenaBattles |= ArenaStateObserverTask.ArenaInfo!.StreakLength == TWO_WINS;
        }

        GameEventManager.SendEvent(new ArenaBattleEvent(result.EndType));
        LastBattleNumber = ActiveBattleNumber;
        ActiveSeasonNumber = NONE;
        ActiveBattleNumber = NONE;
    }

    /// <summary>The streak that pays the league's last step; -1 without valid data.</summary>
    public int GetMaxStreak() => League?.GetMaxStreak() ?? NONE;

    /// <summary>What the next step of the streak pays, or null behind the last one.</summary>
    /// <param name="streakCount">The length of the streak that completes the step.</param>
    public ItemBundleData? GetCurrentNextStreakReward(int currentStreak, out int streakCount)
    {
        streakCount = 0;
        foreach (ArenaStreakReward step in League?.StreakRewards ?? [])
        {
            streakCount += step.victoryCount;
            if (streakCount <= currentStreak)
                continue;

            ItemBundleData bundle = ItemHelper.GetBundleData(step);
            return GameplayEventHelper.ProcessItemDropEvents(EventActivity.Arena, bundle, isBundleCopied: false);
        }

        return null;
    }

    /// <summary>What a victory in the current battle pays: the step of the streak that it completes, if any.</summary>
    public BattleReward GetBattleReward()
    {
        var reward = new BattleReward();
        if (!ArenaStateObserverTask.IsValidData)
            return reward;

        int streak = ArenaStateObserverTask.ArenaInfo!.StreakLength;
        if (GetCurrentNextStreakReward(streak, out int streakCount) is { } step && streakCount == streak + 1)
            reward.AddItems(step.RollDrop(stackSameItems: false));
        return reward;
    }

    /// <summary>The points of a victory without a streak; -1 without valid data.</summary>
    public int GetBasicPoints() => League?.PvpPoints ?? NONE;

    /// <summary>Pays for another opponent. The next poll brings him.</summary>
    public bool Repick()
    {
        if (Result != ResultType.None || League?.RepickPrice is not { } price || !price.CanCharge())
            return false;

        if (!InnerPurchase.Pay(price, EventManager.CreateActivityRefreshed("arena", InnerPurchase.GetCost(price))))
            return false;

        Result = ResultType.Repick;
        return true;
    }

    /// <summary>Takes over the server's numbers, which settle the result. A buff ends with its season.</summary>
    public void Set(int seasonNum, int pickNum, int battleNum, PlayerInfo? enemy)
    {
        if (seasonNum != SeasonNumber)
            ArenaBuff = null;
        SeasonNumber = seasonNum;
        PickNumber = pickNum;
        BattleNumber = battleNum;
        Result = ResultType.None;
        if (enemy != null)
            EnemyId = enemy.ClientId;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ArenaLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpDuel";
        public bool IsLostWithGame => false;
        public int EndTime => Instance is { } arena ? Math.Min(arena.LastPickEndTime, arena.LastEndTime) : IBattleMode.NO_TIME_LIMIT;

        public void OnInstanceCreated(BattleInstance battle)
        {
            if (League is { } league)
                Array.Fill(battle.Modifiers, league.Modifiers);
        }

        public BattleReward? GetReward(BattleResult result) => Instance?.GetBattleReward();

        public void ProcessResult(BattleResult result) => Instance?.ProcessBattleResult(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
