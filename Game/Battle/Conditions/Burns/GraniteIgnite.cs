/*
 * Deals its burn through DamageOverTime alone: it does not derive from IgniteBase, so ignite
 * debuffs neither raise nor lengthen it, and Build takes the plain Duration and skips Kindle.
 */
namespace Game.Battle;

/// <summary>A plain burn that no ignite modifier touches.</summary>
public sealed class GraniteIgnite(int value, Unit caster, float duration, float fixedTickTime, AbilityBase ability)
    : DamageOverTime(value, caster, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.GraniteIgnite)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new GraniteIgnite(from.Burn, from.Caster, from.Duration, from.TickTime, from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 0.5f),
        Sign = "sign_burning",
    };

    public override ConditionType Type => ConditionType.GraniteIgnite;

    /// <summary>
    /// Clone copies the running clock over afterwards.
    /// </summary>
    protected override ConditionBase Recreate() => new GraniteIgnite(m_value, Caster, Duration, FixedTickTime, Ability);
}
