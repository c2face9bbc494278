namespace Tests;

/// <summary>The real client with its local server, the real content, and a player who pays nothing.</summary>
[Category("Programs")]
public sealed class PlainPlayerTests
{
    /// <summary>A price or a gift that starves new players stops this one early; one that showers them lets him run ahead.</summary>
    [Test]
    public void APatientPlayerGetsOnInHisFirstWeekWithoutRunningAhead()
    {
        (int code, string[] lines) = Programs.Run("Client", "--headless", "--run", "days 7", "--seed", "1", "--trials", "0");

        Assert.That(code, Is.Zero, string.Join('\n', lines.TakeLast(20)));
        string[][] days = [.. lines.SkipWhile(line => !line.StartsWith("day ", StringComparison.Ordinal)).Skip(1)
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(words => words.Length > 12)];
        Assert.That(days, Has.Length.EqualTo(7));
        int[] levels = [.. days.Select(words => int.Parse(words[1]))], missions = [.. days.Select(words => int.Parse(words[4]))];
        Assert.That(levels, Is.Ordered);
        Assert.That(levels[^1], Is.InRange(15, 35));
        Assert.That(missions[^1], Is.InRange(203, 514), "the last mission won, as episode and number");
    }
}
