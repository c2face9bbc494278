namespace Game.Battle;

/// <summary>Lowers the carrier's damage resist, and jumps.</summary>
public sealed class ZhenVirus(
    int value, int newTargetChance, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : VirusCondition(value, newTargetChance, caster, target, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.ZhenVirus;
    public override int DamageResistDebuff => Virus.ZhenDamageResistDebuff;

    protected override VirusCondition CreateInfection(Unit unit) =>
        new ZhenVirus(m_value, m_newTargetChance, Caster, unit, Duration, FixedTickTime, Ability);

    protected override void OnDamage()
    {
        if (RollNewTarget() is { } victim)
            Infect(victim)?.OnUse(Target, victim);
    }
}
