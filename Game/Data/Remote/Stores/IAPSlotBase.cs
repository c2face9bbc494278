namespace Game.Data;

/// <summary>A slot of the real-money store.</summary>
public abstract class IAPSlotBase
{
    /// <summary>Unique over all lists of the store. The player's states refer to it.</summary>
    [Member(1), Key("id")] public int SlotId { get; set; }

    [Member(3), Key("price")] public PriceBase Price { get; set; } = new FreePrice();

    /// <summary>The VIP experience that a purchase brings.</summary>
    public abstract int GetVipExp();

    public abstract string GetName();

    /// <summary>What a purchase gives. Bundles are rolled here, so ask once for each purchase and never for a display.</summary>
    public abstract PurchaseContextBase? GetPurchaseContext();

    /// <summary>Null for a slot that can't be bought now.</summary>
    public PurchaseTask? StartPurchase()
    {
        if (GetPurchaseContext() is not { } context)
            return null;

        var purchase = new PurchaseTask(Price, context);
        purchase.Run();
        return purchase;
    }

    /// <summary>Copies everything but the id.</summary>
    public void Clone(IAPSlotBase target) => target.Price = Price.Clone();
}
