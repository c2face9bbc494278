namespace Game.Battle;

/// <summary>Points of crit damage lost.</summary>
public sealed class CritDamageDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDamageDebuff), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.CritDamageDebuff;

    protected override ConditionBase Recreate() => new CritDamageDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
