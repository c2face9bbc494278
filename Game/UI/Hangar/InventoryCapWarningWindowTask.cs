// Shell: the window, and its turn in the modal queue; warnings only pile up so far.
namespace Game.UI;

/// <summary>Tells the player that an item has reached its cap.</summary>
public sealed class InventoryCapWarningWindowTask(ItemData item)
{
    static InventoryCapWarningWindowTask() => App.reset += Pending.Clear;

    public static List<InventoryCapWarningWindowTask> Pending { get; } = [];

    public ItemData Item => item;

    public static bool IsQueued(ItemData item) => Pending.Exists(task => task.Item == item);

    public static void Queue(ItemData item) => Pending.Add(new InventoryCapWarningWindowTask(item));
}
