/*
 * Gives ExperiencePlan.Make two kinds of logbook, worth 100 and 10, and a curve with a single
 * level line, then compares how many of each it spends.
 */
namespace Tests;

/// <summary>Which logbooks the automatic plan spends. A level takes 155 more, or out of reach 100,000.</summary>
public sealed class ExperiencePlanTests
{
    private const int LARGE = 1, SMALL = 2;

    /// <summary>
    /// One large and five small ones make 150, which is 5 short, so a second large one is spent:
    /// 250.
    /// </summary>
    [TestCase(5, 5, 155, ExpectedResult = "2 5", TestName = "with no small one left, a large one crosses the line")]
    [TestCase(5, 6, 155, ExpectedResult = "1 6", TestName = "a small one crosses the line")]
    [TestCase(5, 5, 150, ExpectedResult = "1 5", TestName = "what comes out even takes no more")]
    [TestCase(1, 2, 155, ExpectedResult = "1 2", TestName = "too few for a level are all spent")]
    [TestCase(0, 0, 155, ExpectedResult = "0 0")]
    public string ThePlanStopsAtTheNextLevel(int large, int small, int nextLevel)
    {
        Dictionary<int, int> used = ExperiencePlan.Make(
            experience: 0, limit: 100_000, [new(LARGE, 100, large), new(SMALL, 10, small)],
            levelOf: total => total >= nextLevel ? 2 : 1, startOf: level => level == 2 ? nextLevel : 0);
        return $"{used.GetValueOrDefault(LARGE)} {used.GetValueOrDefault(SMALL)}";
    }
}
