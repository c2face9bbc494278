namespace Game.Battle;

/// <summary>Active abilities charge faster.</summary>
public sealed class ActiveSpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedBuff(value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.ActiveSpeedBuff;

    protected override ConditionBase Recreate() => new ActiveSpeedBuff(m_value, Duration, AbilityType, AbilityIndex);
}
