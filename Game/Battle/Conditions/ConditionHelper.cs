/*
 * Sorts condition types into good, bad and neutral for the ship that holds them, and decides
 * whether a modifier reaches a condition. The two lists are the data, and IsBuff and IsDebuff only
 * search them, so a type changes sides by moving its entry. IsKind screens out None and All, on
 * which ConditionManager.Add throws. Nothing here keeps battle state, so the methods can be called
 * in any order.
 */
namespace Game.Battle;

/// <summary>Which types count as good or bad for their ship. Those in neither list are neutral.</summary>
public static class ConditionHelper
{
    /// <summary>
    /// No type here is also in Debuffs, and it has to stay so: the two lookups are independent, and
    /// a type in both lists would get true from IsBuff and from IsDebuff.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> Buffs =
    [
        ConditionType.Might, ConditionType.Rage, ConditionType.HealthRegen, ConditionType.ShieldRegen,
        ConditionType.HealthShieldRegen, ConditionType.Invulnerability, ConditionType.Invisibility, ConditionType.BearShield,
        ConditionType.ObjectNY18Shield, ConditionType.ValentineShield, ConditionType.TeutonicShield, ConditionType.ZealotShield,
        ConditionType.RaptorShield, ConditionType.GrizzlyBuff, ConditionType.HealBuff, ConditionType.CritBuff,
        ConditionType.DodgeBuff, ConditionType.DamageResistBuff, ConditionType.CritDamageResistBuff, ConditionType.AutoSpeedBuff,
        ConditionType.ActiveSpeedBuff, ConditionType.PassiveSpeedBuff, ConditionType.DamageBuff, ConditionType.DamageBuffActive,
        ConditionType.DamageBuffAuto, ConditionType.IgniteBuff, ConditionType.IncreaseDamageWithoutChangeChargeEffect,
    ];

    /// <summary>
    /// A type missing from both lists gets false from both lookups: StunEnergy is such a type,
    /// while Stun is found here.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> Debuffs =
    [
        ConditionType.Stun, ConditionType.Silence, ConditionType.StunActiveAbility, ConditionType.Curse, ConditionType.Ignite,
        ConditionType.IgniteSupportMultiple, ConditionType.IgniteAndBlockPassive, ConditionType.LynxVirus, ConditionType.CutterVirus,
        ConditionType.ZhenVirus, ConditionType.KrisVirus, ConditionType.StilettoVirus, ConditionType.GraniteIgnite,
        ConditionType.Provocation, ConditionType.LifeDrain, ConditionType.PlagueLifeDrain, ConditionType.AxePassiveRay,
        ConditionType.BearCritDebuff, ConditionType.ObjectNY18SlowCharge, ConditionType.HealDebuff, ConditionType.CritDebuff,
        ConditionType.CritChanceMultiplierForTargetDebuff, ConditionType.DodgeDebuff, ConditionType.DamageResistDebuff,
        ConditionType.DamageDebuff, ConditionType.CritDamageResistDebuff, ConditionType.CritDamageDebuff, ConditionType.NyxDebuff,
        ConditionType.AutoSpeedDebuff, ConditionType.ActiveSpeedDebuff, ConditionType.PassiveSpeedDebuff,
        ConditionType.BlockConditionRemove, ConditionType.BlockVirusRemove, ConditionType.ShieldDebuff,
        ConditionType.IgniteIncreaseDebuff, ConditionType.IgniteIncreaseDurationDebuff,
    ];

    public static bool IsBuff(ConditionType type) => Buffs.Contains(type);

    public static bool IsDebuff(ConditionType type) => Debuffs.Contains(type);

    /// <summary>
    /// Excludes just the two named values, so any other number cast to ConditionType passes. A true
    /// result does not prove that ConditionKind.Find knows the type.
    /// </summary>
    public static bool IsKind(ConditionType type) => type is not (ConditionType.None or ConditionType.All);

    /// <summary>Whether a modifier acts on a condition: its group names the condition's, or neither has a group.</summary>
    public static bool IsGroupsMatched(ConditionBase buff, ConditionBase condition) =>
        buff.ActionGroup.AffectedActionGroups.Contains(condition.ActionGroup.Id)
        || (buff.ActionGroup == ActionGroup.Empty && condition.ActionGroup == ActionGroup.Empty);
}
