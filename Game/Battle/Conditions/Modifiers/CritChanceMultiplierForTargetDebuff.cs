/*
 * Multiplies the crit chance of attacks aimed at the target ship, which each copy keeps; competing
 * factors are judged by time left, not by strength.
 */
namespace Game.Battle;

/// <summary>A factor on the crit chance of auto attacks and active abilities aimed at the ship.</summary>
public sealed class CritChanceMultiplierForTargetDebuff(Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(null, value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.CritChanceMultiplierForTargetDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new CritChanceMultiplierForTargetDebuff(from.Target, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "3"),
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.CritChanceMultiplierForTargetDebuff;

    protected override ConditionBase Recreate() =>
        new CritChanceMultiplierForTargetDebuff(target, m_value, Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// A factor of 2 with 4 seconds left beats a newcomer of 3 with 3 seconds; on equal times the
    /// newcomer wins.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => TimeLeft > other.TimeLeft;
}
