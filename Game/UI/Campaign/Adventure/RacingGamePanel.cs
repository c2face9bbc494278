/*
 * Covers a space adventure's flight from the start button to the pause menu. OnShow shades the
 * scene and subscribes to the flight's state, the begin button starts that state, and from then on
 * the state's events and the object counters keep the display current. Pause stops the state and
 * opens AdventureMenuWindow, whose OnContinue leads back to TryToggleJoystickOn. m_currentState is
 * null while the panel is hidden or has no adventure to show, and Pause then does nothing.
 */
namespace Game.UI;

/// <summary>What lies over a flight in the space adventure: what is left to find, the time, the ship's health, and the stick.</summary>
public sealed class RacingGamePanel : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour, IStatusPanelUpdateSkip
{
    private const float PERCENT = 100;

    [Serialize] private UIButton2 m_beginButton = null!;
    [Serialize] private UIButton2 m_pauseButton = null!;
    [Serialize] private ObjectsCounterPanel m_counterPanel = null!;
    [Serialize] private UILabel m_timerLabel = null!;
    [Serialize] private UILabel m_currentHealthLabel = null!;
    [Serialize] private UILabel m_healthPercentLabel = null!;
    [Serialize] private UISlicedProgressBar m_healthBar = null!;
    [Serialize] private SceneObject m_joystickCanvasRoot = null!;
    [Serialize] private SceneObject m_joystickMobileTutorial = null!;
    [Serialize] private SceneObject m_joystickStandaloneTutorial = null!;

    /// <summary>Shades the scene, and takes the pointer, until the player starts.</summary>
    [Serialize] private Widget m_uiBlockAndShadowWidget = null!;

    private SpaceAdventureState? m_currentState;
    /// <summary>
    /// Set by Pause and cleared when the flight goes on, so that a second press can't queue another
    /// menu.
    /// </summary>
    private bool m_pausePending;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool ShouldSkipUpdates => true;

    public void BeginAdventure()
    {
        m_currentState?.Begin();
        m_beginButton.obj.SetActive(false);
        DisableTutorial();
        UpdateCounterPanel();
        TryToggleJoystickOn();
    }

    /// <summary>
    /// Serves the start as well as the return from the pause menu, so it clears m_pausePending
    /// whether or not the map uses the stick.
    /// </summary>
    public void TryToggleJoystickOn()
    {
        m_pausePending = false;
        m_joystickCanvasRoot.SetActive(NodeMapBase.InstanceBase?.UseVirtualJoystick == true);
    }

    public void ToggleJoystickOff() => m_joystickCanvasRoot.SetActive(false);

    public void EnableTutorial()
    {
        bool isMobile = CommonPlatforms.Current is Platform.Android or Platform.iOS;
        m_joystickMobileTutorial.SetActive(isMobile);
        m_joystickStandaloneTutorial.SetActive(!isMobile);
    }

    public void DisableTutorial()
    {
        m_joystickMobileTutorial.SetActive(false);
        m_joystickStandaloneTutorial.SetActive(false);
    }

    public void ApplySettings()
    {
        if (SpaceAdventureWorldMap.Context is not { } context || SpaceAdventureStateStorage.Instance is not { } storage)
            return;

        // The handlers below hold the local, not the field: OnHide sets the field to null, and the
        // removal has to reach the same state that was subscribed to.
        SpaceAdventureState state = m_currentState = storage.GetOrCreateState(context.EventId, context.ConfigId);
        Listen(() => state.OnHealthChanged += ShipHealthChangedEvent, () => state.OnHealthChanged -= ShipHealthChangedEvent);
        Listen(() => state.OnTimerTick += TimerTickChangedEvent, () => state.OnTimerTick -= TimerTickChangedEvent);
    }

    public void ShipHealthChangedEvent(SpaceShipHealthInfo health)
    {
        // The bar is given a share of 1, so 75 percent becomes 0.75; the divisor is a float, which
        // keeps the fraction.
        m_healthBar.SetValue(health.PercentHealth / PERCENT);
        m_currentHealthLabel.SetTextById("Common_Exp", health.CurrentHealth, health.MaxHealth);
        m_healthPercentLabel.SetTextById("RacingGamePanel_Health", health.PercentHealth);
    }

    public void TimerTickChangedEvent(int seconds) => m_timerLabel.text = TimeFormatter.GetShortTimerString(seconds);

    public void UpdateCounterPanel() => m_counterPanel.UpdateCounterWidgets();

    protected override void OnInit()
    {
        m_beginButton.OnAction = () =>
        {
            // BeginAdventure does not lift the shade, so the button does it first.
            m_uiBlockAndShadowWidget.obj.SetActive(false);
            BeginAdventure();
        };
        m_pauseButton.OnAction = Pause;
        BindInputEvent(InputEvent.ButtonBack, m_pauseButton);
    }

    protected override void OnShow()
    {
        m_uiBlockAndShadowWidget.obj.SetActive(true);
        m_beginButton.obj.SetActive(true);
        Listen(() => AdventureMenuWindow.OnContinue += TryToggleJoystickOn, () => AdventureMenuWindow.OnContinue -= TryToggleJoystickOn);
        Listen(() => SpaceObjectsCountersManager.OnCounterUpdated += UpdateCounterPanel,
            () => SpaceObjectsCountersManager.OnCounterUpdated -= UpdateCounterPanel);
        Listen(() => App.closing += MayClose, () => App.closing -= MayClose);
        UpdateCounterPanel();
        ApplySettings();
        m_pausePending = false;
        EnableTutorial();
        // The stick stays away until BeginAdventure asks for it.
        ToggleJoystickOff();
    }

    // All texts here follow the flight. Showing the panel anew would offer its start again.
    protected override void OnFill()
    {
    }

    protected override void OnHide() => m_currentState = null;

    /// <summary>
    /// The returned context is not needed here: ApplySettings reads SpaceAdventureWorldMap.Context,
    /// which Prepare sets.
    /// </summary>
    [Sample, StaysOnBack]
    private static void BeforeTheStart(RacingGamePanel panel) => SampleAdventures.Prepare();

    /// <summary>
    /// Hooked to App.closing. With no flight under way the answer is yes; otherwise
    /// TutorialBattleMenuWindow.MayClose decides, and is handed Pause.
    /// </summary>
    private bool MayClose() =>
        m_currentState is not { IsUnderWay: true } || TutorialBattleMenuWindow.MayClose("BattleMenuWindow_CloseFlight", Pause);

    private void Pause()
    {
        if (m_pausePending || m_currentState is not { GameState: SpaceAdventureGameState.IsPlaying } state)
            return;

        EventManager.SendNewPlayerAction("adventure_hud_pause");
        // Paused before the menu opens, since the menu's Continue resumes only a state that is
        // Paused. The menu gets the Id rather than the state and looks it up itself.
        state.Pause();
        m_pausePending = true;
        ToggleJoystickOff();
        ModalWindowManager.Instance.AddModalTask<AdventureMenuWindow>(menu => menu.CurrentContext = new AdventureMenuWindow.Context
            { Id = state.Id });
    }
}
