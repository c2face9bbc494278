namespace Game.Battle;

/// <summary>Enemies aim at this ship first.</summary>
public sealed class Provocation(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Provocation;

    protected override ConditionBase Recreate() => new Provocation(Duration, AbilityType, AbilityIndex);
}
