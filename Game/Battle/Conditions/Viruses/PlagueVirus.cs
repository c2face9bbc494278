/*
 * Takes its strength from the Virus snapshot of the caster's fleet, not from the value it is built
 * with. It raises no Kris debuff step and is left out of the infected count behind Lynx and Cutter
 * growth.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Burns by the Plague ships' number alone, and makes every <see cref="PlagueLifeDrain"/> on a neighbour grow.</summary>
public sealed class PlagueVirus(
    int value, int newTargetChance, float damage, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : CasterBoundVirus(value, newTargetChance, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.PlagueVirus)
    {
        Effect = ConditionEffect.Neutral,
        Build = from =>
            new PlagueVirus(from.Burn, from.Count(Key.LynxIgniteChance), from.Count(Key.LynxInfectDamage), from.Caster, from.Target,
                from.Duration, from.TickTime, from.Ability),
        Sample = new(SampleAim.AllEnemies, 5, "0", 1)
        {
            After = [(TrialRole.Caster, ConditionType.PlagueLifeDrain)],
        },
        Sign = "sign_plagued",
    };

    public override ConditionType Type => ConditionType.PlagueVirus;
    /// <summary>
    /// The cast truncates, so 12.9 gives 12; with no Plague ship counted the result is 0.
    /// </summary>
    public override int Value => (int)Virus.PlagueDamagePerTarget;
    /// <summary>
    /// Without this override a Kris ship would lend the Zhen ships' debuff to the plague as well.
    /// </summary>
    public override int DamageResistDebuff => 0;

    protected override VirusCondition CreateInfection(Unit unit) =>
        new PlagueVirus(m_value, m_newTargetChance, damage, Caster, unit, Duration, FixedTickTime, Ability);
}
