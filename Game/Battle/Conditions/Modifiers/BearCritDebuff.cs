/*
 * Takes crit chance points from one ship as a side effect of BearShield, and remembers that ship
 * in Target so that copies stay tied to it.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Points of crit chance lost while an enemy raises a <see cref="BearShield"/>. No ability gives it directly.</summary>
public sealed class BearCritDebuff(Unit target, int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(null, value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// There is no Build here, as no ability gives the condition directly; the sample gives a
    /// BearShield with the debuff's value and duration as parameters.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.BearCritDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Sample = new(SampleAim.Self, 5, "30")
        {
            Given = ConditionType.BearShield,
            Parameters = [(Key.BearCritDebuff, "15"), (Key.BearCritDebuffDuration, "4")],
        },
    };

    public override ConditionType Type => ConditionType.BearCritDebuff;
    public Unit Target => target;

    protected override ConditionBase Recreate() => new BearCritDebuff(target, m_value, Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// The newcomer wins, even with a lower value.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
