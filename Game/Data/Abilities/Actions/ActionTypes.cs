namespace Game.Data;

/// <summary>What an action does to each of its targets.</summary>
public enum ActionType
{
    Damage = 0,
    TrueDamage = 5,
    DeadlyDamage = 6,
    Heal = 10,
    RecoverShield = 11,
    DecreaseHealth = 12,
    AccumulatedDamage = 13,
    Kill = 20,
    AttackBonus = 30,
    PermanentAutoAttackBonus = 34,
    PermanentActiveAttackBonus = 35,
    PermanentPassiveAttackBonus = 36,
    HealthBonus = 40,
    ShieldBonus = 50,
    ConditionAdd = 60,
    ConditionRemove = 61,
    AuraAdd = 65,
    SetForm = 70,
    AbilityChargeChange = 80,
    SpawnExecutorPhantoms = 90,
    SpawnFrakirPhantoms = 91,
    Wait = 900,
    CreateEffect = 1000,
}

/// <summary>Whose cells a target rule looks at. <see cref="Cursor"/> is whatever the sequence hit.</summary>
public enum ActionSide { Ally = 0, Enemy = 1, Self = 2, Cursor = 3 }

/// <summary>Whether left and right are those of the screen or of the side's own formation.</summary>
public enum ActionSpace { Screen = 0, Side = 1 }

/// <summary>The kinds of damage whose bonuses scale an action.</summary>
[Flags]
public enum ActionFlag { DirectDamage = 1, AoeDamage = 2, RocketDamage = 4 }

/// <summary>The rule that picks cells of a side.</summary>
public enum ActionTarget
{
    Default = 0,
    LeftFromCaster = 3,
    RightFromCaster = 4,
    Far = 5,
    All = 10,
    AllCells = 11,
    AllExceptCaster = 12,
    Random = 20,
    RandomCell = 21,
    RandomExceptCaster = 22,
    RandomAll = 23,
    Left = 30,
    Right = 31,
    Front = 32,
    Back = 33,
    CellLeft = 40,
    CellRight = 41,
    CellFront = 42,
    CellBack = 43,
    MinHealth = 90,
    MaxHealth = 91,
    Predefined = 100,
    SmartPredefined = 101,
    First = 102,
    FromModifier = 103,
}
