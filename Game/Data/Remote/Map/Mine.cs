namespace Game.Data;

/// <summary>A mine of the star map: what it yields, and how often others want it. Delays are in minutes.</summary>
public sealed class Mine
{
    [Member(1), Key("id")] public int Id { get; set; }

    /// <summary>The episode whose mine this is; 0 for all episodes without their own, negative for none.</summary>
    [Member(2), Key("ep_num")] public int EpisodeNumber { get; set; } = -1;

    [Member(12), Key("it_id")] public int ItemId { get; set; } = ItemStorage.INVALID_ID;
    [Member(3), Key("rate_ph")] public double RatePerHour { get; set; } = 3600;
    [Member(4), Key("cap")] public int Cap { get; set; } = 100;

    // The power of opponents, as multiples of the player's own fleet.
    [Member(5), Key("en_min_pw_coeff")] public float EnemyMinPowerCoeff { get; set; } = 1;
    [Member(6), Key("en_max_pw_coeff")] public float EnemyMaxPowerCoeff { get; set; } = 1;

    // When the player's mine is attacked next.
    [Member(7), Key("cap_min_delay")] public int CaptureMinDelay { get; set; } = 60;
    [Member(8), Key("cap_max_delay")] public int CaptureMaxDelay { get; set; } = 120;

    // When another opponent takes a mine that isn't the player's.
    [Member(9), Key("en_ch_min_delay")] public int EnemyChangeMinDelay { get; set; } = 20;
    [Member(10), Key("en_ch_max_delay")] public int EnemyChangeMaxDelay { get; set; } = 40;

    [Member(17), Key("rate_buf")] public ParamBuffConfig RateBuff { get; set; } = new();

    /// <summary>Strengthens the player's fleet until it has taken the mine.</summary>
    [Member(18), Key("army_buf")] public ParamBuffConfig ArmyBuff { get; set; } = new();
}
