// Shell: owner, equipment and upgrades.
namespace Game.Core;

/// <summary>A module that a unit carries.</summary>
public abstract class ModuleBase(int id, int level, int rank)
{
    public int Id => id;
    public int Level => level;
    public int Rank => rank;
    public float RankEx => Rank;

    public int GetEquipedItemsCount() => 0;
}
