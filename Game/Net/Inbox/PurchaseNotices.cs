namespace Game.Net;

/// <summary>How far the check of a payment has come. Only one answer matters to the client.</summary>
public enum IAPTransactionState { None = 0, Validated = 4 }

/// <summary>The server has checked a purchase, so the analytics event held back for it may go.</summary>
public sealed class PurchaseResultMessage : EventDataBase
{
    [Member(1), Key("context")] public PurchaseContextBase? Context { get; set; }
    [Member(2), Key("state")] public IAPTransactionState State { get; set; }
    [Member(3), Key("serverProductId")] public int ServerProductId { get; set; }
    [Member(4), Key("storeProductId")] public string? StoreProductId { get; set; }
    [Member(5), Key("taEventId")] public int TAEventId { get; set; }
}

/// <summary>The server grants a slot of the real-money store by hand.</summary>
public sealed class AddPurchaseMessage : EventDataBase
{
    [Member(1), Key("slt_id")] public int slotId { get; set; }
}

public sealed class PurchaseFailedNotification : EventDataBase;

/// <summary>The player's payments: value by time.</summary>
public sealed class PurchaseHistoryMessage : EventDataBase
{
    [Member(1), Key("history")] public Dictionary<long, int>? History { get; set; }
}

/// <summary>A purchase has been paid for. The client posts this of a simulated one, which it has applied already.</summary>
public sealed class RemotePurchaseCompletedMessage : EventDataBase
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("price")] public string? Price { get; set; }
    [Member(3), Key("currency_code")] public string? IsoCurrencyCode { get; set; }
    [Member(4), Key("order_id")] public string? OrderId { get; set; }
    [Member(5), Key("billing_platform")] public BillingPlatform BillingPlatform { get; set; } = BillingPlatform.Xsolla;

    public static RemotePurchaseCompletedMessage CreateInstance(
        int slotId, string? price, string? isoCurrencyCode, string? orderId, BillingPlatform billingPlatform) => new()
    {
        SlotId = slotId,
        Price = price,
        IsoCurrencyCode = isoCurrencyCode,
        OrderId = orderId,
        BillingPlatform = billingPlatform,
    };
}

public sealed class RemotePurchaseRefundMessage : EventDataBase
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }
}

/// <summary>A payment page's token for one purchase. The client has no use for it.</summary>
public sealed class XsollaStandalonePurchaseTokenMessage : EventDataBase
{
    [Member(1), Key("token_value")] public string? Token { get; set; }
}

/// <summary>A purchase through a social network, which its bridge in the page completes.</summary>
public sealed class VKontaktePurchaseCompletedMessage : EventDataBase
{
    [Member(1)] public string? Receipt { get; set; }
    [Member(2)] public string? StoreProductId { get; set; }
    [Member(3)] public int ServerProductId { get; set; }
    [Member(4)] public string? OrderId { get; set; }
}

/// <inheritdoc cref="VKontaktePurchaseCompletedMessage"/>
public sealed class OdnoklassnikiPurchaseCompletedMessage : EventDataBase
{
    [Member(1)] public string? Receipt { get; set; }
    [Member(2)] public string? StoreProductId { get; set; }
    [Member(3)] public int ServerProductId { get; set; }
    [Member(4)] public string? OrderId { get; set; }
}

/// <inheritdoc cref="VKontaktePurchaseCompletedMessage"/>
public sealed class YandexPurchaseCompletedMessage : EventDataBase
{
    [Member(1)] public string? Receipt { get; set; }
    [Member(2)] public string? StoreProductId { get; set; }
    [Member(3)] public int ServerProductId { get; set; }
    [Member(4)] public string? OrderId { get; set; }
}

/// <summary>What the store reports of a subscription that renews itself.</summary>
public sealed class SubscriptionInfoMessage : EventDataBase
{
    [Member(1), Key("product_id")] public string? ProductId { get; set; }
    [Member(2), Key("sub_info")] public GoogleSubscriptionInfo? SubscriptionInfo { get; set; }
}

public sealed class GoogleSubscriptionInfo
{
    [Member(1), Key("order_id")] public string? OrderId { get; set; }
    [Member(2), Key("payment_state")] public int PaymentState { get; set; }
    [Member(3), Key("cancel_reason")] public int CancelReason { get; set; }

    /// <summary>The end of the paid period.</summary>
    [Member(4), Key("expiry")] public long ExpiryTimeMillis { get; set; }

    [Member(5), Key("price_curr")] public string? PriceCurrencyCode { get; set; }

    /// <summary>In millionths of the currency.</summary>
    [Member(6), Key("price_amount")] public int PriceAmountMicros { get; set; }

    /// <summary>Counts the paid periods; -1 in what the client assumes until the store reports.</summary>
    [Member(7), Key("period_number")] public int PeriodNumber { get; set; }

    [Member(8), Key("is_payed")] public bool IsPaymentReceived { get; set; }
    [Member(9), Key("is_free")] public bool IsFreeTrial { get; set; }
    [Member(10), Key("is_canceled")] public bool IsCanceled { get; set; }
}
