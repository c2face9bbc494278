namespace Game.Data;

/// <summary>Purchases for real money.</summary>
public sealed partial class MakeIAPAmountOfTimesCondition : BaseCondition
{
    private const string ANY_SLOT = "-1";

    /// <summary>Slot ids such as "101;102".</summary>
    [Member(1), Key("iap_store_id_list")] public string SlotStoreIds { get; set; } = ANY_SLOT;

    /// <summary>The one product that counts, whatever its slot; -1 for any.</summary>
    [Member(2), Key("srv_product_id")] public int ServerProductId { get; set; } = -1;

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not PlayerIAPDoneEvent purchase)
            return 0;
        return Once(ServerProductId != -1
            ? purchase.BoughtItem?.ServerProductId == ServerProductId
            : SlotStoreIds == ANY_SLOT || SlotStoreIds.Split(';').Contains(purchase.SlotInfo.SlotId.ToString()));
    }

    public override int CheckConditionRetrospectively() => PlayerData.Current.PurchaseCount;
}

/// <summary>Days with a purchase for real money.</summary>
public sealed class IAPConsecutiveDaysCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_stars_icon";

    // The event comes before the purchase enters the history, so the day's first purchase finds it empty.
    public override long CheckCondition(GameEventBase? e) => Once(
        e is PlayerIAPDoneEvent &&
        !PlayerData.Current.IAPTransactionHistory.TransactionDatesByServerProductID.Values.Any(times => times.Exists(IsToday)));

    private static bool IsToday(int time) => TimeConverter.ConvertUnixTimeToDateTime(time).Date == TimeManager.CurrentDateTimeGMT0.Date;
}

/// <summary>What purchases for real money cost, in dollars.</summary>
public sealed class IAPCumulativeSpentMoneyCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) =>
        e is PlayerIAPDoneEvent { BoughtItem: { } product } ? Math.Max(product.UsdValue, 0) : 0;
}

/// <summary>Mails of a subscription. Nothing announces them, so it never counts.</summary>
public sealed class ReceiveSubscriptionMailCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) => Once(e is SubscriptionItemReceivedEvent);
}

/// <summary>Items that subscriptions have paid.</summary>
public sealed partial class CollectSubscriptionDailyRewardsCondition : BaseCondition
{
    /// <summary>Item ids such as "11456;11490". An empty list counts nothing.</summary>
    [Member(1), Key("currency_ids")] public string CurrencyIds { get; set; } = "";

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not SubscriptionDailyRewardsCollectedEvent collected)
            return 0;

        HashSet<int> ids = [.. IdList.Parse(CurrencyIds)];
        return collected.ItemsCollected.Where(pack => ids.Contains(pack.Id)).Sum(pack => (long)pack.Count);
    }
}

/// <summary>Collected space loot.</summary>
public sealed partial class CollectSpaceLootCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is SubscriptionDailyRewardsCollectedEvent { IsSpaceLoot: true });
}

/// <summary>Advertisements that are watched for the quest itself.</summary>
public sealed partial class WatchAdsCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_missionnorm_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is WatchedAdsQuestEvent);

    public override bool IsQuestDisplayed() => GameAds.IsSupported;
}

/// <summary>Advertisements of any kind.</summary>
public sealed partial class WatchAdsAmountOfTimesCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is PlayerFinishedWatchingAdsEvent);

    public override int CheckConditionRetrospectively() => PlayerData.Current.AdsWatchedCounter;

    public override bool IsQuestDisplayed() => GameAds.IsSupported;
}
