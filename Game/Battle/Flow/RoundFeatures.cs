/*
 * Gives each switch of a round its own bit, so that Round can combine, set and clear them; the
 * combined names join both sides, as in 2 | 4 = 6.
 */
namespace Game.Battle;

/// <summary>Parts of the simulation that tutorials, tests and special modes switch off.</summary>
[Flags]
public enum RoundFeatures
{
    AgressorAuto = 2,
    DefenderAuto = 4,
    AutoAttacks = AgressorAuto | DefenderAuto,
    AgressorActive = 8,
    DefenderActive = 16,
    ActiveAbilities = AgressorActive | DefenderActive,
    AgressorPassive = 32,
    DefenderPassive = 64,
    PassiveAbilities = AgressorPassive | DefenderPassive,
    AgressorAi = 128,
    DefenderAi = 256,
    AgressorChargePerDamage = 1024,
    DefenderChargePerDamage = 2048,
    Timer = 4096,
    AgressorCrit = 16384,
    DefenderCrit = 32768,
    Crit = AgressorCrit | DefenderCrit,
    AgressorDodge = 65536,
    DefenderDodge = 131072,
    Dodge = AgressorDodge | DefenderDodge,
    /// <summary>
    /// Sets unnamed bits too, so a flag added on one starts enabled.
    /// </summary>
    AllEnabled = int.MaxValue,
}
