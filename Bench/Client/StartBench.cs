using System.Diagnostics;

namespace Bench;

/// <summary>The real game in its window, started as a player starts it. Times count from the beginning of its process.</summary>
public sealed class StartBench : IBenchmark
{
    private const int RUNS = 5;

    public string Name => "Start";

    public void Run(Report report)
    {
        string[] homes = [.. Enumerable.Range(0, RUNS).Select(run => Path.Combine(App.savePath, $"home-{run}"))];
        report.Row("the start screens: first picture", Median(homes.Select(home => Start(home, "on", after: 1)["first_picture_s"])),
            "1.5 s");
        Measure("a new player", "first map");

        // A returning player has a record worth loading, and lands in the port.
        Array.ForEach(homes, home => Play(home, "--run", "start-as veteran"));
        Measure("a returning player", "port");

        void Measure(string who, string goal)
        {
            Dictionary<string, string>[] starts = Array.ConvertAll(homes, home => Start(home, "off"));
            report.Row($"{who}: first picture", Median(starts.Select(start => start["first_picture_s"])), "1.5 s");
            report.Row($"{who}: {goal}", Median(starts.Select(start => start["since_start_s"])), "5 s");
        }
    }

    private static string Median(IEnumerable<string> seconds) => $"{seconds.Select(double.Parse).Order().ElementAt(RUNS / 2):0.00} s";

    /// <param name="after">Seconds that the game goes on once its start is complete.</param>
    /// <returns>The figures of the last frame.</returns>
    private static Dictionary<string, string> Start(string home, string startScreens, int after = 0)
    {
        string stats = home + ".csv";
        Play(home, "--start-screens", startScreens, "--after", $"{after}", "--stats", stats);
        string[] lines = File.ReadAllLines(stats);
        return lines[0].Split(',').Zip(lines[^1].Split(',')).ToDictionary();
    }

    private static void Play(string home, params string[] switches)
    {
        var start = new ProcessStartInfo(Path.Combine(App.projectPath!, "play"), ["--home", home, .. switches]);
        start.Environment["NO_BUILD"] = "1";
        using Process game = Process.Start(start)!;
        game.WaitForExit();
        if (game.ExitCode != 0)
            throw new InvalidOperationException($"The game ended with code {game.ExitCode}.");
    }
}
