/*
 * Adds whole points of damage resist for a time, and can absorb another buff's points into its own
 * instead of competing with it.
 */
namespace Game.Battle;

/// <summary>Points of damage resist gained.</summary>
public sealed class DamageResistBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(DamageResistBuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageResistBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new DamageResistBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "25"),
        Sign = "sign_guarded",
    };

    public override ConditionType Type => ConditionType.DamageResistBuff;

    /// <summary>
    /// Points are summed without a cap here: 25 stacked with 25 gives 50. Time is left as it is.
    /// </summary>
    public override void Stack(ConditionBase other) => m_value += ValueOf(other);

    protected override ConditionBase Recreate() => new DamageResistBuff(m_value, Duration, AbilityType, AbilityIndex);
}
