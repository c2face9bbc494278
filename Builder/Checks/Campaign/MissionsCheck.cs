/*
 * Tests each mission once as a whole and then each of its descriptions. Faults covers the order of
 * difficulties, the name and the references to scene, dialogs and hint, while WaveFaults,
 * StarFaults and RewardFaults each look at a part of one description. These methods only yield
 * texts; Run reports them and puts the difficulty in front of those that belong to a description.
 */
namespace Builder;

/// <summary>A mission can be shown, fought, judged and paid on all three difficulties.</summary>
public sealed class MissionsCheck : IContentCheck
{
    private const string SCENES = "data/battle_scene_data";
    private const int MAX_WAVES = 3;
    private const int MAX_SHIPS = 4;

    public void Run(ContentBuild build)
    {
        // Stays null if the scene table isn't among the known data, and Faults then skips the test
        // of scene ids.
        IStorageBase? scenes =
            DesignData.TypesByPath.ContainsKey(SCENES)
                ? DataLoader.LoadAsset(BundleType.GameData, SCENES + ".asset") as IStorageBase : null;
        foreach (MissionData mission in MissionStorage.Instance.Items)
        {
            foreach (string fault in Faults(mission, scenes))
                build.Error(mission, fault);
            foreach (MissionDescription description in mission.Descriptions)
            {
                string[] faults =
                    [.. WaveFaults(description), .. StarFaults(description.StarsCondition), .. RewardFaults(description.Reward)];
                foreach (string fault in faults)
                    build.Error(mission, $"{description.Difficulty}: {fault}");
            }
        }
    }

    private static IEnumerable<string> Faults(MissionData mission, IStorageBase? scenes)
    {
        // Compares number and order at once, so a missing, doubled or swapped difficulty fails.
        if (!mission.Descriptions.Select(description => description.Difficulty).SequenceEqual(MissionData.Difficulties))
            yield return "m_descriptions must be Normal, Hard and Veteran, in this order";
        if (mission.Name == "")
            yield return "the mission has no name";
        // An id of -1 means that none is set, here as for the dialogs and the hint below. If
        // scenes is null, the comparison with false doesn't hold, and nothing is reported.
        if (mission.BattleSceneId != -1 && scenes?.Contains(mission.BattleSceneId) == false)
            yield return $"there is no battle scene {mission.BattleSceneId}";
        foreach (int id in new[] { mission.DialogOnBriefing, mission.DialogOnVictory }.Where(id => id != -1 && !DialogData.Exist(id)))
            yield return $"there is no dialog {id}";
        if (mission.HintId != -1 && !HintData.Exist(mission.HintId))
            yield return $"there is no hint {mission.HintId}";
    }

    private static IEnumerable<string> WaveFaults(MissionDescription description)
    {
        if (description.Armies.Count is < 1 or > MAX_WAVES)
            yield return $"{description.Armies.Count} waves; a mission has 1 to {MAX_WAVES}";

        foreach (ArmyInfo wave in description.Armies)
        {
            // An id of -1 is an empty place and doesn't count: 5, -1, 7 is a wave of 2 ships, and
            // -1 alone is a wave of 0, which is reported.
            List<int> ids = [.. wave.Units.Select(unit => unit.Id).Where(id => id != -1)];
            if (ids.Count is < 1 or > MAX_SHIPS)
                yield return $"a wave of {ids.Count} ships; a wave has 1 to {MAX_SHIPS}";
            foreach (int id in ids.Where(id => !UnitDataBase.Exist(id)))
                yield return $"there is no unit {id}";
        }
    }

    private static IEnumerable<string> StarFaults(StarsConditionData stars)
    {
        // Each condition needs its type, so the two counts must agree; one message serves this and
        // the upper limit.
        if (stars.Conditions.Count > StarsConditionData.MAX_STARS || stars.Conditions.Count != stars.Types.Count)
            yield return $"at most {StarsConditionData.MAX_STARS} star conditions, each with its entry in m_conditionTypes";
        if (stars.Conditions.Any(star => star is ShipNameConditionState))
            yield return "a star by ship name can be won in one language only";
        if (stars.Conditions.Any(star => star is UseShipTypeConditionState { Role: null } or DontUseShipTypeConditionState { Role: null }))
            yield return "m_roleIdx lies outside the roles";
    }

    private static IEnumerable<string> RewardFaults(MissionRewardData reward)
    {
        ItemBundleData[] bundles =
            [reward.Items, reward.RaidItems, reward.TrophyItems, reward.FirstTimeTrophyItems, reward.FirstTimeNotRadarTrophies];
        // A missing item is reported once for each drop that names it, even within one bundle.
        return bundles.SelectMany(bundle => bundle.Items)
            .Where(drop => !ItemData.Exist(drop.ItemId)).Select(drop => $"there is no item {drop.ItemId}");
    }
}
