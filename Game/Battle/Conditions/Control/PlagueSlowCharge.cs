/*
 * Slows charging just as the frost condition does, but under a separate type, so ConditionManager
 * looks up, counts and removes the two independently: removing the frost by type leaves this one
 * in place.
 */
namespace Game.Battle;

/// <summary>The plague ship's slowing of active abilities; it multiplies with that of frost.</summary>
public sealed class PlagueSlowCharge(Unit caster, Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : SlowCharge(caster, target, value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Neutral here, whereas the frost kind is a Debuff; code that picks conditions by Effect will
    /// therefore treat the two slowdowns differently.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.PlagueSlowCharge)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new PlagueSlowCharge(from.Caster, from.Target, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "60"),
    };

    public override ConditionType Type => ConditionType.PlagueSlowCharge;

    protected override ConditionBase Recreate() => new PlagueSlowCharge(Caster, Target, m_value, Duration, AbilityType, AbilityIndex);
}
