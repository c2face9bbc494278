/*
 * Supplies the plain form of a drain: each tick hands over to TryDrain in Drain, which strikes the
 * target and feeds the caster. With a heal percentage of 50, a strike that takes 200 feeds 100.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Damages the ship over time and feeds the caster with a share of it.</summary>
public class LifeDrain(
    int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : Drain(nameof(LifeDrain), value, healPercent, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.LifeDrain)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new LifeDrain(from.Whole, from.Count(Key.LifeDrainHpPercent), from.Caster, from.Target, from.Duration, from.TickTime,
                from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 0.5f)
        {
            Parameters = [(Key.LifeDrainHpPercent, "50")],
        },
    };

    /// <summary>
    /// AxePassiveRay inherits this, so a search by type finds both kinds of ray.
    /// </summary>
    public override ConditionType Type => ConditionType.LifeDrain;

    protected override ConditionBase Recreate() => new LifeDrain(m_value, HealPercent, Caster, Target, Duration, FixedTickTime, Ability);

    protected override void OnTick(Unit unit, float deltaTime) => TryDrain(unit, deltaTime);
}
