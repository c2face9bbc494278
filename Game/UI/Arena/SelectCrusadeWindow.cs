/*
 * Offers the regular and the event crusade and takes the player into the run he picks. Fill reads
 * both runs from the CrusadeService and decides which parts of the event's button are shown; it
 * runs on show and again when a new day starts. ShowTimes then rewrites the timers whenever the
 * clock strikes, using the future event that Fill has stored. Enter sets the service's mode,
 * requests the run and opens its page once the right scene is there.
 */
namespace Game.UI;

/// <summary>Offers the regular crusade and, while its live event runs or is announced, the other one.</summary>
public sealed class SelectCrusadeWindow
    : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour, IStatusPanelHideBehaviour
{
    [Serialize] private UIButton2 m_eventCrusade = null!, m_buttonClose = null!;
    [Serialize, GameTag(Tag_UIForm.SelectCrusade_RegularCrusadeButton)] private UIButton2 m_normalCrusade = null!;
    [Serialize] private UILabel m_wavesLabel = null!, m_eventCrusadeWavesLabel = null!, m_timeLeft = null!, m_eventTimeLeft = null!;
    [Serialize] private UILabel m_futureEventTimeTillStart = null!;

    /// <summary>
    /// Set in OnShow, before Fill and the buttons use it.
    /// </summary>
    private CrusadeService m_crusadeService = null!;
    /// <summary>
    /// The next announced event, or null if there is none. Kept by Fill so that ShowTimes needn't
    /// search the events at each strike.
    /// </summary>
    private GameplayEvent? m_futureCrusade;
    private bool m_eventCrusadeAvailable;
    private SecondClock m_clock;

    public override UILocation AttachedLocation => UILocation.SelectCrusade;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public bool HideStatusPanel => true;

    protected override void OnInit()
    {
        // Leaves through a change of game state and not by closing the window, since the crusade
        // may have its own scene behind it.
        m_buttonClose.OnAction = () => GameStateTransitionTask.Start(GameState.Context_PreviousState);
        BindInputEvent(InputEvent.ButtonBack, m_buttonClose);
        m_normalCrusade.OnAction = () => Enter(CrusadeService.Mode.Normal);
        m_eventCrusade.OnAction = () => Enter(CrusadeService.Mode.Event);
    }

    protected override void OnShow()
    {
        m_crusadeService = PlayerData.Current.CrusadeService;
        LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        // Waves, availability and the next event can differ from one day to the next, so a page
        // left open over the change of day is filled again.
        Listen(() => DailyLogicTimer.OnDayStartGMT0 += Fill, () => DailyLogicTimer.OnDayStartGMT0 -= Fill);
        Fill();
    }

    protected override void OnHide() => LobbyBackgroundWindow.TryAndHide();

    protected override void OnWindowUpdate()
    {
        if (m_clock.HasStruck())
            ShowTimes();
    }

    [Sample] private static void Typical(SelectCrusadeWindow window) => SampleModes.RunCrusadeEvent();
    [Sample] private static void WithoutEvent(SelectCrusadeWindow window) => PlayerData.Current.Level = 42;

    private void ShowTimes()
    {
        // Both runs go by the same daily timer, so the text is made once and used for both labels.
        string dayLeft = TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(Source.DailyLogicGMT0.ToString()));
        m_timeLeft.SetTextById("CrusadeWindow_TimeLeft", dayLeft);
        m_eventTimeLeft.SetTextById("CrusadeWindow_TimeLeft", dayLeft);
        if (m_futureCrusade is { } next)
            m_futureEventTimeTillStart.SetTextById("SelectCrusadeWindow_NextCrusade",
                TimeFormatter.GetTimerString((int)(next.StartUnixTime - TimeManager.CurrentTimeGMT0)));
    }

    private void Fill()
    {
        // The first question of a day binds the regular run to the variant of the mode in which it is asked.
        CrusadeService.Mode mode = m_crusadeService.CurrentMode;
        // Normal is set just for the question about the regular run. The mode found before is put
        // back right after it, so that opening this page doesn't change the player's choice.
        m_crusadeService.CurrentMode = CrusadeService.Mode.Normal;
        m_wavesLabel.text = m_crusadeService.GetInstance<RegularCrusade>().LabelSelectCrusadeWindowWave;
        m_crusadeService.CurrentMode = mode;
        m_eventCrusadeWavesLabel.text = m_crusadeService.GetInstance<EventCrusade>().LabelSelectCrusadeWindowWave;
        m_eventCrusadeAvailable = m_crusadeService.GetInstance<EventCrusade>().EventModeAvailable;
        // Of several announced events the one that starts first is taken; with none the result is
        // null.
        m_futureCrusade = GameplayEvents.GetEvents(EventType.Crusade, EventActivity.Crusade, EventTimeState.Future)
            .MinBy(next => next.StartUnixTime);
        // A running event shows an enabled button with waves and time left. One that is merely
        // announced shows the button disabled, with the time until its start. With neither the
        // button is hidden. A running event wins over a future one.
        m_eventCrusade.obj.SetActive(m_eventCrusadeAvailable || m_futureCrusade != null);
        m_eventCrusade.isEnabled = m_eventCrusadeAvailable;
        m_futureEventTimeTillStart.obj.SetActive(!m_eventCrusadeAvailable && m_futureCrusade != null);
        m_eventTimeLeft.obj.SetActive(m_eventCrusadeAvailable);
        m_eventCrusadeWavesLabel.obj.SetActive(m_eventCrusadeAvailable);
        // Called here too, so that a newly shown label has its time without waiting for the next
        // strike.
        ShowTimes();
    }

    /// <summary>Goes on to the run's page, over its own map.</summary>
    private void Enter(CrusadeService.Mode mode)
    {
        // Has to come first, because GetCurrentInstance goes by this mode. If there is no run for
        // it, the player stays on this page.
        m_crusadeService.CurrentMode = mode;
        if (m_crusadeService.GetCurrentInstance() is not { } run)
            return;

        run.Request();
        // On the run's own map there is nothing to load, so the page opens directly.
        if (Scenes.active == run.CrusadeSceneName)
        {
            WindowStack.Instance?.Push<CrusadeWindow>();
            return;
        }

        // The page is pushed from the callback, when the map is there, and not right after the
        // task is queued. Until then the spinner covers this window.
        var load = new LoadSceneTask(run.CrusadeSceneName, dontReload: true)
        {
            OnCompletedCallback = _ => WindowStack.Instance?.Push<CrusadeWindow>(),
        };
        ModalWindowManager.Instance.AddModalTask(new SpinnerTask(load));
    }
}
