namespace Game.Battle;

/// <summary><see cref="DamageBuff"/> for active abilities only.</summary>
public sealed class DamageBuffActive(float value, float duration, int abilityIndex)
    : DamageBuff(value, duration, AbilityType.Active, abilityIndex)
{
    public override ConditionType Type => ConditionType.DamageBuffActive;

    protected override ConditionBase Recreate() => new DamageBuffActive(m_value, Duration, AbilityIndex);
}
