namespace Game.Core;

/// <summary>The working form of a pack; records store <see cref="SecureItemPack"/>.</summary>
public sealed class ItemPack(int id, int count = 1) : IItemPack
{
    public ItemPack() : this(ItemStorage.INVALID_ID, -1)
    {
    }

    [Member(1), Key("id")] public int Id { get; set; } = id;
    [Member(2), Key("count")] public int Count { get; set; } = count;

    public ItemData? ItemData => ItemData.Get(Id);

    public ItemPack Clone() => new(Id, Count);

    public override string ToString() => $"{Id} x {Count}";
}
