namespace Builder;

/// <summary>Bot fleets of any power need ships to choose from, and the weakest can only be of rank 1.</summary>
public sealed class MatchmakingCheck : IContentCheck
{
    private const int NEEDED = 8;

    public void Run(ContentBuild build)
    {
        IReadOnlyList<HeroData> heroes = HeroStorage.Instance.Items;
        int ready = heroes.Count(hero => hero is { MatchmackingReady: true, Rank: 1 });
        if (ready < Math.Min(NEEDED, heroes.Count))
            build.Error(heroes[0], $"only {ready} heroes of rank 1 have m_matchmakingReady; bot fleets need {NEEDED}");
    }
}
