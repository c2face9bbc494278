/*
 * Restores a fixed total of shield in portions, one per tick. It builds on ValueCondition directly
 * and not on Regeneration, so it has no option to end with its giver.
 */
namespace Game.Battle;

/// <summary>Restores an amount of shield, spread over the duration.</summary>
public sealed class ShieldRegen(Unit caster, int value, float duration, float fixedTickTime, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(ShieldRegen), value, duration, abilityType, abilityIndex, fixedTickTime)
{
    public static readonly ConditionKind Kind = new(ConditionType.ShieldRegen)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new ShieldRegen(from.Caster, from.Boosted(from.Modifiers.RecoverShield), from.Duration, from.TickTime, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*4", 1),
    };

    public override ConditionType Type => ConditionType.ShieldRegen;

    /// <summary>
    /// The shield modifier went into m_value when Build called Boosted, so the copy takes the value
    /// unchanged.
    /// </summary>
    protected override ConditionBase Recreate() => new ShieldRegen(caster, m_value, Duration, FixedTickTime, AbilityType, AbilityIndex);

    /// <summary>
    /// The caster is named as the source, whereas the overflow of HealthShieldRegen passes null.
    /// </summary>
    protected override void OnTick(Unit unit, float deltaTime) =>
        unit.RecoverShield(new RecoverShieldIn(caster, unit, UnitActionCause.Buff) { Value = Spread(m_value, deltaTime) });
}
