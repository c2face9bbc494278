using Builder;

namespace Tests;

[Category("Guard")]
public sealed class RulesLayeringTests
{
    private const string STILL_DRAWN = "Tests/RulesWithWindows.txt";

    /// <summary>What is drawn lies in these namespaces.</summary>
    private static readonly string[] s_drawn = ["Game.Scene", "Game.UI", "Game.UI.Vip", "Game.Worlds"];

    private static readonly Type[] s_types = typeof(BattleHost).Assembly.GetTypes();

    /// <summary>The rules reach the scene through <see cref="BattleHost"/> alone, or a battle couldn't run without one.</summary>
    [Test]
    public void TheRulesOfBattlesNameNoViewNoWindowAndNoClock()
    {
        IEnumerable<Type> forbidden = s_types.Where(type => IsDrawn(type) && !type.IsEnum)
            .Concat([typeof(Transform), typeof(Time), typeof(DateTime), typeof(TimeManager), typeof(TimeScaleManager)]);
        Assert.That(Describe(UsesIn(["Battle/Flow", "Battle/Units", "Battle/Abilities", "Battle/Auras", "Battle/Conditions"], forbidden)),
            Is.Empty, "A battle runs without scene, windows and clock: ask BattleHost.Current");
    }

    /// <summary>
    /// Records and rules name nothing that is drawn, or they couldn't be read and run without it. What they open stands in files apart,
    /// X.Windows.cs, and how a mode's battle looks in XLook.cs. The listed files are older than this rule.
    /// </summary>
    [Test]
    public void TheListOfRulesThatNameWindowsOnlyShrinks()
    {
        // Which of a window's pages is meant can be told without the window.
        ILookup<string, CodeUse> found = UsesIn(["Core", "Data", "Economy", "Modes"], s_types.Where(type => IsDrawn(type) && !type.IsEnum))
            .Where(use => !use.Place.file.EndsWith(".Windows.cs", StringComparison.Ordinal)
                && !use.Place.file.EndsWith("Look.cs", StringComparison.Ordinal))
            .ToLookup(use => use.Place.file);
        string[] listed = File.ReadAllLines(Path.Combine(App.projectPath!, STILL_DRAWN));

        Assert.That(Describe(found.Where(file => !listed.Contains(file.Key)).SelectMany(file => file)), Is.Empty,
            "These name a window or a scene: put that into a file apart, X.Windows.cs, or raise an event");
        Assert.That(string.Join('\n', listed.Where(file => !found.Contains(file))), Is.Empty,
            $"These no longer name any: take them out of {STILL_DRAWN}");
    }

    private static bool IsDrawn(Type type) => s_drawn.Contains(type.Namespace);

    private static IEnumerable<CodeUse> UsesIn(string[] folders, IEnumerable<Type> types) =>
        from type in types
        from use in CodeIndex.Of("Game").UsesOf(type)
        where folders.Any(folder => use.Place.file.StartsWith($"Game/{folder}/", StringComparison.Ordinal))
        select use;

    private static string Describe(IEnumerable<CodeUse> uses) =>
        string.Join('\n', uses.Select(use => $"{use.Place}: {use.Member} names {use.Type.Split('.')[^1]}").Distinct());
}
