/*
 * Compares the number of price entries with the highest level, for each crew rank in use and for
 * the destroyer and its ships, and reports lists that are too short or crew times that aren't
 * positive.
 */
namespace Builder;

/// <summary>Crew and destroyer have a price for leaving every level below the highest, from 0.</summary>
public sealed class LevelCostsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        CrewStorage.Constants crew = CrewStorage.Const;
        foreach (int rank in CrewStorage.Instance.Items.Select(member => member.Rank).Distinct())
        {
            // A rank without a config counts as having 0 entries, so the count check reports it
            // and the time check has nothing to test.
            IReadOnlyList<CrewStorage.Constants.CostConfig> costs = crew.GetRankConfig(rank)?.CostConfigs ?? [];
            CheckCount(build, crew, $"m_costConfigs of crew rank {rank}", costs.Count, crew.MaxLevel);
            if (costs.Any(cost => cost.Time <= 0))
                build.Error(crew, $"every m_time of crew rank {rank} must be above 0");
        }

        if (DestroyerStorage.Instance.Count == 0)
            return;

        DestroyerUpgradeData own = GameParamsStorage.Destroyer.DestroyerUpgradeData;
        DestroyerShipsUpgradeData fleet = GameParamsStorage.Destroyer.DestroyerShipsUpgradeData;
        CheckCount(build, own, "m_costs of the destroyer", own.Costs.Count, own.MaxLevel);
        CheckCount(build, fleet, "m_costs of the destroyer's ships", fleet.Costs.Count, fleet.MaxLevel);
    }

    private static void CheckCount(ContentBuild build, object owner, string what, int count, int maxLevel)
    {
        // With a highest level of 10, entries 0 to 9 pay for leaving levels 0 to 9. Further
        // entries are accepted.
        if (count < maxLevel)
            build.Error(owner, $"{what} has {count} entries; levels 0 to {maxLevel - 1} need {maxLevel}");
    }
}
