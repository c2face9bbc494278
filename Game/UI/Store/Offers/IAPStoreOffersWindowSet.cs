/*
 * Shows the offers of the Set type together, each in the place that its data names. OnFill loads
 * the states and UpdateContent spreads them over four fixed widgets. A purchase or an ended timer
 * loads them again through UpdateOffersAndContent, which closes the window once the list is empty.
 */
namespace Game.UI;

/// <summary>Up to four offers side by side, for as long as an event runs. It stays open after a purchase.</summary>
public sealed class IAPStoreOffersWindowSet : Window, IServerDataValidation, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UICentrer_old? m_centerAligner;
    [Serialize] private OfferSetWidget m_widget1Slot = null!, m_widget2Slot = null!, m_widget3Slot = null!, m_widget4Slot = null!;

    private List<IAPStoreOfferSlotState> m_states = [];

    /// <inheritdoc cref="IAPStoreOffersWindow.IsTriggered"/>
    public bool IsTriggered { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>
    /// The order matters: an offer's SetOfferSlotIndex counts these places from 1.
    /// </summary>
    private OfferSetWidget[] Places => [m_widget1Slot, m_widget2Slot, m_widget3Slot, m_widget4Slot];

    /// <summary>
    /// Accepts in every case and names no offer; an empty list is dealt with in OnAfterShow, which
    /// closes the window.
    /// </summary>
    public bool DataIsValid(out Exception? exception, out int offerId)
    {
        exception = null;
        offerId = -1;
        return true;
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            // Going back reports just the first offer in the list, or nothing if the list is
            // empty.
            if (m_states is [{ SlotData: { } first }, ..])
                OfferSale.Report("offers_back", first);
            Close();
        });
        // A purchase refreshes the places instead of closing, so the remaining offers can still be
        // bought.
        foreach (OfferSetWidget place in Places)
            place.OnPurchaseComplete = UpdateOffersAndContent;
    }

    protected override void OnShow() => Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Offer, OnTimerCompleted),
        () => TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnTimerCompleted));

    protected override void OnFill()
    {
        m_states = OfferPager.GetOffers(IAPStoreOfferType.Set);
        UpdateContent();
    }

    protected override void OnAfterShow()
    {
        // The last offer may have ended under another page.
        if (m_states.Count == 0)
            Close();
    }

    protected override void OnHide() => IsTriggered = false;

    [Sample]
    private static void OfAnEvent(IAPStoreOffersWindowSet window)
    {
        foreach (IAPStoreOfferSlot offer in GeneralData.Current.IAPStore.OfferSlots.Where(slot => slot.OfferType == IAPStoreOfferType.Set))
            IAPStoreState.Instance.GetOfferState(offer.SlotId, true)!.SetUnlocked();
    }

    private void OnTimerCompleted(CompletedTimerData data) => UpdateOffersAndContent();

    private void UpdateOffersAndContent()
    {
        // Timers and purchases may report while the window is inactive; the list is then left as
        // it is.
        if (!obj.active)
            return;

        m_states = OfferPager.GetOffers(IAPStoreOfferType.Set);
        if (m_states.Count > 0)
            UpdateContent();
        else
            Close();
    }

    private void UpdateContent()
    {
        // All places are cleared first, so that one whose offer has gone does not stay visible.
        Array.ForEach(Places, place => place.obj.SetActive(false));
        if (m_states.Count == 0)
            return;

        SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
        foreach (IAPStoreOfferSlotState state in m_states)
        {
            IAPStoreOfferSlot offer = state.SlotData!;
            // An offer is skipped unless its banner item is a bundle or a ship ticket and its
            // index is 1 to 4. Index 1 takes the first place; 0 and 5 fall outside the array and
            // give null. If two offers share an index, the later one replaces the earlier.
            if (ItemHelper.GetCurrentItemData(offer.BannerItemId) is not (ItemBundleData or HeroTicketData)
                || Places.ElementAtOrDefault(offer.SetOfferSlotIndex - 1) is not { } place)
                continue;

            place.obj.SetActive(true);
            place.SetContent(state);
        }

        IAPStoreState.OnOffersViewed?.Invoke();
        // Aligned only after the loop, when it is settled which places are visible.
        m_centerAligner?.Align();
    }
}
