namespace Game.Modes;

// How strong the ships of a fixed fleet are, and what the grades of pirates pay.
public sealed partial class PirateState
{
    private const int LEVELS_PER_MODULE_RANK = 7;

    /// <summary>By the fleet's difficulty, from 1 on: what is added to the player's level, and the rank with its upgrades.</summary>
    private static readonly (int Levels, int Rank, int RankUpgrade)[] s_difficulties =
    [
        (-5, 1, 0), (0, 1, 0), (0, 2, 0), (0, 3, 0), (0, 4, 0), (0, 5, 0), (0, 5, 11), (0, 5, 16), (0, 5, 21), (0, 5, 26), (0, 5, 36),
        (0, 5, 46), (0, 5, 51), (20, 5, 51), (50, 5, 51),
    ];

    /// <summary>The last player level of each band of rewards but the highest.</summary>
    private static readonly int[] s_levelBands = [25, 40, 70, 100];

    public static int HighestDifficulty => s_difficulties.Length;

    public static void SetLevelAndRank(UnitInfo unit, ISpaceEnemiesModifiers modifiers, int? playerLevel, bool isRankAdaptive)
    {
        int player = playerLevel ?? Me.Level;
        (int Rank, int RankUpgrade, int ModuleLevel, int ModuleRank, int Level) row = RanksAndLevels(
            unit.Id, modifiers.DifficultyModifier, player);
        unit.Level = row.Level;
        unit.ModuleLevel = row.ModuleLevel;
        unit.ModuleRank = row.ModuleRank;
        (unit.Rank, unit.RankUpgradeLevel) = isRankAdaptive ? UnitAdaptiveRank.GetRankForLevel(player) : (row.Rank, row.RankUpgrade);
        unit.PowerScaleInfo = new ScaleInfo
        {
            HealthCoefficient = modifiers.HealthAndShieldModifier,
            ShieldCoefficient = modifiers.HealthAndShieldModifier,
            AutoAbilityPowerCoefficient = modifiers.AttackModifier,
            ActiveAbilityPowerCoefficient = modifiers.AttackModifier,
            PassiveAbilityPowerCoefficient = modifiers.AttackModifier,
        };
    }

    public static (int Rank, int RankUpgrade, int ModuleLevel, int ModuleRank, int Level) RanksAndLevels(
        int unitId, int difficultyModifier, int currentPlayerLevel)
    {
        (int levels, int rank, int rankUpgrade) = s_difficulties[difficultyModifier - 1];
        int level = Math.Max(currentPlayerLevel + levels, 1);
        return (rank, rankUpgrade, level, GetMaxModulesRankByLevel(unitId, level), level);
    }

    public static int GetMaxModulesRankByLevel(int unitId, int level) => MobData.Get(unitId) is { } mob
        ? new[] { mob.AutoModuleId, mob.ActiveModuleId, mob.PassiveModuleId,
            mob.ProtectionModuleId }.Max(id => GetMaxModuleRankByLevel(id, level))
        : 1;

    /// <summary>The highest rank all of whose parts a ship of that level may carry.</summary>
    public static int GetMaxModuleRankByLevel(int moduleId, int level)
    {
        if (ModuleData.Get(moduleId) is not { } module)
            return level / LEVELS_PER_MODULE_RANK;

        int rank = module.GetMaxRank();
        while (rank > 1 && !IsWithin(module.GetRankData(rank), level))
            rank--;
        return Math.Max(rank, 1);
    }

    /// <summary>What a pirate of that grade pays at the player's level; null where the design has nothing for it.</summary>
    public static ItemBundleData? GetReward(int powerScale)
    {
        SpaceEnemiesStorage.Constants grades = SpaceEnemiesStorage.Const;
        IReadOnlyList<ItemBundleData> rewards = powerScale switch
        {
            <= 25 => grades.RewardsNormal,
            <= 50 => grades.RewardsImproved,
            <= 75 => grades.RewardsSuper,
            _ => grades.RewardsGreat,
        };
        return rewards.ElementAtOrDefault(s_levelBands.Count(last => Me.Level > last));
    }

    public static List<ItemPack> GetItems(ItemBundleData? bundle) =>
        (bundle?.Items ?? []).ConvertAll(drop => new ItemPack(drop.ItemId, drop.MinCount));

    private static bool IsWithin(ModuleRankData? rank, int level)
    {
        int slot = 0;
        while (rank?.GetEquipData(slot) is { } part)
        {
            if (part.RequiredLevel > level)
                return false;
            slot++;
        }

        return slot > 0;
    }
}
