namespace Game.Core;

public sealed partial class PlayerData
{
    /// <summary>Moves the star map to the next normal mission; with all of them won, to the next hard or veteran one.</summary>
    public void GoToRecommendedMission()
    {
        TryAndGetRecommendedMissions(out MissionData? normal, out MissionData? hard, out MissionData? veteran, out _);
        MissionData? final = OrderedEpisodes.LastOrDefault() is { } last ? last.GetMainMission(last.MainMissionCount - 1) : null;
        foreach ((MissionDifficulty difficulty, MissionData? mission) in
            new[] { (MissionDifficulty.Normal, normal), (MissionDifficulty.Hard, hard), (MissionDifficulty.Veteran, veteran) })
        {
            if (mission == null)
                return;
            if (difficulty != MissionDifficulty.Veteran && mission == final && IsMissionComplete(mission, difficulty))
                continue;

            EpisodeMap.TeleportToMission(mission, null);
            LastCampaignDiff = difficulty;
            return;
        }
    }

    private static void ShowMailPopUps() => ModalWindowManager.Instance.ProcessMailPopups();
}
