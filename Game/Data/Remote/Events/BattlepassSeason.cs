namespace Game.Data;

/// <summary>
/// One season of the battle pass. Its marathons follow each other from the start, each as long as its sprints together. Neither end
/// of a period belongs to it.
/// </summary>
public sealed class BattlepassSeason
{
    private const float COMPENSATION_PERCENTS = 0.1f;
    private const float TOTAL_DAYS_PERCENTS = 0.8f;

    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(1), Key("name")] public string Name { get; set; } = "season_0";

    /// <summary>The first entry is level 1.</summary>
    [Member(2), Key("levels")] public List<BattlepassLevel> Levels { get; set; } = [];

    [Member(3), Key("marathons")] public List<BattlepassMarathon> Marathons { get; set; } = [];
    [Member(4), Key("level_exp")] public int LevelExp { get; set; }
    [Member(5), Key("sprint_quest_exp")] public int SprintQuestExp { get; set; }
    [Member(6), Key("marathon_quest_exp")] public int MarathonQuestExp { get; set; }
    [Member(7), Key("start_unix_time")] public long StartUnixTime { get; set; }
    [Member(8), Key("end_unix_time")] public long EndUnixTime { get; set; }

    /// <summary>The length of a sprint in minutes.</summary>
    [Member(9), Key("sprint_duration")] public int SprintDuration { get; set; }

    [Member(10), Key("premium_buy_rewards")] public List<SecureItemPack> PremiumBuyRewards { get; set; } = [];

    /// <summary>The store slots that sell the premium pass and experience.</summary>
    [Member(11), Key("premium_slot_id")] public int PremiumSlotId { get; set; } = -1;

    [Member(12), Key("exp_slot_id")] public int ExpSlotId { get; set; } = -1;
    [Member(13), Key("battlepass_base_compensation")] public int BaseCompensation { get; set; } = 50;
    [Member(14), Key("battlepass_compensation_per_day")] public int CompensationPerDay { get; set; } = 48;
    [Member(15), Key("min_player_level")] public int MinPlayerLevel { get; set; } = 1;

    /// <summary>The levels behind the last regular one.</summary>
    [Member(16), Key("paragon_levels")] public List<BattlepassLevel> ParagonLevels { get; set; } = [];

    [Member(17), Key("leaderboard_rewards")] public List<ArenaLeagueReward> LeaderboardRewards { get; set; } = [];
    [Member(18), Key("quests_set_id")] public int QuestsSetId { get; set; } = -1;
    [Member(19), Key("season_type")] public BattlepassSeasonType SeasonType { get; set; }
    [Member(20), Key("season_name")] public LocalizedString SeasonName { get; set; } = new();
    [Member(21), Key("season_description")] public LocalizedString SeasonDescription { get; set; } = new();

    /// <summary>What the player may collect when looking back on the season.</summary>
    [Member(22), Key("history_reward")] public List<SecureItemPack> HistoryRewards { get; set; } = [];

    /// <summary>The text of the mail that brings the leaderboard's reward.</summary>
    [Member(23), Key("season_finish_message")] public LocalizedString SeasonFinishMessage { get; set; } = new();

    public DateTime StartDayTime => DateTime.UnixEpoch.AddSeconds(StartUnixTime);
    public DateTime EndDayTime => DateTime.UnixEpoch.AddSeconds(EndUnixTime);
    public DateTime StartDay => StartDayTime.Date;
    public DateTime EndDay => EndDayTime.Date;
    public TimeSpan TimeLeft => EndDayTime - TimeManager.CurrentDateTimeGMT0;

    /// <summary>The experience with which a marked mission helps a latecomer to catch up.</summary>
    public int Compensation => BaseCompensation + DaysSinceStart * CompensationPerDay;

    /// <summary>The experience that a player gets once who joins late.</summary>
    public int OneTimeCompensation =>
        Math.Min(DaysSinceStart, (int)((EndDayTime - StartDayTime).Days * TOTAL_DAYS_PERCENTS)) * (int)(LevelExp * COMPENSATION_PERCENTS);

    /// <summary>Those of all marathons and sprints, also of such as have not begun or are over.</summary>
    public IEnumerable<BaseQuest> Quests =>
        Marathons.SelectMany(marathon => marathon.Quests.Concat(marathon.Sprints.SelectMany(sprint => sprint.Quests)));

    private IEnumerable<(BattlepassMarathon Item, DateTime Start, DateTime End)> ScheduledMarathons =>
        Schedule(Marathons, StartDayTime, marathon => marathon.Sprints.Count);

    private int DaysSinceStart => (TimeManager.CurrentDateTimeGMT0 - StartDayTime).Days;

    /// <summary>The level whose elite reward is the season's great prize, a ship; 0 if there is none.</summary>
    public int ShipLevel => Levels.FindLastIndex(level => level.PremiumReward.ItemData is HeroTicketData) + 1;

    public HeroTicketData? ShipTicket => Levels.ElementAtOrDefault(ShipLevel - 1)?.PremiumReward.ItemData as HeroTicketData;

    public bool IsRunning(DateTime now) => IsWithin(now, StartDayTime, EndDayTime);

    public (BattlepassMarathon? Marathon, DateTime Start, DateTime End) FindMarathon(DateTime now) =>
        ScheduledMarathons.FirstOrDefault(entry => IsWithin(now, entry.Start, entry.End));

    public (BattlepassSprint? Sprint, DateTime Start, DateTime End) FindSprint(DateTime now) =>
        FindMarathon(now) is ({ } marathon, var start, _)
            ? Schedule(marathon.Sprints, start, _ => 1).FirstOrDefault(entry => IsWithin(now, entry.Start, entry.End))
            : default;

    /// <summary>The quests of the running sprint, then those of all marathons that have begun.</summary>
    public List<BaseQuest> FindQuests(DateTime now) =>
    [
        .. FindSprint(now).Sprint?.Quests ?? [],
        .. ScheduledMarathons.TakeWhile(entry => entry.Start < now).SelectMany(entry => entry.Item.Quests),
    ];

    public BaseQuest? FindQuest(int id) => Quests.FirstOrDefault(quest => quest.Id == id);

    /// <summary>How far a quest leads in the season.</summary>
    public int GetSteps(BaseQuest quest) => quest.BattlepassExp + quest switch
    {
        BattlepassDailyQuest => SprintQuestExp,
        BattlepassWeeklyQuest => MarathonQuestExp,
        _ => 0,
    };

    /// <summary>No more than what it takes to pay the player.</summary>
    public BattlepassSeason CopyRewards() => new()
    {
        Id = Id,
        Name = Name,
        Levels = Levels,
        ParagonLevels = ParagonLevels,
        LevelExp = LevelExp,
        StartUnixTime = StartUnixTime,
        EndUnixTime = EndUnixTime,
        LeaderboardRewards = LeaderboardRewards,
    };

    /// <summary>A copy from which to make another season. It has no id, name, leaderboard or closing mail.</summary>
    public BattlepassSeason Clone() => new()
    {
        Levels = Levels.ConvertAll(level => level.Clone()),
        Marathons = Marathons.ConvertAll(marathon => marathon.Clone()),
        LevelExp = LevelExp,
        SprintQuestExp = SprintQuestExp,
        MarathonQuestExp = MarathonQuestExp,
        StartUnixTime = StartUnixTime,
        EndUnixTime = EndUnixTime,
        SprintDuration = SprintDuration,
        PremiumBuyRewards = PremiumBuyRewards.ConvertAll(pack => pack.Clone()),
        PremiumSlotId = PremiumSlotId,
        ExpSlotId = ExpSlotId,
        BaseCompensation = BaseCompensation,
        CompensationPerDay = CompensationPerDay,
        MinPlayerLevel = MinPlayerLevel,
        ParagonLevels = ParagonLevels.ConvertAll(level => level.Clone()),
        QuestsSetId = QuestsSetId,
        SeasonType = SeasonType,
        SeasonName = SeasonName.Clone(),
        SeasonDescription = SeasonDescription.Clone(),
        HistoryRewards = HistoryRewards.ConvertAll(pack => pack.Clone()),
    };

    private static bool IsWithin(DateTime now, DateTime start, DateTime end) => start < now && now < end;

    private IEnumerable<(T Item, DateTime Start, DateTime End)> Schedule<T>(IEnumerable<T> items, DateTime start, Func<T, int> countSprints)
    {
        foreach (T item in items)
        {
            DateTime end = start.AddMinutes(SprintDuration * countSprints(item));
            yield return (item, start, end);
            start = end;
        }
    }
}

/// <summary>The looks of a season.</summary>
public enum BattlepassSeasonType { Type1 = 0, Type2 = 1 }
