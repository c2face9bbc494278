/*
 * Gives IgniteBuff and IgniteIncreaseDurationBuff their shared data and stacking.
 */
namespace Game.Battle;

/// <summary>Sits on a ship and improves the ignites that it casts. It leaves when its giver dies.</summary>
public abstract class IgniterBuff : ValueCondition<float>
{
    protected IgniterBuff(
        string name,
        float value,
        float duration,
        Unit caster,
        Unit target,
        AbilityType abilityType,
        int abilityIndex,
        bool isResetStackRequired,
        ActionGroup? actionGroup,
        bool supportMultiple)
        : base(name, value, duration, abilityType, abilityIndex, actionGroup: actionGroup)
    {
        Caster = caster;
        Target = target;
        IsResetStackRequired = isResetStackRequired;
        SupportMultiple = supportMultiple;
        // Hooks the giver's death at construction, so merely building a buff already has an effect
        // on the battle.
        EndWithGiver(caster, target);
    }

    public override bool SupportMultiple { get; }
    public Unit Caster { get; }
    public Unit Target { get; }

    public override void Stack(ConditionBase other)
    {
        // A newcomer of another action group leaves the value as it is. IsResetStackRequired plays
        // no part in this sum.
        if (other.ActionGroup == ActionGroup)
            m_value += ValueOf(other);
    }
}
