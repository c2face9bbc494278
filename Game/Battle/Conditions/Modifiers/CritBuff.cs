/*
 * Adds whole points of crit chance for a time; choosing between two of them is left to
 * ValueCondition, as nothing here overrides it.
 */
namespace Game.Battle;

/// <summary>Points of crit chance gained.</summary>
public sealed class CritBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritBuff), value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Build reads Whole, not Value, because the points are an int.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.CritBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new CritBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "30"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.CritBuff;

    protected override ConditionBase Recreate() => new CritBuff(m_value, Duration, AbilityType, AbilityIndex);
}
