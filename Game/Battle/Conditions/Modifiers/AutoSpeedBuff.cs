namespace Game.Battle;

/// <summary>Auto attacks charge faster.</summary>
public sealed class AutoSpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedBuff(value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.AutoSpeedBuff;

    protected override ConditionBase Recreate() => new AutoSpeedBuff(m_value, Duration, AbilityType, AbilityIndex);
}
