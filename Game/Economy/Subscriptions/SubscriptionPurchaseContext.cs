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

    private static PlayerData Player => PlayerData.Current;

    /// <summary>Once: what a window shows is what the player gets, and what a refund takes back.</summary>
    public void OpenBundles() => BonusItems = ItemHelper.Process(BonusItems);

    public override bool Complete()
    {
        if (!base.Complete())
            return false;

        Player.Subscriptions.AddSubscription(this);
        OpenBundles();
        Player.Inventory.AddRange(BonusItems, ignoreCap: IsIap);
        if (IsIap)
            EventManager.SendPurchaseResources(PurchaseSource, ServerProductId, StoreProductId, StoreSlotId, BonusItems, true);

        Player.AddVIPExperience(VIPExp);
        CyclicResourceRegen.UpdateModuleUpgradePointLimit();
        return true;
    }

    /// <summary>What the subscription has paid already stays, and so does the VIP experience.</summary>
    public override void Refund()
    {
        OpenBundles();
        if (IsIap)
            EventManager.SendRefundResources(PurchaseSource, ServerProductId, StoreProductId, StoreSlotId, BonusItems);

        foreach (SecureItemPack item in BonusItems)
            Player.Inventory.Remove(item.Id, item.Count);
        SlotState?.OnRefunded();
        SlotState?.SetAsyncPending();
        if (!Player.Subscriptions.RemoveSubscription(this))
            KzLog.Error($"Can't refund subscription {StoreSlotId}");
    }
}
