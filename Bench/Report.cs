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

    public void Row(string what, string measured, string budget = "") => Print($"| {what} | {measured} | {budget} |");

    public override string ToString() => m_text.ToString();

    private void Print(string line)
    {
        m_text.Append(line).Append('\n');
        Console.WriteLine(line);
    }
}
