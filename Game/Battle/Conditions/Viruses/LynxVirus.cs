/*
 * Each OnDamage call may pick a new enemy, put a copy there and hit it. The copy keeps the same
 * caster, so it raises the infected count from which Virus works out the growth.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Grows with every enemy that its caster has infected, and hurts each ship that it jumps to.</summary>
public class LynxVirus(
    int value, int newTargetChance, float damage, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : CasterBoundVirus(value, newTargetChance, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.LynxVirus)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new LynxVirus(from.Burn, from.Count(Key.LynxIgniteChance), from.Count(Key.LynxInfectDamage), from.Caster, from.Target,
                from.Duration, from.TickTime, from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*2", 1)
        {
            Parameters = [(Key.LynxIgniteChance, "50"), (Key.LynxInfectDamage, "[atk]*0.5")],
        },
    };

    public override ConditionType Type => ConditionType.LynxVirus;
    /// <summary>
    /// The growth is summed anew at each read: 2 Lynx ships, 10 per target and 3 infected enemies
    /// add 60 to m_value.
    /// </summary>
    public override int Value => Virus.HasKris ? FullValue : m_value + Virus.LynxTotalDamage;

    protected float InfectDamage => damage;

    /// <summary>
    /// Hands on the bare m_value, because the copy adds the fleet's share itself; passing Value
    /// would count that share twice.
    /// </summary>
    protected override VirusCondition CreateInfection(Unit unit) =>
        new LynxVirus(m_value, m_newTargetChance, damage, Caster, unit, Duration, FixedTickTime, Ability);

    protected override void OnDamage()
    {
        if (RollNewTarget() is not { } victim)
            return;

        // The copy is offered before the hit, which may kill the victim.
        Infect(victim);
        HitDirectly(victim, damage);
        View.OnUse(Target, Target);
    }
}
