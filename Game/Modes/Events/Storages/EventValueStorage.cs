namespace Game.Modes;

/// <summary>Base of the storages that count what the player does while an event runs.</summary>
public abstract class EventValueStorage : EventValueTracker.IEventValueStorage
{
    public abstract EventValueTracker.ValueType ValueType { get; }

    /// <summary>Counting begins as soon as the schedule is ready.</summary>
    public void Initialize()
    {
        GameplayEventsObserverTask.OnInit -= EventSystemInitCallback;
        GameplayEventsObserverTask.OnInit += EventSystemInitCallback;
    }

    /// <summary>The player's record is about to be replaced.</summary>
    public void OnRestart()
    {
        GameplayEventsObserverTask.OnInit -= EventSystemInitCallback;
        StopListening();
        EventValueTracker.ClearTrackers(this);
    }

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
        StopListening();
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

    private void StopListening()
    {
        GameplayEvents.onEventBegin -= OnEventBegin;
        GameplayEvents.onEventEnd -= OnEventEnd;
        GameplayEvents.onConfigurationChanged -= ProcessRunningEvents;
    }
}
