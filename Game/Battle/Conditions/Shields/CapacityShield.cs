namespace Game.Battle;

/// <summary>A shield whose value is the damage that it can still take.</summary>
public abstract class CapacityShield(string name, Unit caster, double value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<double>(name, value, duration, abilityType, abilityIndex), IAbsorbCondition
{
    private readonly double m_maxValue = value;

    public Unit Caster => caster;
    public bool IsSpent => m_value <= Absorption.SPENT;

    /// <summary>Measured against the first capacity, so a stronger refresh lifts it above 1.</summary>
    public float Health01 => m_maxValue == 0 ? 0 : (float)(m_value / m_maxValue);

    public void OnDamage(double value, out double absorbed) => absorbed = Absorption.Credit(caster, Absorption.Consume(ref m_value, value));
}
