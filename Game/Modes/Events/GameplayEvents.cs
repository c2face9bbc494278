// Shell: the schedule and its queries; no event runs so far.
namespace Game.Modes;

/// <summary>Which live events the player has seen begin and end.</summary>
public sealed class GameplayEvents
{
    [Member(2), Key("evt_current")] public List<int> CurrentEvents { get; set; } = [];

    public static GameplayEvents? Instance => PlayerData.WorkingCopy?.GameplayEvents;

    public static bool IsCurrentEvent(int eventId) => Instance?.CurrentEvents.Contains(eventId) == true;

    public static bool IsActive(EventActivity activity) => false;

    /// <summary>Stands for the schedule. Not saved.</summary>
    public HashSet<EventActivity> RunningActivities { get; } = [];

    public static bool HasEventsWithActivity(EventActivity activity) => Instance?.RunningActivities.Contains(activity) == true;
}
