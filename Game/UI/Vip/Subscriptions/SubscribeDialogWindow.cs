/*
 * Shows one subscription slot and leads to the store, where the purchase itself is made.
 * SetContent supplies the slot, which OnFill then only redraws; the buy button and a click on the
 * slot both go through GoToStore.
 */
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
        // Both conditions must hold: the price can be charged and no subscription from this slot
        // is active. Only the button is disabled by this.
        m_buttonBuy.isEnabled = slot.Price.CanCharge() && SubscriptionStates.Instance.GetActiveStateByStoreSlotId(slot.SlotId) is null;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_buttonBuy.OnAction = GoToStore;
        m_buttonLater.OnAction = Close;
        OnBackgroundClick(Close);

        // Nobody pays by one tap on a page that has come up unasked.
        m_slotWidget.OnClick = () =>
        {
            SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
            GoToStore();
        };
        m_slotWidget.OnDetails = Close;
    }

    protected override void OnFill() => m_slotWidget.UpdateContent();

    [Sample]
    private static void Typical(SubscribeDialogWindow window) => window.SetContent(SubscriptionSlots.OnSale[0]);

    private void GoToStore()
    {
        Close();
        VIPStore.Open(1, 0);
    }
}
