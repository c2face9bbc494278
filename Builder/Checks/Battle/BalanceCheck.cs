using System.Security.Cryptography;

namespace Builder;

/// <summary>
/// Between drawn fleets no ship decides the battle. Displayed power ignores base values, so opponents are matched blindly,
/// and a ship that is too strong or too weak would make every match-up a lie. Within that a rare ship is worth collecting: her side wins
/// more often than those of the ships with which everybody begins.
/// </summary>
public sealed class BalanceCheck : IContentCheck
{
    private const double LEAST_SHARE = 0.4, MOST_SHARE = 0.6;
    private const int COMMON = 1, EPIC = 4;

    private static readonly string[] s_rules = ["Game/Battle", "Game/Core", "Game/Data", "Game/Foundation"];

    public bool IsSlow => true;

    /// <summary>With 2,000 the measured shares are within four points of the true ones.</summary>
    public int Battles { get; init; } = 2000;

    public void Run(ContentBuild build)
    {
        // Broken tables are reported by other checks, and can't fight.
        if (build.Report.errorCount > 0 || !HeroStorage.Instance.Items.Any(hero => hero.MatchmackingReady))
            return;

        // Thousands of battles take longer than all other checks together, and most changes touch neither a table nor a rule.
        string tables = string.Concat(build.Tables.Files.Concat(build.Files("remote"))
            .Select(file => Convert.ToHexString(SHA256.HashData(file.Bytes))));
        byte[] played = build.Cache(s_rules).Get($"{Battles} battles with {tables}", Play);
        var shares =
            Rududa.Deserialize<Dictionary<int, double>>(played)!.ToDictionary(ship => HeroData.Get(ship.Key)!, ship => ship.Value);
        double common = shares.Where(ship => ship.Key.TierId == COMMON).Select(ship => ship.Value).DefaultIfEmpty().Average();
        foreach ((HeroData ship, double share) in shares)
        {
            string result = $"its side wins {share:P0} of the battles between drawn fleets";
            if (share is < LEAST_SHARE or > MOST_SHARE)
                build.Error(ship, $"{result}, not {LEAST_SHARE:P0} to {MOST_SHARE:P0}: 1 % on all its base values moves that by a point");
            else if (ship.TierId >= EPIC && share <= common)
                build.Error(ship, $"{result}, and the side of a common ship {common:P0}: give it higher base values");
        }
    }

    /// <returns>For each ship, the share of its battles that its side won.</returns>
    private byte[] Play()
    {
        var sheet = new BalanceSheet();
        for (int seed = 1; seed <= Battles; seed++)
        {
            SeededRandom.SeedAll(seed);
            sheet.Play(BattleSetup.Parse());
        }

        return Rududa.Serialize(sheet.WinShares.ToDictionary());
    }
}
