// Shell: resets and rewards.
namespace Game.Modes;

/// <summary>The activity points that quests have brought in one day or week, and the rewards claimed for them.</summary>
public sealed class QuestsActivityState(QuestActivityTypes type)
{
    public const string TYPE = "type";
    public const string LAST_RESET_DATE = "lastResetDate";
    public const string ACTIVITY_POINTS = "activity_points";
    public const string CLAIMED_REWARD_INDEXES = "claimedRewardIndexes";

    public QuestsActivityState() : this(QuestActivityTypes.Daily)
    {
    }

    [Member(1), Key(TYPE)] public QuestActivityTypes Type { get; set; } = type;

    /// <summary>A date of the player's own calendar.</summary>
    [Member(2), Key(LAST_RESET_DATE)] public DateTime LastResetDate { get; set; }

    [Member(3), Key(ACTIVITY_POINTS)] public int ActivityPoints { get; set; }
    [Member(4), Key(CLAIMED_REWARD_INDEXES)] public List<int> ClaimedRewardIndexes { get; set; } = [];

    public void UpdateState()
    {
    }

    public void AddActivityPoints(int points)
    {
    }
}
