// Shell: counting, resets and posts.
namespace Game.Modes;

/// <summary>The player's totals on the daily boards of live events.</summary>
public sealed class DailyRatingStorage
{
    public const string LIST = "data_list";

    public static DailyRatingStorage? Instance => PlayerData.WorkingCopy?.DailyRatingStorage;

    [Member(1), Key(LIST)] public DailyRatingList List { get; set; } = new();

    public static string GetId(int eventId, LeaderboardType lbType) => $"{eventId}_{lbType}";

    public static void PostLeaderboards()
    {
    }

    public int GetCurrentScore(int eventId, LeaderboardType lbType) => Find(eventId, lbType).ScoreValue;

    public void IncrementScore(int eventId, LeaderboardType lbType, int value)
    {
    }

    public void ResetRatingFor(int eventId, LeaderboardType lbType)
    {
    }

    private DailyRatingData Find(int eventId, LeaderboardType lbType) => List.GetElement(GetId(eventId, lbType), addIfNotExists: true)!;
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
    [Member(4), Key(NEXT_RATING_RESET_TIMESTAMP)] public long NextRatingResetTimestamp { get; set; }
}
