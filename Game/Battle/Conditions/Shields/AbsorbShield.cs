namespace Game.Battle;

/// <summary>Absorbs damage until its capacity is used up.</summary>
public class AbsorbShield(Unit caster, double value, float duration, AbilityType abilityType, int abilityIndex)
    : CapacityShield(nameof(AbsorbShield), caster, value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.AbsorbShield;

    protected override ConditionBase Recreate() => new AbsorbShield(Caster, m_value, Duration, AbilityType, AbilityIndex);
}
