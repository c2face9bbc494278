namespace Game.Battle;

/// <summary>Grows like a Lynx virus, by the Cutter ships' numbers, but never jumps and outlives its caster.</summary>
public sealed class CutterVirus(
    int value, int newTargetChance, float infectDamage, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : LynxVirus(value, newTargetChance, infectDamage, caster, target, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.CutterVirus;
    public override int Value => Virus.HasKris ? FullValue : m_value + Virus.CutterTotalDamage;

    // Neither the view nor the caster's death is of concern here.
    public override void OnBegin() { }

    public override void OnEnd() { }

    protected override VirusCondition CreateInfection(Unit unit) =>
        new CutterVirus(m_value, m_newTargetChance, InfectDamage, Caster, unit, Duration, FixedTickTime, Ability);

    protected override void OnDamage() { }
}
