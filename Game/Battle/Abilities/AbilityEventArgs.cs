namespace Game.Battle;

/// <summary>A unit aims an ability, as a line for logs.</summary>
public sealed class AbilityUsing(BattleEventArgs? source, Unit caster, AbilityType abilityType, IReadOnlyList<Cell> targets)
    : BattleEventArgs(source)
{
    public Unit Caster { get; } = caster;
    public AbilityType AbilityType { get; } = abilityType;
    public IReadOnlyList<Cell> Targets { get; } = targets;

    protected override string Text => $"{Caster.Name} {AbilityType} Ability -> {string.Join(", ", Targets)}";
}

/// <summary>One action of an ability takes place, as a line for logs.</summary>
public sealed class AbilityActionUsing(BattleEventArgs? source, Unit caster, AbilityType abilityType, ActionType actionType)
    : BattleEventArgs(source)
{
    public Unit Caster { get; } = caster;
    public AbilityType AbilityType { get; } = abilityType;
    public ActionType ActionType { get; } = actionType;

    protected override string Text => $"{Caster.Name} {AbilityType} Ability - {ActionType}";
}
