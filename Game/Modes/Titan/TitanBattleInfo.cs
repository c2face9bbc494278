namespace Game.Modes;

/// <summary>The state of the fight against the titan.</summary>
public sealed class TitanBattleInfo
{
    [Member(1)] public ServiceState State { get; set; }
    [Member(2)] public int NextChangeTime { get; set; }

    /// <summary>Also the revision of the matching <see cref="TitanConfig"/>.</summary>
    [Member(3)] public int Season { get; set; }

    [Member(4)] public TitanDescription? TitanDescription { get; set; }
    [Member(5)] public int NextSeasonStartTime { get; set; }
    [Member(6)] public int LeagueId { get; set; }
    [Member(7)] public int CurrentTryNum { get; set; }
    [Member(8)] public int NextTryTime { get; set; }
}

/// <summary>The titan's durability: the upper half is shield, the lower half health.</summary>
public sealed class TitanDescription : ICallbacks
{
    [Member(6)] public uint MaxDurability { get; set; }
    [Member(7)] public uint CurrentDurability { get; set; }
    [Member(8)] public long MaxDurabilityLong { get; set; }
    [Member(9)] public long CurrentDurabilityLong { get; set; }

    public long MaxHealth => MaxDurabilityLong >> 1;
    public long MaxShield => MaxHealth;
    public long CurrentHealth => Math.Min(CurrentDurabilityLong, MaxHealth);
    public long CurrentShield => Math.Max(CurrentDurabilityLong - MaxHealth, 0);
    public bool IsDead => CurrentHealth < 1;
    public float HealthAndShield01 => MaxHealth > 0 ? (float)(0.5 * CurrentDurabilityLong / MaxHealth) : 0;

    // Older records have only the narrow members.
    void ICallbacks.AfterDeserialize()
    {
        MaxDurabilityLong = MaxDurabilityLong == 0 ? MaxDurability : MaxDurabilityLong;
        CurrentDurabilityLong = CurrentDurabilityLong == 0 ? CurrentDurability : CurrentDurabilityLong;
    }
}
