namespace Game.Battle;

/// <summary>The burn of a titan, which no ignite modifier touches.</summary>
public sealed class TitanIgnite(int value, Unit caster, float duration, float fixedTickTime, AbilityBase ability)
    : DamageOverTime(value, caster, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.TitanIgnite;

    protected override ConditionBase Recreate() => new TitanIgnite(m_value, Caster, Duration, FixedTickTime, Ability);
}
