namespace Game.Economy;

/// <summary>Pays a gift that may hold a ship, which is then presented to the player.</summary>
internal static class GiftClaim
{
    /// <returns>What was in it, bundles opened.</returns>
    public static List<SecureItemPack> Pay(List<SecureItemPack> items)
    {
        ShipCollectedWindow.ObserveShipCollection(() => PlayerData.Current.Inventory.AddRange(items));
        return items;
    }
}
