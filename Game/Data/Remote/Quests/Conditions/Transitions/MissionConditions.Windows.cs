/*
 * Leads the player from a mission quest to the campaign map or to a mission's briefing. The
 * conditions choose a target from their own fields and the player's progress, then pass it on
 * through EpisodeMap, GameStateTransitionTask or a pushed window. Where no suitable mission is
 * found, some of them leave the player where they are. The conditions for pirates and loot share
 * MapThings, which looks for an episode by the name of a counter.
 */
namespace Game.Data;

public sealed partial class CompleteMissionCondition
{
    public override void StartTransition()
    {
        if (IsRaid)
        {
            OpenLatestRaid();
            return;
        }

        // Both static values are set before the state starts, so that they are in place when the
        // map opens. An unknown mission id sets the episode to null.
        EpisodeMap.EpisodeToLoad = MissionData.Get(MissionId)?.Episode;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
    }

    /// <summary>
    /// Lists each pair of mission and difficulty with full stars and opens the briefing of the
    /// last. The order is that of MissionStatsById, then of Difficulties: if the last mission has
    /// full stars on two difficulties, the later of the two is taken.
    /// </summary>
    private static void OpenLatestRaid()
    {
        (MissionData Mission, MissionDifficulty Difficulty)[] raids =
        [
            .. from entry in PlayerData.Current.MissionStatsById
               let mission = MissionData.Get(entry.Key)
               where mission != null
               from difficulty in MissionData.Difficulties
               where entry.Value.GetStats(difficulty).Stars >= MissionStats.s_maxStars
               select (mission, difficulty),
        ];
        // With no full-star result the list is empty, the pattern fails and no window opens.
        if (raids is not [.., var latest])
            return;

        var context = CampaignBriefingWindow.Context.CreateMission(latest.Mission);
        context.MissionDifficulty = latest.Difficulty;
        Push<CampaignBriefingWindow>(window => window.CurrentContext = context);
    }
}

public sealed partial class CompleteAnyMissionCondition
{
    public override void StartTransition()
    {
        PlayerData player = PlayerData.Current;
        player.TryAndGetRecommendedMissions(
            out MissionData? normal, out MissionData? hard, out MissionData? veteran, out MissionData? side);
        // Side missions ignore the difficulty settings.
        if (MissionType == MissionType.Side)
        {
            if (side != null)
                EpisodeMap.TeleportToMission(side, null);
            return;
        }

        // AnyDifficulty overrides Difficulty and means Normal here.
        MissionDifficulty difficulty = AnyDifficulty ? MissionDifficulty.Normal : Difficulty;
        MissionData? mission = difficulty switch
        {
            MissionDifficulty.Normal => normal,
            MissionDifficulty.Hard => hard,
            _ => veteran,
        };
        if (mission == null)
            return;

        EpisodeMap.TeleportToMission(mission, null);
        // Reached only when a mission was found, so a failed search keeps the player's last
        // difficulty.
        player.LastCampaignDiff = difficulty;
    }
}

public sealed partial class CollectStarsInMissionsCondition
{
    public override void StartTransition() => PlayerData.Current.GoToRecommendedMission();
}

public sealed partial class PirateKilledCondition
{
    public override void StartTransition() => MapThings.GoTo("icon_map_pirate", EpisodeMap.TransitionTypes.PiratesTransition);
}

public sealed partial class CollectCampaignMapLootCondition
{
    public override void StartTransition() => MapThings.GoTo(SpaceObjectTravelHandler.PICKUP, EpisodeMap.TransitionTypes.LootTransition);
}

internal static class MapThings
{
    /// <summary>Opens the map of an episode that has one of these left, and else the current one.</summary>
    public static void GoTo(string counterName, EpisodeMap.TransitionTypes transition)
    {
        // The given transition is used only when an episode was found; the fallback plays none.
        if (SpaceObjectTravelHandler.GetEpisodeWithActiveCounter(counterName) is { } episode)
            GameStateTransitionTask.StartCampaingAt(episode, transition);
        else
            GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
    }
}
