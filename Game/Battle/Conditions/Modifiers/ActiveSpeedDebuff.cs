namespace Game.Battle;

/// <summary>Active abilities charge slower.</summary>
public sealed class ActiveSpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedDebuff(value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.ActiveSpeedDebuff;

    protected override ConditionBase Recreate() => new ActiveSpeedDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
