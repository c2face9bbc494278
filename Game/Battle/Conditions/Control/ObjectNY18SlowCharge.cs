/*
 * Slows ability charging under a condition type of its own, while the shared rules sit in
 * SlowCharge: the percentage is clamped to 0–100, and of two such conditions the one that lasts
 * longer is kept.
 */
namespace Game.Battle;

/// <summary>Frost that slows the charging of active abilities by a percentage.</summary>
public sealed class ObjectNY18SlowCharge(Unit caster, Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : SlowCharge(caster, target, value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ObjectNY18SlowCharge)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new ObjectNY18SlowCharge(from.Caster, from.Target, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "60"),
    };

    public override ConditionType Type => ConditionType.ObjectNY18SlowCharge;

    /// <summary>
    /// The value handed on is already clamped, so clamping it again in the constructor changes
    /// nothing: 130 is held as 100 and copied as 100.
    /// </summary>
    protected override ConditionBase Recreate() => new ObjectNY18SlowCharge(Caster, Target, m_value, Duration, AbilityType, AbilityIndex);
}
