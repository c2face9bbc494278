// Shell: the kinds that the rules name, with the members they read. Each moves into a file of its own, and this one goes.
namespace Game.Battle;

public sealed class Stun(float duration) : ConditionBase(ConditionType.Stun, duration)
{
    /// <summary>
    /// The index plays no part in the answer: slot 0 and slot 5 both count as stunned.
    /// </summary>
    public bool CheckStun(int abilityIndex) => true;
}

public sealed class StunEnergy(float duration) : ConditionBase(ConditionType.StunEnergy, duration)
{
    public bool CheckStun(int abilityIndex) => true;
}

public sealed class IgniteAndBlockPassive(float duration) : ConditionBase(ConditionType.IgniteAndBlockPassive, duration)
{
    /// <summary>
    /// ConditionManager reads this in IsPassiveBlocked, which also decides whether the templar
    /// perk's attack bonuses count. While it is false, this condition blocks neither.
    /// </summary>
    public bool BlockPassive => false;
    /// <summary>
    /// IsBlockedByInquisitor needs this and BlockPassive true together, so this flag has no effect
    /// there on its own.
    /// </summary>
    public bool IsInquisitor => false;
}

public sealed class GrizzlyBuff(float duration) : ConditionBase(ConditionType.GrizzlyBuff, duration)
{
    public int ExtraDamage => 0;
    public void TryUseCharge() { }
    public int GetExtraRepeat(int sequenceIndex) => 0;
}

public sealed class Punishment(float duration) : ConditionBase(ConditionType.Punishment, duration)
{
    /// <summary>
    /// Builds a new request on each call, marked with the cause Debuff and with NO_ABILITY in place
    /// of an ability. It only describes the damage; the caller has to deal it.
    /// </summary>
    public DamageIn GetDamage(Unit unit) => new(null, unit, UnitActionCause.Debuff, DamageIn.NO_ABILITY, 0);
}

public sealed class PhoenixPerk(float duration) : ConditionBase(ConditionType.PhoenixPerk, duration)
{
    /// <summary>
    /// The perk is spent by removing its type from the ship passed in, so the caller must pass the
    /// ship that holds it.
    /// </summary>
    public void Use(Unit unit) => unit.Conditions.Remove(new RemovedCondition(Type, UnitActionCause.Default));
}

public sealed class TemplarPerk(float duration) : ConditionBase(ConditionType.TemplarPerk, duration)
{
    /// <summary>
    /// Goes from false to true once and has no way back on this instance. From then on
    /// ConditionManager.Add drops every newcomer to the ship without raising NotAdded.
    /// </summary>
    public bool IsUsed { get; private set; }
    public void Use() => IsUsed = true;
}

public sealed class DamageOnActiveCast(float duration) : ConditionBase(ConditionType.DamageOnActiveCast, duration)
{
    /// <summary>
    /// Can be null, so a reader must check it before using the ship.
    /// </summary>
    public Unit? Caster => null;
    public int Value => 0;
}

public sealed class Stealing(float duration) : ConditionBase(ConditionType.Stealing, duration)
{
    /// <summary>
    /// One list shared by all instances. Being empty, it contains no type, and a loop over it does
    /// nothing.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> Buffs = [];
}

public sealed class DamageToHeal(float duration) : ConditionBase(ConditionType.DamageToHeal, duration)
{
    public float Multiplier => 0;
}

public sealed class HonorDamageToHeal(float duration) : ConditionBase(ConditionType.HonorDamageToHeal, duration)
{
    public float Multiplier => 0;
}

public sealed class IncreaseDamageWithoutChangeChargeEffect(float duration) : ConditionBase(ConditionType.IncreaseDamageWithoutChangeChargeEffect, duration)
{
    /// <summary>
    /// As a factor, 1 is the neutral value: 100 damage times 1 stays 100, whereas 0 would wipe the
    /// hit out.
    /// </summary>
    public float IncreaseDamageCoefficient => 1;
}

public sealed class ReturnDamageOnFreeze(float duration) : ConditionBase(ConditionType.ReturnDamageOnFreeze, duration)
{
    public Unit? Caster => null;
    public float OnFreezeDamage => 0;
}

public sealed class ScimitarShield(float duration) : ConditionBase(ConditionType.ScimitarShield, duration)
{
    public float DamageReduction01 => 0;
    /// <summary>
    /// Written from outside: neither OnReduceDamage nor anything else in this class changes it, so
    /// whoever counts the hits must also store the count here.
    /// </summary>
    public int TitanWallHits { get; set; }
    public void OnReduceDamage(double amount, bool isTitan) { }
}

public sealed class EnergyRecharge(float duration) : ConditionBase(ConditionType.EnergyRecharge, duration)
{
    public bool IsLastStage => false;
}

public sealed class BlockConditionRemove(float duration) : ConditionBase(ConditionType.BlockConditionRemove, duration)
{
    /// <summary>
    /// None never equals the type of a condition on a ship, because ConditionManager.Add throws on
    /// it. Comparing a held condition with this value therefore finds no match.
    /// </summary>
    public ConditionType Condition => ConditionType.None;
}

public sealed class BlockVirusRemove(float duration) : ConditionBase(ConditionType.BlockVirusRemove, duration)
{
    public bool IsConditionBlocked(ConditionType type) => false;
}

public sealed class Might(float duration) : ConditionBase(ConditionType.Might, duration)
{
    public int Value => 0;
}

public sealed class Rage(float duration) : ConditionBase(ConditionType.Rage, duration)
{
    public int Value => 0;
}

public sealed class Weakness(float duration) : ConditionBase(ConditionType.Weakness, duration)
{
    public int Value => 0;
}

public sealed class MightActive(float duration) : ConditionBase(ConditionType.MightActive, duration)
{
    public int Value => 0;
}

public sealed class WeaknessActive(float duration) : ConditionBase(ConditionType.WeaknessActive, duration)
{
    public int Value => 0;
}

public sealed class HealBuff(float duration) : ConditionBase(ConditionType.HealBuff, duration)
{
    public int Value => 0;
}

public sealed class HealDebuff(float duration) : ConditionBase(ConditionType.HealDebuff, duration)
{
    public int Value => 0;
}

/// <summary>
/// A repeat from a caster tagged EnableDamageBuffStack goes through Stack, as it does for
/// DamageBuffAuto. Without the tag it goes through Update.
/// </summary>
public sealed class DamageBuff(float duration) : ConditionBase(ConditionType.DamageBuff, duration)
{
    public float Value => 0;
}

public sealed class DamageBuffAuto(float duration) : ConditionBase(ConditionType.DamageBuffAuto, duration)
{
    public float Value => 0;
}

/// <summary>
/// Unlike DamageBuff and DamageBuffAuto, this type has no stacking tag in ConditionManager, so a
/// repeat always goes through Update.
/// </summary>
public sealed class DamageBuffActive(float duration) : ConditionBase(ConditionType.DamageBuffActive, duration)
{
    public float Value => 0;
}

public sealed class DamageDebuff(float duration) : ConditionBase(ConditionType.DamageDebuff, duration)
{
    public float Value => 0;
}

public sealed class CritChanceMultiplierForTargetDebuff(float duration) : ConditionBase(ConditionType.CritChanceMultiplierForTargetDebuff, duration)
{
    public float Value => 0;
}

public sealed class Invulnerability(float duration, AbilityType abilityType, int abilityIndex) : ConditionBase(ConditionType.Invulnerability, duration)
{
    public AbilityType AbilityType => abilityType;
    public int AbilityIndex => abilityIndex;
    /// <summary>
    /// Read anew at each offer, so a change applies from the next one. False makes ConditionManager
    /// refuse every newcomer, buffs and refreshes of held conditions included; the default of true
    /// lets them go on to the other checks.
    /// </summary>
    public bool AllowNewConditions { get; set; } = true;
}

/// <summary>What the six viruses share.</summary>
public abstract class VirusCondition(ConditionType type, float duration) : ConditionBase(type, duration)
{
    /// <summary>The share of its carrier's damage that the virus takes; 0 without the Kris trait, or while a Kris virus does not use it.</summary>
    public float KrisDamageDebuff => 0;
}
