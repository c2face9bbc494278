namespace Game.Data;

/// <summary>The mines of the star map.</summary>
public sealed class MinesData
{
    [Member(1), Key("confs")] public List<Mine> Configs { get; set; } = [];
    [Member(2), Key("max_id")] public int MaxId { get; set; }

    /// <summary>The episode's own mine, else the one for all others.</summary>
    public Mine? GetConfigByEpisodeNumber(int episodeNumber)
    {
        List<Mine> used = Configs.FindAll(mine => mine.EpisodeNumber >= 0);
        return used.Find(mine => mine.EpisodeNumber == episodeNumber) ?? used.Find(mine => mine.EpisodeNumber == 0);
    }
}
