namespace Game.Data;

// Unix seconds; dates are in UTC. Both ends belong to the event.
public sealed partial class GameplayEvent
{
    /// <summary>The whole days that are left; after the end, those since.</summary>
    public int DaysTillTheEndOfEvent => GetTimeToEnd(TimeManager.CurrentTimeGMT0).Days;

    /// <summary>The calendar days that the event touches.</summary>
    public int TotalDaysOfEvent => (EndDay - StartDay).Days + 1;

    public DateTime StartDay
    {
        get => ToDateTime(StartUnixTime).Date;
        set => StartUnixTime = Combine(value, StartDayTime);
    }

    /// <summary>The time of day at which the event starts, on the first day of 1970.</summary>
    public DateTime StartDayTime
    {
        get => DateTime.UnixEpoch + ToDateTime(StartUnixTime).TimeOfDay;
        set => StartUnixTime = Combine(StartDay, value);
    }

    public DateTime EndDay
    {
        get => ToDateTime(EndUnixTime).Date;
        set => SetEnd(Combine(value, EndDayTime));
    }

    /// <summary>The time of day at which the event ends, on the first day of 1970.</summary>
    public DateTime EndDayTime
    {
        get => DateTime.UnixEpoch + ToDateTime(EndUnixTime).TimeOfDay;
        set => SetEnd(Combine(EndDay, value));
    }

    public EventTimeState GetState(long currentUnixTime) => GetStateWithEndDelay(currentUnixTime, 0);

    /// <summary>The state of an event that is kept open for some more seconds.</summary>
    public EventTimeState GetStateWithEndDelay(long currentUnixTime, int endDelay) =>
        EndUnixTime + endDelay < currentUnixTime ? EventTimeState.Past
        : currentUnixTime < StartUnixTime ? EventTimeState.Future
        : EventTimeState.Now;

    /// <summary>The time to the start; once the event has begun, the time since.</summary>
    public TimeSpan GetTimeToStart(long currentUnixTime) => TimeSpan.FromSeconds(Math.Abs(currentUnixTime - StartUnixTime));

    /// <summary>The time to the end; after it, the time since.</summary>
    public TimeSpan GetTimeToEnd(long currentUnixTime) => TimeSpan.FromSeconds(Math.Abs(currentUnixTime - EndUnixTime));

    private static DateTime ToDateTime(long unixTime) => DateTime.UnixEpoch.AddSeconds(unixTime);

    private static long Combine(DateTime day, DateTime timeOfDay) =>
        (long)(day.Date + timeOfDay.TimeOfDay - DateTime.UnixEpoch).TotalSeconds;

    private void SetEnd(long endUnixTime) => DurationMin = Math.Max(endUnixTime - StartUnixTime, 0) / 60;
}
