namespace Game.Battle;

/// <summary>Why something happened to a unit. The first four follow <see cref="AbilityType"/>.</summary>
public enum UnitActionCause
{
    AutoAbility = 0,
    ActiveAbility = 1,
    PassiveAbility = 2,
    AdditionalAbility = 3,
    Buff = 4,
    Debuff = 5,
    RoundEnd = 6,
    ZealotShield = 7,
    NyxDebuff = 8,
    Default = 9,
}
