namespace Game.Battle;

/// <summary><see cref="DamageBuff"/> for auto attacks only.</summary>
public sealed class DamageBuffAuto(float value, float duration, int abilityIndex)
    : DamageBuff(value, duration, AbilityType.Auto, abilityIndex)
{
    public override ConditionType Type => ConditionType.DamageBuffAuto;

    protected override ConditionBase Recreate() => new DamageBuffAuto(m_value, Duration, AbilityIndex);
}
