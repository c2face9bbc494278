// Shell: the stored members.
namespace Game.Data;

/// <summary>Something to collect in a space adventure.</summary>
public sealed class SpaceAdventureCollectableData
{
    public enum CollectableType { None = 0, RatingElement = 1, SpinCurrency = 2, RareResource = 3, VeryRareResource = 4 }
}
