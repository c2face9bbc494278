namespace Game.Battle;

/// <summary>A flat amount added to every heal that the ship gives.</summary>
public sealed class HealBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(HealBuff), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.HealBuff;

    protected override ConditionBase Recreate() => new HealBuff(m_value, Duration, AbilityType, AbilityIndex);
}
