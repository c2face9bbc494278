namespace Game.Economy;

/// <summary>
/// Pays with the game's own currencies. Whoever calls adds the goods in the same frame, since a save may fall between any two.
/// </summary>
internal static class InnerPurchase
{
    /// <summary>Charges the price, and reports it together with what it is for.</summary>
    /// <param name="shopType">The name of the shop in reports; null for one that reports nothing.</param>
    public static bool Pay(SyncPriceBase price, string? shopType, IEnumerable<IItemPack> goods) => Pay(
        price, shopType == null ? null
            : EventManager.CreateInnerPurchaseDone(shopType, GetCost(price), goods, itemsAlreadyAddedToInventory: false));

    /// <param name="report">Made before the charge, because it states what the player has left.</param>
    public static bool Pay(SyncPriceBase price, EventBuilder? report)
    {
        if (price.Charge().ResultType != CheckoutResultType.Success)
            return false;

        if (report != null)
            EventManager.Instance.Send(report);
        return true;
    }

    /// <summary>What the price takes out of the inventory.</summary>
    public static List<ItemPack> GetCost(SyncPriceBase price) =>
        price is ResourcePrice cost ? [new ItemPack(CurrencyStorage.GetResourceId(cost.Resource), cost.Count)] : [];
}
