namespace Game.UI;

/// <summary>
/// The running events at the left, and the page of the selected one. Events that begin or end come and go while it is open.
/// </summary>
public sealed partial class NewGameplayEventsWindow : Window, INotificationDestinationSource
{
    /// <summary>One for each kind, all switched off until an event needs them.</summary>
    [Serialize] private List<EventLayout> layouts = [];
    [Serialize] private List<NewGameplayEventSlot> m_eventButtons = [];
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UITexture m_backgroundTexture = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private SceneObject? m_calm;

    private EventLayout? m_eventLayout;
    private List<GameplayEvent> m_events = [];
    private GameplayEvent? m_currentEvent;
    private SecondClock m_clock;

    /// <summary>Shows only the newcomer's gifts; <see cref="EventActivity.Any"/> shows everything else.</summary>
    public EventActivity EventActivityType { get; set; }

    public INotificationDestinationContext? CurrentContext { get; set; }

    private GameplayEvent? SelectedEvent => m_events.Find(e => e.ServerId == CurrentContext?.EventId);

    public INotificationDestinationContext CreateProcessNotificationContext(int eventId, string? param = null)
    {
        // The window may have shown the newcomer's gifts last.
        EventActivityType = EventActivity.Any;
        return new Context { EventId = eventId, Param = param };
    }

    /// <summary>Fills the window for its context, and presses the event's button if the context says so.</summary>
    public void ForceSetContent()
    {
        SetContent();
        ProcessAutoBeginEvent();
    }

    private void UpdateNotificators() => m_eventButtons.FindAll(slot => slot.obj.active).ForEach(slot => slot.UpdateNotificator());

    internal static List<GameplayEvent> GetListed(EventActivity filter)
    {
        List<GameplayEvent> events = filter == EventActivity.Any
            ? GameplayEvents.GetEvents(EventTimeState.Now)
            : GameplayEvents.GetActiveEvents(EventType.Custom, EventActivity.DailyNewbiesRewards);
        return [.. events.Where(e => !e.HideInEventsWindow).OrderBy(e => e.Priority)];
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("events_back");
            Close();
        };
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        CurrentContext ??= new Context();
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        Listen(() => GameplayEvents.onEventBegin += OnEventChanged, () => GameplayEvents.onEventBegin -= OnEventChanged);
        Listen(() => GameStateTransitionTask.OnGameStateChange += OnGameStateChanged,
            () => GameStateTransitionTask.OnGameStateChange -= OnGameStateChanged);
        SetContent();
        m_scroll.ResetPosition();
    }

    protected override Action GetChoice()
    {
        // Some ways here leave both as they are, and the newcomer's gifts may have been shown over this page.
        INotificationDestinationContext? context = CurrentContext;
        EventActivity type = EventActivityType;
        return () =>
        {
            if ((context, type) == (CurrentContext, EventActivityType))
                return;

            CurrentContext = context;
            EventActivityType = type;
            SetContent();
        };
    }

    protected override void OnAfterShow()
    {
        if (m_events.Count == 0)
        {
            Close();
            return;
        }

        ProcessAutoBeginEvent();
        m_eventLayout?.OnAfterWindowShow();
    }

    protected override void OnHide()
    {
        m_eventLayout?.OnWindowHide();
        GameplayEvents.Instance?.ChangedEvents.Clear();
    }

    protected override void OnWindowUpdate()
    {
        long now = TimeManager.CurrentTimeGMT0;
        foreach (GameplayEvent e in m_events)
        {
            if (e.GetState(now) == EventTimeState.Now)
                continue;

            SetContent();
            return;
        }

        if (m_clock.HasStruck())
            m_eventButtons.ForEach(UpdateTimer);
    }

    private static void UpdateTimer(NewGameplayEventSlot slot)
    {
        if (slot.obj.active)
            slot.UpdateTimer();
    }

    private void SetContent()
    {
        m_events = GetListed(EventActivityType);
        if (m_events.Count == 0)
        {
            Close();
            return;
        }

        CurrentContext ??= new Context();
        if (SelectedEvent is null)
            CurrentContext.EventId = m_events[0].ServerId;
        UIHelper.InitWidgets(m_eventButtons, m_events.Count, rename: true, onInit: (i, slot) => Guard(() => Fill(slot, m_events[i])));
        SelectEvent(SelectedEvent);
    }

    private void Fill(NewGameplayEventSlot slot, GameplayEvent e)
    {
        bool isSelected = e == SelectedEvent;
        slot.SetContent(e);
        slot.UpdateTimer();

        // Checking it reports to whoever listens, which is still the event that this slot showed before.
        slot.onStateChange = null;
        slot.setChecked(isSelected);
        (isSelected ? slot.Select : (Action)slot.Deselect)();
        slot.onStateChange = (isChecked, _) =>
        {
            (isChecked ? slot.Select : (Action)slot.Deselect)();
            if (isChecked && e != m_currentEvent)
                SelectEvent(e);
        };
    }

    private void SelectEvent(GameplayEvent? e)
    {
        if (e is null)
            return;

        m_currentEvent = e;
        CurrentContext!.EventId = e.ServerId;

        // It is no news any more. What can be taken there keeps its badge.
        GameplayEvents.Instance?.ChangedEvents.RemoveAll(id => id == e.ServerId);
        UpdateNotificators();
        EventLayoutKind kind = EventLayout.KindOf(e);
        EventLayout next = layouts.Find(layout => layout.Kind == kind) ?? layouts[0];
        if (m_eventLayout != next)
            m_eventLayout?.OnWindowHide();
        layouts.ForEach(layout => layout.obj.SetActive(layout == next));
        m_eventLayout = next;
        next.Construct(e);
        ReadCurrencies(next, e);
        SetBackground(next, e);

        // Elements may have made new cards.
        TraverseTree();
        UICore.Instance.GetWindow<StatusPanel>().UpdateContent();
    }

    private void SetBackground(EventLayout layout, GameplayEvent e)
    {
        string path = e.GetBackgroundPath();
        if (!UITexture.IsTextureExist(path))
            path = path.Replace("/remote/", "/");
        m_backgroundTexture.textureName = UITexture.IsTextureExist(path) ? path : GameplayEvent.GetDefaultBackgroundPath();
        m_backgroundTexture.obj.SetActive(!layout.IsMainBackgroundHidden);
        Vector2 offset = e.BackgroundPixelOffsetValue;
        (m_backgroundTexture.horizontalExtent, m_backgroundTexture.verticalExtent) = (MovedBy(offset.x), MovedBy(-offset.y));
        m_calm?.SetActive(layout.IsBackgroundCalm);
    }

    /// <summary>So much larger that no edge comes into view.</summary>
    private static Extent MovedBy(float pixels) => new() { start = pixels - MathF.Abs(pixels), end = -pixels - MathF.Abs(pixels) };

    private void ProcessAutoBeginEvent()
    {
        if (CurrentContext is not Context { HitProcessAfterShow: true } context
            || m_eventLayout?.GetWindowElement<EventBeginActivityButton>() is not { } button)
            return;

        context.HitProcessAfterShow = false;
        button.ExternalTrigger();
    }

    /// <summary>What is sold during the event goes on sale with it.</summary>
    private void OnEventChanged(GameplayEvent e)
    {
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        SetContent();
    }

    private void OnGameStateChanged(GameState state) => m_eventLayout?.OnWindowHide();

    /// <summary>What the window opens with.</summary>
    public sealed class Context : INotificationDestinationContext
    {
        /// <summary>-1 for none in particular.</summary>
        public int EventId { get; set; } = -1;

        /// <summary>Whatever an announcement hands on.</summary>
        public string? Param { get; set; }

        /// <summary>Presses the event's own button, once.</summary>
        public bool HitProcessAfterShow { get; set; }
    }
}
