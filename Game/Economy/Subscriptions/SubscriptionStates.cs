namespace Game.Economy;

/// <summary>The player's subscriptions, and what they have paid since the last claim.</summary>
public sealed partial class SubscriptionStates
{
    private const int MIN_DAYS = 2;

    /// <summary>A subscription was added or removed.</summary>
    public static event Action<SubscriptionState>? OnSubscriptionItemChange;

    /// <summary>The stored items were claimed.</summary>
    public static event Action? OnClaimed;

    public static SubscriptionStates Instance => PlayerData.Current.Subscriptions;

    [Member(1), Key("list")] public List<SubscriptionState> List { get; set; } = [];

    /// <summary>The last id given to a subscription.</summary>
    [Member(2), Key("maxId")] public int MaxId { get; set; } = -1;

    /// <summary>When the last subscription ended; -1 while there is one.</summary>
    [Member(3), Key("lastExpTime"), Moment(nameof(TimeManager.NextDayStart))] public int LastExpTime { get; set; } = -1;

    /// <summary>The number of claims.</summary>
    [Member(4), Key("dailyRewardsCollected")] public int DailyRewardsCollected { get; set; }

    /// <summary>What waits to be claimed, by the id of the subscription that paid it.</summary>
    [Member(5), Key("gold_ready_to_be_claimed")]
    public Dictionary<int, List<SecureItemPack>>? ItemsReadyToBeClaimed { get; set; } = [];

    public int ActiveCount => List.Count(state => !state.IsExpired);

    /// <summary>The gold of a day.</summary>
    public int TotalIncomePerDay => CountGold(List.Where(state => !state.IsExpired).SelectMany(state => state.Items));

    public int CollectedGoldAmount => CountGold(EnsureStorageExists().Values.SelectMany(items => items));

    /// <returns>Null for a subscription that is too short.</returns>
    public SubscriptionState? AddSubscription(SubscriptionPurchaseContext context)
    {
        if (context.Days < MIN_DAYS)
        {
            KzLog.Error($"Subscription must be created for a minimum of {MIN_DAYS} days");
            return null;
        }

        var state = new SubscriptionState(++MaxId)
        {
            Items = ItemHelper.Process(context.Items),
            StartTime = TimeManager.CurrentDateTime,
            Days = context.Days,
            IAPStoreSlotId = context.StoreSlotId,
            IsAutoRenew = context.IsAutoRenew,
            IsValentine = context.IsValentine,
            IsFirmware = context.IsFirmware,
            FirmwareBoost = context.FirmwareBoost,
            AutoRenewInfo = context.IsAutoRenew ? CreateFirstPeriod(context.Days) : null,
        };
        context.SubscriptionStateId = state.Id;
        List.Add(state);
        LastExpTime = -1;
        CollectItemsToStorage(state);
        UpdateExpired(false);
        Listeners.Tell(OnSubscriptionItemChange, state);
        return state;
    }

    public bool RemoveSubscription(SubscriptionPurchaseContext context)
    {
        if (context.SubscriptionStateId == -1 || GetState(context.SubscriptionStateId) is not { } state)
            return false;

        List.Remove(state);
        LastExpTime = -1;
        UpdateExpired(false);
        Listeners.Tell(OnSubscriptionItemChange, state);
        return true;
    }

    public SubscriptionState? GetState(int id)
    {
        UpdateExpired(false);
        return List.Find(state => state.Id == id);
    }

    /// <summary>It may have expired, as long as nothing has removed it.</summary>
    public SubscriptionState? GetActiveStateByStoreSlotId(int storeSlotId) => List.Find(state => state.IAPStoreSlotId == storeSlotId);

    public void UpdateStates() => UpdateExpired(false);

    /// <summary>Removes what is over.</summary>
    /// <param name="autoRenew">Whether to look at those that a store renews: only its notice says that they are over.</param>
    public void UpdateExpired(bool autoRenew)
    {
        List<SubscriptionState> expired = List.FindAll(state => state.IsExpired);
        if (expired.Count == 0)
            return;

        DateTime latestEnd = expired.Max(state => state.EndTime);
        List.RemoveAll(state => state.IsAutoRenew == autoRenew && expired.Contains(state));
        if (List.Count == 0)
            LastExpTime = TimeConverter.ConvertDateTimeToUnixTime(latestEnd);
    }

    private static int CountGold(IEnumerable<SecureItemPack> items) =>
        int.CreateSaturating(items.Where(IsGold).Sum(item => (long)item.Count));

    private static bool IsGold(SecureItemPack item) => item.Id == CurrencyStorage.GetResourceId(CurrencyType.Gold);

    private static GoogleSubscriptionInfo CreateFirstPeriod(int days) => new()
    {
        ExpiryTimeMillis = new DateTimeOffset(TimeManager.CurrentDateTimeGMT0.AddDays(days), TimeSpan.Zero).ToUnixTimeMilliseconds(),
        PeriodNumber = -1,
    };
}
