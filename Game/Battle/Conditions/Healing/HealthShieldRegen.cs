/*
 * Heals a ship in portions and turns whatever the hull did not take into shield. Unlike
 * HealthRegen, it keeps the raw total and both multipliers apart, because each tick needs the heal
 * bonus first and the shield bonus only for the remainder.
 */
namespace Game.Battle;

/// <summary>Restores health over the duration; what the hull cannot take goes into the shield.</summary>
public sealed class HealthShieldRegen(
    Unit target,
    Unit caster,
    int value,
    float healMultiplier,
    float shieldRecoverMultiplier,
    bool removeOnDeath,
    float duration,
    float fixedTickTime,
    AbilityType abilityType,
    int abilityIndex)
    : Regeneration(nameof(HealthShieldRegen), target, caster, value, removeOnDeath, duration, fixedTickTime, abilityType, abilityIndex)
{
    /// <summary>
    /// Uses Whole rather than Boosted, since OnTick applies the heal modifier itself.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.HealthShieldRegen)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new HealthShieldRegen(from.Target, from.Caster, from.Whole, from.Modifiers.Heal, from.Modifiers.RecoverShield,
                from.EndsWithGiver, from.Duration, from.TickTime, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*4", 1),
        Sign = "sign_mending",
    };

    public override ConditionType Type => ConditionType.HealthShieldRegen;

    protected override ConditionBase Recreate() => new HealthShieldRegen(
        Target, Caster, m_value, healMultiplier, shieldRecoverMultiplier, RemoveOnDeath, Duration, FixedTickTime,
            AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        double amount = Spread(m_value, deltaTime) * (1.0 + healMultiplier);
        // With a share of 100, a heal multiplier of 0.2 and a shield multiplier of 0.1, the amount
        // is 120; if the hull takes 50, the excess is 70 and the shield is offered 77. When the
        // heal covers the amount, the shield gets nothing.
        double excess = amount - Heal(unit, amount).ValueInt;
        if (excess > 0)
            unit.RecoverShield(new RecoverShieldIn(null, unit, UnitActionCause.Buff) { Value = excess * (1.0 + shieldRecoverMultiplier) });
    }
}
