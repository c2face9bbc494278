using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Cuts the damage of shots that pass its holder, usually a wall, and stores the cut for a blow when the wall falls.</summary>
public sealed class ScimitarShield(
    Unit caster, float damageReduction, double damageOnDestroy, float titanCoeff, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(ScimitarShield), Math.Min(damageReduction, 100), duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ScimitarShield)
    {
        Effect = ConditionEffect.Neutral,
        Build = from =>
            new ScimitarShield(from.Caster, from.Value, from.Number(Key.ScimitarShieldDamage), from.TitanCoeff, from.Duration, from.Type,
                from.Index),
        Sample = new(SampleAim.Self, 5, "40")
        {
            Parameters = [(Key.ScimitarShieldDamage, "60"), (Key.ScimitarBossCoeff, "0.5")],
            InScene = "weakens shots that fly through, which only the scene has",
        },
        Sign = "sign_screened",
    };

    private double m_damageOnDestroy = Math.Max(0, damageOnDestroy);

    public override ConditionType Type => ConditionType.ScimitarShield;
    public double ReducedDamage { get; private set; }
    public double DamageOnDestroy => ReducedDamage * (m_damageOnDestroy / 100);
    public float TitanCoeff => titanCoeff;

    /// <summary>Shots through the wall since a titan's damage was last stored.</summary>
    public int TitanWallHits { get; set; }

    /// <summary>A shield debuff on the caster leaves its own percentage of the reduction: the weaker one hurts more.</summary>
    public float DamageReduction01 => !caster.IsDead && caster.Conditions.Get<ShieldDebuff>(ConditionType.ShieldDebuff) is { } debuff
        ? Math.Min(m_value * debuff.Value01, 100) / 100
        : m_value / 100;

    public void OnReduceDamage(double value, bool isTitan)
    {
        if (value < 0)
            throw new ArgumentException("Negative damage reduction");

        ReducedDamage += isTitan ? titanCoeff * value * Math.Max(0, TitanWallHits) : value;
        if (isTitan)
            TitanWallHits = 0;
    }

    protected override ConditionBase Recreate() =>
        new ScimitarShield(caster, m_value, m_damageOnDestroy, titanCoeff, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => LastsLongerThan(other);

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        m_damageOnDestroy = ((ScimitarShield)other).m_damageOnDestroy;
    }
}
