namespace Game.UI;

/// <summary>
/// Pages through the offers of the newer kinds. It draws only background and arrows: for each offer it opens the window of that kind,
/// which lies over it and hides with it.
/// </summary>
public sealed class IAPStoreOffersWindowNew : Window, IServerDataValidation, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UITexture m_texBackground = null!;
    [Serialize] private OfferPager m_pager = new();

    private WindowTask? m_offer;

    /// <summary>The window of the offer must hide: this one closes, or turns the page.</summary>
    public static event Action? OnCloseOrSwitch;

    /// <summary>Which kind of offer it shows.</summary>
    public IAPStoreOfferType ViewType { get; set; } = IAPStoreOfferType.New;

    /// <inheritdoc cref="IAPStoreOffersWindow.SlotId"/>
    public int SlotId { get; set; } = -1;

    /// <inheritdoc cref="IAPStoreOffersWindow.IsTriggered"/>
    public bool IsTriggered { get; set; }

    /// <summary>Whether the player has asked for it.</summary>
    public TaskBase.TriggerSourceType TriggerSourceType { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    public bool DataIsValid(out Exception? exception, out int offerId)
    {
        exception = null;
        offerId = SlotId;
        m_pager.Load(ViewType);
        return m_pager.States.Count > 0;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            OfferSale.Report("offers_back", m_pager.Current?.SlotData);
            Close();
        });
        m_closeButton.OnAction = Close;
        m_pager.Bind(UpdateContent);
    }

    protected override void OnShow()
    {
        Listen(() => IAPStoreOfferSlotWidget.OnClose += Close, () => IAPStoreOfferSlotWidget.OnClose -= Close);
        Listen(() => SecretDealOfferWindow.OnClose += Close, () => SecretDealOfferWindow.OnClose -= Close);
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Offer, OnTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnTimerCompleted));
        m_closeButton.obj.SetActive(ViewType != IAPStoreOfferType.DefeatOffer);
        m_pager.Load(ViewType);
        m_pager.Open(state => state.SlotId == SlotId);
        if (IsTriggered)
            OfferSale.ReportTriggered(m_pager.Current?.SlotData);
    }

    protected override Action GetChoice()
    {
        int? shown = m_pager.Current?.SlotId;
        return () => m_pager.Open(state => state.SlotId == shown);
    }

    protected override void OnContentReady() => UpdateContent();

    // The words are in the window above, which follows the language itself.
    protected override void OnFill() { }

    protected override void OnAfterShow()
    {
        // The last offer may have ended under another page.
        if (m_pager.States.Count == 0)
            Close();
    }

    protected override void OnHide()
    {
        IsTriggered = false;
        SlotId = -1;
        CloseOffer();
    }

    [Sample]
    private static void New(IAPStoreOffersWindowNew window)
    {
        window.ViewType = IAPStoreOfferType.New;
        foreach (IAPStoreOfferSlot offer in GeneralData.Current.IAPStore.OfferSlots.Where(slot => slot.OfferType == IAPStoreOfferType.New))
            IAPStoreState.Instance.GetOfferState(offer.SlotId, true)!.SetUnlocked();
    }

    private void UpdateContent()
    {
        if (m_pager.Current is not { SlotData: { } offer } state)
            return;

        CloseOffer();
        m_pager.ShowArrows();
        m_texBackground.textureName = offer.IsManualBackground ? offer.GetBackgroundPath(false)
            : IAPStoreOfferSlot.GetDefaultBackgroundPath();
        IAPStoreState.OnOffersViewed?.Invoke();
        Type? type = offer.OfferType switch
        {
            IAPStoreOfferType.New => typeof(StarterOfferWindowTypeB),
            IAPStoreOfferType.EventFullScreen => typeof(IAPStoreEventOfferWindow),
            IAPStoreOfferType.DefeatOffer => typeof(DefeatOfferWindow),
            IAPStoreOfferType.SecretDeal => typeof(SecretDealOfferWindow),
            _ => null,
        };
        if (type is not null)
            Open(type, state);
    }

    private void CloseOffer()
    {
        OnCloseOrSwitch?.Invoke();

        // It may still be waiting to open, and would stay behind.
        m_offer?.Stop();
        m_offer = null;
    }

    /// <summary>The last window may still be fading; then the task waits for it.</summary>
    private void Open(Type type, IAPStoreOfferSlotState state)
    {
        var window = (OfferWindowBase)UICore.Instance.GetWindow(type);
        window.SlotState = state;
        if (OffersDataValidation.TryVerifyData(window, TriggerSourceType))
        {
            m_offer = new WindowTask(type, shown => ((IOfferWindowDataProvider)shown).SlotState = state);
            m_offer.Run();
        }
    }

    private void OnTimerCompleted(CompletedTimerData data)
    {
        if (!obj.active)
            return;

        IAPStoreOfferSlotState? shown = m_pager.Current;
        m_pager.Load(ViewType);
        if (m_pager.States.Count == 0)
            Close();
        else if (!ReferenceEquals(shown, m_pager.Current))
            UpdateContent();
        else
            m_pager.ShowArrows();
    }
}
