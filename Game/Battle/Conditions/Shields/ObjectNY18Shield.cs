/*
 * Keeps a capacity apart from that of AbsorbShield by having its own condition type, while
 * CapacityShield does the draining and the bookkeeping for both.
 */
namespace Game.Battle;

/// <summary>A second absorbing shield, which is asked after all others of its sort.</summary>
public sealed class ObjectNY18Shield(Unit caster, double value, float duration, AbilityType abilityType, int abilityIndex)
    : CapacityShield("ObjectNY18Absorb", caster, value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ObjectNY18Shield)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new ObjectNY18Shield(from.Caster, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*5"),
        Sign = "sign_screened",
    };

    public override ConditionType Type => ConditionType.ObjectNY18Shield;

    /// <summary>
    /// Hands on the remaining capacity and not the first one, so recreating the shield does not
    /// refill it.
    /// </summary>
    protected override ConditionBase Recreate() => new ObjectNY18Shield(Caster, m_value, Duration, AbilityType, AbilityIndex);
}
