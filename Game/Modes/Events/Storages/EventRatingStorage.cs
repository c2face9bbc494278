// Shell: counting and posts.
namespace Game.Modes;

/// <summary>The player's totals on the boards that last as long as their event.</summary>
public sealed class EventRatingStorage
{
    public const string LIST = "data_list";

    public static EventRatingStorage? Instance => PlayerData.WorkingCopy?.EventRatingStorage;

    [Member(1), Key(LIST)] public EventRatingList List { get; set; } = new();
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
