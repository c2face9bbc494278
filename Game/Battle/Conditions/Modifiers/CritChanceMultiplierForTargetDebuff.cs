namespace Game.Battle;

/// <summary>A factor on the crit chance of auto attacks and active abilities aimed at the ship.</summary>
public sealed class CritChanceMultiplierForTargetDebuff(Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(null, value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.CritChanceMultiplierForTargetDebuff;

    protected override ConditionBase Recreate() =>
        new CritChanceMultiplierForTargetDebuff(target, m_value, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => TimeLeft > other.TimeLeft;
}
