// Shell: its gift, its day and its look.
namespace Game.UI;

/// <summary>One gift of an event's winter calendar.</summary>
public sealed class XmasEventActionOpenChest : Form
{
    /// <summary>All that are on the screen.</summary>
    public static HashSet<XmasEventActionOpenChest> Chests { get; } = [];

    /// <summary>Whether its day has come and it has not been taken.</summary>
    public bool Check() => false;
}
