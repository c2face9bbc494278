namespace Game.Data;

/// <summary>A parameter of a unit, in records, upgrade tables, formulas and battles alike.</summary>
public enum UnitParam
{
    AutoAttack = 0,
    ActiveAttack = 1,
    PassiveAttack = 2,
    Health = 10,
    MaxHealth = 20,
    Shield = 30,
    MaxShield = 40,
    CritChance = 50,
    CritDamage = 51,
    DodgeChance = 60,
    ChargePerRound = 70,
    DamageResist = 80,
    CritDamageResist = 81,

    /// <summary>The attack that belongs to the ability being evaluated.</summary>
    ContextAttack = 100,
}
