/*
 * Takes away whole points of crit damage for a time, with ValueCondition holding the amount and
 * deciding between rival debuffs.
 */
namespace Game.Battle;

/// <summary>Points of crit damage lost.</summary>
public sealed class CritDamageDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDamageDebuff), value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The value is written as a positive number, 30 in the sample; the kind, not a sign, makes it
    /// a loss.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.CritDamageDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new CritDamageDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "30"),
        Sign = "sign_weaker",
    };

    public override ConditionType Type => ConditionType.CritDamageDebuff;

    protected override ConditionBase Recreate() => new CritDamageDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
