/*
 * Burns just as Ignite does, through IgniteBase, but under its own type and with SupportMultiple
 * on.
 */
namespace Game.Battle;

/// <summary>An ignite that each caster keeps on the ship separately.</summary>
public sealed class IgniteSupportMultiple(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup = null)
    : Ignite(value, caster, target, duration, fixedTickTime, ability, actionGroup)
{
    /// <summary>
    /// Hides Ignite.Kind; without it, this class's Kind would name the parent's and build a plain
    /// Ignite.
    /// </summary>
    public static new readonly ConditionKind Kind = new(ConditionType.IgniteSupportMultiple)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            from.Kindle(new IgniteSupportMultiple(from.Burn, from.Caster, from.Target, from.IgniteDuration, from.TickTime, from.Ability,
                from.Group)),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 1),
        Sign = "sign_burning",
    };

    public override ConditionType Type => ConditionType.IgniteSupportMultiple;
    public override bool SupportMultiple => true;

    /// <summary>
    /// Needed although Ignite has one: the inherited version would turn a clone into a plain
    /// Ignite.
    /// </summary>
    protected override ConditionBase Recreate() => new IgniteSupportMultiple(m_value, Caster, Target, Duration, FixedTickTime, Ability);
}
