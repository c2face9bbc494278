/*
 * Runs the chosen benchmarks one after another into a single Report. Each gets a newly started
 * headless App and its own section before its Run is called.
 */
using System.Globalization;

namespace Bench;

/// <summary>Runs the benchmarks whose name contains an argument; without one, runs all and writes RESULTS.md.</summary>
internal static class Program
{
    private static void Main(string[] names)
    {
        // Keeps the decimal point and the thousands separator the same on every machine.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var report = new Report();
        foreach (IBenchmark benchmark in TypeCatalog.CreateAll<IBenchmark>(typeof(Program).Assembly))
        {
            // Part of a name is enough and case does not matter: "scene" picks both the battle and
            // the volley.
            if (names.Length > 0 && !names.Any(name => benchmark.Name.Contains(name, StringComparison.OrdinalIgnoreCase)))
                continue;
            App.StartHeadless(typeof(GameStart).Assembly);
            report.Section(benchmark.Name);
            benchmark.Run(report);
        }

        // Only a full run writes the file; a partial one would replace the table with a few
        // sections.
        if (names.Length == 0 && App.projectPath is { } project)
        {
            string head = $"# Benchmarks\n\nWritten by `Tools/bench` on {Environment.ProcessorCount} cores. "
                + "Times are medians, bytes are allocated per call; a row without a budget is a peer or a detail.\n";
            File.WriteAllText(Path.Combine(project, "Bench", "RESULTS.md"), head + report);
        }
    }
}
