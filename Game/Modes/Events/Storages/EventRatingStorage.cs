/*
 * Sums gains separately for each event, activity and board type. ProcessEvent gives the entries of
 * GlobalRatingList their trackers; a gain raises the stored total, asks for a save and then has
 * the leaderboards post. The end of an event removes its trackers, by the ids from GetTrackerIds,
 * but leaves the totals in the list.
 */
namespace Game.Modes;

/// <summary>The player's totals on the boards that last as long as their event.</summary>
public sealed class EventRatingStorage : EventValueStorage
{
    public const string LIST = "data_list";

    public static EventRatingStorage? Instance => PlayerData.WorkingCopy?.EventRatingStorage;

    [Member(1), Key(LIST)] public EventRatingList List { get; set; } = new();

    public override EventValueTracker.ValueType ValueType => EventValueTracker.ValueType.Global;

    /// <summary>
    /// For event 7 and activity QuestSet the id starts with "7_QuestSet_" and ends with the board
    /// type, so two activities on the same type of board keep separate totals. If the text of
    /// either value changed, the lookup would miss the old record and begin a new one at 0.
    /// </summary>
    public static string GetId(int eventId, RatingValueTrackerSettings data) => $"{eventId}_{data.activity}_{data.lbType}";

    public int GetScoreValue(int eventId, RatingValueTrackerSettings ratingForEvent) => Find(eventId, ratingForEvent).ScoreValue;

    public void TrackerValueChangedByDelta(int positiveDelta, EventRatingData ratingData)
    {
        ratingData.ScoreValue = Saturating.Add(ratingData.ScoreValue, positiveDelta);
        DataSync.SaveSoon();
        // Without Leaderboards the post is skipped, but the total has already been raised.
        PlayerSession.Leaderboards?.PostGlobalEventRatings();
    }

    protected override IEnumerable<string> GetTrackerIds(GameplayEvent e) => e.GlobalRatingList.Select(rating => GetId(e.ServerId, rating));

    protected override void ProcessEvent(GameplayEvent e)
    {
        // The total is looked up with each gain: newer ones may have pushed it out.
        foreach (GlobalRatingForEvent rating in e.GlobalRatingList)
            Track(e.ServerId, GetId(e.ServerId, rating), rating, delta => TrackerValueChangedByDelta(delta, Find(e.ServerId, rating)));
    }

    private EventRatingData Find(int eventId, RatingValueTrackerSettings rating)
    {
        EventRatingData data = List.GetElement(GetId(eventId, rating), addIfNotExists: true)!;
        // A record just added holds default values in these two fields, so each lookup fills them
        // from the settings.
        data.LeaderboardType = rating.lbType;
        data.ActivityType = rating.activity;
        return data;
    }
}

public sealed class EventRatingList : LimitedListWrapped<EventRatingData>;

/// <summary>The total on one board of one event.</summary>
public sealed class EventRatingData : ILimitedListElement
{
    public const string ID = "event_id";
    public const string LEADERBOARD_TYPE = "lb_type";
    public const string SCORE_VALUE = "score";
    public const string ACTIVITY_TYPE = "actitvity_type";

    [Member(1), Key(ID)] public string Id { get; set; } = "";
    [Member(2), Key(LEADERBOARD_TYPE)] public LeaderboardType LeaderboardType { get; set; }
    [Member(3), Key(SCORE_VALUE)] public int ScoreValue { get; set; }
    [Member(4), Key(ACTIVITY_TYPE)] public EventActivity ActivityType { get; set; }
}
