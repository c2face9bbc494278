/*
 * Holds a number of seconds on a ship that casts ignites. The class supplies the type, the build
 * rule and the way to recreate itself; IgniterBuff adds up values of the same action group and
 * ties the buff to its giver's life.
 */
namespace Game.Battle;

/// <summary>The ignites that the ship casts last so many seconds longer.</summary>
public sealed class IgniteIncreaseDurationBuff(
    float value, float duration, Unit caster, Unit target, AbilityType type, int index, bool resetStack, ActionGroup? group, bool multiple)
    : IgniterBuff(nameof(IgniteIncreaseDurationBuff), value, duration, caster, target, type, index, resetStack, group, multiple)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgniteIncreaseDurationBuff)
    {
        Effect = ConditionEffect.Neutral,
        Build = from =>
            new IgniteIncreaseDurationBuff(from.Value, from.Duration, from.Caster, from.Target, from.Type, from.Index, from.ResetsStack,
                from.Group, from.IsPerCaster),
        Sample = new(SampleAim.Self, 5, "2.5")
        {
            After = [(TrialRole.Caster, ConditionType.IgniteAndBlockPassive)],
        },
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.IgniteIncreaseDurationBuff;

    /// <summary>
    /// Runs the IgniterBuff constructor again, so a clone also subscribes to the caster's death.
    /// </summary>
    protected override ConditionBase Recreate() =>
        new IgniteIncreaseDurationBuff(m_value, Duration, Caster, Target, AbilityType, AbilityIndex, IsResetStackRequired,
            ActionGroup, false);
}
