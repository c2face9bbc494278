// Shell: daily tries, losses and the time of the first victory.
namespace Game.Modes;

/// <summary>What the player has achieved in one mission.</summary>
public sealed class MissionStats
{
    [Member(1), Key("Stats")] private MissionStatsData[] m_stats = [new(), new(), new()];

    public MissionStatsData GetStats(MissionDifficulty difficulty) => m_stats[(int)difficulty];

    /// <summary>The same for one difficulty.</summary>
    public sealed class MissionStatsData
    {
        [Member(1), Key("CompleteTimes")] public int CompleteTimes { get; set; }
        [Member(2), Key("Stars")] public int Stars { get; set; }
    }
}
