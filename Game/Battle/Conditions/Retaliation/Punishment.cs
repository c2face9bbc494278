/*
 * Holds a damage amount together with the unit that gave the condition, and packs both into a
 * DamageIn when asked. The condition deals nothing itself: the caller of GetDamage has to apply
 * the result.
 */
namespace Game.Battle;

/// <summary>Each active ability that the ship casts costs it a fixed damage, before passives answer the cast.</summary>
public sealed class Punishment(int value, Unit caster, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Punishment), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Punishment)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new Punishment(from.Whole, from.Caster, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "[atk]*2"),
        Sign = "sign_watched",
    };

    public override ConditionType Type => ConditionType.Punishment;

    /// <summary>
    /// The giver is named as the source and the unit passed in as the victim, with the ability that
    /// brought the condition, so the hit is traced back to that ability.
    /// </summary>
    public DamageIn GetDamage(Unit unit) => new(caster, unit, UnitActionCause.Debuff, AbilityType, AbilityIndex) { Damage = m_value };

    protected override ConditionBase Recreate() => new Punishment(m_value, caster, Duration, AbilityType, AbilityIndex);
}
