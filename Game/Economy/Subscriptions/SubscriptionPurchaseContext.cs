// Shell: handing the goods over, and refunds.
namespace Game.Economy;

/// <summary>A purchase of a subscription, with items that are paid once.</summary>
public sealed class SubscriptionPurchaseContext : PurchaseContextBase
{
    /// <summary>What the subscription pays every day.</summary>
    [Member(1), Key("items")] public List<SecureItemPack> Items { get; set; } = [];

    /// <summary>What the purchase itself pays.</summary>
    [Member(2), Key("oneTimeItems")] public List<SecureItemPack> BonusItems { get; set; } = [];

    [Member(3), Key("vipExp")] public int VIPExp { get; set; }
    [Member(4), Key("storeSlotId")] public int StoreSlotId { get; set; } = -1;
    [Member(5), Key("days")] public int Days { get; set; }
    [Member(6), Key("is_auto")] public bool IsAutoRenew { get; set; }
    [Member(7), Key("is_valentine")] public bool IsValentine { get; set; }
    [Member(8), Key("is_firmware")] public bool IsFirmware { get; set; }
    [Member(9), Key("firmwareBoost")] public int FirmwareBoost { get; set; }

    /// <summary>The subscription that the purchase has created.</summary>
    [Member(10), Key("subscription_state_id")] public int SubscriptionStateId { get; set; } = -1;

    public override int SlotId => StoreSlotId;

    public override void Refund()
    {
    }
}
