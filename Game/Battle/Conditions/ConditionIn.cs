namespace Game.Battle;

/// <summary>The request to add a condition, and the manager's entry once it is added.</summary>
public sealed class ConditionIn(ConditionBase condition, Unit caster, Unit target, UnitActionCause cause)
{
    public ConditionBase Condition { get; set; } = condition;
    public Unit Caster { get; set; } = caster;
    public Unit Target { get; set; } = target;
    public UnitActionCause Cause { get; set; } = cause;

    public override string ToString() => $"Caster:{Caster.Name}, Target:{Target.Name}, Condition:{Condition.Type}, Cause:{Cause}";
}

/// <summary>A condition that an ability effect has built and not yet offered.</summary>
public sealed class AddedCondition(ConditionBase condition, UnitActionCause cause)
{
    public ConditionBase Condition { get; set; } = condition;
    public UnitActionCause Cause { get; set; } = cause;
}

/// <summary>The request to remove all conditions of a type.</summary>
public sealed class RemovedCondition(ConditionType type, UnitActionCause cause)
{
    public ConditionType Type { get; set; } = type;
    public UnitActionCause Cause { get; set; } = cause;
}
