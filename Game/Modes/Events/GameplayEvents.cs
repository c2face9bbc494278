// Shell: the schedule and most of its queries; no event runs so far.
namespace Game.Modes;

/// <summary>Which live events the player has seen begin and end.</summary>
public sealed class GameplayEvents
{
    public const string STARTED_EVENTS = "evt_started";
    public const string CURRENT_EVENTS = "evt_current";
    public const string ENDED_EVENTS = "evt_ended";
    public const string CHANGED_EVENTS = "evt_changed";

    public static GameplayEvents? Instance => DataSync.IsInit ? PlayerData.WorkingCopy?.GameplayEvents : null;

    /// <summary>The server's clock, in seconds.</summary>
    public static long CurrentUnixTime => TimeManager.CurrentTimeGMT0;

    /// <summary>Begun, and not yet acknowledged.</summary>
    [Member(1), Key(STARTED_EVENTS)] public List<int> StartedEvents { get; set; } = [];

    /// <summary>Acknowledged as running.</summary>
    [Member(2), Key(CURRENT_EVENTS)] public List<int> CurrentEvents { get; set; } = [];

    /// <summary>Ended, and not yet acknowledged.</summary>
    [Member(3), Key(ENDED_EVENTS)] public List<int> EndedEvents { get; set; } = [];

    /// <summary>Those that are news to the player. The events window empties the list.</summary>
    [Member(4), Key(CHANGED_EVENTS)] public List<int> ChangedEvents { get; set; } = [];

    /// <summary>Stands for the schedule. Not saved.</summary>
    public HashSet<EventActivity> RunningActivities { get; } = [];

    public static bool IsCurrentEvent(int eventId) => Instance?.CurrentEvents.Contains(eventId) == true;

    public static bool IsActive(EventActivity activity) => false;

    public static bool HasEventsWithActivity(EventActivity activity) => Instance?.RunningActivities.Contains(activity) == true;

    public static List<GameplayEvent> GetActiveEvents(EventActivity activity) => [];

    public static GameplayEvent? GetEvent(int serverId) => null;

    public static bool HasEvent(int serverId) => false;

    /// <summary>Acknowledges that an event has begun or ended.</summary>
    public static void MarkAsWatched(int eventServerId)
    {
    }
}
