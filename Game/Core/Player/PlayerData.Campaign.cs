// Shell: the other questions about campaign progress.
namespace Game.Core;

public sealed partial class PlayerData
{
    [Member(5), Key("missions")] public Dictionary<int, MissionStats> MissionStatsById { get; set; } = [];

    /// <summary>Makes an empty entry for a mission never played.</summary>
    public MissionStats GetMissionStats(int missionId) =>
        MissionStatsById.TryGetValue(missionId, out var stats) ? stats : MissionStatsById[missionId] = new();

    public bool IsMissionComplete(MissionData? mission, MissionDifficulty difficulty) =>
        mission != null && GetMissionStats(mission.Id).GetStats(difficulty).CompleteTimes > 0;
}
