namespace Game.UI;

/// <summary>The special offer of a shop's day: several things for one price.</summary>
public sealed class StorePromoSlotWidget : StoreSlotWidgetBase
{
    /// <summary>Copied from the first.</summary>
    [Serialize] private List<ItemWidget> m_items = [];

    public StorePromoSlotState CurrentState { get; set; } = new();

    public void UpdateContent()
    {
        UIHelper.InitWidgets(m_items, CurrentState.Items.Count, (index, card) => card.SetContent(CurrentState.Items[index]));
        m_price.SetContent(CurrentState.Price);
    }
}
