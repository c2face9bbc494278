namespace Game.Battle;

/// <summary>Each active ability that the ship casts costs it a fixed damage, after passives have answered the cast.</summary>
public sealed class DamageOnActiveCast(int value, Unit caster, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(null, Math.Max(0, value), duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageOnActiveCast)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new DamageOnActiveCast(from.Whole, from.Caster, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "[atk]*2"),
        Sign = "sign_watched",
    };

    public override ConditionType Type => ConditionType.DamageOnActiveCast;
    public Unit Caster => caster;

    protected override ConditionBase Recreate() => new DamageOnActiveCast(m_value, caster, Duration, AbilityType, AbilityIndex);
}
