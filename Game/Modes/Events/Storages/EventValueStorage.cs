namespace Game.Modes;

/// <summary>Base of the storages that count what the player does while an event runs.</summary>
public abstract class EventValueStorage : EventValueTracker.IEventValueStorage, IListeningSection, IRestartingSection
{
    public abstract EventValueTracker.ValueType ValueType { get; }

    /// <summary>Counting begins as soon as the schedule is ready.</summary>
    public void Initialize()
    {
        GameplayEventsObserverTask.OnInit -= EventSystemInitCallback;
        GameplayEventsObserverTask.OnInit += EventSystemInitCallback;
    }

    /// <summary>Counts nothing until the schedule of the new start is ready.</summary>
    public void OnRestart()
    {
        GameplayEventsObserverTask.OnInit -= EventSystemInitCallback;
        LeaveSchedule();
        EventValueTracker.ClearTrackers(this);
    }

    public void StopListening() => OnRestart();

    /// <summary>Names the trackers that the event needs.</summary>
    protected abstract IEnumerable<string> GetTrackerIds(GameplayEvent e);

    /// <summary>Makes them.</summary>
    protected abstract void ProcessEvent(GameplayEvent e);

    protected virtual void OnEventBegin(GameplayEvent e) => ProcessEvent(e);

    protected virtual void OnEventEnd(GameplayEvent e)
    {
        foreach (string id in GetTrackerIds(e))
            EventValueTracker.RemoveTracker(this, id);
    }

    protected void Track(int eventId, string id, ValueTrackerSettings settings, Action<int> onGain)
    {
        if (EventValueTracker.GetOrCreateTracker(this, eventId, id, settings) is { } tracker)
            tracker.OnValueChanged += onGain;
    }

    private void EventSystemInitCallback()
    {
        EventValueTracker.RegisterStorage(this);
        LeaveSchedule();
        GameplayEvents.onEventBegin += OnEventBegin;
        GameplayEvents.onEventEnd += OnEventEnd;
        GameplayEvents.onConfigurationChanged += ProcessRunningEvents;
        ProcessRunningEvents();
    }

    /// <summary>Anew, since another configuration may have them count other things.</summary>
    private void ProcessRunningEvents()
    {
        EventValueTracker.ClearTrackers(this);
        GameplayEvents.GetEvents(EventTimeState.Now).ForEach(ProcessEvent);
    }

    private void LeaveSchedule()
    {
        GameplayEvents.onEventBegin -= OnEventBegin;
        GameplayEvents.onEventEnd -= OnEventEnd;
        GameplayEvents.onConfigurationChanged -= ProcessRunningEvents;
    }
}
