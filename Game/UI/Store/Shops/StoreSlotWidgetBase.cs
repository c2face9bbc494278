namespace Game.UI;

/// <summary>What a shop sells on one card.</summary>
public abstract class StoreSlotWidgetBase : Form
{
    [Serialize] protected PriceWidget m_price = null!;

    public StoreState StoreState { get; set; } = new();

    public Action OnClick { set => GetEventListener(obj).onClick = _ => value(); }
}
