namespace Game.Battle;

/// <summary>Each active ability that the ship casts costs it a fixed damage, before passives answer the cast.</summary>
public sealed class Punishment(int value, Unit caster, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Punishment), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Punishment;

    public DamageIn GetDamage(Unit unit) => new(caster, unit, UnitActionCause.Debuff, AbilityType, AbilityIndex) { Damage = m_value };

    protected override ConditionBase Recreate() => new Punishment(m_value, caster, Duration, AbilityType, AbilityIndex);
}
