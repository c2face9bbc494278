using System.Text;

namespace Game.Battle;

/// <summary>The two forms of <c>--condition</c> in a battle without a scene.</summary>
public static class ConditionCommand
{
    /// <summary>One line for each kind, and how many of them have failed their trial.</summary>
    public static (string Text, int Failures) TryAll()
    {
        var text = new StringBuilder();
        int failures = 0;
        foreach (ConditionSample sample in ConditionSamples.All)
        {
            (bool passed, string line) = Try(sample);
            failures += passed ? 0 : 1;
            text.Append($"{(passed ? "ok  " : "FAIL")}  {sample.Kind,-39}  {line}\n");
        }

        return ($"{text}{ConditionSamples.All.Count} kinds, {failures} failed\n", failures);
    }

    /// <summary>Throws a <see cref="FormatException"/> for a name that is no kind.</summary>
    public static ConditionStory CreateStory(string? kind) => new(
        ConditionSamples.All.FirstOrDefault(sample => sample.Kind.ToString().Equals(kind, StringComparison.OrdinalIgnoreCase))
        ?? throw new FormatException($"There is no condition \"{kind}\"; --condition all lists them"));

    /// <summary>An error that the battle does not catch would otherwise end the whole list.</summary>
    private static (bool Passed, string Text) Try(ConditionSample sample)
    {
        try
        {
            return ConditionTrial.Run(sample);
        }
        catch (Exception error) when (error is not FormatException)
        {
            return (false, $"THROWS {error.GetType().Name}: {error.Message}");
        }
    }
}
