namespace Game.UI;

/// <summary>Offers a subscription again to a player whose own has ended.</summary>
public sealed class SubscribeDialogWindow : Window
{
    [Serialize] private UIButton2 m_buttonBuy = null!, m_buttonLater = null!;
    [Serialize] private IAPStoreSlotWidget m_slotWidget = null!;

    public void SetContent(IAPStoreRegularSlot slot)
    {
        m_slotWidget.Slot = slot;
        m_slotWidget.StoreData = GeneralData.Current.IAPStore;
        m_slotWidget.UpdateContent();
        m_buttonBuy.isEnabled = slot.Price.CanCharge() && SubscriptionStates.Instance.GetActiveStateByStoreSlotId(slot.SlotId) is null;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_buttonBuy.OnAction = () =>
        {
            Close();
            VIPStore.Open(1, 0);
        };
        m_buttonLater.OnAction = Close;
        OnBackgroundClick(Close);
        m_slotWidget.OnClick = () =>
        {
            // A purchase takes its turn after the lobby's news, of which this page is one.
            Close();
            m_slotWidget.TryBuyIAP();
        };
        m_slotWidget.OnPurchaseComplete = Close;
    }

    protected override void OnFill() => m_slotWidget.UpdateContent();

    [Sample]
    private static void Typical(SubscribeDialogWindow window) => window.SetContent(SubscriptionSlots.OnSale[0]);
}
