// Shell: buying, daily payments, claims and renewals.
namespace Game.Economy;

/// <summary>The player's subscriptions, and what they have paid since the last claim.</summary>
public sealed class SubscriptionStates
{
    /// <summary>A subscription was added or removed.</summary>
    public static event Action<SubscriptionState>? OnSubscriptionItemChange;

    /// <summary>The stored items were claimed.</summary>
    public static event Action? OnClaimed;

    public static SubscriptionStates Instance => PlayerData.Current.Subscriptions;

    [Member(1), Key("list")] public List<SubscriptionState> List { get; set; } = [];

    /// <summary>The last id given to a subscription.</summary>
    [Member(2), Key("maxId")] public int MaxId { get; set; } = -1;

    /// <summary>When the last subscription ended; -1 while there is one.</summary>
    [Member(3), Key("lastExpTime")] public int LastExpTime { get; set; } = -1;

    /// <summary>The number of claims.</summary>
    [Member(4), Key("dailyRewardsCollected")] public int DailyRewardsCollected { get; set; }

    /// <summary>What waits to be claimed, by the id of the subscription that paid it.</summary>
    [Member(5), Key("gold_ready_to_be_claimed")]
    public Dictionary<int, List<SecureItemPack>> ItemsReadyToBeClaimed { get; set; } = [];

    public int ActiveCount => List.Count(state => !state.IsExpired);
    public int TotalIncomePerDay => 0;
    public int CollectedGoldAmount => 0;

    public void Initialize()
    {
    }

    public SubscriptionState? AddSubscription(SubscriptionPurchaseContext context) => null;

    public bool RemoveSubscription(SubscriptionPurchaseContext context) => false;

    public SubscriptionState? GetState(int id) => List.Find(state => state.Id == id);

    public SubscriptionState? GetActiveStateByStoreSlotId(int storeSlotId) => List.Find(state => state.IAPStoreSlotId == storeSlotId);

    public void ClaimCollectedItems() => OnClaimed?.Invoke();

    public void UpdateStates() => UpdateExpired(false);

    public void UpdateExpired(bool autoRenew)
    {
        foreach (SubscriptionState state in List.Where(state => state.IsExpired && state.IsAutoRenew == autoRenew).ToList())
        {
            List.Remove(state);
            OnSubscriptionItemChange?.Invoke(state);
        }
    }

    public void UpdateAutoRenewState(string productId, GoogleSubscriptionInfo info)
    {
    }
}
