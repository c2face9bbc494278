/*
 * Takes away whole points of damage resist, with a separate instance for each caster; stacking
 * adds points inside one instance.
 */
namespace Game.Battle;

/// <summary>Points of damage resist lost. Held once per caster; only the earliest counts.</summary>
public sealed class DamageResistDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(DamageResistDebuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageResistDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new DamageResistDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "25"),
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.DamageResistDebuff;
    /// <summary>
    /// Two casters give two instances side by side, of which only the earliest counts.
    /// </summary>
    public override bool SupportMultiple => true;

    /// <summary>
    /// Sums positive losses, so 25 and 10 make 35 points lost.
    /// </summary>
    public override void Stack(ConditionBase other) => m_value += ValueOf(other);

    protected override ConditionBase Recreate() => new DamageResistDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
