namespace Game.Economy;

/// <content>Paying for chests: one, or a pack of them. Whoever calls passes an empty list for the bonus items.</content>
public sealed partial class Containers
{
    /// <summary>Opens the chest once, or as often as it is free.</summary>
    public bool Purchase(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems)
    {
        ContainerState own = GetState(pos, ignoreEvents: true);
        return Buy(pos, Math.Max(own.FreeCount, 1), GetCurrentPrice(pos), "", out items, bonusItems, onOpened: opened =>
        {
            if (TutorialLogic.Current.IsStarted(TutorialType.FirstChest))
                TutorialLogic.Current.OnChestRollDrop(opened);
            own.FreeCount = 0;
            UpdateTimers();
        });
    }

    public bool PurchaseNormalPack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        PurchasePack(pos, GetConfig(pos).PackCount, GetCurrentNormalPackPrice(pos), "pack", out items, bonusItems);

    public bool PurchaseLargePack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        PurchasePack(pos, GetConfig(pos).LargePackCount, GetCurrentLargePackPrice(pos), "large_pack", out items, bonusItems);

    /// <summary>What a player gets who has watched an advertisement.</summary>
    public bool PurchaseAdsPack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        PurchasePack(pos, GetConfig(pos).FreeCount, new FreePrice(), "ads_pack", out items, bonusItems);

    /// <summary>Leaves the free openings alone.</summary>
    public bool PurchasePack(
        ContainerPosition pos, int count, SyncPriceBase price, string packName, out List<SecureItemPack> items,
        List<SecureItemPack> bonusItems) =>
        Buy(pos, count, price, "_" + packName, out items, bonusItems, onOpened: null);

    /// <summary>Price, goods and counters change in one frame, and are committed once.</summary>
    private bool Buy(
        ContainerPosition pos, int count, SyncPriceBase price, string shopSuffix, out List<SecureItemPack> items,
        List<SecureItemPack> bonusItems, Action<List<SecureItemPack>>? onOpened)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        items = [];
        if (ItemData.Get(GetConfig(pos).ItemId) == null || !price.CanCharge())
            return false;

        // Made before the charge, because it states what the player has left.
        List<Dictionary<string, object?>?> removed = EventBuilder.GetResourcesForReduce(InnerPurchase.GetCost(price));
        if (price.Charge().ResultType != CheckoutResultType.Success || !OpenContainer(pos, count, out items, bonusItems))
            return false;

        onOpened?.Invoke(items);
        List<Dictionary<string, object?>?> added = EventBuilder.GetResourcesForAdd(items.Concat(bonusItems), inventoryAlreadyChanged: true);
        EventManager.Instance.Send(EventManager.CreateInnerPurchaseDone(GetShopType(pos) + shopSuffix, removed, added));
        GameEventManager.SendEvent(new ContainerOpenedEvent(pos, count));
        DataSync.CommitAll();
        return true;
    }

    private static string GetShopType(ContainerPosition pos) => pos switch
    {
        ContainerPosition.Left => "silver_chest",
        ContainerPosition.Right => "gold_chest",
        ContainerPosition.Event => "event_chest",
        _ => "skin_chest",
    };
}
