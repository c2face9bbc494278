namespace Game.Battle;

/// <summary>A poison that sets its carrier alight at once and begins to hurt only after a delay.</summary>
public sealed class StilettoVirus(
    int value, float damageDelay, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : VirusCondition(value, 0, caster, target, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.StilettoVirus;

    protected override bool AppliesDamage => damageDelay < Duration - TimeLeft;

    protected override VirusCondition CreateInfection(Unit unit) =>
        new StilettoVirus(m_value, damageDelay, Caster, unit, Duration, FixedTickTime, Ability);
}
