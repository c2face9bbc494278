namespace Game.Battle;

/// <summary>One hit on its way to a unit. The calculator changes it in place; it makes its own crit and resistance rolls.</summary>
public sealed class DamageIn(Unit? caster, Unit? target, UnitActionCause cause, AbilityType abilityType, int abilityIndex)
{
    /// <summary>The ability type of damage that comes from no ability.</summary>
    public const AbilityType NO_ABILITY = (AbilityType)(-1);

    private static readonly SeededRandom s_random = new("Crit");

    public Unit? Caster { get; set; } = caster;
    public Unit? Target { get; set; } = target;
    public UnitActionCause Cause => cause;
    public AbilityType AbilityType => abilityType;
    public int AbilityIndex => abilityIndex;

    /// <summary>The raw damage, before <see cref="DamageMultiplier"/>.</summary>
    public double Damage { get; set; }
    public double DamageMultiplier { get; set; } = 1;
    public double TotalDamage => Damage * DamageMultiplier;

    public bool Crit { get; set; }
    public bool Resist { get; set; }
    public bool IgnoreAbsorb { get; set; }
    public bool IgnoreReflection { get; set; }

    /// <summary>Rolls for a critical hit and answers whether this is one. A hit is critical at most once.</summary>
    public bool TryCrit()
    {
        if (!BattleHost.Current.CritsEnabled || Caster?.Player is not { IsCritEnabled: true })
            return false;

        double chance = GetCritChance(Caster);
        double roll = 100 * s_random.NextDouble();
        if (roll > chance || chance <= 0 || Crit)
            return Crit;

        DamageMultiplier *= Caster.CritDamage / 100.0;
        if (Target is { CritDamageResist: not 0 and var resist })
            DamageMultiplier = DamageMultiplier * Math.Abs(resist) / 100;

        return Crit = true;
    }

    /// <summary>Scales the hit by the target's resistance, once. A negative resistance raises the damage.</summary>
    public bool ApplyDamageResist()
    {
        if (Caster == null || Target == null)
            return false;

        if (!Resist && Target.DamageResist is not 0 and var resist)
        {
            Resist = true;
            DamageMultiplier *= Math.Max(0, 1 - resist / 100f);
        }

        return Resist;
    }

    public override string ToString() =>
        $"Caster:{Caster?.Name}, Target:{Target?.Name}, AbilityType:{abilityType}, Cause:{cause}, m_abilityIndex:{abilityIndex}";

    private double GetCritChance(Unit attacker)
    {
        double chance = (int)BattleCalculator.StackCritChance(attacker, abilityType, abilityIndex) + attacker.CritChance;
        if (abilityType is not (AbilityType.Auto or AbilityType.Active))
            return chance;

        if (attacker.GetAbility(abilityType, abilityIndex)?.IData is AbilityData data)
            chance += data.CritChance;

        CritChanceMultiplierForTargetDebuff? mark = Target?.Conditions.Get<CritChanceMultiplierForTargetDebuff>(
            ConditionType.CritChanceMultiplierForTargetDebuff);
        return mark == null ? chance : chance * mark.Value;
    }
}

/// <summary>What a hit did. The whole amounts are differences of rounded values, so they add up to what the bars show.</summary>
public readonly record struct DamageOut(DamageIn In)
{
    public double Health { get; init; }
    public long HealthInt { get; init; }
    public double Shield { get; init; }
    public long ShieldInt { get; init; }

    /// <summary>Includes <see cref="Reflected"/>.</summary>
    public double Absorbed { get; init; }
    public double Reflected { get; init; }

    /// <summary>What got through to the ship; more than <see cref="Taken"/> when it had less left.</summary>
    public double Hit { get; init; }

    /// <summary>Health and shield together.</summary>
    public double Taken => Health + Shield;
}
