namespace Game.Battle;

/// <summary>One type cannot be taken off the ship on request. A second block only renews the time of the first.</summary>
public sealed class BlockConditionRemove(ConditionType condition, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.BlockConditionRemove;
    public ConditionType Condition => condition;

    protected override ConditionBase Recreate() => new BlockConditionRemove(condition, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
