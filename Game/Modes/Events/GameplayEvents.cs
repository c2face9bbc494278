namespace Game.Modes;

/// <summary>
/// The schedule of live events: the queries answer from the configuration, and the record keeps which begins and ends
/// the player has been told of. <see cref="GameplayEventsObserverTask"/> drives it.
/// </summary>
public sealed partial class GameplayEvents
{
    public const string STARTED_EVENTS = "evt_started";
    public const string CURRENT_EVENTS = "evt_current";
    public const string ENDED_EVENTS = "evt_ended";
    public const string CHANGED_EVENTS = "evt_changed";

    private const float CheckEventsTimeEverySec = 1;

    private static GeneralData? s_followed;

    private readonly List<GameplayEvent> m_startedEvents = [];
    private readonly List<GameplayEvent> m_endedEvents = [];
    private bool m_isInit;
    private float m_timeSinceLastUpdateEventStates;

    /// <summary>The schedule has become ready.</summary>
    public static Action? onSystemInit { get; set; }

    /// <summary>Emptied whenever the schedule becomes ready: add handlers on <see cref="GameplayEventsObserverTask.OnInit"/>.</summary>
    public static Action<GameplayEvent>? onEventBegin { get; set; }

    /// <inheritdoc cref="onEventBegin"/>
    public static Action<GameplayEvent>? onEventEnd { get; set; }

    /// <summary>Another configuration is in force, and every event of it is a new object.</summary>
    public static Action? onConfigurationChanged { get; set; }

    public static GameplayEvents? Instance => DataSync.IsInit ? PlayerData.WorkingCopy?.GameplayEvents : null;

    public static bool IsInit => Instance is { m_isInit: true };

    /// <summary>Begun, and not yet acknowledged. An id may stand in these lists more than once.</summary>
    [Member(1), Key(STARTED_EVENTS)] public List<int> StartedEvents { get; set; } = [];

    /// <summary>Acknowledged as running.</summary>
    [Member(2), Key(CURRENT_EVENTS)] public List<int> CurrentEvents { get; set; } = [];

    /// <summary>Ended, and not yet acknowledged.</summary>
    [Member(3), Key(ENDED_EVENTS)] public List<int> EndedEvents { get; set; } = [];

    /// <summary>Those that are news to the player. The events window empties the list.</summary>
    [Member(4), Key(CHANGED_EVENTS)] public List<int> ChangedEvents { get; set; } = [];

    /// <summary>The record is to be saved with the next pass.</summary>
    public bool SaveRequired { get; private set; }

    /// <param name="deltaTime">The real seconds since the last call.</param>
    public static void Update(float deltaTime)
    {
        if (!IsInit && IsValid)
            Instance?.Init();
        if (!IsInit || !IsValid)
            return;

        FollowConfiguration();
        Instance!.Advance(deltaTime);
    }

    /// <summary>Acknowledges that an event has begun or ended.</summary>
    public static void MarkAsWatched(int eventServerId)
    {
        if (Instance is not { m_isInit: true } events)
            return;

        if (Drop(events.StartedEvents, eventServerId))
        {
            if (!events.CurrentEvents.Contains(eventServerId))
                events.CurrentEvents.Add(eventServerId);
            events.SaveRequired = true;
        }

        events.SaveRequired |= Drop(events.EndedEvents, eventServerId);
    }

    public static void OnEventBegin(GameplayEvent? e) =>
        Announce(e, onEventBegin, began => ActivityNotification.CreateNotificationHandlersFor(began));

    public static void OnEventEnd(GameplayEvent? e) => Announce(e, onEventEnd, ActivityNotification.RemoveNotificationHandlersFor);

    /// <summary>Makes the schedule ready, as soon as there is a configuration and a time.</summary>
    public bool Init()
    {
        if (m_isInit)
            return true;
        if (!IsValid)
            return false;

        UpdateEventsState(out bool changed);
        foreach (List<int> ids in new[] { StartedEvents, CurrentEvents, EndedEvents })
            changed |= ids.RemoveAll(id => !HasEvent(id)) > 0;

        onEventBegin = _ => { };
        onEventEnd = _ => { };
        SaveRequired |= changed;
        m_isInit = true;
        s_followed = GeneralData.Current;
        CurrentEvents.ForEach(id => ActivityNotification.CreateNotificationHandlersFor(GetEvent(id)!));
        Listeners.Tell(onSystemInit);
        return true;
    }

    /// <summary>Moves every event that has begun, ended or been put off to its list, and tells of the first two.</summary>
    public void UpdateEventsState(out bool changed)
    {
        changed = false;
        if (!IsValid)
            return;

        m_startedEvents.Clear();
        m_endedEvents.Clear();
        foreach (GameplayEvent e in AllEvents)
        {
            if (e is { IsValid: true })
                changed |= UpdateEventState(e);
        }

        m_endedEvents.ForEach(OnEventEnd);
        m_endedEvents.Clear();
        m_startedEvents.ForEach(OnEventBegin);
        m_startedEvents.Clear();
        m_timeSinceLastUpdateEventStates = 0;
    }

    private static bool Drop(List<int> ids, int id) => ids.RemoveAll(other => other == id) > 0;

    private static void Announce(GameplayEvent? e, Action<GameplayEvent>? listeners, Action<GameplayEvent> updateBadges)
    {
        if (e == null || listeners == null)
            return;

        try
        {
            updateBadges(e);
            MarkAsWatched(e.ServerId);
            Listeners.Tell(listeners, e);
        }
        catch (Exception error)
        {
            KzLog.Error(error);
        }
    }

    /// <summary>The configuration may be replaced at any time; running events then go on as other objects, or are gone.</summary>
    private static void FollowConfiguration()
    {
        GeneralData current = GeneralData.Current;
        if (s_followed is not { } former || former == current)
            return;

        s_followed = current;
        foreach (
            GameplayEvent gone in former.GameplayEventsData.AllEventsList.Where(e => IsCurrentEvent(e.ServerId) && !HasEvent(e.ServerId)))
        {
            OnEventEnd(gone);
            Drop(Instance!.CurrentEvents, gone.ServerId);
            Instance.SaveRequired = true;
        }

        ActivityNotification.FollowConfiguration();
        Listeners.Tell(onConfigurationChanged);
    }

    /// <summary>Answers whether a list has changed.</summary>
    private bool UpdateEventState(GameplayEvent e)
    {
        int id = e.ServerId;
        EventTimeState state = e.GetState(CurrentUnixTime);
        if (CurrentEvents.Contains(id))
        {
            if (state == EventTimeState.Now)
                return false;

            Drop(CurrentEvents, id);
            if (state == EventTimeState.Past)
            {
                EndedEvents.Add(id);
                m_endedEvents.Add(e);
            }

            return true;
        }

        if (state == EventTimeState.Now)
        {
            StartedEvents.Add(id);
            ChangedEvents.Add(id);
            m_startedEvents.Add(e);
            return true;
        }

        // An ended event stays news until it is acknowledged or put off.
        return Drop(StartedEvents, id) | (state == EventTimeState.Future && Drop(EndedEvents, id));
    }

    private void Advance(float deltaTime)
    {
        m_timeSinceLastUpdateEventStates += deltaTime;
        if (m_timeSinceLastUpdateEventStates > CheckEventsTimeEverySec)
        {
            UpdateEventsState(out bool changed);
            SaveRequired |= changed;
        }

        if (!SaveRequired)
            return;

        // Not here: a save that failed would end the watch over the schedule.
        SaveRequired = false;
        DataSync.SaveSoon();
    }
}
