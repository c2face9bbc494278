/*
 * Joins a list of refused types with a partial absorption of damage. OnDamage works out the share
 * from the hit and the value, credits it to the caster and returns it, so the caller has to take
 * it off the hit.
 */
namespace Game.Battle;

/// <summary>The ship refuses whatever slows its charges, and a percentage of every hit is absorbed.</summary>
public sealed class ZealotNoEnergyDebuff(Unit caster, float duration, float value, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ZealotNoEnergyDebuff)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new ZealotNoEnergyDebuff(from.Caster, from.Duration, from.Value, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "20"),
        Sign = "sign_guarded",
    };

    /// <summary>
    /// Narrower than the list of ObjectNY18NoDebuff, which holds all of these: Stun and Silence,
    /// for example, still get through.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> Blocked =
    [
        ConditionType.StunEnergy, ConditionType.ObjectNY18SlowCharge, ConditionType.DamageDebuff, ConditionType.StunActiveAbility,
        ConditionType.AutoSpeedDebuff, ConditionType.ActiveSpeedDebuff, ConditionType.PassiveSpeedDebuff,
    ];

    public override ConditionType Type => ConditionType.ZealotNoEnergyDebuff;

    /// <summary>The part of a hit that is absorbed.</summary>
    public double OnDamage(double damage, Unit unit) => Absorption.Credit(caster, Absorption.Share(damage, value));

    protected override ConditionBase Recreate() => new ZealotNoEnergyDebuff(caster, Duration, value, AbilityType, AbilityIndex);
}
