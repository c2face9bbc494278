namespace Game.Battle;

/// <summary>The common burn.</summary>
public class Ignite(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup = null)
    : IgniteBase(value, caster, target, duration, fixedTickTime, ability, actionGroup)
{
    public override ConditionType Type => ConditionType.Ignite;

    protected override ConditionBase Recreate() => new Ignite(m_value, Caster, Target, Duration, FixedTickTime, Ability);
}
