namespace Builder;

/// <summary>The leagues of arena and crusade cover every power from 0, those of the grand arena every place, and those of the titan every level.</summary>
public sealed class LeagueCheck : IContentCheck
{
    private const int TITAN_LEVEL = 18;

    public void Run(ContentBuild build)
    {
        CheckChain(build, ArenaConfig.Current.Leagues, 0, league => league.MinPower, league => league.MaxPower, "the arena's leagues", "power");
        foreach (CrusadeConfig crusade in GeneralData.Current.Crusade.Configs)
            CheckChain(build, crusade.Leagues, 0, league => league.MinPower, league => league.MaxPower, "the crusade's leagues", "power");
        CheckChain(build, TitanConfig.Current.TitanLeaguesInfo, TITAN_LEVEL, league => league.MinLevel, league => league.MaxLevel + 1, "the titan's leagues", "level");

        if (ArenaConfig.Current.GetRoyalLeague() == null)
            build.Error(ArenaConfig.Current, "the arena needs a royal league");
        if (GeneralData.Current.GrandArenaConfig.Leagues.Count == 0)
            build.Error(GeneralData.Current.GrandArenaConfig, "the grand arena needs leagues");
    }

    private static void CheckChain<T>(ContentBuild build, List<T> leagues, float start, Func<T, float> getMin, Func<T, float> getMax, string what, string unit)
        where T : class
    {
        float end = start;
        foreach (T league in leagues)
        {
            if (getMin(league) != end)
                build.Error(league, $"{what} leave a gap or overlap: this one begins at {unit} {getMin(league)}, not {end}");
            end = getMax(league);
        }
    }
}
