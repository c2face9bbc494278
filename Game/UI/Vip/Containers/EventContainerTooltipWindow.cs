/*
 * Fills a tooltip with one prize and the sentence that says after how many purchases it comes. The
 * three properties have to be set before the window fills, because OnFill hands them to the item
 * widget and to the static Describe.
 */
namespace Game.UI;

/// <summary>Says which prize waits after how many openings.</summary>
public sealed class EventContainerTooltipWindow : TooltipWindowBase
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_info = null!;

    public int ItemId { get; set; }
    public int ItemCount { get; set; }
    public int PurchaseCount { get; set; }

    /// <summary>An event's own currency goes by its present name.</summary>
    public static string Describe(int purchaseCount, int itemId, int itemCount)
    {
        // Without item data the sentence is still built, with an empty name.
        string name = ItemHelper.GetCurrentItemData(itemId)?.Name ?? "";
        // With 15 pieces after 30 purchases the first key gets 30, the name and 15. A count of 1
        // or less takes the key that has no place for it.
        return itemCount > 1
            ? TextStorage.GetText("ContainersWindow_EventChestInfo_Count", purchaseCount, name, itemCount)
            : TextStorage.GetText("ContainersWindow_EventChestInfo", purchaseCount, name);
    }

    protected override void OnInit()
    {
        base.OnInit();
        // Opening the item's own tooltip closes this one.
        m_item.OnTooltipOpen = Close;
    }

    protected override void OnFill()
    {
        m_item.SetContent(ItemId, ItemCount);
        m_info.text = Describe(PurchaseCount, ItemId, ItemCount);
    }

    [Sample]
    private static void Blueprints(EventContainerTooltipWindow window)
    {
        window.ItemId = 15841;
        window.ItemCount = 15;
        window.PurchaseCount = 30;
    }

    [Sample]
    private static void Ship(EventContainerTooltipWindow window)
    {
        window.ItemId = 45277;
        window.ItemCount = 1;
        window.PurchaseCount = 20;
    }
}
