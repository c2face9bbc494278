// Shell: entries and rolls.
namespace Game.Core;

/// <summary>How the entries of a bundle are chosen.</summary>
public enum ItemDropType { Chance = 0, Weight = 1, All = 2 }

/// <summary>Items that drop by chance or by weight.</summary>
public sealed class ItemBundleData : ItemData
{
    [Member(2), Key("dropType")] public ItemDropType DropType { get; set; }
    [Member(3), Key("limit")] public int Limit { get; set; } = -1;

    public IItemPack? RollDropTakeFirst() => null;
}
