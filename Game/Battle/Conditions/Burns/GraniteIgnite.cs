namespace Game.Battle;

/// <summary>A plain burn that no ignite modifier touches.</summary>
public sealed class GraniteIgnite(int value, Unit caster, float duration, float fixedTickTime, AbilityBase ability)
    : DamageOverTime(value, caster, duration, fixedTickTime, ability)
{
    public override ConditionType Type => ConditionType.GraniteIgnite;

    protected override ConditionBase Recreate() => new GraniteIgnite(m_value, Caster, Duration, FixedTickTime, Ability);
}
