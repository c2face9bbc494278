namespace Game.Battle;

/// <summary>Damages the ship over time and feeds the caster with a share of it.</summary>
public class LifeDrain(
    int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : Drain(nameof(LifeDrain), value, healPercent, caster, target, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.LifeDrain;

    protected override ConditionBase Recreate() => new LifeDrain(m_value, HealPercent, Caster, Target, Duration, FixedTickTime, Ability);

    protected override void OnTick(Unit unit, float deltaTime) => TryDrain(unit, deltaTime);
}
