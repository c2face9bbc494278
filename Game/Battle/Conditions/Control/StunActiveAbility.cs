namespace Game.Battle;

/// <summary>The ship cannot cast active abilities, though they go on charging.</summary>
public sealed class StunActiveAbility(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.StunActiveAbility;

    protected override ConditionBase Recreate() => new StunActiveAbility(Duration, AbilityType, AbilityIndex);
}
