/*
 * Holds an item id and a count as serialized members, and looks the item's data up by id on each
 * access. Conversions to and from ItemPack build a new object, so a later change to one side
 * doesn't reach the other.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Core;

/// <summary>A pack as saved records and the server's configuration hold it.</summary>
public class SecureItemPack(int id, int count = 1) : IItemPack
{
    public SecureItemPack() : this(ItemStorage.INVALID_ID, -1)
    {
    }

    public SecureItemPack(IItemPack pack) : this(pack.Id, pack.Count)
    {
    }

    [Member(1), Key("id")] public int Id { get; set; } = id;
    [Member(2), Key("count")] public int Count { get; set; } = count;

    public ItemData? ItemData => ItemData.Get(Id);
    /// <summary>
    /// A pack from the parameterless constructor is empty through its id, as its count is -1 and
    /// not 0.
    /// </summary>
    public bool IsEmpty => Id == ItemStorage.INVALID_ID || Count == 0;

    [return: NotNullIfNotNull(nameof(pack))]
    public static implicit operator ItemPack?(SecureItemPack? pack) => pack == null ? null : new ItemPack(pack.Id, pack.Count);

    [return: NotNullIfNotNull(nameof(pack))]
    public static implicit operator SecureItemPack?(ItemPack? pack) => pack == null ? null : new SecureItemPack(pack.Id, pack.Count);

    public SecureItemPack Clone() => new(Id, Count);

    public override string ToString() => $"{Id} x {Count}";
}
