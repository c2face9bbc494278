/*
 * Keeps the lobby's badges, countdowns and event and offer buttons current. Changes arrive in two
 * ways: through the handlers attached in Subscribe, and through RunTimers, which makes a pass each
 * second. They refresh the buttons and timers concerned and mark the badges stale, and
 * OnLateUpdate then recounts the badges and rearranges the shortcut column. The offer updates also
 * set the flags that decide whether an offer has content for that column. New offers must be
 * updated before those after a defeat, which look at the other's button.
 */
namespace Game.UI;

// Badges, countdowns, and which offers and events have a button. They are kept up to date while the lobby shows.
public sealed partial class LobbyWindow
{
    /// <summary>
    /// Counted in passes of RunTimers, so the badges are marked stale on passes 5, 10, 15 and so
    /// on.
    /// </summary>
    private const int SECONDS_BETWEEN_COUNTS = 5;

    private static readonly EventActivity[] s_halloween = [EventActivity.Halloween, EventActivity.HalloweenBlackGhost];

    /// <summary>
    /// A template may leave any of these badges empty; it is then passed over.
    /// </summary>
    [Serialize] private NotificationWidget? m_fleetNotif, m_crewNotif, m_factoryNotif, m_mailNotif, m_eventsNotif, m_battlePassNotif;
    [Serialize] private NotificationWidget? m_questsNotif, m_offersNotif, m_newOffersNotif, m_defeatOffersNotif, m_vipStoreNotif;
    [Serialize] private NotificationWidget? m_dailySpecialPacksNotif, m_inGameActivitiesNotif, m_dailyQuestsNotif, m_containersNotif;
    [Serialize] private NotificationWidget? m_newPlayerQuestsNotif;
    [Serialize] private UILabel? m_containersTimer, m_newOfferTimer, m_defeatOfferTimer, m_battlePassTimer, m_eventTimer;
    [Serialize] private UILabel? m_eventOfferTimer, m_newPlayerQuestsTimer;
    [Serialize] private SceneObject? m_commonEventsSprite, m_halloweenEventsSprite, m_christmasEventsSprite;
    [Serialize] private SceneObject? m_titanActive, m_titanClosed, m_titanAwakeSign;

    // Events have no common end to count down to; the label is for one that a later version may choose.
    private readonly int m_eventEndTime = -1;
    /// <summary>
    /// Unix time at which the running sale ends. It keeps its last value when no sale is found,
    /// while the button is hidden.
    /// </summary>
    private int m_eventOfferEndTime = -1;
    /// <summary>
    /// Set by whatever may change a count, and cleared in OnLateUpdate after the recount.
    /// </summary>
    private bool m_areBadgesStale;
    /// <summary>
    /// The timers that the two offer labels follow. OnOfferTimerTick compares each ticking id with
    /// them, so they must be renewed whenever the offers change.
    /// </summary>
    private string? m_newOfferTimerId, m_defeatOfferTimerId;

    /// <summary>
    /// Recounts all badges at once. Counts go to the badge as a number, signs only as yes or no.
    /// The old and the new offers share one count.
    /// </summary>
    public void UpdateNotifications()
    {
        // What one feature fails to count leaves the other badges alone.
        (NotificationWidget? Badge, Func<int> Count)[] counts =
        [
            (m_containersNotif, UIHelper.GetContainersNotifCount),
            (m_offersNotif, () => IAPStoreState.Instance.OfferNotifCount),
            (m_newOffersNotif, () => IAPStoreState.Instance.OfferNotifCount),
            (m_fleetNotif, UIHelper.GetFleetNotifCount),
            (m_questsNotif, UIHelper.GetQuestNotifCount),
            (m_mailNotif, UIHelper.GetMailNoifCount),
            (m_crewNotif, UIHelper.GetCrewNotifCount),
            (m_battlePassNotif, UIHelper.GetBattlePassNotifCount),
            (m_vipStoreNotif, VIPStore.GetAvailableFreeItemsCount),
            (m_dailySpecialPacksNotif, DailySpecialPacksWindow.GetAvailableFreeItemsCount),
            (m_newPlayerQuestsNotif, UIHelper.GetNewPlayerQuestNotifCount),
        ];
        (NotificationWidget? Badge, Func<bool> IsWaiting)[] signs =
        [
            (m_eventsNotif, UIHelper.IsEventNotificationsAvailable),
            (m_factoryNotif, () => UIHelper.GetFactoryNotifCount() > 0),
            (m_inGameActivitiesNotif, InGameActivitiesWindow.HasUnclaimedReward),
            (m_dailyQuestsNotif, DailyQuestsWindow.HasUnclaimedReward),
        ];
        // The count is an argument behind the null check, so a missing badge isn't counted at all.
        foreach ((NotificationWidget? badge, Func<int> count) in counts)
            Guard(() => badge.Alive()?.SetValue(count()));
        foreach ((NotificationWidget? badge, Func<bool> isWaiting) in signs)
            Guard(() => badge.Alive()?.SetValue(isWaiting()));
        // Must come after the badges, because the column reads which of them are active to mark
        // its arrows.
        UpdateShortcuts();
    }

    /// <summary>
    /// Only sets the flag for the old offers. Their button follows when the stale badges are
    /// recounted, since that ends in UpdateShortcuts.
    /// </summary>
    public void UpdateOffers()
    {
        m_canShowOffers = CountOffers(IAPStoreOfferType.Old) > 0;
        // A sale needs both an available set offer and an event of this activity that runs now. If
        // several run, the first one gives the end time.
        GameplayEvent? sale = CountOffers(IAPStoreOfferType.Set) > 0
            ? GameplayEvents.GetEvents(EventActivity.OffersSetDependence, EventTimeState.Now).FirstOrDefault()
            : null;
        m_eventOfferEndTime = (int)(sale?.EndUnixTime ?? m_eventOfferEndTime);
        m_eventOfferButton.obj.SetActive(sale is not null);
        UpdateEventOfferTimer();
        m_areBadgesStale = true;
    }

    public void UpdateNewOffers()
    {
        m_canShowNewOffers = CountOffers(IAPStoreState.Instance.TypeOfNewOffers) > 0;
        // While a purchase is under way the button is disabled, not hidden; OnPurchaseFinished
        // comes back here to enable it.
        ActivateNewOffersButton(!IAPStoreState.Instance.IsByuingProcessActive);
        m_newOfferTimerId = IAPStoreState.Instance.GetNextNewOfferTimerIdToExpire();
        UpdateNewOfferTimer();
        m_areBadgesStale = true;

        // The offers after a defeat make way for this button, so it must stand before they are looked at.
        UpdateShortcuts();
    }

    public void UpdateDefeatOffers()
    {
        m_canShowDefeatOffers = CountOffers(IAPStoreOfferType.DefeatOffer) > 0 && !m_newOffers.obj.active;
        m_defeatOffers.isEnabled = !IAPStoreState.Instance.IsByuingProcessActive;
        m_defeatOfferTimerId = IAPStoreState.Instance.GetNextDefeatOfferTimerIdToExpire();
        UpdateDefeatOfferTimer();
        m_areBadgesStale = true;
    }

    public void UpdateBattlePass()
    {
        UpdateBattlePassTimer();
        m_areBadgesStale = true;
    }

    public void UpdateEvents()
    {
        // The button is there only while at least one event is running.
        m_events.obj.SetActive(GameplayEvents.GetEvents(EventTimeState.Now).Count > 0);
        UpdateEventTimer();

        bool isHalloween = s_halloween.Any(GameplayEvents.HasEventsWithActivity);
        bool isChristmas = GameplayEvents.HasEventsWithActivity(EventActivity.Xmas2022);
        // At most one of the three sprites is on. With Halloween alone it is the first, with
        // Christmas alone the second, and with neither the common one.
        m_halloweenEventsSprite?.SetActive(isHalloween && !isChristmas);
        m_christmasEventsSprite?.SetActive(isChristmas && !isHalloween);
        m_commonEventsSprite?.SetActive(!isHalloween && !isChristmas);
        m_areBadgesStale = true;
    }

    public void UpdateEventTimer()
    {
        UIHelper.SetEventTimer(m_eventTimer, m_eventEndTime);
        // Asked again on each pass, so the button for the new player's quests goes within about a
        // second of their end.
        bool hasQuests = UIHelper.HasNewPlayersQuests();
        m_newPlayerQuests.obj.SetActive(hasQuests);
        if (hasQuests)
            UIHelper.SetEventTimer(m_newPlayerQuestsTimer, UIHelper.GetNewPlayersQuestTimer());
        m_xsollaPromoOffer.obj.SetActive(false);
    }

    public void UpdateEventOfferTimer() => UIHelper.SetEventTimer(m_eventOfferTimer, m_eventOfferEndTime);

    public void UpdateNewOfferTimer() => UIHelper.SetOfferTimer(m_newOfferTimer, m_newOfferTimerId ?? "");

    public void UpdateDefeatOfferTimer() => UIHelper.SetOfferTimer(m_defeatOfferTimer, m_defeatOfferTimerId ?? "");

    /// <summary>The next season may come while the lobby is open, and brings its door back.</summary>
    public void UpdateBattlePassTimer()
    {
        // Without a season the time left is zero, which hides the button just as an expired season
        // does.
        TimeSpan left = GeneralData.Current.Battlepass.CurrentSeason?.TimeLeft ?? TimeSpan.Zero;
        m_battlePass.obj.SetActive(left > TimeSpan.Zero);
        UIHelper.SetContainerTimer(m_battlePassTimer, (int)left.TotalSeconds);
    }

    /// <summary>Counts down to the next free chest.</summary>
    public void UpdateContainersTimer()
    {
        // A side that has a free chest waiting counts as 0, whatever its timer says.
        int left = SecondsLeft(ContainerPosition.Left), right = SecondsLeft(ContainerPosition.Right);
        // The nearer time wins unless it is 0. With 300 and 900 seconds the label gets 300; with 0
        // and 900 it gets 900, as one side is ready and the other still runs; with 0 and 0 it gets
        // 0.
        UIHelper.SetContainerTimer(m_containersTimer, Math.Min(left, right) is > 0 and var next ? next : Math.Max(left, right));

        static int SecondsLeft(ContainerPosition position) =>
            Me.Containers.GetState(position, false).FreeCount > 0 ? 0 : TimersInfo.SecondsLeftOnTimer(Containers.GetTimerId(position));
    }

    protected override void OnLateUpdate()
    {
        // Several shops report at once, and each badge is counted once for them all.
        if (m_areBadgesStale)
            UpdateNotifications();
        m_areBadgesStale = false;
    }

    /// <summary>
    /// Only an answer of the server can say that he sleeps. Before the first one, and until it knows the player's league, he may be awake.
    /// </summary>
    private void SetupTitan()
    {
        // Closed needs three things together: the player has reached the level, a description has
        // arrived, and either the service isn't active or the titan is dead. An active service
        // with a living titan is open, and so is a missing answer.
        bool isOpen = Me.Level < GameParamsStorage.Player.TitanPlayerLevel
            || TitanStateObserverTask.TitanInfo is not { TitanDescription: { } titan, State: var state }
            || (state == ServiceState.Active && !titan.IsDead);
        m_titanActive?.SetActive(isOpen);
        m_titanClosed?.SetActive(!isOpen);
    }

    /// <summary>
    /// Makes its first pass at once and then one each second. The labels of the new and the defeat
    /// offers are missing here because OnOfferTimerTick drives them.
    /// </summary>
    private IEnumerator RunTimers()
    {
        for (int second = 1; ; second++)
        {
            // Upgrades, gifts and events become ready by the clock alone.
            m_areBadgesStale |= second % SECONDS_BETWEEN_COUNTS == 0;
            // Each update is guarded by itself, so that one that fails doesn't end the loop and
            // stop the other countdowns.
            Guard(UpdateEventTimer);
            Guard(UpdateContainersTimer);
            Guard(UpdateEventOfferTimer);
            Guard(UpdateBattlePassTimer);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>
    /// Each pair says how to attach a handler and how to detach it. Both halves must name the same
    /// method: two lambdas written alike are different delegates, and the second wouldn't remove
    /// the first.
    /// </summary>
    private void Subscribe()
    {
        Listen(() => PlayerData.OnExpChanged += OnExpChanged, () => PlayerData.OnExpChanged -= OnExpChanged);
        Listen(() => IAPStoreState.OnSetAsyncPending += OnPurchased, () => IAPStoreState.OnSetAsyncPending -= OnPurchased);
        Listen(() => IAPStoreState.OnOffersViewed += UpdateAllOffers, () => IAPStoreState.OnOffersViewed -= UpdateAllOffers);
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Containers, OnContainerTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Containers, OnContainerTimerCompleted));
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Offer, OnOfferTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnOfferTimerCompleted));
        Listen(() => TimerManager.Handlers.AppendTickHandler(Source.Offer, OnOfferTimerTick),
            () => TimerManager.Handlers.RemoveTickHandler(Source.Offer, OnOfferTimerTick));
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.BattlePassSeason, OnBattlePassSeasonTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.BattlePassSeason, OnBattlePassSeasonTimerCompleted));
        Listen(() => GameplayEvents.onEventBegin += OnEventChanged, () => GameplayEvents.onEventBegin -= OnEventChanged);
        Listen(() => GameplayEvents.onEventEnd += OnEventChanged, () => GameplayEvents.onEventEnd -= OnEventChanged);
        Listen(() => ModalWindowManager.OnPurchaseSuccess += OnPurchaseFinished,
            () => ModalWindowManager.OnPurchaseSuccess -= OnPurchaseFinished);
        Listen(() => InboxManager.OnPurchaseFail += OnPurchaseFinished, () => InboxManager.OnPurchaseFail -= OnPurchaseFinished);
        Listen(() => IAPStoreOfferSlotWidget.OnPurchaseFail += OnPurchaseFinished,
            () => IAPStoreOfferSlotWidget.OnPurchaseFail -= OnPurchaseFinished);
        Listen(() => Inventory.OnChanged += MarkBadgesStale, () => Inventory.OnChanged -= MarkBadgesStale);
        Listen(() => PlayerData.OnMailChanged += MarkBadgesStale, () => PlayerData.OnMailChanged -= MarkBadgesStale);
        Listen(() => TitanStateObserverTask.OnRequestComplete += OnTitanUpdated,
            () => TitanStateObserverTask.OnRequestComplete -= OnTitanUpdated);
    }

    /// <summary>
    /// Does no counting itself, so a burst of inventory or mail changes within a frame costs one
    /// recount.
    /// </summary>
    private void MarkBadgesStale() => m_areBadgesStale = true;

    private void OnTitanUpdated(TitanInfoUpdateRequest request) => SetupTitan();

    /// <summary>
    /// The order matters: UpdateNewOffers arranges the column, and UpdateDefeatOffers then reads
    /// whether the button for new offers is active.
    /// </summary>
    private void UpdateAllOffers()
    {
        Guard(UpdateOffers);
        Guard(UpdateNewOffers);
        Guard(UpdateDefeatOffers);
    }

    private void OnExpChanged(int level1, int level2) => UpdateLocks();

    private void OnPurchased(int slotId) => UpdateAllOffers();

    /// <summary>
    /// Serves success and failure alike, since either ends the state in which both buttons are
    /// disabled. The old offers are left out because their button isn't disabled by a purchase.
    /// </summary>
    private void OnPurchaseFinished()
    {
        UpdateNewOffers();
        UpdateDefeatOffers();
    }

    /// <summary>
    /// Called for a beginning and for an end. Offers are updated too, because the sale button
    /// depends on a running event.
    /// </summary>
    private void OnEventChanged(GameplayEvent evt)
    {
        UpdateEvents();
        UpdateOffers();

        // The race takes the crusade's place.
        UpdateLocks();
    }

    private void OnContainerTimerCompleted(CompletedTimerData data)
    {
        m_areBadgesStale = true;
        UpdateContainersTimer();
    }

    private void OnOfferTimerCompleted(CompletedTimerData data) => UpdateAllOffers();

    private void OnBattlePassSeasonTimerCompleted(CompletedTimerData data) => UpdateBattlePass();

    /// <summary>
    /// Hears the ticks of all offer timers and acts on the two that are shown. The checks are
    /// separate because both labels may follow the same timer.
    /// </summary>
    private void OnOfferTimerTick(string id)
    {
        if (id == m_newOfferTimerId)
            UpdateNewOfferTimer();
        if (id == m_defeatOfferTimerId)
            UpdateDefeatOfferTimer();
    }
}
