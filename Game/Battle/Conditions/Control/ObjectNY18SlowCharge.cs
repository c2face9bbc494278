namespace Game.Battle;

/// <summary>Frost that slows the charging of active abilities by a percentage.</summary>
public sealed class ObjectNY18SlowCharge(Unit caster, Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : SlowCharge(caster, target, value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.ObjectNY18SlowCharge;

    protected override ConditionBase Recreate() => new ObjectNY18SlowCharge(Caster, Target, m_value, Duration, AbilityType, AbilityIndex);
}
