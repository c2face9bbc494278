namespace Game.Battle;

/// <summary>Raises the damage of all abilities of the ship by a percentage.</summary>
public class DamageBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(DamageBuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new DamageBuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 8, "30"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.DamageBuff;

    /// <summary>A fraction, where the constructor takes a percentage.</summary>
    public override float Value => m_value / 100;

    public override void Stack(ConditionBase other) => m_value += ValueOf(other);

    protected override ConditionBase Recreate() => new DamageBuff(m_value, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
