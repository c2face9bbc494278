namespace Game.Battle;

/// <summary>An ignite that each caster keeps on the ship separately.</summary>
public sealed class IgniteSupportMultiple(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup = null)
    : Ignite(value, caster, target, duration, fixedTickTime, ability, actionGroup)
{
    public override ConditionType Type => ConditionType.IgniteSupportMultiple;
    public override bool SupportMultiple => true;

    protected override ConditionBase Recreate() => new IgniteSupportMultiple(m_value, Caster, Target, Duration, FixedTickTime, Ability);
}
