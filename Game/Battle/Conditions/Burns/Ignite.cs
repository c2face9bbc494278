/*
 * Builds a burn on IgniteBase, which works out its damage from the matching debuffs on the target.
 * Build takes IgniteDuration and passes the result through Kindle.
 */
namespace Game.Battle;

/// <summary>The common burn.</summary>
public class Ignite(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup = null)
    : IgniteBase(value, caster, target, duration, fixedTickTime, ability, actionGroup)
{
    public static readonly ConditionKind Kind = new(ConditionType.Ignite)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            from.Kindle(new Ignite(from.Burn, from.Caster, from.Target, from.IgniteDuration, from.TickTime, from.Ability, from.Group)),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 1),
        Sign = "sign_burning",
    };

    public override ConditionType Type => ConditionType.Ignite;

    /// <summary>
    /// Passes the raw m_value: Value already includes the debuffs' share, which would then count
    /// twice.
    /// </summary>
    protected override ConditionBase Recreate() => new Ignite(m_value, Caster, Target, Duration, FixedTickTime, Ability);
}
