using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Raises the matching ignites on the ship by a percentage, and by a flat amount per tick.</summary>
public sealed class IgniteIncreaseDebuff(
    float value, float duration, AbilityType type, int index, bool resetStack, int absoluteValue, ActionGroup? group,
        Unit? owner, bool multiple)
    : ValueCondition<float>(nameof(IgniteIncreaseDebuff), value, duration, type, index, actionGroup: group)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgniteIncreaseDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new IgniteIncreaseDebuff(from.Value, from.Duration, from.Type, from.Index, from.ResetsStack,
                from.Count(Key.ConditionAbsoluteValue), null, from.Target, from.IsPerCaster),
        Sample = new(SampleAim.Enemy, 8, "50")
        {
            Parameters = [(Key.ConditionAbsoluteValue, "3")],
            After = [(TrialRole.Caster, ConditionType.Ignite)],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.IgniteIncreaseDebuff;
    public override bool SupportMultiple => multiple;

    /// <summary>A fraction, where the constructor takes a percentage.</summary>
    public override float Value => m_value / 100;
    public int AbsoluteValue => absoluteValue;

    /// <summary>The stack starts anew when the owner does not burn.</summary>
    public bool IsStackResetRequired => resetStack;

    public override void Stack(ConditionBase other)
    {
        if (other.ActionGroup == ActionGroup)
            m_value = ValueOf(other) + (resetStack && !IsOwnerBurning() ? 0 : m_value);
    }

    protected override ConditionBase Recreate() =>
        new IgniteIncreaseDebuff(m_value, Duration, AbilityType, AbilityIndex, resetStack, 0, null, null, false);

    /// <summary>One ignite has to match; with both kinds at once, groups are not looked at.</summary>
    private bool IsOwnerBurning()
    {
        ConditionBase? single = owner?.Conditions.Get(ConditionType.Ignite);
        ConditionBase? perCaster = owner?.Conditions.Get(ConditionType.IgniteSupportMultiple);
        return (single != null && perCaster != null)
            || ((single ?? perCaster) is { } ignite && ConditionHelper.IsGroupsMatched(this, ignite));
    }
}
