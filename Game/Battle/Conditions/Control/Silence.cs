namespace Game.Battle;

/// <summary>Active abilities can neither be cast nor charge.</summary>
public sealed class Silence(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Silence;

    protected override ConditionBase Recreate() => new Silence(Duration, AbilityType, AbilityIndex);
}
