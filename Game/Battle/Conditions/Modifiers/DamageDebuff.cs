namespace Game.Battle;

/// <summary>A freeze: lowers the damage of all abilities of the ship by a percentage.</summary>
public sealed class DamageDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(DamageDebuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new DamageDebuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.AllEnemies, 5, "30"),
    };

    public override ConditionType Type => ConditionType.DamageDebuff;
    public float Percent => m_value;

    /// <summary>A fraction, where the constructor takes a percentage.</summary>
    public override float Value => m_value / 100;

    protected override ConditionBase Recreate() => new DamageDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
