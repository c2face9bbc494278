/*
 * Supplies the two halves of an action's condition, whom it looks at and what it tests, and the
 * ways to compare numbers. AbilityActionConditionList searches the two halves separately. The
 * members carry explicit numbers, so reordering them changes no value.
 */
namespace Game.Data;

/// <summary>Whom the condition of an action looks at.</summary>
public enum ActionConditionType1
{
    /// <summary>
    /// Zero is also what an unset field of this type holds.
    /// </summary>
    Always = 0,
    Chance = 1,
    Never = 2,
    IfCaster = 10,
    IfTarget = 11,
    IfAlly = 20,
    IfEnemy = 21,
    IfAllAllies = 22,
    IfAllEnemies = 23,
    IfAbility = 30,
}

/// <summary>What the condition of an action tests.</summary>
public enum ActionConditionType2
{
    /// <summary>
    /// Being zero, this is the default test.
    /// </summary>
    HasCondition = 0,
    HasNotCondition = 1,
    Ally = 4,
    Enemy = 5,
    Caster = 6,
    NotCaster = 7,
    HasMaxHealth = 10,
    HealthGreater = 15,
    HealthLess = 16,
    CanUseActive = 20,
    CanUsePassive = 21,
    RoleEqual = 50,
    RoleNotEqual = 51,
    HasTag = 52,
    HasNotTag = 53,
    IsPhantom = 54,
    RandomEqual = 60,
    RandomNotEqual = 61,
    SequenceHitNumber = 70,
    RepeatIndex = 71,
    AbilityHitNumber = 72,
    UseNumber = 80,
    TrueCount = 84,
    Level = 90,
    ShipId = 91,
    FactionEqual = 100,
    FactionNotEqual = 101,
}

/// <summary>How a condition compares two numbers.</summary>
public enum ActionConditionCmp { Equal = 0, NotEqual = 1, Less = 10, Greater = 11, LessOrEqual = 12, GreaterOrEqual = 13, Multiple = 14 }
