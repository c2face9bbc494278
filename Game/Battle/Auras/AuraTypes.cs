/*
 * Numbers the kinds of aura and the unit parameters they change; ParamAura pairs one of each,
 * while OnActionAdd has a kind but no parameter.
 */
namespace Game.Battle;

public enum AuraType
{
    None = 0,
    IncreaseParam = 10,
    DecreaseParam = 11,
    OnActionAdd = 15,
    OnDodgeIncreaseParam = 20,
    OnDamageIncreaseParam = 30,
}

/// <summary>What an aura raises or lowers.</summary>
public enum AuraParam
{
    AllAttack = 0,
    AutoAttack = 1,
    ActiveAttack = 2,
    PassiveAttack = 3,
    CritChance = 50,
    CritDamage = 51,
    DamageResist = 52,
    DamageResistAbsolute = 53,
    CritDamageResist = 54,
    HealValue = 60,
}
