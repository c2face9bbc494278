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
            OnCancelEvent = null;
            VIPStore.Open();
            Hide();
        };
    }

    protected override void OnFill() =>
        m_text.text = TextStorage.GetText("purchase_gold_offer", Price - PlayerData.Current.Inventory.GetResource(CurrencyType.Gold));

    [Sample]
    private static void Typical(GoldOfferWindow window) => window.Price = 250_000;

    private void OnCancelButton()
    {
        // The next opener may have none.
        (Action? onCancel, OnCancelEvent) = (OnCancelEvent, null);
        Hide();
        onCancel?.Invoke();
    }
}
