namespace Game.Battle;

/// <summary>Restores an amount of shield, spread over the duration.</summary>
public sealed class ShieldRegen(Unit caster, int value, float duration, float fixedTickTime, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(ShieldRegen), value, duration, abilityType, abilityIndex, fixedTickTime)
{
    public override ConditionType Type => ConditionType.ShieldRegen;

    protected override ConditionBase Recreate() => new ShieldRegen(caster, m_value, Duration, FixedTickTime, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime) =>
        unit.RecoverShield(new RecoverShieldIn(caster, unit, UnitActionCause.Buff) { Value = Spread(m_value, deltaTime) });
}
