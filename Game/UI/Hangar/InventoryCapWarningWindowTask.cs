// Shell: a window of its own, with the way to a higher cap; a message stands in for it.
namespace Game.UI;

/// <summary>Tells the player that an item has reached its cap.</summary>
public sealed class InventoryCapWarningWindowTask(ItemData item)
    : WindowTask<MessageWindow>(window => window.Text = TextStorage.GetText("InventoryCap_Reached", item.Name))
{
    public ItemData Item { get; } = item;

    public static bool IsQueued(ItemData item) => ModalWindowManager.Instance.HasTask(task => task is InventoryCapWarningWindowTask known && known.Item == item);

    public static void Queue(ItemData item) =>
        ModalWindowManager.Instance.AddModalTask(new InventoryCapWarningWindowTask(item), ModalWindowManager.s_exceptBattlePredicate);
}
