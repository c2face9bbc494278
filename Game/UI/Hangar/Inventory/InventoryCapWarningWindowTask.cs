namespace Game.UI;

/// <summary>Shows the cap warning for one item.</summary>
public sealed class InventoryCapWarningWindowTask(ItemData item) : WindowTask<InventoryCapWarningWindow>(window => window.Item = item)
{
    public ItemData Item { get; } = item;

    /// <summary>Does nothing while a warning for this item is waiting or showing.</summary>
    public static void Queue(ItemData item)
    {
        ModalWindowManager modals = ModalWindowManager.Instance;
        if (!modals.HasTask(task => task is InventoryCapWarningWindowTask known && known.Item == item))
            modals.AddModalTask(new InventoryCapWarningWindowTask(item), ModalWindowManager.s_everywherePredicate);
    }
}
