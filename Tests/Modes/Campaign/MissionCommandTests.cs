/*
 * Runs the client program twice at once without a display, on the same mission and seed, and
 * compares what the two runs print.
 */
namespace Tests;

/// <summary>The real client with the real content.</summary>
[Category("Programs")]
public sealed class MissionCommandTests
{
    [Test]
    public async Task ANewPlayerWinsTheFirstMissionAlikeForOneSeed()
    {
        static Task<(int Code, string[] Lines)> Play() =>
            Task.Run(() => Programs.Run("Client", "--headless", "--mission", "1001", "--seed", "7"));
        // Output before the seed line may differ between runs, so the comparison starts there.
        static string[] Report(string[] lines) => [.. lines.SkipWhile(line => line != "seed 7")];

        (int Code, string[] Lines)[] runs = await Task.WhenAll(Play(), Play());

        Assert.That(runs.Select(run => run.Code), Is.All.Zero);
        Assert.That(Report(runs[0].Lines), Is.EqualTo(Report(runs[1].Lines)));
        // The leading line break demands that a line begins with Victory.
        Assert.That(string.Join('\n', runs[0].Lines),
            Does.Contain("\nVictory").And.Contain("reward: 28 Silver").And.Contain("Gold: 0 -> 20"));
    }
}
