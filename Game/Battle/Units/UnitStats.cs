namespace Game.Battle;

/// <summary>What one unit did and suffered in a battle.</summary>
public sealed class UnitStats
{
    public AbilityStats AutoAbility { get; private init; } = new();
    public AbilityStats ActiveAbility { get; private init; } = new();
    public AbilityStats PassiveAbility { get; private init; } = new();

    /// <summary>Seconds alive.</summary>
    public float LifeTime { get; set; }
    public int Kills { get; set; }

    /// <summary>The sum of all hits before absorption.</summary>
    public long RawDamageReceived { get; set; }
    public long HealthDamageReceived { get; set; }
    public long ShieldDamageReceived { get; set; }

    /// <summary>Health that this unit gave back to any unit.</summary>
    public long HealthHealed { get; set; }

    /// <summary>Shield that this unit gave back to any unit.</summary>
    public long ShieldRecovered { get; set; }

    /// <summary>Damage that this unit's absorbing conditions took, for itself or for others.</summary>
    public double DamageAbsorbed { get; set; }

    public long TotalDamage => AutoAbility.Damage + ActiveAbility.Damage + PassiveAbility.Damage;
    public long TotalDamageReceived => HealthDamageReceived + ShieldDamageReceived;
    public long TotalDamageRecovered => HealthHealed + ShieldRecovered;
    public double TotalDamageAbsorbed => DamageAbsorbed;

    /// <summary>What was dealt and taken between two moments. Healing, absorption and raw damage are left at 0.</summary>
    public static UnitStats operator -(UnitStats a, UnitStats b) => new()
    {
        AutoAbility = a.AutoAbility - b.AutoAbility,
        ActiveAbility = a.ActiveAbility - b.ActiveAbility,
        PassiveAbility = a.PassiveAbility - b.PassiveAbility,
        LifeTime = a.LifeTime - b.LifeTime,
        Kills = a.Kills - b.Kills,
        HealthDamageReceived = a.HealthDamageReceived - b.HealthDamageReceived,
        ShieldDamageReceived = a.ShieldDamageReceived - b.ShieldDamageReceived,
    };

    /// <summary>The record of an ability type; null for a type that has none.</summary>
    public AbilityStats? Of(AbilityType type) => type switch
    {
        AbilityType.Auto => AutoAbility,
        AbilityType.Active => ActiveAbility,
        AbilityType.Passive => PassiveAbility,
        _ => null,
    };

    public sealed class AbilityStats
    {
        public int UseCount { get; set; }

        /// <summary>Health and shield taken from enemies.</summary>
        public long Damage { get; set; }

        public static AbilityStats operator -(AbilityStats a, AbilityStats b) =>
            new() { UseCount = a.UseCount - b.UseCount, Damage = a.Damage - b.Damage };
    }
}
