namespace Builder;

/// <summary>Each episode is one tree, each mission stands in one place, and main missions come first among siblings.</summary>
public sealed class MissionTreesCheck : IContentCheck
{
    // A main mission whose id the code fixes.
    private const int NEWCOMER_MISSION = 3569;

    public void Run(ContentBuild build)
    {
        var seen = new HashSet<int>();
        foreach (EpisodeData episode in EpisodeStorage.Instance.Items)
        {
            if (episode.MainMissionCount == 0 || episode.DroppedBranches > 0)
                build.Error(episode, "m_root needs exactly one child, and no mission twice below it");

            foreach (int id in episode.MainMissions.Concat(episode.SideMissions))
            {
                if (!seen.Add(id))
                    build.Error(episode, $"mission {id} stands in another episode too");
                else if (MissionData.Get(id)?.EpisodeId != episode.Id)
                    build.Error(episode, $"there is no mission {id} with m_episodeId {episode.Id}");
            }

            foreach (int id in episode.MainMissions.Where(HasSideId))
                build.Error(episode, $"side mission {id} is a first child and so continues the main chain");
        }
    }

    private static bool HasSideId(int id) => id % 1000 > 500 && id != NEWCOMER_MISSION;
}
