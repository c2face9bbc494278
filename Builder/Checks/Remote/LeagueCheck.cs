/*
 * Walks each list of leagues in its stored order and compares where one league ends with where the
 * next begins. Run turns the leagues of arena, crusade and titan into plain ranges for CheckChain,
 * and tests the royal and grand arena leagues only for presence.
 */
namespace Builder;

/// <summary>The leagues of arena and crusade cover every power from 0, and those of the titan every level from its first.</summary>
public sealed class LeagueCheck : IContentCheck
{
    private const int TITAN_LEVEL = 18;

    public void Run(ContentBuild build)
    {
        CheckChain(build, "power", 0, ArenaConfig.Current.Leagues.Select(league => (league, league.MinPower, league.MaxPower)));
        foreach (CrusadeConfig crusade in GeneralData.Current.Crusade.Configs)
            CheckChain(build, "power", 0, crusade.Leagues.Select(league => (league, league.MinPower, league.MaxPower)));

        List<TitanLeagueInfo> titans = TitanConfig.Current.TitanLeaguesInfo;
        // Titan leagues include their MaxLevel, so 1 is added to get the start of the next: after
        // 18 to 24 the next must begin at 25.
        CheckChain(build, "level", TITAN_LEVEL, titans.Select(league => (league, (float)league.MinLevel, league.MaxLevel + 1f)));

        if (ArenaConfig.Current.GetRoyalLeague() == null)
            build.Error(ArenaConfig.Current, "the arena needs a royal league");
        if (GeneralData.Current.GrandArenaConfig.Leagues.Count == 0)
            build.Error(GeneralData.Current.GrandArenaConfig, "the grand arena needs leagues");
    }

    private static void CheckChain<T>(ContentBuild build, string unit, float start, IEnumerable<(T League, float Min, float Max)> leagues)
        where T : class
    {
        float end = start;
        foreach ((T league, float min, float max) in leagues)
        {
            if (min != end)
                build.Error(league, $"the leagues leave a gap or overlap: this one begins at {unit} {min}, not {end}");
            // Going on from this league's own end, even after a fault, keeps one gap from being
            // reported again at every later league.
            end = max;
        }
    }
}
