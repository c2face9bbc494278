namespace Game.Data;

/// <summary>Makes a spawner of the star map work once a day.</summary>
public sealed class SpaceEntityConfig
{
    /// <summary>Players keep by it what they have already met.</summary>
    [Member(0)] public int Id { get; set; } = -1;

    /// <summary>Unix time: the date is the first day, the time of day holds for every day.</summary>
    [Member(1), Key("spawn_time")] public long SpawnTime { get; set; }

    /// <summary>The counter id of the spawner.</summary>
    [Member(2), Key("entity_id")] public int EntityId { get; set; } = -1;

    public DateTime StartDay => Start.Date;

    /// <summary>Today's appearance.</summary>
    public DateTime StartDayTime => TimeManager.CurrentDayStartGMT0 + Start.TimeOfDay;

    private DateTime Start => DateTime.UnixEpoch.AddSeconds(SpawnTime);

    public SpaceEntityConfig Clone() => new() { Id = Id, SpawnTime = SpawnTime, EntityId = EntityId };
}
