namespace Game.Battle;

/// <summary>Auto attacks charge slower.</summary>
public sealed class AutoSpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedDebuff(value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.AutoSpeedDebuff;

    protected override ConditionBase Recreate() => new AutoSpeedDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
