using System.Reflection;
using System.Text.RegularExpressions;

namespace Tests;

[Category("Guard")]
public sealed class RulesLayeringTests
{
    private const string STILL_DRAWN = "RulesWithWindows.txt";

    /// <summary>What is drawn lies in these namespaces.</summary>
    private static readonly string[] s_drawn = ["Game.Scene", "Game.UI", "Game.UI.Vip", "Game.Worlds"];

    private static readonly Type[] s_types = typeof(BattleHost).Assembly.GetTypes();

    /// <summary>The rules reach the scene through <see cref="BattleHost"/> alone, or a battle couldn't run without one.</summary>
    [TestCase("Flow"), TestCase("Units"), TestCase("Abilities"), TestCase("Auras"), TestCase("Conditions")]
    public void TheRulesNameNoViewNoWindowAndNoClock(string folder)
    {
        IEnumerable<string> forbidden = s_types.Where(type => IsDrawn(type) && typeof(Component).IsAssignableFrom(type))
            .Concat([typeof(Transform), typeof(Time), typeof(DateTime), typeof(TimeManager), typeof(TimeScaleManager)])
            .Select(type => type.Name);
        var use = new Regex($@"(?<![\w.""])({string.Join('|', forbidden)})(\.\w|\?? \w+ ?[=;,)])");

        IEnumerable<string> breaches =
            from file in FilesOf($"Game/Battle/{folder}")
            from line in CodeOf(file)
            where use.IsMatch(line)
            select $"{Path.GetFileName(file)}: {line.Trim()}";
        Assert.That(breaches.ToList(), Is.Empty);
    }

    /// <summary>
    /// Records and rules name nothing that is drawn, or they couldn't be read and run without it. What they open stands in files apart,
    /// X.Windows.cs, and how a mode's battle looks in XLook.cs. The listed files are older than this rule.
    /// </summary>
    [Test]
    public void TheListOfRulesThatNameWindowsOnlyShrinks()
    {
        string[] folders = ["Core", "Data", "Economy", "Modes"];

        // A word that is also a member of theirs may well mean that.
        HashSet<string> members = [.. s_types.Where(type => folders.Contains(type.Namespace?.Split('.')[^1]))
            .SelectMany(type => type.GetMembers(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Select(member => member.Name)];
        IEnumerable<string> drawn = s_types.Where(IsDrawn).Select(type => type.Name.Split('`')[0]).Where(name => !members.Contains(name));
        var use = new Regex($@"(?<![\w.""])({string.Join('|', drawn.Distinct())})\b");

        var found =
        (
            from file in folders.SelectMany(folder => FilesOf($"Game/{folder}"))
            where !file.EndsWith(".Windows.cs", StringComparison.Ordinal) && !file.EndsWith("Look.cs", StringComparison.Ordinal)
            let line = CodeOf(file).FirstOrDefault(use.IsMatch)
            where line != null
            select (File: Path.GetRelativePath(App.projectPath!, file).Replace(Path.DirectorySeparatorChar, '/'), Line: line.Trim())
        ).ToDictionary();
        string[] listed = File.ReadAllLines(Path.Combine(App.projectPath!, "Tests", STILL_DRAWN));

        Assert.That(string.Join('\n', found.ExceptBy(listed, entry => entry.Key).Select(entry => $"{entry.Key}: {entry.Value}")), Is.Empty,
            "These name a window or a scene: put that into a file apart, or raise an event");
        Assert.That(string.Join('\n', listed.Except(found.Keys)), Is.Empty,
            $"These no longer name any: take them out of Tests/{STILL_DRAWN}");
    }

    private static bool IsDrawn(Type type) => !type.IsNested && s_drawn.Contains(type.Namespace);

    private static string[] FilesOf(string folder) =>
        Directory.GetFiles(Path.Combine(App.projectPath!, folder), "*.cs", SearchOption.AllDirectories);

    private static IEnumerable<string> CodeOf(string file) =>
        File.ReadLines(file).Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal));
}
