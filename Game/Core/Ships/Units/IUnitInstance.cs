namespace Game.Core;

/// <summary>A hero ship, a mob or a destroyer, as battles, decks and windows see it: a design record plus its progress.</summary>
public interface IUnitInstance
{
    int Id { get; }
    string Name { get; }

    /// <summary>The id of the unit that this one was cloned from, or its own.</summary>
    int OriginalId { get; }

    /// <summary>Null when the tables do not know <see cref="Id"/>, which only a stored unit can suffer.</summary>
    UnitDataBase? BaseData { get; }

    int Level { get; set; }
    int MaxLevel { get; }
    bool IsMaxLevel { get; }
    int Rank { get; set; }

    /// <summary>The rank plus the share of the steps bought towards the next.</summary>
    float RankEx { get; }

    /// <summary>0 is the unit's own look.</summary>
    int SkinIndex { get; set; }

    float Power { get; }
    float MinPower { get; }
    float MaxPower { get; }

    AutoModule? AutoModule { get; }
    ProtectionModule? ProtectionModule { get; }
    ActiveModule? ActiveModule { get; }
    PassiveModule? PassiveModule { get; }
    int MinModuleRank { get; }
    int MaxModuleRank { get; }

    bool IsPhantom { get; }
    bool IsExecutorPhantom { get; set; }
    bool IsFrakirPhantom { get; set; }

    /// <summary>The fallen unit that a phantom stands for.</summary>
    Unit? DeadOriginalUnit { get; set; }

    int ExecutorPhantomId { get; }
    ScaleInfo? PowerScaleInfo { get; }

    ModuleBase? GetModule(ModuleType moduleType);
    AbilityBase? GetAbility(ModuleType moduleType, bool ignoreLevelRestriction = false);
    AutoAbility GetAutoAbility();
    ActiveAbility? GetActiveAbility();
    List<AutoAbility> GetAutoAbilities();
    List<ActiveAbility> GetActiveAbilities();
    List<PassiveAbility> GetPassiveAbilities(bool ignoreLevelRestriction = false);

    string GetCurrentPrefab();
    float GetParam(UnitParam param, int abilityIndex = 0);
    long GetMaxParam(UnitParam param);
    float GetPowerForLevel(int level);

    IUnitInstance Clone();

    /// <summary>This unit's progress on another design; null if there is no such design.</summary>
    IUnitInstance? CloneWithId(int id);

    IUnitInstance? CloneWithId(int id, int originalId);
}
