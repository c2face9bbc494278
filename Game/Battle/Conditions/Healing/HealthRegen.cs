namespace Game.Battle;

/// <summary>Restores an amount of health, spread over the duration.</summary>
public sealed class HealthRegen(
    Unit target, Unit caster, int value, bool removeOnDeath, float duration, float fixedTickTime, AbilityType abilityType, int abilityIndex)
    : Regeneration(nameof(HealthRegen), target, caster, value, removeOnDeath, duration, fixedTickTime, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.HealthRegen;

    protected override ConditionBase Recreate() =>
        new HealthRegen(Target, Caster, m_value, RemoveOnDeath, Duration, FixedTickTime, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime) => Heal(unit, Spread(m_value, deltaTime));
}
