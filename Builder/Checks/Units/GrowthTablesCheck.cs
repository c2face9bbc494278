/*
 * Reads the rank slots and the upgrade tables from the loaded storages and reports uneven slots
 * and tables whose levels don't climb from 1.
 */
namespace Builder;

/// <summary>Every rank takes equally many steps, and the rows of the upgrade tables ascend from level 1.</summary>
public sealed class GrowthTablesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        HeroStorage.Constants.RankUpgrades[] slots = HeroStorage.Const.AllRankUpgrades;
        // An empty array can't fail on slots[0], since the predicate runs only for a slot that
        // exists.
        if (slots.Length != UnitDataBase.MaxRank || slots.Any(slot => slot.Count == 0 || slot.Count != slots[0].Count))
            build.Error(slots, $"m_rankUpgrades needs {UnitDataBase.MaxRank} slots with equally many steps, at least one");

        foreach (UnitUpgradeData track in new[] { GameParamsStorage.Ships.UpgradeData, GameParamsStorage.Ships.RankUpgradeData })
        {
            IEnumerable<UnitUpgradeData.ILevel>?[] tables =
            [
                track.Configs, track.CostConfigs,
                .. track.Overrides.Select(entry => entry.Configs), .. track.CostOverrides.Select(entry => entry.CostConfigs),
            ];
            // OfType drops tables that are null, so only those that are present are held to the
            // rule.
            foreach (IEnumerable<UnitUpgradeData.ILevel> rows in tables.OfType<IEnumerable<UnitUpgradeData.ILevel>>())
            {
                int[] levels = [.. rows.Select(row => row.Level)];
                // Distinct and Order give the strictly ascending form: [1, 2, 2] and [1, 3, 2]
                // fail, an empty table fails the pattern, and [1, 3] passes, as gaps are allowed.
                if (levels is not [1, ..] || !levels.SequenceEqual(levels.Distinct().Order()))
                    build.Error(rows, $"upgrade rows must ascend by level from 1, not [{string.Join(", ", levels)}]");
            }
        }
    }
}
