namespace Game.Battle;

/// <summary>
/// What a mode changes for one side of a battle. The first nine values are fractions (an amount is multiplied by 1 + value);
/// the others replace health, shield and resistance when a ship is put on its cell.
/// </summary>
public sealed class BattleModifiers : ICallbacks
{
    [Member(1), Key("auto_attack")] public float AutoAttack { get; set; }
    [Member(2), Key("active_attack")] public float ActiveAttack { get; set; }
    [Member(3), Key("passive_attack")] public float PassiveAttack { get; set; }
    [Member(4), Key("direct_damage")] public float DirectDamage { get; set; }
    [Member(5), Key("aoe_damage")] public float AoeDamage { get; set; }
    [Member(6), Key("rocket_damage")] public float RocketDamage { get; set; }
    [Member(7), Key("heal")] public float Heal { get; set; }
    [Member(8), Key("recover_shield")] public float RecoverShield { get; set; }
    [Member(9), Key("damage_over_time")] public float DamageOverTime { get; set; }
    [Member(10), Key("health_multiplier")] public float HealthMultiplier { get; set; } = 1;

    // Older configurations hold these four instead of their 64-bit forms.
    [Member(11), Key("health_value")] public int HealthValue { get; set; }
    [Member(12), Key("max_health_value")] public int MaxHealthValue { get; set; }
    [Member(13), Key("shield_value")] public int ShieldValue { get; set; }
    [Member(14), Key("max_shield_value")] public int MaxShieldValue { get; set; }

    [Member(15), Key("dmgr")] public int DamageResist { get; set; }

    /// <summary>The one design that the overrides are for; an id without a record means every ship.</summary>
    [Member(16), Key("override_id")] public int OverrideOnlyForId { get; set; } = -1;
    [Member(17), Key("health_value_long")] public long HealthValueLong { get; set; }
    [Member(18), Key("max_health_value_long")] public long MaxHealthValueLong { get; set; }
    [Member(19), Key("shield_value_long")] public long ShieldValueLong { get; set; }
    [Member(20), Key("max_shield_value_long")] public long MaxShieldValueLong { get; set; }

    public bool IsHealthOverridden => MaxHealthValueLong > 0;
    public bool IsShieldOverridden => MaxShieldValueLong > 0;
    public bool IsDamageResistOverridden => DamageResist != 0;

    public void SetHealth(long health, long maxHealth)
    {
        HealthValueLong = Math.Min(health, maxHealth);
        MaxHealthValueLong = maxHealth;
    }

    public void SetShield(long shield, long maxShield)
    {
        ShieldValueLong = Math.Min(shield, maxShield);
        MaxShieldValueLong = maxShield;
    }

    public BattleModifiers Clone() => (BattleModifiers)MemberwiseClone();

    public void AfterDeserialize()
    {
        static long Either(long wide, int narrow) => wide != 0 ? wide : narrow;

        HealthValueLong = Either(HealthValueLong, HealthValue);
        MaxHealthValueLong = Either(MaxHealthValueLong, MaxHealthValue);
        ShieldValueLong = Either(ShieldValueLong, ShieldValue);
        MaxShieldValueLong = Either(MaxShieldValueLong, MaxShieldValue);
    }
}
