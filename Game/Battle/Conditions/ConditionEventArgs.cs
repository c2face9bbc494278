namespace Game.Battle;

/// <summary>The addition of a condition, as a line for logs.</summary>
public sealed class ConditionAddedEventArgs(Unit caster, Unit target, BattleEventArgs? source, ConditionType condition)
    : UnitEventArgs(caster, target, source)
{
    public ConditionType Condition { get; } = condition;

    protected override string Text => $"{Target.Name} ContionAdded {Condition}";
}

/// <summary>The removal of a condition, as a line for logs.</summary>
public sealed class ConditionRemovedEventArgs(Unit caster, Unit target, BattleEventArgs? source, ConditionType condition)
    : UnitEventArgs(caster, target, source)
{
    public ConditionType Condition { get; } = condition;

    protected override string Text => $"{Target.Name} ContionRemoved {Condition}";
}
