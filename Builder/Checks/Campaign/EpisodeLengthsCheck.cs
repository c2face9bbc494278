/*
 * Compares the number of main and side missions in each episode with a fixed plan and reports a
 * difference in either.
 */
namespace Builder;

/// <summary>Each episode of the campaign is as long as it was planned, so that no mission gets lost unnoticed.</summary>
public sealed class EpisodeLengthsCheck : IContentCheck
{
    /// <summary>
    /// Keyed by episode id; change it together with the missions when an episode is meant to grow
    /// or shrink.
    /// </summary>
    private static readonly Dictionary<int, (int Main, int Side)> s_lengths = new()
    {
        [1001] = (10, 3),
        [1002] = (12, 4),
        [1003] = (14, 5),
        [1004] = (14, 5),
        [1005] = (16, 6),
        [1006] = (16, 6),
        [1007] = (18, 7),
        [1008] = (20, 8),
    };

    public void Run(ContentBuild build)
    {
        foreach (EpisodeData episode in EpisodeStorage.Instance.Items)
        {
            int main = episode.MainMissions.Count;
            int side = episode.SideMissions.Count;
            // An episode without a plan passes. Episode 1001 with 11 main and 3 side missions is
            // reported.
            if (s_lengths.TryGetValue(episode.Id, out (int Main, int Side) planned) && planned != (main, side))
                build.Error(episode, $"{main} main and {side} side missions; {nameof(EpisodeLengthsCheck)} plans {planned.Main} and " +
                    $"{planned.Side}. Conditions with lastMission count main missions: add 1 to their numbers behind a new one");
        }
    }
}
