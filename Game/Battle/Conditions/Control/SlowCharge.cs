namespace Game.Battle;

/// <summary>Slows the charging of active abilities by a percentage. The longer of two stays, whatever its strength.</summary>
public abstract class SlowCharge(Unit caster, Unit target, float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(null, Math.Clamp(value, 0, 100), duration, abilityType, abilityIndex)
{
    public Unit Caster => caster;
    public Unit Target => target;

    protected override bool IsCurrentBetter(ConditionBase other) => LastsLongerThan(other);
}
