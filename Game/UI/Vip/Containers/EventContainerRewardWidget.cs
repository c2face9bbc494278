/*
 * Shows the number of purchases that belongs to a sure prize, and opens a tooltip about it at a
 * tap. SetContent keeps the item and its counts, and OnClickEvent passes them on together with the
 * marker's transform, to which the tooltip sticks.
 */
namespace Game.UI;

/// <summary>A marker on the way to a chest's sure prizes. A tap says what waits there.</summary>
public sealed class EventContainerRewardWidget : Form
{
    [Serialize] private UILabel m_purchaseCount = null!;

    /// <summary>
    /// Holds no valid item until SetContent has run.
    /// </summary>
    private int m_itemId = ItemStorage.INVALID_ID;
    private int m_itemCount;
    private int m_purchases;

    public void SetContent(int itemId, int itemCount, int purchaseCount)
    {
        m_itemId = itemId;
        m_itemCount = itemCount;
        m_purchases = purchaseCount;
        m_purchaseCount.text = Figures.Grouped(purchaseCount);
    }

    protected override void OnInit() => GetEventListener().onClick = OnClickEvent;

    private void OnClickEvent(SceneObject marker) => ModalWindowManager.Instance.AddModalTask<EventContainerTooltipWindow>(tooltip =>
    {
        tooltip.ItemId = m_itemId;
        tooltip.ItemCount = m_itemCount;
        tooltip.PurchaseCount = m_purchases;
        tooltip.StickTo = transform;
    });
}
