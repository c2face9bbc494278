namespace Game.Battle;

/// <summary>Abilities of one type charge faster by a fraction. A newcomer always replaces the present one.</summary>
public abstract class SpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(SpeedBuff), value, duration, abilityType, abilityIndex)
{
    public override void Stack(ConditionBase other) => m_value += ValueOf(other);

    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
