/*
 * Heals a ship by a fixed total in portions, one per tick. The heal modifier is worked into that
 * total once, when Build calls Boosted; each tick then takes its share through Spread and passes
 * it to Heal in Regeneration, which names the caster as the healer.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Restores an amount of health, spread over the duration.</summary>
public sealed class HealthRegen(
    Unit target, Unit caster, int value, bool removeOnDeath, float duration, float fixedTickTime, AbilityType abilityType, int abilityIndex)
    : Regeneration(nameof(HealthRegen), target, caster, value, removeOnDeath, duration, fixedTickTime, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.HealthRegen)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new HealthRegen(from.Target, from.Caster, from.Boosted(from.Modifiers.Heal), from.EndsWithGiver, from.Duration, from.TickTime,
                from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*4", 1)
        {
            Parameters = [(Key.RemoveConditionOnDeath, "1")],
        },
        Sign = "sign_mending",
    };

    public override ConditionType Type => ConditionType.HealthRegen;

    /// <summary>
    /// m_value already contains the heal modifier, so it is passed on as it stands; boosting it
    /// here would count the bonus twice.
    /// </summary>
    protected override ConditionBase Recreate() =>
        new HealthRegen(Target, Caster, m_value, RemoveOnDeath, Duration, FixedTickTime, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime) => Heal(unit, Spread(m_value, deltaTime));
}
