namespace Game.UI;

/// <summary>
/// What the windows of single offers share. They lie over the pager, outside the stack, and hide whenever that closes or turns the page.
/// </summary>
public abstract class OfferWindowBase
    : Window, IServerDataValidation, IOfferWindowDataProvider, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    /// <summary>Stands in for the pager's background where there is no pager.</summary>
    [Serialize] private SceneObject m_backdrop = null!;

    public int SlotId { get; set; } = -1;

    /// <summary>The offer has come up by itself.</summary>
    public bool IsTriggered { get; set; }

    public IAPStoreOfferSlotState? SlotState { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected IAPStoreOfferSlot? SlotData => SlotState?.SlotData;

    private static bool HasPager => WindowStack.Instance?.Peek?.WindowType == typeof(IAPStoreOffersWindowNew);

    public bool DataIsValid(out Exception? exception, out int offerId)
    {
        offerId = SlotState?.SlotId ?? -1;
        exception = SlotState is { SlotData: null } ? new InvalidOperationException("Slot data is null") : null;
        return SlotData is not null;
    }

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, () =>
    {
        OfferSale.Report("offers_back", SlotData);
        Leave();
    });

    protected override void OnShow()
    {
        m_backdrop.SetActive(!HasPager);

        // Under a pager the back key is the pager's.
        m_ignoreSpecialInputEvents = HasPager;
        Listen(() => IAPStoreOffersWindowNew.OnCloseOrSwitch += Hide, () => IAPStoreOffersWindowNew.OnCloseOrSwitch -= Hide);
        Listen(() => TimerManager.Handlers.AppendTickHandler(Source.Offer, OnTimerTick),
            () => TimerManager.Handlers.RemoveTickHandler(Source.Offer, OnTimerTick));
        Listen(() => PlayerData.OnVIPExpChanged += OnVipExpAdded, () => PlayerData.OnVIPExpChanged -= OnVipExpAdded);
        if (IsTriggered)
            OfferSale.ReportTriggered(SlotData);
    }

    protected override void OnFill()
    {
        if (SlotState is not { SlotData: not null } state)
            return;

        UpdateContent(state);
        UpdateTimer();
        IAPStoreState.OnOffersViewed?.Invoke();
    }

    protected override void OnHide()
    {
        IsTriggered = false;
        SlotId = -1;
    }

    /// <summary>The pager leaves, and takes this window along.</summary>
    protected void Leave()
    {
        if (HasPager)
            UICore.Instance.GetWindow<IAPStoreOffersWindowNew>().Close();
        else
            Hide();
    }

    protected abstract void UpdateContent(IAPStoreOfferSlotState state);

    protected abstract void UpdateTimer();

    /// <summary>For samples: one of the store's offers, on sale or not.</summary>
    protected void ShowSample(IAPStoreOfferType type)
    {
        IAPStoreOfferSlot offer = GeneralData.Current.IAPStore.OfferSlots.First(slot => slot.OfferType == type);
        SlotState = IAPStoreState.Instance.GetOfferState(offer.SlotId, true);
    }

    private void OnTimerTick(string id)
    {
        if (obj.active && id == SlotState?.TimerId)
            UpdateTimer();
    }

    // The offer promises a Patron level.
    private void OnVipExpAdded(int oldLevel, int newLevel)
    {
        if (oldLevel != newLevel)
            OnFill();
    }
}
