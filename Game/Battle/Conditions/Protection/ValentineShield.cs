/*
 * Combines a marker condition with the list of types that its carrier refuses. The class itself
 * blocks neither damage nor conditions; that is left to code that finds it on the ship and reads
 * the list.
 */
namespace Game.Battle;

/// <summary>The ship takes no ability damage, loses no charge and refuses stuns and most debuffs.</summary>
public sealed class ValentineShield(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ValentineShield)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new ValentineShield(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3),
    };

    /// <summary>
    /// Separate from ObjectNY18NoDebuff.Blocked, and without its crit and dodge debuffs, so a type
    /// that both should refuse must be entered in both lists.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> IgnoreList =
    [
        ConditionType.Weakness, ConditionType.WeaknessActive, ConditionType.Stun, ConditionType.StunEnergy, ConditionType.Silence,
        ConditionType.Curse, ConditionType.ObjectNY18SlowCharge, ConditionType.HealDebuff, ConditionType.DamageResistDebuff,
        ConditionType.DamageDebuff, ConditionType.StunActiveAbility, ConditionType.ActiveSpeedDebuff, ConditionType.AutoSpeedDebuff,
        ConditionType.PassiveSpeedDebuff,
    ];

    public override ConditionType Type => ConditionType.ValentineShield;

    protected override ConditionBase Recreate() => new ValentineShield(Duration, AbilityType, AbilityIndex);
}
