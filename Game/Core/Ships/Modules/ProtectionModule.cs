/*
 * Turns a protection module's level and rank into shield and health bonuses through its
 * PassiveModule-like record lookup, Data.
 */
namespace Game.Core;

/// <summary>Raises health and shield.</summary>
public sealed class ProtectionModule : ModuleBase
{
    public ProtectionModule()
    {
    }

    public ProtectionModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, owner, level, rank)
    {
    }

    public ProtectionModuleData? Data => BaseData as ProtectionModuleData;
    /// <summary>
    /// The first level and rank add nothing: with 5 per level and 10 per rank, level 3 at rank 2
    /// gives 5 * 2 + 10 * 1 = 20.
    /// </summary>
    public float ShieldBonus => Data is { } data ? data.ShieldBonusPerLevel * (Level - 1) + data.ShieldBonusPerRank * (Rank - 1) : 1;
    public float HealthBonus => Data is { } data ? data.HealthBonusPerLevel * (Level - 1) + data.HealthBonusPerRank * (Rank - 1) : 1;

    public override int GetIncreaseLevelCost() => ProtectionModuleStorage.Const.GetLevelCost(Level);

    public ProtectionModule Clone() => CloneOf(this);
}
