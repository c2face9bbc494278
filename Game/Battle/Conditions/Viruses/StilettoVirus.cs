/*
 * Works in two stages: the base constructor may start an Ignite on the target through Virus, while
 * the virus's own damage waits for AppliesDamage. Its spread chance is 0, and it does not watch
 * for the caster's death.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A poison that sets its carrier alight at once and begins to hurt only after a delay.</summary>
public sealed class StilettoVirus(
    int value, float damageDelay, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : VirusCondition(value, 0, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.StilettoVirus)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new StilettoVirus(from.Burn, from.Number(Key.StilettoDamageDelay), from.Caster, from.Target, from.Duration, from.TickTime,
                from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*4", 1)
        {
            Parameters = [(Key.StilettoDamageDelay, "2")],
        },
    };

    public override ConditionType Type => ConditionType.StilettoVirus;

    /// <summary>
    /// The delay must be exceeded, not just reached: with a duration of 5 and a delay of 2 this
    /// turns true once TimeLeft drops below 3.
    /// </summary>
    protected override bool AppliesDamage => damageDelay < Duration - TimeLeft;

    /// <summary>
    /// Building the copy can already set the unit alight, before the copy itself is added.
    /// </summary>
    protected override VirusCondition CreateInfection(Unit unit) =>
        new StilettoVirus(m_value, damageDelay, Caster, unit, Duration, FixedTickTime, Ability);
}
