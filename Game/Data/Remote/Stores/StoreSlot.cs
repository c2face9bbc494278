namespace Game.Data;

/// <summary>Whether a slot sells what a bundle drops, or always the same.</summary>
public enum StoreSlotType { BundleShuffle = 0, SingleItem = 1 }

/// <summary>One place on the shelf of a <see cref="StoreData"/>.</summary>
public sealed class StoreSlot
{
    [Member(1), Key("id")] public int SlotId { get; set; } = -1;

    /// <summary>The bundle that is rolled whenever the goods change. Its first pack is sold, at the price that the drop names.</summary>
    [Member(2), Key("bundleId")] public int ItemBundleId { get; set; }

    /// <summary>The VIP level that opens the slot.</summary>
    [Member(3), Key("vipLevel")] public int VIPLevel { get; set; }

    /// <summary>Paid once; a free slot was never locked.</summary>
    [Member(5), Key("slotUnlockPrice")] public SyncPriceBase? UnlockPrice { get; set; } = new FreePrice();

    [Member(6), Key("singleItem")] public ItemPackWithPrice SingleItem { get; set; } = new() { Count = 1 };
    [Member(7), Key("slotType")] public StoreSlotType SlotType { get; set; }

    public bool IsLocked() => UnlockPrice is not (null or FreePrice);
}
