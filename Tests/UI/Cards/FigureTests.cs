/*
 * Checks pure calculations with fixed inputs: experience gain, radar dots and the clan war score.
 * Most cases call a static method and compare its return value, so they need no window. The
 * experience test is the exception: it plays the gain as a routine on a card and collects what the
 * callbacks report before it compares.
 */
namespace Tests;

/// <summary>The arithmetic behind cards and results.</summary>
public sealed class FigureTests : EngineTest
{
    // Reaching level L takes 100 L.
    [TestCase(3, 50, 3, 50, 0, "3")]
    [TestCase(3, 50, 3, 120, 70, "3")]
    [TestCase(3, 50, 4, 10, 360, "3 4")]
    [TestCase(3, 50, 6, 10, 1460, "3 4 5 6")]
    public void ExperienceIsCountedAndPlayedLevelByLevel(int levelBefore, int expBefore, int level, int exp, int amount, string levelsShown)
    {
        // From level 3 with 50 to level 6 with 10: 400 - 50 = 350 to reach level 4, then 500 and
        // 600 for the next two, plus 10, makes 1460.
        var gain = new ExperienceGain(levelBefore, expBefore, level, exp, reached => 100 * reached);
        Form card = new SceneObject("card").Add<Form>();
        List<(int Level, float Share)> shown = [];
        int levelUps = 0;
        // The callback notes each level and bar share as the routine reports them, so the order
        // and the last share can be checked once it is done.
        Routine playing = card.StartRoutine(gain.Play(card, (at, share) => shown.Add((at, share)), 0, 0.2f, onLevelUp: () => levelUps++));
        Until(() => playing.done);

        Assert.That((gain.Amount, levelUps), Is.EqualTo((amount, level - levelBefore)));
        Assert.That(string.Join(' ', shown.Select(step => step.Level).Distinct()), Is.EqualTo(levelsShown));
        Assert.That(shown[^1].Share, Is.EqualTo(exp / (100f * (level + 1))).Within(1e-6));
    }

    /// <summary>
    /// The result starts with the last passed dot itself and wraps after 19: five from 18 give 18,
    /// 19, 0, 1, 2.
    /// </summary>
    [TestCase(18, 5, ExpectedResult = new[] { 18, 19, 0, 1, 2 })]
    [TestCase(0, 3, ExpectedResult = new[] { 0, 1, 2 })]
    [TestCase(19, 4, ExpectedResult = new[] { 19, 0, 1, 2 })]
    public int[] GrabbedDotsGoRoundTheCircle(int lastPassed, int count) => [.. RadarDots.Grabbed(lastPassed, count, 20)];

    /// <summary>
    /// The beam turns towards smaller angles, so from 3 to 355 it sweeps 8 degrees through zero and
    /// meets a dot at 358.
    /// </summary>
    [TestCase(10, 15, 5, ExpectedResult = true)]
    [TestCase(358, 3, 355, ExpectedResult = true, TestName = "across the zero")]
    [TestCase(190, 15, 5, ExpectedResult = false, TestName = "opposite the beam")]
    [TestCase(20, 15, 5, ExpectedResult = false)]
    public bool TheBeamPassesADot(float dot, float before, float now) => RadarDots.HasPassed(dot, before, now);

    [TestCase(200, 180, ExpectedResult = 40)]
    [TestCase(0, 90, ExpectedResult = 240)]
    [TestCase(300, 90, ExpectedResult = 20, TestName = "a far neighbour is never in the way")]
    public float DotsKeepTwoRadiiApart(float neighbour, float angle) =>
        MathF.Round(new RadarDots(20, 310, 120).GetMinOffset(neighbour, angle));

    [Test]
    public void GoldenAndPlainDotsTakeTurnsInShortRuns()
    {
        // A fixed seed makes a failing round repeatable.
        var random = new System.Random(1);
        for (int round = 0; round < 50; round++)
        {
            string dots = string.Concat(RadarDots.Golden(20, random.NextDouble).Select(golden => golden ? 'G' : '.'));
            // The first and last dots are left out here; their neighbours across the seam are
            // judged by the next check.
            Assert.That(dots[1..^1], Does.Not.Contain("GGG").And.Not.Contain("..."));
            Assert.That(dots[^2..] + dots[..2], Is.Not.AnyOf("GGGG", "...."), "where the circle closes");
        }
    }

    /// <summary>
    /// The point just scored is added to the earlier score, and a higher server figure wins: 14 + 1
    /// beats 14, but 17 beats 15.
    /// </summary>
    [TestCase(14, 14, true, ExpectedResult = 15, TestName = "a point that the server has not counted yet")]
    [TestCase(17, 14, true, ExpectedResult = 17)]
    [TestCase(0, 9, false, ExpectedResult = 9)]
    public int ClanWarScore(int fromServer, int before, bool scored) => ClanWarDebriefingWindow.Score(fromServer, before, scored);
}
