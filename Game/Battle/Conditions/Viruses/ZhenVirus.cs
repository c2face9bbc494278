/*
 * Each OnDamage call may pass a copy on to another enemy of the caster. The virus does not
 * subscribe to the caster's death, and a dead caster with a passive ability still gives the
 * debuff.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Lowers the carrier's damage resist, and jumps.</summary>
public sealed class ZhenVirus(
    int value, int newTargetChance, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : VirusCondition(value, newTargetChance, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.ZhenVirus)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new ZhenVirus(from.Burn, from.Count(Key.ZhenIgniteChance), from.Caster, from.Target, from.Duration, from.TickTime,
                from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*2", 1)
        {
            Parameters = [(Key.ZhenIgniteChance, "50")],
        },
    };

    public override ConditionType Type => ConditionType.ZhenVirus;
    /// <summary>
    /// Drops the base's demand for a Kris ship. Two Zhen ships at 15 points give 30, but a living
    /// caster that cannot use its passive gives 0.
    /// </summary>
    public override int DamageResistDebuff => Virus.ZhenDamageResistDebuff;

    protected override VirusCondition CreateInfection(Unit unit) =>
        new ZhenVirus(m_value, m_newTargetChance, Caster, unit, Duration, FixedTickTime, Ability);

    protected override void OnDamage()
    {
        // Infect answers null if the victim holds no virus of this kind afterwards, and then no
        // view is told of the jump.
        if (RollNewTarget() is { } victim)
            Infect(victim)?.OnUse(Target, victim);
    }
}
