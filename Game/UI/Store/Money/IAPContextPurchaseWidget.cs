namespace Game.UI;

/// <summary>Sells what the player lacks just now, inside any window. Its button rests while a purchase is under way.</summary>
public sealed class IAPContextPurchaseWidget : Form
{
    [Serialize] private ItemWidget? m_item;
    [Serialize] private PriceWidget? m_price;
    [Serialize] private UIButton2 m_purchaseButton = null!;

    private IAPStoreContextSlot m_slot = new();

    /// <summary>The window around it may lock its own controls until <see cref="OnPurchaseFinished"/>.</summary>
    public Action? OnPurchaseStarted { get; set; }

    public Action? OnPurchaseFinished { get; set; }

    public void SetContent(IAPStoreContextSlot slot)
    {
        m_slot = slot;
        if (slot.Item is { } item)
            m_item?.SetContent(item);
        m_price?.SetContent(slot.Price);

        // A purchase may have ended while this was hidden.
        m_purchaseButton.isEnabled = true;
    }

    protected override void OnInit() => m_purchaseButton.OnAction = TryBuyIAP;

    protected override void OnEnabled() => Listen(() => ItemsPurchaseContext.OnPurchaseSuccess += OnPurchaseCompleted,
        () => ItemsPurchaseContext.OnPurchaseSuccess -= OnPurchaseCompleted);

    private void TryBuyIAP()
    {
        if (!UIHelper.CheckPriceAndShowOffer(m_slot.Price))
            return;

        (this.InParents<Window>() as IAPContextPurchaseWindow)?.Hide();
        new SlotPurchase(m_slot)
        {
            OnStarted = () =>
            {
                m_purchaseButton.isEnabled = false;
                OnPurchaseStarted?.Invoke();
            },
            OnGivenUp = OnPurchaseCompleted,
        }.Queue();
    }

    private void OnPurchaseCompleted()
    {
        m_purchaseButton.isEnabled = true;
        OnPurchaseFinished?.Invoke();
    }
}
