/*
 * Plays a list of battles read from a JSON file and reports how the run differs from the one
 * before. Run loads the list and any former report, opens the scene, hands the list to the driver
 * and waits until it is played. The former report must join Reports before the driver adds its
 * own, since Compare sets the last two against each other.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Scene;

/// <summary><c>--auto-tests FILE [--report FILE]</c>: plays the list and says what differs from the last run.</summary>
public static class AutoTestCommand
{
    private static readonly JsonSerializerOptions s_json = new() { WriteIndented = true, Converters = { new JsonStringEnumConverter() } };

    [DevSwitch("auto-tests")]
    public static IEnumerator Run(string[] files)
    {
        string file = files.FirstOrDefault() ?? throw new ArgumentException("--auto-tests needs a file with the list of battles");
        // Without --report the name follows the list: duel.json is reported in
        // artifacts/auto-tests/duel.json.
        string reportFile = Switches.Value("report")
            ?? Path.Combine(App.projectPath ?? App.savePath, "artifacts", "auto-tests", Path.GetFileNameWithoutExtension(file) + ".json");
        AutoTestStorage tests = Read(file);
        if (File.Exists(reportFile) && JsonSerializer.Deserialize<AutoTestReport>(File.ReadAllBytes(reportFile), s_json) is { } last)
            tests.Reports.Add(last);

        yield return BattleScene.Open();
        using var story = new StagedStory();
        var driver = ArenaMain.Create(null);
        driver.AutoTests = tests;
        // RunAutoTests is still false until the list is started, so the wait also lasts while the
        // driver's state is None.
        yield return Wait.While(() => driver.StartTransitionState == ArenaMain.StartState.None || tests.RunAutoTests);

        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(reportFile))!);
        // Replaces the report read above, so the next run is compared with this one.
        SafeFile.Write(reportFile, Encoding.UTF8.GetBytes(JsonSerializer.Serialize(tests.Report, s_json)));
        tests.Report!.Records.ForEach(Console.WriteLine);
        foreach (string difference in tests.Compare())
            Console.WriteLine($"differs: {difference}");

        Console.WriteLine(story.Hash);
        // Differences are only printed; the exit code depends on the story's failures alone.
        App.Quit(story.FailureCount == 0 ? 0 : 1);
    }

    private static AutoTestStorage Read(string file)
    {
        var tests = new AutoTestStorage();
        var faults = new ContentReport();
        new DataReader(new Place(file), faults).Fill(tests, DataReader.ParseJson(File.ReadAllBytes(file)));
        if (faults.errorCount > 0 || tests.Tests.Count == 0 || !tests.Tests.All(test => test.IsValid))
            throw new FormatException($"{file} must list battles with two sides each. {string.Join(' ', faults.lines)}");

        // A misspelt ship is told now, and not after the battles before it.
        foreach (AutoTestInfo test in tests.Tests)
            test.CreateTeams();

        return tests;
    }
}
