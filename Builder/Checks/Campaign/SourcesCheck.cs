namespace Builder;

/// <summary>
/// Each piece of equipment comes from a mission or a recipe, the last grade also from chests, and each ship's blueprints from a Hard
/// mission.
/// </summary>
public sealed class SourcesCheck : IContentCheck
{
    private const int LAST_GRADE = 5;

    /// <summary>Its blueprints are the prize of the last boss, on Veteran.</summary>
    private const int FLAGSHIP = 19051;

    public void Run(ContentBuild build)
    {
        ILookup<MissionDifficulty, int> drops = MissionStorage.Instance.Items.SelectMany(mission => mission.Descriptions)
            .SelectMany(description => description.Reward.TrophyItems.Items, (description, drop) => (description.Difficulty, drop.ItemId))
            .ToLookup(drop => drop.Difficulty, drop => drop.ItemId);
        if (drops.Count == 0)
            return;

        HashSet<int> dropped = [.. drops.SelectMany(items => items)], hard = [.. drops[MissionDifficulty.Hard]];
        HashSet<int> inChests = [.. ItemBundleStorage.Instance.Items.SelectMany(bundle => bundle.Items).Select(drop => drop.ItemId)];
        foreach (EquipmentData item in EquipmentStorage.Instance.Items)
        {
            if (!dropped.Contains(item.Id) && !Craft.IsCraftable(item.Id) && (item.Rank < LAST_GRADE || !inChests.Contains(item.Id)))
                build.Error(item, $"no mission drops item {item.Id}, and no recipe makes it");
        }

        foreach (
            HeroData ship in HeroStorage.Instance.Items.Where(ship => BlueprintsAreCollected(ship) && !hard.Contains(ship.BlueprintId)))
            build.Error(ship, $"no Hard mission drops the blueprints of ship {ship.Id}");
    }

    private static bool BlueprintsAreCollected(HeroData ship) => ship.Id != FLAGSHIP && ItemData.Exist(ship.BlueprintId);
}
