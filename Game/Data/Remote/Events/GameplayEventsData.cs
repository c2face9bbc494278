namespace Game.Data;

/// <summary>The schedule of live events.</summary>
public sealed class GameplayEventsData
{
    [Member(1), Key("events")] public List<GameplayEvent> Events { get; set; } = [];
    [Member(2), Key("max_id")] public int MaxId { get; set; } = 100;
    [Member(3), Key("push_enabled")] public bool PushNotificationEnabled { get; set; } = true;

    /// <summary>The minutes before an event's end at which the device reminds the player.</summary>
    [Member(4), Key("push_end_min")] public int PushBeforeEventEndMin { get; set; } = 30;

    [Member(5), Key("incredible_ship_events")] public List<GameplayEvent> IncredibleShipEvents { get; set; } = [];
    [Member(6), Key("roulette_events")] public List<GameplayEvent> RouletteEvents { get; set; } = [];

    /// <summary>A new list of all events.</summary>
    public List<GameplayEvent> AllEventsList => [.. Events, .. IncredibleShipEvents, .. RouletteEvents];
}
