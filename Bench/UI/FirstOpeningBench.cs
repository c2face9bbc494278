using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Bench;

/// <summary>The windows that open slowest in a game that has just started, as its own tour of all windows names them.</summary>
public sealed partial class FirstOpeningBench : IBenchmark
{
    private const int RUNS = 3;

    public string Name => "First openings";

    public void Run(Report report)
    {
        // A run lists only its slowest, so the median is known of those that most runs have listed.
        IEnumerable<(string Window, double Median)> medians = Enumerable.Range(0, RUNS).SelectMany(_ => Listed().Matches(Tour()))
            .GroupBy(line => line.Groups["window"].Value, line => double.Parse(line.Groups["time"].Value, CultureInfo.InvariantCulture))
            .Where(times => times.Count() > RUNS / 2)
            .Select(times => (Window: times.Key, Median: times.OrderDescending().ElementAt(RUNS / 2)));
        foreach ((string window, double median) in medians.OrderByDescending(opening => opening.Median))
            report.Row(window, $"{median:0} ms", "60 ms");
    }

    private static string Tour()
    {
        var start = new ProcessStartInfo(Path.Combine(App.projectPath!, "play"), ["--run", "windows tour"])
            { RedirectStandardOutput = true };
        start.Environment["NO_BUILD"] = "1";
        using Process game = Process.Start(start)!;
        string output = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return game.ExitCode == 0 ? output : throw new InvalidOperationException($"The tour ended with code {game.ExitCode}: {output}");
    }

    [GeneratedRegex(@"^ *(?<time>[\d.]+) ms (?<window>\w+)\r?$", RegexOptions.Multiline)]
    private static partial Regex Listed();
}
