namespace Builder;

/// <summary>
/// Between drawn fleets no ship decides the battle. Displayed power ignores base values, so opponents are matched blindly,
/// and a ship that is too strong or too weak would make every match-up a lie.
/// </summary>
public sealed class BalanceCheck : IContentCheck
{
    private const double LEAST_SHARE = 0.4, MOST_SHARE = 0.6;

    public bool IsSlow => true;

    /// <summary>With 2,000 the measured shares are within four points of the true ones.</summary>
    public int Battles { get; init; } = 2000;

    public void Run(ContentBuild build)
    {
        // Broken tables are reported by other checks, and can't fight.
        if (build.Report.errorCount > 0 || !HeroStorage.Instance.Items.Any(hero => hero.MatchmackingReady))
            return;

        var sheet = new BalanceSheet();
        for (int seed = 1; seed <= Battles; seed++)
        {
            SeededRandom.SeedAll(seed);
            sheet.Play(BattleSetup.Parse());
        }

        foreach ((int id, double share) in sheet.WinShares.Where(ship => ship.Share is < LEAST_SHARE or > MOST_SHARE))
            build.Error(HeroData.Get(id)!, $"its side wins {share:P0} of the battles between drawn fleets, not {LEAST_SHARE:P0} to {MOST_SHARE:P0}");
    }
}
