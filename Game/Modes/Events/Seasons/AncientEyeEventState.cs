/*
 * Counts the season currency a player gains and posts it as a score, while a SeasonalQuests helper
 * runs the daily quests and writes its results back through ISeasonWithQuests. Initialize has to
 * come first, as it hooks the inventory handlers and the start of the day. From then on gains
 * arrive by themselves, and each day start clears the quest points, then chooses and resets a set.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the ancient eye's event. Records have no place for it so far.</summary>
public sealed class AncientEyeEventState : ISeasonWithQuests
{
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string QUEST_POINTS_COLLECTED = "quest_points_collected";
    public const string FIRST_TIME_ENTER = "firstTimeEnter";
    public const string CURRENT_QUEST_SET_INDEX = "current_quest_set__index";
    public const string HISTORY_REWARD_RECEIVED = "history_reward_received";

    [Member(1), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(2), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(3), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(4), Key(QUEST_POINTS_COLLECTED)] public int QuestPointsCollected { get; set; }
    /// <summary>
    /// Starts true so that the first Initialize begins a day at once. It stays true while no set
    /// could be chosen, so a later Initialize tries again.
    /// </summary>
    [Member(5), Key(FIRST_TIME_ENTER)] public bool FirstTimeEnter { get; set; } = true;

    /// <summary>The id of the day's quest set.</summary>
    [Member(6), Key(CURRENT_QUEST_SET_INDEX)] public int CurrentQuestSetIndex { get; set; } = DailyQuestSet.NONE;

    [Member(7), Key(HISTORY_REWARD_RECEIVED)] public bool HistoryRewardReceived { get; set; }

    /// <summary>
    /// Built on first use, since an initializer cannot pass this. With firstDay 0, a day of -2
    /// counts as 0 when the current set is no longer listed, which gives the first set.
    /// </summary>
    private SeasonalQuests Quests => field ??= new SeasonalQuests(this, EventActivity.AncientEye, firstDay: 0);

    public void Initialize() => Quests.Start(CurrencyStorage.Const.CometShardsId);

    public void OnEventCurrencyAdd(ItemPack itemPack, bool notify)
    {
        CurrencyCollected = Saturating.Add(CurrencyCollected, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.AncientEyeEventCurrency, useShortCheckCycle: true);
    }

    /// <summary>
    /// Start hooks its own handler for points, which also ends in AddPoints, so passing the same
    /// pack here as well would count it twice.
    /// </summary>
    public void OnQuestPointsAdd(ItemPack itemPack, bool notify) => Quests.AddPoints(itemPack);

    /// <summary>A new day of the event.</summary>
    public void ResetValues() => Quests.StartDay();

    public void SetQuestIndex() => Quests.ChooseSet();

    /// <summary>
    /// Has no effect where the current id has no quest state, or its chain list is empty.
    /// </summary>
    public void ResetQuestStates() => Quests.ResetSet();

    public void MarkHistoryRewardReceived() => HistoryRewardReceived = true;
}
