/*
 * Builds and sends the analytics events about offers, store purchases, refunds and goods bought
 * with the game's own currencies. The Send methods hand Report an event id and a function that
 * fills the report; where that function returns null, as for an unlisted store, nothing is sent.
 * The Create methods use Build instead and return the event or its builder, so the caller decides
 * when it goes out. That split matters for spending, whose events are made before the price is
 * charged. Container purchases and finished store purchases also go to a second channel,
 * GatelineReportingAnalyticsController.
 */
namespace Game.Services;

// Offers, real-money purchases, and what the game's own currencies buy.
public sealed partial class EventManager
{
    /// <summary>
    /// Key for item lists that are set directly, as ToPlainItems makes them; the other events with
    /// goods go through SetResourceChanged.
    /// </summary>
    private const string RESOURCE_CHANGED = "resource_changed";
    private const string PURCHASE_SOURCE = "purchase_source", PURCHASE_TYPE = "purchase_type", PURCHASE_COUNT = "purchase_count";
    private const string PURCHASE_ID = "purchase_id", PURCHASE_SERVER_ID = "purchase_server_id", PURCHASE_STORE_ID = "purchase_store_id";
    private const string SHOP_TYPE = "shop_type", BUFF_NUMBER = "buff_number", EPISODE = "episode", ERROR = "error";

    /// <summary>
    /// Store ids and the names that reports use for them. The table is also the filter of
    /// SendShowedStoreItems: a store without a row is not reported, so a new store needs one. Keys
    /// are compared case-sensitively, which matters for dynamicEvent.
    /// </summary>
    private static readonly Dictionary<string, string> s_storeNames = new()
    {
        ["crusade"] = "crusade_shop",
        ["arena"] = "arena_shop",
        ["main"] = "silver_shop",
        ["dn"] = "dreadnought_shop",
        ["dn2"] = "dreadnought_shop2",
        ["dn3"] = "dreadnought_shop3",
        ["dn4"] = "dreadnought_shop4",
        ["dn5"] = "dreadnought_shop5",
        ["grarena"] = "grand_arena_shop",
        ["sp"] = "skin_part_shop",
        ["evt"] = "event_shop",
        ["cln"] = "clan_shop",
        ["dynamicEvent"] = "dynamic_event_shop",
    };

    /// <summary>Where the VIP store was opened from.</summary>
    public enum VipStoreOpenSource { LobbyButton = 0, StatusPanel = 1 }

    /// <summary>Says nothing of a new player, who has events of his own.</summary>
    public static void SendOfferAction(string action) =>
        Report("OfferAction", report => HasWonLastNewPlayerMission == true ? report.SetValue(ACTION_WITH_COLON, action) : null);

    /// <summary>
    /// Unlike the overload that takes just an action, this one does not look at
    /// HasWonLastNewPlayerMission, so it reports new players too.
    /// </summary>
    public static void SendOfferAction(string action, string? storeId, int serverId, int serverStoreId) =>
        ReportOffer("OfferAction", action, storeId, serverId, serverStoreId);

    public static void SendOfferTriggered(string action, string? storeId, int serverId, int serverStoreId) =>
        ReportOffer("OfferTriggered", action, storeId, serverId, serverStoreId);

    /// <summary>
    /// Both details are optional: an empty offerName leaves out offer_name, and a triggerMissionId
    /// that MissionData does not know leaves out trigger_name. The event goes out either way.
    /// </summary>
    public static void SendOfferAccepted(string? offerName, int triggerMissionId) => Report("OfferAccepted", report =>
    {
        report.SetPlayerLevel();
        if (!string.IsNullOrEmpty(offerName))
            report.SetValue("offer_name", offerName);
        // Missions are numbered through across episodes. If an episode held 10 missions, mission 3
        // of episode 2 would become mission_23. A mission with no episode counts as episode 0, so
        // main number 5 gives mission_5.
        return MissionData.Get(triggerMissionId) is { } mission
            ? report.SetValue("trigger_name",
                $"mission_{(mission.Episode?.GetNumber() ?? 0) * EventBuilder.MISSIONS_PER_EPISODE + mission.GetMainNumber()}")
            : report;
    });

    /// <summary>
    /// Message and stack trace share one field, split by a line break. An inner exception is not
    /// included, because both properties cover just the outer one.
    /// </summary>
    public static void SendOfferException(
        string windowSource, Exception exception, TaskBase.TriggerSourceType triggerSourceType, int offerId) =>
        Report("OfferException", report => report.SetValue("windowSource", windowSource).SetValue("triggerSourceType", triggerSourceType)
            .SetValue("offerId", offerId).SetValue("exception", $"{exception.Message}\n{exception.StackTrace}"));

    /// <summary>The player is about to pay real money.</summary>
    public static void SendStartPurchase(PurchaseContextBase? context) => Report("StartPurchase", report =>
    {
        // The kind follows from the runtime type of the context. Null and other types share the
        // last arm, so a new kind of context reports as Unknown until it gets an arm here and a
        // place in the type test below.
        string kind = context switch
        {
            ItemsPurchaseContext => "ItemsPurchase",
            SubscriptionPurchaseContext => "SubscriptionPurchase",
            _ => "Unknown",
        };
        report.SetValue(PURCHASE_SOURCE, kind).SetValue(PURCHASE_TYPE, kind);
        // The type test also rules out null before the context is dereferenced. In the other case
        // the store id is the text -1 and both numbers are -1, so the three id fields are filled
        // either way.
        return (context is ItemsPurchaseContext or SubscriptionPurchaseContext
                ? SetPurchase(report, context.StoreProductId, context.ServerProductId, context.SlotId)
                : SetPurchase(report, "-1", -1, -1))
            .SetValue(PURCHASE_COUNT, 1);
    });

    /// <summary>A store purchase is done. The caller queues the event, at once or when the server has confirmed the payment.</summary>
    public static Event CreatePurchaseDone(
        string? source, string? type, string? storeId, int serverId, int serverStoreId, int count, string? price, string? currencyType,
        int tier, string? orderId, bool delayed, string? purchasePlatform, int periodNumber)
    {
        // This goes to the second channel when the event is made, not when the caller queues it,
        // so making the event twice sends it twice. With serverStoreId 42 the name is pay_item_42.
        Guard("PurchaseDone", () =>
            GatelineReportingAnalyticsController.SendEvent($"pay_item_{serverStoreId}", GatelineReportingDailyEventTypes.None));
        // The caller gets a finished Event here, not a builder as from the other Create methods,
        // and can hold it until the payment is confirmed.
        return Build("PurchaseDone", report =>
            SetPurchase(report.SetValue(PURCHASE_SOURCE, source).SetValue(PURCHASE_TYPE, type), storeId, serverId, serverStoreId)
            .SetValue(PURCHASE_COUNT, count).SetValue("purchase_tier", tier).SetValue("currency_amount", price)
            .SetValue("currency_type", currencyType).SetValue("order_id", orderId).SetValue("delayed", delayed)
            .SetValue("period_number", periodNumber).SetValue("billing_platform", purchasePlatform)).GetEvent();
    }

    /// <summary>
    /// Values are copied from info without converting units: the expiry stays in milliseconds and
    /// the price in millionths of the currency unit.
    /// </summary>
    public static void SendSubscriptionStateUpdate(GoogleSubscriptionInfo info) => Report("SubscriptionStateUpdate", report => report
        .SetValue("order_id", info.OrderId).SetValue("payment_state", info.PaymentState).SetValue("cancel_reason", info.CancelReason)
        .SetValue("expiry_millis", info.ExpiryTimeMillis).SetValue("price_currency_code", info.PriceCurrencyCode)
        .SetValue("price_amount_micros", info.PriceAmountMicros).SetValue("period_number", info.PeriodNumber)
        .SetValue("is_payment_received", info.IsPaymentReceived).SetValue("is_free_trial", info.IsFreeTrial)
        .SetValue("is_canceled", info.IsCanceled));

    /// <summary>
    /// Here serverId comes before storeId, the reverse of SendOfferAction. As serverId and
    /// serverStoreId are both int, swapping them would compile and put each number under the
    /// other's key. The flag has to say whether the goods are already in the inventory at the time
    /// of the call.
    /// </summary>
    public static void SendPurchaseResources(
        string? purchaseSource, int serverId, string? storeId, int serverStoreId, IEnumerable<IItemPack>? toAdd,
        bool itemsAlreadyAddedToInventory) =>
        Report("PurchaseDoneResources", report => SetPurchase(SetSource(report, purchaseSource), storeId, serverId, serverStoreId)
            .SetResourceChanged(EventBuilder.GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory)));

    /// <summary>Goods are about to be taken back.</summary>
    public static void SendRefundResources(
        string? purchaseSource, int serverId, string? storeId, int serverStoreId, IEnumerable<IItemPack>? items) =>
        Report("PurchaseRefundResources", report => SetPurchase(SetSource(report, purchaseSource), storeId, serverId, serverStoreId)
            .SetResourceChanged(EventBuilder.GetResourcesForReduce(items)));

    public static void SendPurchaseFailed(string? productId, string? reason, string? message) => Report(
        "PurchaseFailed", report => report.SetValue("product_id", productId).SetValue(MESSAGE, message).SetValue("reason", reason));

    public static void SendInitPurchasesFailed(string? error) => Report("InitPurchasesFailed", report => report.SetValue(ERROR, error));

    /// <summary>
    /// Started, finished and failed are separate events with no id to tie them together, so the
    /// caller has to send the one that fits at each step of a fetch.
    /// </summary>
    public static void SendFetchProductsStarted() => Report("FetchProductsStarted", report => report);

    public static void SendFetchProductsFinished() => Report("FetchProductsFinished", report => report);

    public static void SendFetchProductsFailed(string? error) => Report("FetchProductsFailed", report => report.SetValue(ERROR, error));

    public static void SendBillingCurrency(string? currencyCode) =>
        Report("BillingCurrency", report => report.SetValue("currency_code", currencyCode));

    public static void SendPurchaseRedirectTriggered() => Report("PurchaseRedirectTriggered", report => report);

    public static void SendPurchaseRedirectDetailsTriggered() => Report("PurchaseRedirectDetailsTriggered", report => report);

    /// <summary>
    /// A null reward sends nothing, while an empty one still sends an event with an empty list.
    /// Items are listed by id and count, without the inventory flag that GetResourcesForAdd takes.
    /// </summary>
    public static void SendMailPurchaseRewardReceived(IEnumerable<IItemPack>? reward, int slotId) =>
        Report("PurchaseFromMailRewardReceived", report => reward == null
            ? null
            : report.SetPlayerLevel().SetValue("slotId", slotId).SetValue(RESOURCE_CHANGED, ToPlainItems(reward)));

    public static void SendPurchaseHistoryLoadingError(string? message) =>
        Report("PurchaseHistoryLoadingError", report => report.SetValue(MESSAGE, message));

    public static void SendPurchaseHistoryLoadingDone(int sumFor60Days, int transactionsCount) => Report(
        "PurchaseHistoryLoadingDone",
        report => report.SetValue("sumFor60Days", sumFor60Days).SetValue("transactionsCount", transactionsCount));

    public static void SendXsollaPromoLobbyClick() => Report("LobbyXsollaPromoButtonClick", report => report);

    public static void SendXsollaPromoClaimClick() => Report("XsollaPromoClaimButtonClick", report => report);

    /// <summary>Something was bought for a currency of the game. Make it before the price is charged, and send it afterwards.</summary>
    public static EventBuilder CreateInnerPurchaseDone(
        string? shopType, IEnumerable<IItemPack>? toRemove, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory)
    {
        // Both lists start empty so that the other overload has lists to work with even if the
        // action in Guard ends before assigning them.
        List<Dictionary<string, object?>?> remove = [];
        List<Dictionary<string, object?>?> add = [];
        Guard("InnerPurchaseDone", () =>
        {
            // Worked out now and not at sending, when the price may already have left the
            // inventory.
            remove = EventBuilder.GetResourcesForReduce(toRemove);
            add = EventBuilder.GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory);
        });
        return CreateInnerPurchaseDone(shopType, remove, add);
    }

    /// <param name="remove">Made by <see cref="EventBuilder.GetResourcesForReduce(IEnumerable{IItemPack}?)"/>.</param>
    /// <param name="add">Made by <see cref="EventBuilder.GetResourcesForAdd(IEnumerable{IItemPack}?, bool)"/>.</param>
    public static EventBuilder CreateInnerPurchaseDone(
        string? shopType, List<Dictionary<string, object?>?>? remove, List<Dictionary<string, object?>?>? add)
    {
        // The container event leaves for the second channel as soon as this event is made. The
        // other overload ends here too, so it goes out once for each event made through either.
        Guard("InnerPurchaseDone", () => ReportContainer(shopType));
        // Costs stand before gains in one list. A null list counts as empty, so a purchase without
        // a price or without goods still gives an event.
        return Build("InnerPurchaseDone", report =>
            report.SetPlayerLevel().SetValue(SHOP_TYPE, shopType).SetResourceChanged([.. remove ?? [], .. add ?? []]));
    }

    /// <summary>
    /// The price comes from toRemove through CreateSpending, so the function passed in adds just
    /// what is particular to this event. The spending creators below work the same way.
    /// </summary>
    public static EventBuilder CreateActivityRefreshed(string? shopType, IEnumerable<IItemPack>? toRemove) =>
        CreateSpending("ActivityRefreshed", toRemove, report => report.SetValue(SHOP_TYPE, shopType));

    public static EventBuilder CreateBuffPurchaseDone(IEnumerable<IItemPack>? toRemove, int buffNumber) =>
        CreateSpending("BuffPurchased", toRemove, report => report.SetValue(BUFF_NUMBER, buffNumber));

    /// <summary>
    /// The five numbers are all int, so the compiler does not catch a wrong order at the call.
    /// buffNumber uses the same key as in the ordinary buff event, myBuffNumber a key of its own.
    /// </summary>
    public static EventBuilder CreateClanBossBuffPurchaseDone(
        IEnumerable<IItemPack>? toRemove, int buffNumber, int myBuffNumber, int bossId, int bossIndex, int bossCycle) =>
        CreateSpending("ClanBossBuffPurchased", toRemove, report => report.SetValue(BUFF_NUMBER, buffNumber)
            .SetValue("my_buff_number", myBuffNumber).SetValue("boss_id", bossId).SetValue("boss_index", bossIndex)
            .SetValue("boss_cycle", bossCycle));

    /// <summary>
    /// The number is read from the current crusade and not passed in, so the moment the report is
    /// filled decides which count it shows. Without a service or a current instance it is null.
    /// </summary>
    public static EventBuilder CreateCrusadeRepickShips(IEnumerable<IItemPack>? toRemove) =>
        CreateSpending("CrusadeRepickShips", toRemove, report =>
            report.SetValue("number", CrusadeService.Instance?.GetCurrentInstance()?.BanRepickCount));

    /// <summary>
    /// Has the same fields as the army buff event below; the event id alone tells the two apart.
    /// </summary>
    public static EventBuilder CreateMineBuffPurchaseDone(int episodeNumber, IEnumerable<IItemPack>? toRemove, int buffNumber) =>
        CreateSpending("MineRateBuffPurchased", toRemove, report =>
            report.SetValue(EPISODE, episodeNumber).SetValue(BUFF_NUMBER, buffNumber));

    public static EventBuilder CreateMineArmyBuffPurchaseDone(int episodeNumber, IEnumerable<IItemPack>? toRemove, int buffNumber) =>
        CreateSpending("MineArmyBuffPurchased", toRemove, report =>
            report.SetValue(EPISODE, episodeNumber).SetValue(BUFF_NUMBER, buffNumber));

    /// <summary>
    /// Reports the name from the table and not the raw id. A null id is replaced before the lookup
    /// because TryGetValue throws on a null key.
    /// </summary>
    public static void SendShowedStoreItems(StoreState storeState, int[] ids) => Report("ShowedStoreItems", report =>
        s_storeNames.TryGetValue(storeState.StoreId ?? "", out string? name)
            ? report.SetValue("store_id", name).SetValue("item_ids", ids)
            : null);

    public static void SendVipStoreOpenWindowEvent(VipStoreOpenSource source) =>
        Report(VIP_STORE_PREFIX + "_open", report => report.SetValue("source", source));

    /// <summary>
    /// The subcategory event uses the same id key, so whoever reads the data needs the event id to
    /// know which number this is.
    /// </summary>
    public static void SendVipStoreCategorySelection(int category) =>
        Report(VIP_STORE_PREFIX + "_categorySelected", report => report.SetValue("id", category));

    public static void SendVipStoreSubcategorySelection(int subcategory) =>
        Report(VIP_STORE_PREFIX + "_subcategorySelected", report => report.SetValue("id", subcategory));

    public static void SendVipStoreElementTapEvent(string id) =>
        Report(VIP_STORE_PREFIX + "_elementTap", report => report.SetValue("slotId", id));

    /// <summary>
    /// Shared body of SendOfferAction and SendOfferTriggered, which keeps their fields alike.
    /// </summary>
    private static void ReportOffer(string eventId, string action, string? storeId, int serverId, int serverStoreId) => Report(
        eventId, report => SetPurchase(report.SetValue(ACTION_WITH_COLON, action).SetPlayerLevel(), storeId, serverId, serverStoreId));

    /// <summary>
    /// Keeps the three ids under the same keys in offer, purchase and refund events. Note the
    /// pairing: storeId goes under purchase_id, and serverStoreId under purchase_store_id.
    /// </summary>
    private static EventBuilder SetPurchase(EventBuilder report, string? storeId, int serverId, int serverStoreId) =>
        report.SetValue(PURCHASE_ID, storeId).SetValue(PURCHASE_SERVER_ID, serverId).SetValue(PURCHASE_STORE_ID, serverStoreId);

    /// <summary>
    /// A null or empty source is written as unknown, so the field has a text in resource and refund
    /// events.
    /// </summary>
    private static EventBuilder SetSource(EventBuilder report, string? source) =>
        report.SetValue(PURCHASE_SOURCE, string.IsNullOrEmpty(source) ? "unknown" : source);

    /// <summary>
    /// Common path for what is paid from the inventory: player level, then the caller's own fields,
    /// then the costs. The results of the calls are dropped, so this relies on the builder changing
    /// itself in place.
    /// </summary>
    private static EventBuilder CreateSpending(string eventId, IEnumerable<IItemPack>? toRemove, Action<EventBuilder> describe) =>
        Build(eventId, report =>
        {
            describe(report.SetPlayerLevel());
            report.SetResourceChanged(EventBuilder.GetResourcesForReduce(toRemove));
        });

    /// <summary>The channel hears of every container, and once a day of the first single one of each kind.</summary>
    private static void ReportContainer(string? shopType)
    {
        (string Name, GatelineReportingDailyEventTypes Daily)? container = shopType switch
        {
            "silver_chest" => ("regularBattleBox_flag_1", GatelineReportingDailyEventTypes.RegularContainerOpening),
            "silver_chest_pack" => ("regularBattleBox_flag_2", GatelineReportingDailyEventTypes.None),
            "gold_chest" => ("premiumBattleBox_flag_1", GatelineReportingDailyEventTypes.PremiumContainerOpening),
            "gold_chest_pack" => ("premiumBattleBox_flag_2", GatelineReportingDailyEventTypes.None),
            "event_chest" => ("rareBattleBox_flag_1", GatelineReportingDailyEventTypes.RareContainerOpening),
            "event_chest_pack" => ("rareBattleBox_flag_2", GatelineReportingDailyEventTypes.None),
            "skin_chest" => ("eliteBattleBox_flag_1", GatelineReportingDailyEventTypes.EliteContainerOpening),
            "skin_chest_pack" => ("eliteBattleBox_flag_2", GatelineReportingDailyEventTypes.None),
            _ => null,
        };
        // The pattern matches just when there is a value, so other shop types send nothing. For
        // example, gold_chest sends page_premiumBattleBox_flag_1 with PremiumContainerOpening, and
        // gold_chest_pack sends page_premiumBattleBox_flag_2 with None.
        if (container is var (name, daily))
            GatelineReportingAnalyticsController.SendEvent("page_" + name, daily);
    }
}
