/*
 * Extends AbsorbShield with a remembered target and a check of its own capacity. OnDamage, which
 * is inherited, drains m_value, and the next tick takes the shield off once it is used up.
 */
namespace Game.Battle;

/// <summary>One capacity that takes the hits on every ship of the side. Its holder refuses stuns.</summary>
public sealed class HellkernShield(Unit caster, Unit target, double value, float duration, AbilityType abilityType, int abilityIndex)
    : AbsorbShield(caster, value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Hides the Kind inherited from AbsorbShield, whose Build would make a plain shield without a
    /// target.
    /// </summary>
    public static new readonly ConditionKind Kind = new(ConditionType.HellkernShield)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new HellkernShield(from.Caster, from.Target, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*8"),
    };

    public override ConditionType Type => ConditionType.HellkernShield;
    public Unit Target => target;

    protected override ConditionBase Recreate() => new HellkernShield(Caster, target, m_value, Duration, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        // Strictly below the limit, so exactly 0.5 stays here although IsSpent is already true.
        if (m_value < Absorption.SPENT)
            unit.Conditions.Remove(Type);
    }
}
