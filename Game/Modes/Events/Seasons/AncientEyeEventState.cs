// Shell: counting and the quest set of the day.
namespace Game.Modes;

/// <summary>What the player keeps of the ancient eye's event.</summary>
public sealed class AncientEyeEventState
{
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string QUEST_POINTS_COLLECTED = "quest_points_collected";
    public const string FIRST_TIME_ENTER = "firstTimeEnter";
    public const string CURRENT_QUEST_SET_INDEX = "current_quest_set__index";
    public const string HISTORY_REWARD_RECEIVED = "history_reward_received";

    [Member(1), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(2), Key(NOTIFICATION_SHOWED_TS)] public int NotificationShowedTs { get; set; }
    [Member(3), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(4), Key(QUEST_POINTS_COLLECTED)] public int QuestPointsCollected { get; set; }
    [Member(5), Key(FIRST_TIME_ENTER)] public bool FirstTimeEnter { get; set; } = true;
    [Member(6), Key(CURRENT_QUEST_SET_INDEX)] public int CurrentQuestSetIndex { get; set; } = -1;
    [Member(7), Key(HISTORY_REWARD_RECEIVED)] public bool HistoryRewardReceived { get; set; }
}
