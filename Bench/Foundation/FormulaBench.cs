namespace Bench;

/// <summary>A long formula of an ability, as the battle checks and evaluates it several times a frame.</summary>
public sealed class FormulaBench : IBenchmark
{
    private const string FORMULA = "(0.0002828*0.0932*1520.5+0.05*4 + 0.015*(12 + 9))*1500*1.33*6.8942";

    public string Name => "Formulas";

    public void Run(Report report)
    {
        Measurement ours = report.Measure("check and evaluate", () => StringCalculator.Evaluate(FORMULA), "2 µs, 0 B");

        // Without its cache: a formula's text changes with every value that is put into it.
        Measurement peer = report.Measure("NCalc: parse and evaluate",
            () => new NCalc.Expression(FORMULA, NCalc.ExpressionOptions.NoCache).Evaluate());
        report.Measure("NCalc: evaluate a text that it has parsed before", () => new NCalc.Expression(FORMULA).Evaluate());
        report.Row("faster than NCalc", $"{peer.Seconds / ours.Seconds:0.#} times", "10 times");
    }
}
