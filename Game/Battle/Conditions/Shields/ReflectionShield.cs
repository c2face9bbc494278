namespace Game.Battle;

/// <summary>Takes damage up to a capacity and banks it for the ship's next active ability. A refresh renews only the time.</summary>
public sealed class ReflectionShield(double shieldValue, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ReflectionShield)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new ReflectionShield(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*4"),
    };

    private double m_value = shieldValue;

    public override ConditionType Type => ConditionType.ReflectionShield;
    public double Value => m_value;
    public bool IsSpent => m_value <= 1;

    public void OnDamage(double value, out double reflected) => reflected = Absorption.Consume(ref m_value, value);

    protected override ConditionBase Recreate() => new ReflectionShield(m_value, Duration, AbilityType, AbilityIndex);
}
