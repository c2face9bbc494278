namespace Game.Core;

/// <summary>An item id with a count: the form in which rewards and costs travel.</summary>
public interface IItemPack
{
    int Id { get; set; }
    int Count { get; set; }
    ItemData? ItemData { get; }
}
