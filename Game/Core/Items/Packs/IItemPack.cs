// Shell: the item's record.
namespace Game.Core;

/// <summary>An item with a count.</summary>
public interface IItemPack
{
    int Id { get; set; }
    int Count { get; set; }
}
