/*
 * Asks CodeIndex who uses Beacon and expects each member of Keeper that names it, with the line it
 * stands on. The two nested classes exist only to be found.
 */
using Builder;

namespace Tests;

public sealed class CodeIndexTests
{
    /// <summary>
    /// The test reads its own source to compare lines, so the path has to follow the file when it
    /// moves.
    /// </summary>
    private static readonly string[] s_lines = File.ReadAllLines(Path.Combine(App.projectPath!, "Tests/Builder/Code/CodeIndexTests.cs"));

    [Test]
    public void WhoeverNamesAThingIsFoundWithMemberAndLine()
    {
        CodeUse[] uses = [.. CodeIndex.Of("Tests").UsesOf(typeof(Beacon)).Where(use => use.User == typeof(Keeper).FullName)];

        Assert.That(uses.Select(use => $"{use.Member}: {use.Name}").Distinct(), Is.EquivalentTo(new[]
        {
            "m_all: ", "InAClosure: .ctor", "InAClosure: Light", "InAnIterator: .ctor", "InAnIterator: Light", "AsAnArgument: ",
            "AsAResult: ",
        }));
        // Each member of Keeper must stay on one line with its use of Beacon, or its name won't be
        // found there.
        Assert.That(uses.Where(use => !s_lines[use.Place.line - 1].Contains(use.Member)), Is.Empty);
    }

    private sealed class Beacon
    {
        public int Light = 1;
    }

    private abstract class Keeper
    {
        protected List<Beacon>? m_all;

        public static Func<int> InAClosure() => () => new Beacon().Light;

        public static IEnumerable<int> InAnIterator() { yield return new Beacon().Light; }

        public static object AsAnArgument() => Array.Empty<Beacon>();

        public abstract Beacon? AsAResult();
    }
}
