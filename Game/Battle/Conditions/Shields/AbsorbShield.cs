/*
 * Gives the draining capacity of CapacityShield a condition type of its own. HellkernShield builds
 * on it and replaces the type.
 */
namespace Game.Battle;

/// <summary>Absorbs damage until its capacity is used up.</summary>
public class AbsorbShield(Unit caster, double value, float duration, AbilityType abilityType, int abilityIndex)
    : CapacityShield(nameof(AbsorbShield), caster, value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.AbsorbShield)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new AbsorbShield(from.Caster, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*5"),
    };

    public override ConditionType Type => ConditionType.AbsorbShield;

    /// <summary>
    /// Passes on what is left: a shield of 500 that has absorbed 200 is recreated with 300, and
    /// Health01 then counts 300 as full.
    /// </summary>
    protected override ConditionBase Recreate() => new AbsorbShield(Caster, m_value, Duration, AbilityType, AbilityIndex);
}
