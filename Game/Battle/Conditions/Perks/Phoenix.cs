/*
 * Extends a capacity shield with one heal at the end of its time. OnTick waits for the tick that
 * uses up the remaining time, and m_healed keeps that heal from being repeated.
 */
namespace Game.Battle;

/// <summary>A cocoon: absorbs up to a capacity, stays even when empty, and heals the ship in its last tick.</summary>
public sealed class Phoenix(Unit caster, double absorbValue, double healValue, float duration, AbilityType abilityType, int abilityIndex)
    : CapacityShield(nameof(Phoenix), caster, absorbValue, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// From ability data one value serves as both capacity and heal; PhoenixPerk passes the two
    /// separately.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.Phoenix)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new Phoenix(from.Caster, from.Value, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3, "[atk]*5"),
    };

    private double m_healValue = healValue;
    private bool m_healed;

    public override ConditionType Type => ConditionType.Phoenix;
    public double AbsorbValue => m_value;

    protected override ConditionBase Recreate() => new Phoenix(Caster, m_value, m_healValue, Duration, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        // With 0.5 seconds left and a tick of 0.2 it waits; with 0.1 left it heals.
        if (m_healed || TimeLeft > deltaTime)
            return;

        m_healed = true;
        unit.Heal(new HealIn(unit, unit, UnitActionCause.Buff) { Value = m_healValue });
    }

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        m_healValue = ((Phoenix)other).m_healValue;
    }
}
