/*
 * Shows the open offers on one reusable panel, with a pager that holds the list and the current
 * page. Opening loads the list, picks a page and listens to timers and to the Patron level. Page
 * turns, ended offers and level changes lead to UpdateContent, which fills the panel from the
 * pager's current state. The window closes when no offer is left, and hiding it resets what the
 * opener had set.
 */
namespace Game.UI;

/// <summary>The offers that are open, one at a time.</summary>
public class IAPStoreOffersWindow : Window, IServerDataValidation
{
    // The pictures behind offers that name none, by what the banner shows.
    [Serialize] private List<string> m_backgroundsIconsForBlueprintBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForSubscriptionBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForShipBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForDoubleShipBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForEmptyBanner = [];

    [Serialize] private UILabel m_title = null!;
    [Serialize] private IAPStoreOfferSlotWidget m_slot = null!;
    [Serialize] private OfferPager m_pager = new();

    public IReadOnlyList<string> BackgroundsIconsForBlueprintBanner => m_backgroundsIconsForBlueprintBanner;
    public IReadOnlyList<string> BackgroundsIconsForSubscriptionBanner => m_backgroundsIconsForSubscriptionBanner;
    public IReadOnlyList<string> BackgroundsIconsForShipBanner => m_backgroundsIconsForShipBanner;
    public IReadOnlyList<string> BackgroundsIconsForDoubleShipBanner => m_backgroundsIconsForDoubleShipBanner;
    public IReadOnlyList<string> BackgroundsIconsForEmptyBanner => m_backgroundsIconsForEmptyBanner;

    /// <summary>The offer to show first; -1 leaves the choice to the window.</summary>
    public int SlotId { get; set; } = -1;

    /// <summary>An offer has opened it, and not the player's button for all offers.</summary>
    public bool IsTriggered { get; set; }

    /// <summary>Opened to show the Valentine's subscription.</summary>
    public bool IsTriggeredForValentine { get; set; }

    /// <summary>Opened because the player has run out of module upgrade points.</summary>
    public bool IsTriggeredForFirmwareBoost { get; set; }

    /// <summary>Shows the offers of <see cref="OfferTypeOverriden"/> in place of the usual ones.</summary>
    public bool OverrideOfferType { get; set; }

    public IAPStoreOfferType OfferTypeOverriden { get; set; }

    /// <summary>
    /// Reading this does work: it triggers offers and reloads the pager before it counts them.
    /// </summary>
    public bool HasOffersToShow
    {
        get
        {
            UpdateSlotsStates();
            return m_pager.States.Count > 0;
        }
    }

    /// <summary>
    /// Loads the pager through HasOffersToShow. The exception is null in either case, and the id is
    /// -1 if the opener named no offer.
    /// </summary>
    public bool DataIsValid(out Exception? exception, out int offerId)
    {
        exception = null;
        offerId = SlotId;
        return HasOffersToShow;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            OfferSale.Report("offers_back", m_pager.Current?.SlotData);
            Close();
        });
        m_pager.Bind(UpdateContent);
    }

    protected override void OnShow()
    {
        m_slot.OnPurchaseComplete = Close;
        m_slot.IsTriggered = IsTriggered;
        // The list must be loaded before Open can search it for the page to start on.
        UpdateSlotsStates();
        // Valentine comes before the firmware boost, and both before SlotId, which is ignored when
        // either flag is set.
        m_pager.Open(IsTriggeredForValentine ? IsValentine : IsTriggeredForFirmwareBoost ? IsFirmware : state => state.SlotId == SlotId);
        // Reported only for offers with an IAPPrice, and only if the window was opened by an
        // offer.
        if (IsTriggered && m_pager.Current?.SlotData is { Price: IAPPrice } shown)
            OfferSale.ReportTriggered(shown);

        // Each Listen pairs a subscription with its removal; both must name the same handler, or
        // the removal would miss it.
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Offer, OnTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnTimerCompleted));
        Listen(() => TimerManager.Handlers.AppendTickHandler(Source.Offer, OnTimerTick),
            () => TimerManager.Handlers.RemoveTickHandler(Source.Offer, OnTimerTick));
        Listen(() => PlayerData.OnVIPExpChanged += OnVipExpAdded, () => PlayerData.OnVIPExpChanged -= OnVipExpAdded);
    }

    protected override Action GetChoice()
    {
        // The id is taken now, not when the action runs, because the pager may have moved on by
        // then.
        int? shown = m_pager.Current?.SlotId;
        return () =>
        {
            m_pager.Open(state => state.SlotId == shown);
            UpdateContent();
        };
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnAfterShow()
    {
        // The last offer may have ended under another page.
        if (m_pager.States.Count == 0)
            Close();
    }

    /// <summary>
    /// The opener's settings last for one showing. Without this reset, a later plain opening would
    /// start on the old offer or count as triggered. OfferTypeOverriden may keep its value, since
    /// it is read only while OverrideOfferType is set.
    /// </summary>
    protected override void OnHide()
    {
        IsTriggered = false;
        IsTriggeredForValentine = false;
        IsTriggeredForFirmwareBoost = false;
        SlotId = -1;
        OverrideOfferType = false;
    }

    /// <summary>For samples: puts an offer on sale, and opens on it.</summary>
    protected static void ShowSample(IAPStoreOffersWindow window, int slotId)
    {
        // Unlocks every offer of the Old type, not just the one asked for.
        foreach (IAPStoreOfferSlot slot in GeneralData.Current.IAPStore.OfferSlots.Where(slot => slot.OfferType == IAPStoreOfferType.Old))
            IAPStoreState.Instance.GetOfferState(slot.SlotId, true)!.SetUnlocked();
        window.SlotId = slotId;
    }

    private static bool IsValentine(IAPStoreOfferSlotState state) =>
        state.SlotData is { SlotType: IAPStoreSlotType.Subscription, SubscriptionIsValentine: true };

    private static bool IsFirmware(IAPStoreOfferSlotState state) =>
        state.SlotData is { SlotType: IAPStoreSlotType.Subscription, SubscriptionIsFirmware: true };

    [Sample] private static void Ship(IAPStoreOffersWindow window) => ShowSample(window, 301);
    [Sample] private static void Rewards(IAPStoreOffersWindow window) => ShowSample(window, 302);
    [Sample] private static void Blueprints(IAPStoreOffersWindow window) => ShowSample(window, 303);
    [Sample] private static void TwoShips(IAPStoreOffersWindow window) => ShowSample(window, 305);
    [Sample] private static void Subscription(IAPStoreOffersWindow window) => ShowSample(window, 307);

    private void UpdateSlotsStates()
    {
        // Runs before Load, so that the pager reads the states as this call leaves them. Unless
        // overridden, the window lists the Old type.
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: false);
        m_pager.Load(OverrideOfferType ? OfferTypeOverriden : IAPStoreOfferType.Old);
    }

    private void UpdateContent()
    {
        // With no current offer the panel is hidden and nothing else is touched.
        m_slot.obj.SetActive(m_pager.Current is not null);
        if (m_pager.Current is not { SlotData: { } offer } state)
            return;

        m_slot.SetContent(state);
        // Sets the Custom1 animation to its first frame on each fill, page turns included.
        SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
        m_pager.ShowArrows();
        m_title.text = OfferSale.GetTitle(offer, TextStorage.GetText("StoreOffers_Title"));
        IAPStoreState.OnOffersViewed?.Invoke();
    }

    // An offer that has run out goes away; the last one closes the window.
    private void OnTimerCompleted(CompletedTimerData data)
    {
        if (!obj.active)
            return;

        // The finished timer is not examined: any offer's end reloads the whole list, even if
        // another page is showing.
        UpdateSlotsStates();
        if (m_pager.States.Count > 0)
            UpdateContent();
        else
            Close();
    }

    private void OnTimerTick(string id)
    {
        // Ticks arrive for other offers too; only the one on show has its countdown redrawn.
        if (obj.active && m_pager.Current?.TimerId == id)
            m_slot.SetTimer();
    }

    private void OnVipExpAdded(int oldLevel, int newLevel)
    {
        // Points that leave the level alone are ignored: 3 to 4 refills the panel, 3 to 3 does
        // not.
        if (oldLevel != newLevel)
            UpdateContent();
    }
}
