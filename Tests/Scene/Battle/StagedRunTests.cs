/*
 * Starts the client twice for each test and compares what the two runs print and write. Twice
 * appends the shared headless switches, with their fixed seed and frame rate, so only the switches
 * that a test chooses by run number can differ. The battle test compares the printed story, and
 * the other one the reports and the closing hash.
 */
namespace Tests;

/// <summary>The real program, without a window.</summary>
[Category("Programs")]
public sealed class StagedRunTests
{
    private static readonly string[] s_repeatable = ["--headless", "--staged", "--fps", "60", "--seed", "7"];

    [Test]
    public void TheSameSeedTellsTheSameBattle()
    {
        (int Code, string[] Lines)[] runs = Twice(_ => ["--battle", "Windlass@20,Plumbline,Sleetfox,Descant", "Snag,Fray/Shears"]);
        // Lines before the battle begins are not compared, only those from BattleBegin on.
        string[] Story(string[] lines) => [.. lines.SkipWhile(line => !line.EndsWith("BattleBegin"))];

        Assert.That(runs.Select(run => run.Code), Is.All.Zero, () => string.Join('\n', runs[0].Lines));
        Assert.That(Story(runs[0].Lines), Is.EqualTo(Story(runs[1].Lines)).And.Some.Contains("Victory"));
    }

    [Test]
    public void AutoTestsWriteARecordForEachBattleAndTellWhatChanged()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        string Report(int run) => Path.Combine(folder.FullName, $"{run}.json");
        // Only the second run finds an earlier report in its place. Its invented victory and
        // damage of 1 force differences to be told.
        File.WriteAllText(Report(1), """
            { "Records": [{ "EndType": "Victory", "AgressorNames": ["Sleetfox"],
              "DefenderNames": ["Plumbline"], "Stats": [{ "Damage": 1 }] }] }
            """);

        (int Code, string[] Lines)[] runs =
            Twice(run => ["--auto-tests", Path.Combine(App.projectPath!, "Tests", "Scene", "auto-tests.json"), "--report", Report(run)]);
        string report = File.ReadAllText(Report(0));
        folder.Delete(recursive: true);

        Assert.That(runs.Select(run => run.Code), Is.All.Zero, () => string.Join('\n', runs[0].Lines));
        Assert.That(report, Does.Contain("\"Victory\"").And.Contain("\"Defeat\""));
        // The earlier report changes what is told but not the hash, which is the last line of both
        // runs.
        Assert.That(runs[0].Lines[^1], Does.StartWith("hash").And.EqualTo(runs[1].Lines[^1]));
        Assert.That(runs[0].Lines, Has.None.StartsWith("differs"));
        Assert.That(runs[1].Lines, Has.One.Contains("Defeat, was Victory"));
        Assert.That(runs[1].Lines, Has.One.Contains("Sleetfox dealt"));
    }

    /// <summary>
    /// Both programs run at the same time, and AsOrdered keeps run 0 at index 0, on which the tests
    /// rely.
    /// </summary>
    private static (int Code, string[] Lines)[] Twice(Func<int, string[]> switches) =>
        [.. ParallelEnumerable.Range(0, 2).AsOrdered().Select(run => Programs.Run("Client", [.. switches(run), .. s_repeatable]))];
}
