/*
 * Takes away whole points of crit chance for a time, relying on ValueCondition for the stored
 * amount and for the choice between rivals.
 */
namespace Game.Battle;

/// <summary>Points of crit chance lost.</summary>
public sealed class CritDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDebuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.CritDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new CritDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "10"),
        Sign = "sign_weaker",
    };

    public override ConditionType Type => ConditionType.CritDebuff;

    /// <summary>
    /// The points stay positive in the copy too; Type marks them as a loss.
    /// </summary>
    protected override ConditionBase Recreate() => new CritDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
