using System.Diagnostics;
using System.Text;

namespace Bench;

/// <summary>The table of results, printed as it grows.</summary>
public sealed class Report
{
    private readonly StringBuilder m_text = new();

    public void Section(string name) => Print($"\n## {name}\n\n| what | measured | budget |\n|---|---|---|");

    /// <summary>Times the call and adds its row. A peer is a row without a budget.</summary>
    public Measurement Measure(string what, Action call, string budget = "")
    {
        var measurement = Measurement.Of(call);
        Row(what, measurement.ToString(), budget);
        return measurement;
    }

    /// <summary>For what happens only once, such as a first opening.</summary>
    public void Once(string what, Action call, string budget = "")
    {
        long start = Stopwatch.GetTimestamp();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        call();
        Row(what,
            $"{Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms, {GC.GetAllocatedBytesForCurrentThread() - bytes:N0} B", budget);
    }

    public void Row(string what, string measured, string budget = "") => Print($"| {what} | {measured} | {budget} |");

    public override string ToString() => m_text.ToString();

    private void Print(string line)
    {
        m_text.Append(line).Append('\n');
        Console.WriteLine(line);
    }
}
