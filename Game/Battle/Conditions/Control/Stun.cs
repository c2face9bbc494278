namespace Game.Battle;

/// <summary>The ship neither fires, casts nor dodges, and its auto attack does not charge.</summary>
public sealed class Stun(float duration, AbilityType abilityType, int abilityIndex) : SlotStun(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Stun;

    protected override ConditionBase Recreate() => new Stun(Duration, AbilityType, AbilityIndex);
}
