/*
 * Reads the source of the rule folders line by line and fails on each line that names a scene or
 * window component, a transform or a clock. The forbidden names come from reflection, so a new
 * top-level component in the three namespaces is covered without a change here.
 */
using System.Text.RegularExpressions;

namespace Tests;

[Category("Guard")]
public sealed class RulesLayeringTests
{
    /// <summary>The rules reach the scene through <see cref="BattleHost"/> alone, or a battle couldn't run without one.</summary>
    [TestCase("Flow"), TestCase("Units"), TestCase("Abilities"), TestCase("Auras"), TestCase("Conditions")]
    public void TheRulesNameNoViewNoWindowAndNoClock(string folder)
    {
        IEnumerable<string> forbidden = typeof(BattleHost).Assembly.GetTypes()
            .Where(type => type is { IsNested: false, Namespace: "Game.Scene" or "Game.UI" or "Game.Worlds" } && typeof(Component).IsAssignableFrom(type))
            .Concat([typeof(Transform), typeof(Time), typeof(DateTime), typeof(TimeManager), typeof(TimeScaleManager)])
            .Select(type => type.Name);
        // A name counts when a member is called on it or when it declares something:
        // Time.deltaTime and "Transform? target;" match. A longer name such as BattleTime.x does
        // not, nor does one that follows a dot or a quote.
        var use = new Regex($@"(?<![\w.""])({string.Join('|', forbidden)})(\.\w|\?? \w+ ?[=;,)])");

        IEnumerable<string> breaches =
            from file in Directory.GetFiles(Path.Combine(App.projectPath!, "Game", "Battle", folder), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.TrimStart().StartsWith("//") && use.IsMatch(line)
            select $"{Path.GetFileName(file)}: {line.Trim()}";
        Assert.That(breaches.ToList(), Is.Empty);
    }
}
