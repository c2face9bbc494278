namespace Game.Foundation;

/// <summary>Items are bought. The list is the event's own.</summary>
public sealed class ItemBoughtEvent(IEnumerable<IItemPack> items) : GameEventBase
{
    public ItemBoughtEvent(IItemPack item) : this([item])
    {
    }

    public List<IItemPack> Items { get; } = [.. items];
}
