namespace Game.UI;

/// <summary>Says how much gold is missing, and leads to where it is sold.</summary>
public sealed class GoldOfferWindow : Window
{
    [Serialize] private UILabel m_text = null!;
    [Serialize] private UIButton2 m_cancelButton = null!;
    [Serialize] private UIButton2 m_acceptButton = null!;

    /// <summary>What the player wanted to pay.</summary>
    public int Price { get; set; }

    public Action? OnCancelEvent { get; set; }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = OnCancelButton;
        BindInputEvent(InputEvent.ButtonBack, OnCancelButton);
        OnBackgroundClick(OnCancelButton);
        m_acceptButton.OnAction = () =>
        {
            VIPStore.Open();
            Hide();
        };
    }

    protected override void OnFill() =>
        m_text.SetTextById("purchase_gold_offer", Price - PlayerData.Current.Inventory.GetResource(CurrencyType.Gold));

    // The next opener may have none.
    protected override void OnHide() => OnCancelEvent = null;

    [Sample]
    private static void Typical(GoldOfferWindow window) => window.Price = 250_000;

    private void OnCancelButton()
    {
        Action? onCancel = OnCancelEvent;
        Hide();
        onCancel?.Invoke();
    }
}
