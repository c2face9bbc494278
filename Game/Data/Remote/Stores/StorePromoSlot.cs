namespace Game.Data;

/// <summary>What a store praises for one day.</summary>
public sealed class StorePromoSlot
{
    [Member(1), Key("id")] public int SlotId { get; set; } = -1;
    [Member(2), Key("item")] public ItemPackWithPrice Item { get; set; } = new();
}
