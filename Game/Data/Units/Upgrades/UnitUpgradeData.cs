using System.Collections.Concurrent;

namespace Game.Data;

/// <summary>One track of the ship factory: what each level adds and costs. Levels between two rows are interpolated.</summary>
public sealed partial class UnitUpgradeData
{
    [Member(1)] private int m_maxLevel = 10;
    [Member(2)] private int m_slotsCount = 4;
    [Member(3)] private List<int> m_vipLevelForSlot = [];
    [Member(4)] private List<Config> m_configs = [new()];
    [Member(5)] private List<CostConfig> m_costConfigs = [new()];
    [Member(6)] private List<OverrideForIds> m_override = [];
    [Member(7)] private List<CostOverrideForIds> m_overrideCost = [];
    [Member(8)] private int m_requirements = 10; // level track: least rank of every module; rank track: least rank of the ship
    [Member(9)] private Mode m_mode;
    [Member(10)] private LinearTableFunction m_levelToPercent = new("Level", "Percent");

    private readonly ConcurrentDictionary<(int HeroId, int Level), Config> m_percents = new();
    private readonly ConcurrentDictionary<(int HeroId, int Level), CostConfig> m_costs = new();

    public UnitUpgradeData()
    {
    }

    public UnitUpgradeData(Mode mode) => m_mode = mode;

    /// <summary>The currency of a track.</summary>
    public enum Mode { Monocrystal = 0, Blueprints = 1 }

    /// <summary>A row of a table that ascends by level.</summary>
    public interface ILevel
    {
        int Level { get; }
    }

    public int MaxLevel => m_maxLevel;
    public int SlotsCount => m_slotsCount;
    public IReadOnlyList<Config> Configs => m_configs;
    public IReadOnlyList<CostConfig> CostConfigs => m_costConfigs;
    public IReadOnlyList<OverrideForIds> Overrides => m_override;
    public IReadOnlyList<CostOverrideForIds> CostOverrides => m_overrideCost;
    public int Requirements => m_requirements;
    public Mode PaidIn => m_mode;

    /// <summary>The rows around a level. Below the first row stands a default one; beyond the last, the last holds.</summary>
    public static void GetRange<T>(IReadOnlyList<T> rows, int level, out T lower, out T upper) where T : ILevel, new()
    {
        level = Math.Max(level, 1);
        lower = new T();
        upper = new T();
        foreach (T row in rows)
        {
            upper = row;
            if (row.Level > level)
                return;

            lower = row;
            if (row.Level == level)
                return;
        }
    }

    /// <summary>A new row for this hero and level, with its <see cref="Config.Cost"/>.</summary>
    public Config GetConfig(int heroId, int upgradeLevel)
    {
        Config config = Interpolate(heroId, upgradeLevel);
        config.Cost = GetCostConfig(heroId, upgradeLevel);
        return config;
    }

    /// <summary>The cost of reaching a level, in a row that all callers share.</summary>
    public CostConfig GetCostConfig(int heroId, int upgradeLevel) =>
        m_costs.GetOrAdd((heroId, upgradeLevel), static (key, table) => table.InterpolateCost(key.HeroId, key.Level), this);

    public int GetVipLevelForSlot(int index) =>
        index < 0 || m_vipLevelForSlot.Count == 0 ? 0 : m_vipLevelForSlot[Math.Min(index, m_vipLevelForSlot.Count - 1)];

    public float GetPercentByLevel(int level) => m_levelToPercent.EvaluateAndTruncate(level);

    /// <summary>The percentages of a level in a shared row without cost, for the arithmetic that must not allocate.</summary>
    internal Config GetPercents(int heroId, int upgradeLevel) =>
        m_percents.GetOrAdd((heroId, upgradeLevel), static (key, table) => table.Interpolate(key.HeroId, key.Level), this);

    private Config Interpolate(int heroId, int upgradeLevel)
    {
        List<Config> rows = m_override.Find(entry => entry.Ids.Contains(heroId))?.Configs ?? m_configs;
        GetRange(rows, upgradeLevel, out Config lower, out Config upper);
        return Config.Lerp(lower, upper, upgradeLevel);
    }

    private CostConfig InterpolateCost(int heroId, int upgradeLevel)
    {
        List<CostConfig> rows = m_overrideCost.Find(entry => entry.Ids.Contains(heroId))?.CostConfigs ?? m_costConfigs;
        GetRange(rows, upgradeLevel, out CostConfig lower, out CostConfig upper);
        return CostConfig.Lerp(lower, upper, upgradeLevel);
    }

    /// <summary>A level held between two rows, and how far from the lower one it lies, 0 to 1.</summary>
    private static (int Level, float Share) Locate(ILevel lower, ILevel upper, int level)
    {
        int held = Math.Min(upper.Level, Math.Max(level, lower.Level));
        return (held, held == lower.Level ? 0 : (float)(held - lower.Level) / (upper.Level - lower.Level));
    }

    /// <summary>Percentages of their own for some heroes.</summary>
    public sealed class OverrideForIds
    {
        [Member(1)] public List<int> Ids = [];
        [Member(2)] public List<Config>? Configs = [new()];
        [Member(3)] public string Name = "";
    }

    /// <summary>Costs of their own for some heroes.</summary>
    public sealed class CostOverrideForIds
    {
        [Member(1)] public List<int> Ids = [];
        [Member(2)] public List<CostConfig> CostConfigs = [new()];
        [Member(3)] public string Name = "";
    }
}
