// Shell: claiming.
namespace Game.Net;

/// <summary>The mail that reports a purchase.</summary>
public sealed class PurchaseNotificationMessage : MailDataBase
{
    [Member(2), Key("purchase")] public PurchaseContextBase? Context { get; set; }

    /// <summary>A plain confirmation is enough for it.</summary>
    [Member(3), Key("system")] public bool IsSystemMessage { get; set; }
}

/// <summary>Delivers what was paid for outside the game.</summary>
public sealed class RemotePurchaseRewardMessage : GenericMessage
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }

    public override bool HasRewards => PurchaseContext != null && Items?.Count > 0;
}

/// <summary>The same delivery, which the server has already put together itself.</summary>
public sealed class XsollaPurchaseRewardMessage : GenericMessage
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }
}
