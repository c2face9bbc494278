namespace Game.Economy;

/// <summary>A purchase of items and VIP experience.</summary>
public sealed class ItemsPurchaseContext : PurchaseContextBase
{
    public ItemsPurchaseContext()
    {
    }

    /// <summary>Keeps the list itself.</summary>
    public ItemsPurchaseContext(int vipExp, List<SecureItemPack> items)
    {
        VIPExp = vipExp;
        Items = items;
        StoreSlotId = 0;
    }

    public ItemsPurchaseContext(int vipExp, params SecureItemPack[] items) : this(vipExp, items.ToList())
    {
    }

    /// <summary>After every hand-over.</summary>
    public static event Action? OnPurchaseSuccess;

    [Member(1), Key("items")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(2), Key("vipExp")] public int VIPExp { get; set; }
    [Member(3), Key("storeSlotId")] public int StoreSlotId { get; set; } = -1;

    public override int SlotId => StoreSlotId;

    private static PlayerData Player => PlayerData.Current;

    /// <summary>Opens the bundles among the goods, once: what a window shows is what the player gets.</summary>
    public List<SecureItemPack> GetProcessedItems() => Items = ItemHelper.Process(Items);

    public override bool Complete()
    {
        if (!base.Complete())
            return false;

        List<SecureItemPack> items = GetProcessedItems();
        Player.Inventory.AddRange(items, ignoreCap: IsIap);
        if (IsIap)
            EventManager.SendPurchaseResources(PurchaseSource, ServerProductId, StoreProductId, StoreSlotId, items, true);

        Player.AddVIPExperience(VIPExp);
        Listeners.Tell(OnPurchaseSuccess);
        return true;
    }

    public override void OnSucceededAndPending()
    {
        base.OnSucceededAndPending();
        RemoteConfig config = GeneralData.Current.RemoteConfig;
        if (StoreSlotId == config.StandaloneDailySpecialPackMassPurchaseSlotID)
            StampDailyPacks(config.StandaloneDailySpecialPackSlotIDs);
        if (StoreSlotId == config.FirstGoldPurchaseSlotID)
            Player.FirstGoldPurchaseRewardsState.ProcessGoldPurchase();
    }

    /// <summary>What has been spent stays spent, and the VIP experience stays.</summary>
    public override void Refund()
    {
        List<SecureItemPack> items = GetProcessedItems();
        if (IsIap)
            EventManager.SendRefundResources(PurchaseSource, ServerProductId, StoreProductId, StoreSlotId, items);

        foreach (SecureItemPack item in items)
            Player.Inventory.Remove(item.Id, item.Count);
        SlotState?.OnRefunded();
    }

    /// <summary>One purchase has bought all packs of the day, so none of them is on sale again today. The free one still is.</summary>
    private static void StampDailyPacks(int[] slotIds)
    {
        foreach (int slotId in slotIds)
        {
            if (IAPStoreState.Instance.GetState(slotId, true) is { SlotDataBase.Price: not FreePrice } pack)
                pack.LastPurchaseTimestamp = TimeManager.CurrentTime;
        }
    }
}
