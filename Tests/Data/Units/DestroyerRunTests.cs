/*
 * Checks the arithmetic of destroyer runs: the rewards that earlier runs and cleared waves add up
 * to, and the power range of a wave. Fill sets fields of DestroyerStorage.Const and passes the
 * constants on to the method under test, so an expected number follows from the values beside it.
 * Generous is a context whose answers would show up in a sum if they were used.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

/// <summary>
/// The sums break down into cycles of ten runs: 25 is two whole cycles (60 and 660) and five runs
/// at 210.
/// </summary>
public sealed class DestroyerRunTests : DataTest
{
    // Each run of cycle c adds 10 + 100 c for the first wave; the table has six entries, so a whole cycle pays six runs.
    [TestCase(-1, 2, ExpectedResult = 0)]
    [TestCase(0, 0, ExpectedResult = 0)]
    [TestCase(0, 2, ExpectedResult = 3, TestName = "2.9 is truncated")]
    [TestCase(1, 2, ExpectedResult = 23)]
    [TestCase(10, 1, ExpectedResult = 1 + 60)]
    [TestCase(25, 1, ExpectedResult = 1 + 60 + 660 + 5 * 210)]
    [TestCase(45, 1, ExpectedResult = 1 + 60 + 660 + 2 * 1260 + 5 * 410, TestName = "later cycles pay like the third")]
    public int RewardsAddUpOverCycles(int runsBefore, int waves) => Fill(DestroyerStorage.Const, new
    {
        m_baseRewards = new { waveExpressions = new[] { "1", "2.9", "3" } },
        m_cycleRewardsTable = Enumerable.Repeat(new { waveExpressions = new[] { "10 + 100 * {global_wave}", "10", "10" } }, 6),
    }).CalculateRewardsCount(runsBefore, waves);

    [Test]
    public void RewardsIgnoreTheLastContext()
    {
        // With this context in use the sum would be 1001; the expected 1 means that the unknown
        // name counts as 0.
        Evaluator.SetContext(new Generous());
        Assert.That(DestroyerStorage.Const.GetWalkthroughRewardsSum(new() { waveExpressions = ["bonus + 1"] }, 0, 1), Is.EqualTo(1));
    }

    /// <summary>
    /// Level 3 of wave 0 gives 100 * (1 + 3 * 0.1) = 130, doubled for the maximum. The boss gives
    /// 100 * (1 + 3 * 0.5) = 250, and as wave index 1 is read at 2 in the tables, both factors are
    /// 2.
    /// </summary>
    [TestCase(0, 0, 100, 200)]
    [TestCase(3, 0, 130, 260)]
    [TestCase(3, 1, 500, 500)]
    public void ShiftsAreFactors(int level, int wave, float min, float max)
    {
        (float Min, float Max) range = Fill(DestroyerStorage.Const, new
        {
            m_waves = new object[] { new { }, new { type = DestroyerStorage.Constants.WaveType.Boss } },
            m_globalWaveToBasePowerFunc = Table((0, 100)),
            m_globalWavePowerShiftFunc = Table((0, 0.1f)),
            m_globalBossWavePowerShiftFunc = Table((0, 0.5f)),
            m_minWaveToPowerFunc = Table((1, 1), (2, 2)),
            m_maxWaveToPowerFunc = Table((1, 2)),
        }).GetWavePowerRange(level, wave);
        Assert.That(new[] { range.Min, range.Max }, Is.EqualTo(new[] { min, max }).Within(0.01));
    }

    private sealed class Generous : IContext
    {
        public RpnOperand GetVar(string id) => new(1000);

        public RpnOperand CallFunc(string id, RpnOperand[] args) => new(1000);
    }
}
