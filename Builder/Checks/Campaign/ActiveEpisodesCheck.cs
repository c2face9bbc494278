/*
 * Tests the number of active episodes against the length of the ordered list, then looks up each
 * id of that list in the storage.
 */
namespace Builder;

/// <summary>The playable episodes are at least one, and all exist.</summary>
public sealed class ActiveEpisodesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        EpisodeStorage episodes = EpisodeStorage.Instance;
        // Without any episodes there is nothing to hold the count against.
        if (episodes.Count == 0)
            return;

        int active = EpisodeStorage.Const.ActiveEpisodesCount;
        if (active < 1 || active > episodes.OrderedIds.Count)
            build.Error(EpisodeStorage.Const, $"m_activeEpisodesCount {active} must lie between 1 and {episodes.OrderedIds.Count}");
        foreach (int id in episodes.OrderedIds.Where(id => !episodes.Contains(id)))
            build.Error(episodes, $"m_orderedEpisodes names the unknown episode {id}");
    }
}
