namespace Game.Battle;

/// <summary>A request to add a condition, and afterwards the entry that holds it.</summary>
public sealed class ConditionIn(ConditionBase condition, Unit caster, Unit target, UnitActionCause cause)
{
    public ConditionBase Condition { get; set; } = condition;
    public Unit Caster { get; set; } = caster;
    public Unit Target { get; set; } = target;
    public UnitActionCause Cause { get; set; } = cause;

    public override string ToString() => $"Caster:{Caster.Name}, Target:{Target.Name}, Condition:{Condition.Type}, Cause:{Cause}";
}

/// <summary>A condition that an ability effect is about to add.</summary>
public sealed record AddedCondition(ConditionBase Condition, UnitActionCause Cause);

/// <summary>A request to remove all conditions of a type.</summary>
public sealed record RemovedCondition(ConditionType Type, UnitActionCause Cause);
