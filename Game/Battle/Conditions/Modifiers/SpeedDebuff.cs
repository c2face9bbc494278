namespace Game.Battle;

/// <summary>Abilities of one type charge slower by a fraction. A newcomer always replaces the present one.</summary>
public abstract class SpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(SpeedDebuff), value, duration, abilityType, abilityIndex)
{
    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
