namespace Game.Data;

/// <summary>The episodes, and the order in which the campaign visits them.</summary>
[StoragePath("data/episode_data")]
public sealed class EpisodeStorage : StorageBase<EpisodeData>
{
    [Member(1)] private Constants m_constants = new();
    [Member(2)] private List<int> m_orderedEpisodes = [];

    private List<EpisodeData?> m_orderedEpisodesData = [];

    public static EpisodeStorage Instance => (EpisodeStorage)GetInstance<EpisodeStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Episodes;
    public IReadOnlyList<int> OrderedIds => m_orderedEpisodes;

    /// <summary>The playable episodes in order; null where an id names no record.</summary>
    public IReadOnlyList<EpisodeData?> OrderedItems => m_orderedEpisodesData;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>The 1-based place in the whole order, playable or not; -1 for an episode outside it.</summary>
    public int GetNumber(EpisodeData episode) => m_orderedEpisodes.IndexOf(episode.Id) is var index and >= 0 ? index + 1 : -1;

    public EpisodeData? GetNext(EpisodeData? episode) => GetNeighbour(episode, 1);

    public EpisodeData? GetPrev(EpisodeData? episode) => GetNeighbour(episode, -1);

    protected override void OnEnable()
    {
        base.OnEnable();
        m_orderedEpisodesData = [.. m_orderedEpisodes.Take(m_constants.ActiveEpisodesCount).Select(Get)];
    }

    private EpisodeData? GetNeighbour(EpisodeData? episode, int step) =>
        episode != null && GetNumber(episode) is var number and > 0 ? m_orderedEpisodesData.ElementAtOrDefault(number - 1 + step) : null;

    /// <summary>How far the campaign reaches.</summary>
    public sealed class Constants : IStorageConstants
    {
        [Member(1)] private int m_activeEpisodesCount = 4;

        public int ActiveEpisodesCount => m_activeEpisodesCount;
    }
}
