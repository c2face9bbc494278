/*
 * Waits on the ship for an ignite to tick. IgniteBase.IncreaseDuration then looks it up by type,
 * checks the groups, adds Value to the ignite's time left and marks it as used. With a value of 3,
 * an ignite with 2 seconds left goes to 5.
 */
namespace Game.Battle;

/// <summary>Lengthens one matching ignite on the ship by so many seconds, once; a refresh does not arm it again.</summary>
public sealed class IgniteIncreaseDurationDebuff(
    float value, float duration, AbilityType type, int index, bool resetStack, ActionGroup? group, Unit? owner)
    : ValueCondition<float>(nameof(IgniteIncreaseDurationDebuff), value, duration, type, index, actionGroup: group)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgniteIncreaseDurationDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new IgniteIncreaseDurationDebuff(from.Value, from.Duration, from.Type, from.Index, from.ResetsStack, from.Group, from.Target),
        Sample = new(SampleAim.Enemy, 5, "3")
        {
            After = [(TrialRole.Caster, ConditionType.Ignite)],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.IgniteIncreaseDurationDebuff;
    /// <summary>
    /// Set by the ignite that took the seconds. Update leaves it alone, while a clone starts with
    /// false.
    /// </summary>
    public bool IsDebuffApplied { get; set; }
    public bool IsStackResetRequired => resetStack;
    public Unit? Owner => owner;

    protected override ConditionBase Recreate() =>
        new IgniteIncreaseDurationDebuff(m_value, Duration, AbilityType, AbilityIndex, resetStack, null, null);
}
