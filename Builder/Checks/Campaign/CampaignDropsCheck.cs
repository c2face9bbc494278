namespace Builder;

/// <summary>Hard missions drop blueprints, first victories pay no closed bundle, and the first episode is long enough.</summary>
public sealed class CampaignDropsCheck : IContentCheck
{
    // The tutorials begin after its missions, the last of them after the ninth.
    private const int FIRST_EPISODE_MISSIONS = 9;

    public void Run(ContentBuild build)
    {
        if (EpisodeStorage.Instance.OrderedItems is [{ MainMissionCount: < FIRST_EPISODE_MISSIONS } first, ..])
            build.Error(first, $"the first episode needs {FIRST_EPISODE_MISSIONS} main missions or more");

        foreach (MissionData mission in MissionStorage.Instance.Items)
        {
            foreach (MissionDescription description in mission.Descriptions)
            {
                MissionRewardData reward = description.Reward;
                if (description.Difficulty == MissionDifficulty.Hard && !DropsBlueprints(reward.TrophyItems))
                    build.Error(mission, $"mission {mission.Id}, Hard: the trophies must be a Weight bundle with blueprints");
                if (reward.FirstTimeNotRadarTrophies.Items.Exists(drop => drop.ItemData is ItemBundleData))
                    build.Error(mission,
                        $"mission {mission.Id}, {description.Difficulty}: a bundle among the first-win extras is never opened");
            }
        }
    }

    private static bool DropsBlueprints(ItemBundleData trophies) =>
        trophies.DropType == ItemDropType.Weight && trophies.Items.Exists(drop => drop is { Chance: > 0, ItemData.IsBlueprint: true });
}
