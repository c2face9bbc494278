// Shell: constructors and conversions.
namespace Game.Core;

/// <summary>An item with a count, as it is stored.</summary>
public class SecureItemPack : IItemPack
{
    [Member(1), Key("id")] public int Id { get; set; } = -1;
    [Member(2), Key("count")] public int Count { get; set; } = -1;

    public SecureItemPack Clone() => new() { Id = Id, Count = Count };
}
