namespace Game.Data;

/// <summary>A player's stars in an episode. Asking creates empty statistics for missions never played.</summary>
public static class EpisodeDataExtension
{
    /// <summary>The stars of the main missions on all three difficulties.</summary>
    public static int GetNumberOfStarsForMainMissions(
        this EpisodeData episode, PlayerData playerData, out int normalStars, out int hardStars, out int veteranStars)
    {
        normalStars = episode.GetNumberOfStarsForMainMissions(playerData, MissionDifficulty.Normal);
        hardStars = episode.GetNumberOfStarsForMainMissions(playerData, MissionDifficulty.Hard);
        veteranStars = episode.GetNumberOfStarsForMainMissions(playerData, MissionDifficulty.Veteran);
        return normalStars + hardStars + veteranStars;
    }

    public static int GetNumberOfStarsForMainMissions(this EpisodeData episode, PlayerData playerData, MissionDifficulty difficulty) =>
        episode.MainMissions.Sum(id => playerData.GetMissionStats(id).GetStats(difficulty).Stars);

    /// <summary>A side mission counts as one star, however well it was won.</summary>
    public static int GetNumberOfStarsForSideMissions(this EpisodeData episode, PlayerData playerData) =>
        episode.SideMissions.Count(id => playerData.IsMissionComplete(MissionData.Get(id), MissionDifficulty.Normal));
}
