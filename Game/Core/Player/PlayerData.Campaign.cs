/*
 * Answers what the player has won, what is open and what to play next, all from the statistics
 * kept for each mission. Whether a mission is open is worked out anew from earlier wins at each
 * call and is not stored; the episode checks and the recommendations build on that.
 * OnMissionComplete enters victories under the same rules. The recent blueprint draws are kept
 * apart from this, as bits of one number.
 */
namespace Game.Core;

// The player's way through the campaign. Asking about a mission makes its entry in the record.
public sealed partial class PlayerData
{
    /// <summary>
    /// One bit for each draw in the 64 bits of BlueprintDropCounter. The count shifts left by 64
    /// less the draws wanted, to push out older bits. For 0 draws that would be a shift by 64,
    /// which C# treats as 0 and so counts every bit; hence the separate case.
    /// </summary>
    private const int BLUEPRINT_HISTORY_LENGTH = 64;

    [Member(5), Key("missions")] public Dictionary<int, MissionStats> MissionStatsById { get; set; } = [];

    private static IEnumerable<EpisodeData> OrderedEpisodes => EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>();

    /// <summary>Both positions count from 0.</summary>
    public static MissionData? GetMission(int episodeIndex, int missionIndex) =>
        OrderedEpisodes.ElementAtOrDefault(episodeIndex)?.GetMainMission(missionIndex);

    public MissionStats GetMissionStats(MissionData mission) => GetMissionStats(mission.Id);

    /// <summary>
    /// Can add to MissionStatsById even when called only to read, so don't call it, or the checks
    /// that use it, while enumerating that dictionary.
    /// </summary>
    public MissionStats GetMissionStats(int missionId)
    {
        if (MissionStatsById.TryGetValue(missionId, out MissionStats? stats))
            return stats;

        stats = MissionStatsById[missionId] = new MissionStats();
        stats.RestoreRetries();
        return stats;
    }

    public bool IsMissionComplete(MissionData? mission, MissionDifficulty difficulty) =>
        mission != null && GetMissionStats(mission).GetStats(difficulty).CompleteTimes > 0;

    public int GetMissionStars(MissionData? mission, MissionDifficulty difficulty) =>
        mission == null ? 0 : GetMissionStats(mission).GetStats(difficulty).Stars;

    /// <summary>Won on every lower difficulty, and the mission before it on this one.</summary>
    public bool IsMissionUnlocked(MissionData? mission, MissionDifficulty difficulty) =>
        mission != null
            && MissionData.Difficulties.TakeWhile(lower => lower != difficulty).All(lower => IsMissionComplete(mission, lower)) &&
        (MissionStorage.Instance.GetPrev(mission) is not { } previous || IsMissionComplete(previous, difficulty));

    /// <summary>Unlocked, and the player has the level that it asks for.</summary>
    public bool IsMissionUnlockedAndAvailable(MissionData? mission, MissionDifficulty difficulty) =>
        Current.Level >= mission?.GetDescription(difficulty).MinPlayerLevel && IsMissionUnlocked(mission, difficulty);

    /// <summary>
    /// An episode is as open as its first main mission; an unknown episode gives a null mission and
    /// so counts as locked.
    /// </summary>
    public bool IsEpisodeUnlocked(EpisodeData? episode, MissionDifficulty difficulty) =>
        IsMissionUnlocked(episode?.GetMainMission(0), difficulty);

    public bool IsEpisodeUnlocked(int episodeId, MissionDifficulty difficulty) => IsEpisodeUnlocked(EpisodeData.Get(episodeId), difficulty);

    /// <summary>Its last main mission is won, and with that all before it.</summary>
    public bool IsEpisodeWon(int episodeId, MissionDifficulty difficulty) =>
        EpisodeData.Get(episodeId) is { } episode && IsMissionComplete(episode.GetMainMission(episode.MainMissionCount - 1), difficulty);

    public int GetEpisodeStarsForMainMission(int episodeId, MissionDifficulty difficulty) =>
        OrderedEpisodes.FirstOrDefault(episode => episode.Id == episodeId)?.GetNumberOfStarsForMainMissions(this, difficulty) ?? 0;

    /// <summary>
    /// The first episode counts as reached even when locked, so -1 comes only when there are no
    /// episodes.
    /// </summary>
    public int GetLastUnlockedEpisodeId() => GetReachedEpisodes(MissionDifficulty.Normal).LastOrDefault()?.Id ?? -1;

    /// <summary>The last main mission won, as episode number × 100 + mission number; 0 before the first.</summary>
    public int GetLastMissionEMM(MissionDifficulty difficulty)
    {
        List<EpisodeData> reached = GetReachedEpisodes(difficulty);
        // Counts wins from the start of the latest reached episode and stops at the first mission
        // not won.
        int won = reached.LastOrDefault()?.MainMissions.TakeWhile(id => IsMissionComplete(MissionData.Get(id), difficulty)).Count() ?? 0;
        // With three episodes reached and two missions won in the third, this gives 302. With none
        // won there, the line below falls back to the end of the second: 210 if it has 10 main
        // missions. With a single episode reached it gives 0.
        if (won > 0)
            return reached.Count * 100 + won;
        return reached is [.., var before, _] ? (reached.Count - 1) * 100 + before.MainMissionCount : 0;
    }

    /// <summary>Records a victory, unless the mission is locked.</summary>
    public void OnMissionComplete(MissionData mission, MissionDifficulty difficulty, int stars)
    {
        if (!IsMissionUnlocked(mission, difficulty))
            return;

        // Has to come before the victory is recorded, while a first win can still be told from a
        // repeat. Replaying an earlier mission thus doesn't set the index back.
        if (difficulty == MissionDifficulty.Normal && mission.IsMain && !IsMissionComplete(mission, difficulty))
            CurrentMainMissionIndex = mission.GetGlobalMainNumber() + 1;
        GetMissionStats(mission).GetStats(difficulty).OnComplete(stars);
    }

    /// <summary>For each difficulty the recommendation of the latest episode that has one, and the earliest open side mission.</summary>
    public void TryAndGetRecommendedMissions(out MissionData? normal, out MissionData? hard, out MissionData? veteran,
        out MissionData? side)
    {
        // Searches from the last episode backwards; locked episodes have no open mission, give
        // null and are passed over.
        MissionData? Latest(MissionDifficulty difficulty) =>
            OrderedEpisodes.Reverse().Select(episode => Recommend(episode, difficulty)).FirstOrDefault(mission => mission != null);

        normal = Latest(MissionDifficulty.Normal);
        hard = Latest(MissionDifficulty.Hard);
        veteran = Latest(MissionDifficulty.Veteran);
        side = OrderedEpisodes.Select(RecommendSide).FirstOrDefault(mission => mission != null);
    }

    public void TryAndGetRecommendedMissions(
        EpisodeData episode, out MissionData? normal, out MissionData? hard, out MissionData? veteran, out MissionData? side)
    {
        normal = Recommend(episode, MissionDifficulty.Normal);
        hard = Recommend(episode, MissionDifficulty.Hard);
        veteran = Recommend(episode, MissionDifficulty.Veteran);
        side = RecommendSide(episode);
    }

    /// <summary>How many of the latest trophy draws gave a blueprint.</summary>
    public int GetBlueprintDropCount() => Math.Min(MissionStorage.Const.BlueprintDropStep, BLUEPRINT_HISTORY_LENGTH) is var draws and > 0
        ? (int)ulong.PopCount(BlueprintDropCounter << (BLUEPRINT_HISTORY_LENGTH - draws))
        : 0;

    /// <summary>
    /// The newest draw is the lowest bit, and the oldest drops out after 64. Draws of yes, no, yes
    /// give binary 101; counting the latest two sees 01, so 1.
    /// </summary>
    public void AddBlueprintDrop(bool dropped) => BlueprintDropCounter = BlueprintDropCounter << 1 | (dropped ? 1u : 0);

    /// <summary>The first episode, and those after it up to the first that is locked.</summary>
    private List<EpisodeData> GetReachedEpisodes(MissionDifficulty difficulty) =>
        [.. OrderedEpisodes.TakeWhile((episode, index) => index == 0 || IsEpisodeUnlocked(episode, difficulty))];

    private MissionData? Recommend(EpisodeData episode, MissionDifficulty difficulty)
    {
        // An id without a mission drops out here, since comparing the level with null is false.
        List<MissionData?> open =
            [.. episode.MainMissions.Select(MissionData.Get).Where(mission => IsMissionUnlockedAndAvailable(mission, difficulty))];
        // Missions without stars come first, then those below the maximum, then the last open one.
        // If the maximum is 3, stars of 3, 2, 0 pick the third mission, and 3, 2, 3 the second.
        // Null means that none is open.
        return open.Find(mission => GetMissionStars(mission, difficulty) == 0) ??
            open.Find(mission => GetMissionStars(mission, difficulty) < MissionStats.s_maxStars) ??
            open.LastOrDefault();
    }

    private MissionData? RecommendSide(EpisodeData episode) => episode.SideMissions.Select(MissionData.Get).FirstOrDefault(mission =>
        IsMissionUnlockedAndAvailable(mission, MissionDifficulty.Normal) && !IsMissionComplete(mission, MissionDifficulty.Normal));
}
