/*
 * Keeps one record for each event in a limited list and hands it out as IStateHistoryAccess, whose
 * handler is the record itself, so marking a reward as received changes the stored data directly.
 */
namespace Game.Modes;

/// <summary>Which events' history rewards the player has received.</summary>
public sealed class EventHistoryStateStorage
{
    public const string LIST = "states_list";

    public static EventHistoryStateStorage? Instance => PlayerData.WorkingCopy?.EventHistoryStorage;

    [Member(1), Key(LIST)] public EventHistoryList List { get; set; } = new();

    public static string BuildId(int eventId) => $"{eventId}";

    /// <summary>
    /// An event without a record gets one here, with the reward unclaimed, so even a mere question
    /// about an event can add to the list.
    /// </summary>
    public IStateHistoryAccess GetOrCreateState(int eventId) => List.GetElement(BuildId(eventId), addIfNotExists: true)!;
}

public sealed class EventHistoryList : LimitedListWrapped<EventHistoryData>;

/// <summary>The history reward of one event.</summary>
public sealed class EventHistoryData : ILimitedListElement, IStateHistoryAccess, IHistoryRewardHandler
{
    public const string ID = "event_id";
    public const string REWARD_HAS_CLAIMED = "reward_has_claimed";
    public const string REWARD_CLAIMED_TIMESTAMP = "reward_claimed_timestamp";

    [Member(1), Key(ID)] public string Id { get; set; } = "";
    [Member(2), Key(REWARD_HAS_CLAIMED)] public bool RewardHasClaimed { get; set; }
    [Member(3), Key(REWARD_CLAIMED_TIMESTAMP), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int RewardClaimedTimestamp { get; set; }

    public IHistoryRewardHandler HistoryHandler => this;

    /// <summary>
    /// Setting this leaves the claim time as it was; MarkHistoryRewardReceived sets both.
    /// </summary>
    public bool IsHistoryRewardReceived { get => RewardHasClaimed; set => RewardHasClaimed = value; }

    public void MarkHistoryRewardReceived()
    {
        RewardHasClaimed = true;
        RewardClaimedTimestamp = TimeManager.CurrentTimeGMT0;
    }
}
