using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

// What runs, has run or will run. Events that are disabled or invalid are in no answer but that of GetEvent.
public sealed partial class GameplayEvents
{
    // All events of the configuration, made anew when it has changed: someone asks every second.
    private static GameplayEvent[] s_events = [];

    /// <summary>Running all the time, with windows of their own.</summary>
    private static readonly EventActivity[] s_unlisted =
        [EventActivity.DailyNewbiesRewards, EventActivity.TotalRecharge, EventActivity.DailyTopUp];

    /// <summary>Which events have boards that pay, in the order in which the profile lists them.</summary>
    public static IReadOnlyList<(EventType Type, EventActivity[] Activities)> LeaderboardsWithRewards { get; } =
        [(EventType.ContainerItemDrop, [EventActivity.Container3]), (EventType.Crusade, [EventActivity.Crusade])];

    public static GameplayEvent[] EmptyEventsList { get; } = [];

    public static GameplayEventsData Data => GeneralData.Current.GameplayEventsData;

    /// <summary>Whether the time is known, without which no event can be said to run.</summary>
    public static bool IsValid => TimeManager.IsCorrect;

    public static IReadOnlyList<GameplayEvent> Events => AllEvents;

    /// <summary>The server's clock, in seconds.</summary>
    public static long CurrentUnixTime => TimeManager.CurrentTimeGMT0;

    public static bool PushNotificationEnabled => IsValid && Data.PushNotificationEnabled;

    public static int PushBeforeEventEndMin => IsValid ? Data.PushBeforeEventEndMin : 0;

    private static GameplayEvent[] AllEvents
    {
        get
        {
            if (!IsValid)
                return EmptyEventsList;

            GameplayEventsData data = Data;
            int regular = data.Events.Count, ships = data.IncredibleShipEvents.Count;
            bool isCurrent = s_events.Length == regular + ships + data.RouletteEvents.Count
                && Same(data.Events, 0) && Same(data.IncredibleShipEvents, regular) && Same(data.RouletteEvents, regular + ships);
            return isCurrent ? s_events : s_events = [.. data.AllEventsList];
        }
    }

    private static IEnumerable<GameplayEvent> Offered => AllEvents.Where(e => e is { IsValid: true, Enabled: true });

    /// <summary>What the events window lists.</summary>
    public static List<GameplayEvent> GetEvents(EventTimeState timeState) =>
        [.. InState(timeState).Where(e => !e.HasAnyOfActivity(s_unlisted))];

    public static List<GameplayEvent> GetEvents(EventType type, EventActivity activity, EventTimeState timeState) =>
        [.. InState(timeState).Where(e => e.Type == type && e.IsForActivity(activity))];

    public static List<GameplayEvent> GetEvents(EventActivity activity, EventTimeState timeState) =>
        [.. InState(timeState).Where(e => e.IsForActivity(activity))];

    public static List<GameplayEvent> GetActiveEvents(EventType type, EventActivity activity) =>
        GetEvents(type, activity, EventTimeState.Now);

    /// <summary>By activity; an event that serves two of them is listed twice.</summary>
    public static List<GameplayEvent> GetActiveEvents(EventType type, EventActivity[] activity) =>
        [.. activity.SelectMany(one => GetActiveEvents(type, one))];

    public static List<GameplayEvent> GetActiveEvents(EventActivity activity) => GetEvents(activity, EventTimeState.Now);

    /// <summary>What the running events change for an activity.</summary>
    public static List<T> GetActiveEventsData<T>(EventActivity activity) where T : EventData =>
        [.. InState(EventTimeState.Now).Select(e => e.GetData(activity)).OfType<T>().Where(data => data.IsValid)];

    public static bool HasEventsWithActivity(EventActivity activity) =>
        InState(EventTimeState.Now).Any(e => e.GetData(activity) is { IsValid: true });

    public static GameplayEvent? GetEvent(int serverId) => Events.FirstOrDefault(e => e.ServerId == serverId);

    public static bool HasEvent(int serverId) => GetEvent(serverId) != null;

    /// <summary>Whether the player has been told that the event runs.</summary>
    public static bool IsCurrentEvent(int eventId) => Instance?.CurrentEvents.Contains(eventId) == true;

    public static bool IsLeaderboardActive(EventType type, EventActivity activity, [NotNullWhen(true)] out GameplayEvent? e) =>
        (e = GetActiveEvents(type, activity).Find(running => running.HasLeaderboard)) != null;

    /// <summary>A running event's board comes before one that is over.</summary>
    public static bool IsLeaderboardActiveOrPast(EventType type, EventActivity activity, [NotNullWhen(true)] out GameplayEvent? e) =>
        IsLeaderboardActive(type, activity, out e)
        || (e = GetEvents(type, activity, EventTimeState.Past).Find(past => past.HasLeaderboard)) != null;

    /// <summary>-1 when no event runs.</summary>
    public static int GetNextEventEndTime() =>
        unchecked((int)GetEvents(EventTimeState.Now).Select(e => e.EndUnixTime).DefaultIfEmpty(long.MaxValue).Min());

    private static bool Same(List<GameplayEvent> events, int start)
    {
        for (int i = 0; i < events.Count; i++)
        {
            if (events[i] != s_events[start + i])
                return false;
        }

        return true;
    }

    private static IEnumerable<GameplayEvent> InState(EventTimeState timeState)
    {
        long now = CurrentUnixTime;
        return Offered.Where(e => e.GetState(now) == timeState);
    }
}
