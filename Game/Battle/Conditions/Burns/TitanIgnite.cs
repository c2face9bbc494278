/*
 * Ticks through DamageOverTime without the debuff lookups of IgniteBase, so its total and length
 * stay as built. Its kind counts as Neutral, where GraniteIgnite's is a Debuff.
 */
namespace Game.Battle;

/// <summary>The burn of a titan, which no ignite modifier touches.</summary>
public sealed class TitanIgnite(int value, Unit caster, float duration, float fixedTickTime, AbilityBase ability)
    : DamageOverTime(value, caster, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.TitanIgnite)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new TitanIgnite(from.Burn, from.Caster, from.Duration, from.TickTime, from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 0.5f),
        Sign = "sign_burning",
    };

    public override ConditionType Type => ConditionType.TitanIgnite;

    /// <summary>
    /// The full duration goes in here; Clone then sets the time left.
    /// </summary>
    protected override ConditionBase Recreate() => new TitanIgnite(m_value, Caster, Duration, FixedTickTime, Ability);
}
