/*
 * Describes a direct loss of health, which ProcessDecreaseHealth hands to the target when its
 * value is at least 1.
 */
namespace Game.Battle;

/// <summary>A loss that nothing absorbs or reflects. The ship's own shield still takes it first.</summary>
public sealed class DecreaseHealthIn(Unit? caster, Unit? target, UnitActionCause cause, AbilityType abilityType, int abilityIndex)
{
    public float Value { get; set; }
    public Unit? Caster => caster;
    public Unit? Target => target;
    public UnitActionCause Cause => cause;
    public AbilityType AbilityType => abilityType;
    public int AbilityIndex => abilityIndex;

    /// <summary>
    /// Builds a new hit with multiplier 1, so its TotalDamage equals Value; later changes to Value
    /// do not reach it.
    /// </summary>
    public DamageIn ToDamageIn() =>
        new(caster, target, cause, abilityType, abilityIndex) { Damage = Value, IgnoreAbsorb = true, IgnoreReflection = true };

    public override string ToString() =>
        $"Caster:{caster?.Name}, Target:{target?.Name}, AbilityType:{abilityType}, Cause:{cause}, AbilityIndex:{abilityIndex}";
}
