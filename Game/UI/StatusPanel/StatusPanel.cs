namespace Game.UI;

/// <summary>
/// The bar over every page: the player, what he owns, and the way back. It follows the top page of the window stack,
/// which may ask for more or less of it.
/// </summary>
[StaysOnBack]
public sealed partial class StatusPanel : Window
{
    [Serialize] private SceneObject? m_snowfall;

    private Window? m_lastTopWindow;
    private Window? m_lastTopPage;
    private Window.WindowState? m_lastWindowState;
    private bool m_lastBackbuttonEnabled, m_lastDropDownMenuEnabled, m_isContentStale, m_areBadgesStale;

    /// <summary>The back button bears a badge until it is pressed.</summary>
    public bool HoldBackNotif { get; set; }

    public SceneObject? Snowfall => m_snowfall;

    private static GameState State => GameCore.Instance?.GameState ?? GameState.None;

    private static TutorialLogic Lessons => TutorialLogic.Current;

    private static Window? TopOfStack => WindowStack.Instance?.Peek?.Window;

    /// <summary>The page that the panel follows; none behind the loading screen.</summary>
    private static Window? TopPage => LoadScreen.Instance.live ? null : TopOfStack;

    /// <summary>Brings everything up to date. Pages call it when they have changed what the panel shows.</summary>
    public void UpdateContent()
    {
        m_isContentStale = false;
        if (ShouldSkipUpdates())
            return;

        if (!IsStatusPanelHidden())
            ShowTopIcons(true);
        UpdateResources();
        UpdateNotifications();
        UpdateUserInfo();
    }

    /// <summary>Decides anew which buttons stand beside the currencies.</summary>
    public void UpdateTopPanel()
    {
        UpdateBackButton();
        UpdateTopButtons();
        UpdateSound();
    }

    public bool IsStatusPanelHidden() => TopPage is IStatusPanelHideBehaviour { HideStatusPanel: true };

    public bool IsBackButtonHidden() => TopPage is IStatusPanelButtonsHideBehaviour { HidePanelBackButton: true };

    public bool IsDropoutButtonHidden() => TopPage is IStatusPanelButtonsHideBehaviour { HidePanelDropoutButton: true };

    public bool ShouldSkipUpdates() => TopPage is IStatusPanelUpdateSkip { ShouldSkipUpdates: true };

    /// <summary>The way home shows only where a page asks for it.</summary>
    public bool IsBaseButtonHidden() => TopPage is not IStatusPanelBaseButtonVisibilityBehaviour { IsBaseButtonVisible: true };

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.Action, () =>
        {
            EventManager.SendNewPlayerAction("status_panel_gold");
            VIPStore.Open();
        });
        BindButtons();
        BindCurrencies();
        BindDropoutMenu();
    }

    protected override void OnShow()
    {
        UpdateSnowfall();
        Subscribe();
        if (State == GameState.Battle)
            HideDropoutMenu();
        else
            ResetDropoutMenu();

        m_fleetButton.isEnabled = State != GameState.Hangar;
        m_lastTopWindow = UICore.Instance.TopWindow;
        UpdateTopPanel();
        Array.ForEach(s_features, GameFeatures.Update);
        m_friendsButton.obj.SetActive(PlayerSession.Config.FriendsEnabled);
        ClearHoldBacks();
        StartRoutine(PollFactory());
    }

    /// <summary>Once more when the language changes.</summary>
    protected override void OnFill() => UpdateContent();

    protected override void OnHide()
    {
        m_lastTopWindow = null;
        ClearHoldBacks();
        StopRoutines();
    }

    // Last, so that the panel's own hiding still takes the backdrop and the snow with it.
    protected override void OnAfterHide() => OnAnyWindowHide -= OnWindowHidden;

    protected override void OnLateUpdate()
    {
        bool hasChanged = FollowTopWindow();
        if (m_isContentStale)
            UpdateContent();
        if (IsStatusPanelHidden())
            ShowTopIcons(false);
        else if (State is GameState.Containers or GameState.EventContainers)
            UpdateResources();
        UpdatePanelButtonsAvailableState();
        m_dropoutButtonPosVariant.SetPosToV1(m_dropoutMenuButton.obj);
        m_dropoutPosVariant.SetPosToV1(m_dropoutMenu.obj);

        hasChanged |= m_lastBackbuttonEnabled != m_backButton.isEnabled || m_lastDropDownMenuEnabled != m_dropoutMenuButton.isEnabled
            || m_areBadgesStale;
        m_lastBackbuttonEnabled = m_backButton.isEnabled;
        m_lastDropDownMenuEnabled = m_dropoutMenuButton.isEnabled;
        if (hasChanged)
            UpdateNotifications();
    }

    private static void OnWindowHidden(Window hidden)
    {
        if (hidden is IShowBackground page && AllowedBackgroundGameStates.CheckIfStateAllowed(page)
            && TopOfStack is { } next and not IShowBackground)
            UICore.Instance.HideWindow<LobbyBackgroundWindow>();
        UICore.Instance.GetWindow<StatusPanel>().UpdateSnowfall(forceDisable: hidden is LobbyWindow);
    }

    private void OnWindowShown()
    {
        UpdateSnowfall();
        MarkStale();

        // A page that the player comes back to opens behind the loading screen.
        // Showing the backdrop raises this event again; by then it isn't idle any more.
        if (TopOfStack is IShowBackground page && AllowedBackgroundGameStates.CheckIfStateAllowed(page))
            UICore.Instance.GetWindow<LobbyBackgroundWindow>().Show(WindowMode.NotAnimated);
    }

    /// <returns>Whether another window has come to the top.</returns>
    private bool FollowTopWindow()
    {
        Window? top = UICore.Instance.TopWindow;
        bool hasChanged = !ReferenceEquals(top, m_lastTopWindow);
        if (hasChanged || top?.CWindowState != m_lastWindowState)
            UpdateTopPanel();
        m_lastTopWindow = top;
        m_lastWindowState = top?.CWindowState;

        // A page that the player comes back to has opened behind the loading screen, and gets its own currency only when that has gone.
        if (!ReferenceEquals(TopPage, m_lastTopPage))
            MarkStale();
        m_lastTopPage = TopPage;
        return hasChanged;
    }

    private void UpdateSnowfall(bool forceDisable = false) => m_snowfall?.SetActive(
        !forceDisable && LocalSettings.Instance.Snowfall && State == GameState.Lobby
            && GameplayEvents.HasEventsWithActivity(EventActivity.Xmas2022)
        && UICore.Instance.GetWindow<LobbyWindow>().live);

    // Many things happen within a frame, and each count walks fleet and quests.
    private void MarkStale() => m_isContentStale = true;

    private void MarkBadgesStale() => m_areBadgesStale = true;

    private void OnExpChanged(int level1, int level2) => MarkStale();

    private void OnContainerTimer(CompletedTimerData data) => MarkBadgesStale();

    private void Subscribe()
    {
        Listen(() => QuestStates.OnCompleted += MarkStale, () => QuestStates.OnCompleted -= MarkStale);
        Listen(() => QuestStates.OnQuestsViewed += MarkStale, () => QuestStates.OnQuestsViewed -= MarkStale);
        Listen(() => QuestState.OnClaimed += MarkStale, () => QuestState.OnClaimed -= MarkStale);
        Listen(() => AchievementState.OnClaimed += MarkStale, () => AchievementState.OnClaimed -= MarkStale);
        Listen(() => SubscriptionStates.OnClaimed += MarkStale, () => SubscriptionStates.OnClaimed -= MarkStale);
        Listen(() => Inventory.OnChanged += MarkStale, () => Inventory.OnChanged -= MarkStale);
        Listen(() => HeroInstance.OnUpgraded += MarkStale, () => HeroInstance.OnUpgraded -= MarkStale);
        Listen(() => ModuleBase.OnUpgraded += MarkStale, () => ModuleBase.OnUpgraded -= MarkStale);
        Listen(() => ShipsFactoryUpgradeWindow.OnShowEvent += MarkStale, () => ShipsFactoryUpgradeWindow.OnShowEvent -= MarkStale);
        Listen(() => ShipsFactoryUpgradeWindow.OnHideEvent += MarkStale, () => ShipsFactoryUpgradeWindow.OnHideEvent -= MarkStale);
        Listen(() => PlayerData.OnExpChanged += OnExpChanged, () => PlayerData.OnExpChanged -= OnExpChanged);
        Listen(() => PlayerData.OnVIPExpChanged += OnExpChanged, () => PlayerData.OnVIPExpChanged -= OnExpChanged);
        Listen(() => PlayerData.OnMailChanged += MarkBadgesStale, () => PlayerData.OnMailChanged -= MarkBadgesStale);
        Listen(() => DailyLogicTimer.OnDayStart += MarkBadgesStale, () => DailyLogicTimer.OnDayStart -= MarkBadgesStale);
        Listen(() => Containers.OnContainerOpen += MarkBadgesStale, () => Containers.OnContainerOpen -= MarkBadgesStale);
        Listen(() => SocialDataObserverTask.OnDataUpdated += MarkBadgesStale,
            () => SocialDataObserverTask.OnDataUpdated -= MarkBadgesStale);
        Listen(() => ClanWarStateObserverTask.OnRequestComplete += OnWarUpdated,
            () => ClanWarStateObserverTask.OnRequestComplete -= OnWarUpdated);
        Listen(() => ClanWarWindow.OnClanWarWindowStateChange += UpdateResources,
            () => ClanWarWindow.OnClanWarWindowStateChange -= UpdateResources);
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Containers, OnContainerTimer),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Containers, OnContainerTimer));
        Listen(() => OnAnyWindowShow += OnWindowShown, () => OnAnyWindowShow -= OnWindowShown);
        OnAnyWindowHide += OnWindowHidden;
    }

    private void OnWarUpdated(ClanWarInfoUpdateRequest request) => UpdateResources();
}
