namespace Game.Net;

/// <summary>The mail that reports a purchase. The mail window claims it and then completes the purchase.</summary>
public sealed class PurchaseNotificationMessage : MailDataBase
{
    [Member(2), Key("purchase")] public PurchaseContextBase? Context { get; set; }

    /// <summary>A plain confirmation is enough for it.</summary>
    [Member(3), Key("system")] public bool IsSystemMessage { get; set; }

    public override void OnAdded() => Context?.OnSucceededAndPending();
}

/// <summary>The same delivery as <see cref="RemotePurchaseRewardMessage"/>, which the server has already put together itself.</summary>
public sealed class XsollaPurchaseRewardMessage : GenericMessage
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }
}
