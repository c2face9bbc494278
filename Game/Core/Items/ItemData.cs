// Shell: members and tables.
namespace Game.Core;

/// <summary>The design record of an item.</summary>
public class ItemData
{
    public static ItemData? Get(int id) => null;

    public static bool Exist(int id) => Get(id) != null;
}
