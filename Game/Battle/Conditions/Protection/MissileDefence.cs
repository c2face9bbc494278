namespace Game.Battle;

/// <summary>The scene shoots down missiles that come near the ship.</summary>
public sealed class MissileDefence(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.MissileDefence;

    protected override ConditionBase Recreate() => new MissileDefence(Duration, AbilityType, AbilityIndex);
}
