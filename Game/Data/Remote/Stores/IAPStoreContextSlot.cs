namespace Game.Data;

/// <summary>A slot that is offered where the player lacks something.</summary>
public sealed class IAPStoreContextSlot : IAPSlotBase
{
    [Member(1), Key("item")] public SecureItemPack? Item { get; set; } = new();
    [Member(2), Key("item_pack")] public List<SecureItemPack> ItemPack { get; set; } = [];

    public override int GetVipExp() => 0;

    public override string GetName() => Item?.ItemData?.Name ?? "";

    /// <summary>What a purchase gives: bundles in <see cref="Item"/> are rolled, those of <see cref="ItemPack"/> stay closed.</summary>
    public List<SecureItemPack> GetItems() =>
        [.. Item == null ? [] : ItemHelper.Process(Item), .. ItemPack.Select(pack => pack.Clone())];

    public override PurchaseContextBase? GetPurchaseContext() =>
        new ItemsPurchaseContext(0, GetItems()) { StoreSlotId = SlotId, PurchaseSource = "context" };
}
