namespace Game.Battle;

/// <summary>The active abilities of the ship do not charge.</summary>
public sealed class StunEnergy(float duration, AbilityType abilityType, int abilityIndex)
    : SlotStun(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.StunEnergy;

    protected override ConditionBase Recreate() => new StunEnergy(Duration, AbilityType, AbilityIndex);
}
