namespace Game.Modes;

/// <summary>
/// The player's totals on the daily boards of live events. At midnight UTC the server pays the places, and they begin anew.
/// </summary>
public sealed class DailyRatingStorage : EventValueStorage
{
    public const string LIST = "data_list";

    public static DailyRatingStorage? Instance => PlayerData.WorkingCopy?.DailyRatingStorage;

    [Member(1), Key(LIST)] public DailyRatingList List { get; set; } = new();

    public override EventValueTracker.ValueType ValueType => EventValueTracker.ValueType.Daily;

    public static string GetId(int eventId, LeaderboardType lbType) => $"{eventId}_{lbType}";

    public static void PostLeaderboards() => PlayerSession.Leaderboards?.PostDailyLeaderboards();

    public int GetCurrentScore(int eventId, LeaderboardType lbType) => Find(eventId, lbType).ScoreValue;

    public void IncrementScore(int eventId, LeaderboardType lbType, int value)
    {
        DailyRatingData rating = Find(eventId, lbType);
        rating.ScoreValue = Saturating.Add(rating.ScoreValue, value);
        DataSync.SaveSoon();
        PostLeaderboards();
    }

    /// <summary>The server has paid the board and emptied it.</summary>
    public void ResetRatingFor(int eventId, LeaderboardType lbType)
    {
        Reset(Find(eventId, lbType), eventId, lbType);
        DataSync.CommitAll();
        PostLeaderboards();
    }

    protected override IEnumerable<string> GetTrackerIds(GameplayEvent e) =>
        e.DailyRatingList.Select(rating => GetId(e.ServerId, rating.lbType));

    protected override void ProcessEvent(GameplayEvent e)
    {
        foreach (DailyRatingsForEvent rating in e.DailyRatingList)
        {
            Find(e.ServerId, rating.lbType);
            Track(e.ServerId, GetId(e.ServerId, rating.lbType), rating, delta => IncrementScore(e.ServerId, rating.lbType, delta));
        }
    }

    protected override void OnEventBegin(GameplayEvent e)
    {
        base.OnEventBegin(e);
        AddMissingRatings();
    }

    protected override void OnEventEnd(GameplayEvent e)
    {
        base.OnEventEnd(e);
        AddMissingRatings();
    }

    /// <summary>Yesterday's score would win today, if it were still waiting to be posted.</summary>
    private static void Reset(DailyRatingData rating, int eventId, LeaderboardType lbType)
    {
        rating.ScoreValue = 0;
        PlayerSession.Leaderboards?.DropScore(lbType, (uint)eventId);
    }

    /// <summary>A board's total may have no tracker, and still stands in the record.</summary>
    private void AddMissingRatings()
    {
        foreach (GameplayEvent e in GameplayEvents.GetEvents(EventTimeState.Now).Where(e => GameplayEvents.IsCurrentEvent(e.ServerId)))
            e.DailyRatingsForEventList.ForEach(rating => Find(e.ServerId, rating.lbType));
    }

    private DailyRatingData Find(int eventId, LeaderboardType lbType)
    {
        DailyRatingData rating = List.GetElement(GetId(eventId, lbType), addIfNotExists: true)!;
        rating.LeaderboardType = lbType;
        if (rating.NextRatingResetTimestamp > TimeManager.CurrentTimeGMT0)
            return rating;

        if (rating.NextRatingResetTimestamp != 0)
            Reset(rating, eventId, lbType);
        rating.NextRatingResetTimestamp = GetNextPayment(eventId, lbType);
        DataSync.SaveSoon();
        return rating;
    }

    /// <summary>The midnight at which the board is paid and begins anew; the next one for a board that no event has.</summary>
    internal static long GetNextPayment(int eventId, LeaderboardType lbType)
    {
        const int DAY = DailyTimeLimit.SECONDS_IN_DAY;
        GameplayEvent? e = GameplayEvents.GetEvent(eventId);
        if (e?.DailyRatingsForEventList.Find(rating => rating.lbType == lbType) is not { PeriodDays: var days })
            return TimeManager.NextDayStartGMT0InSeconds;

        long start = e.StartUnixTime / DAY * DAY, period = days * (long)DAY;
        return start + ((TimeManager.CurrentTimeGMT0 - start) / period + 1) * period;
    }
}

public sealed class DailyRatingList : LimitedListWrapped<DailyRatingData>;

/// <summary>The total on one daily board of one event.</summary>
public sealed class DailyRatingData : ILimitedListElement
{
    public const string ID = "event_id";
    public const string LEADERBOARD_TYPE = "lb_type";
    public const string SCORE_VALUE = "score";
    public const string NEXT_RATING_RESET_TIMESTAMP = "next_reset_timestamp";

    [Member(1), Key(ID)] public string Id { get; set; } = "";
    [Member(2), Key(LEADERBOARD_TYPE)] public LeaderboardType LeaderboardType { get; set; }
    [Member(3), Key(SCORE_VALUE)] public int ScoreValue { get; set; }

    /// <summary>The midnight at which the total becomes 0, whether or not the server's word has arrived.</summary>
    [Member(4), Key(NEXT_RATING_RESET_TIMESTAMP), Moment(nameof(NextPayment))] public long NextRatingResetTimestamp { get; set; }

    private long NextPayment =>
        DailyRatingStorage.GetNextPayment(int.TryParse(Id.Split('_')[0], out int eventId) ? eventId : -1, LeaderboardType);
}
