namespace Game.Battle;

/// <summary>Points of dodge chance gained.</summary>
public sealed class DodgeBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(DodgeBuff), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.DodgeBuff;

    protected override ConditionBase Recreate() => new DodgeBuff(m_value, Duration, AbilityType, AbilityIndex);
}
