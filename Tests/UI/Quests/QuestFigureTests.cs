/*
 * Checks the figures behind quest bars, counters and check-in rows by calling the windows' static
 * methods directly, without opening a window.
 */
namespace Tests;

/// <summary>What the rows and the bars of quests show, as figures.</summary>
public sealed class QuestFigureTests
{
    private static readonly (float Position, int Threshold)[] s_chests = [(0.1f, 100), (0.4f, 200), (0.9f, 300)];

    /// <summary>
    /// The bar runs in a straight line between neighbouring chests: 150 lies halfway from 100 to
    /// 200, so it stands halfway from 0.1 to 0.4, at 0.25. Target -1 divides by the last threshold
    /// instead, 150 / 300 = 0.5, and stops at 1.
    /// </summary>
    [TestCase(0, 50, ExpectedResult = 0.05f, TestName = "the way to the first chest begins at nothing")]
    [TestCase(1, 150, ExpectedResult = 0.25f)]
    [TestCase(2, 200, ExpectedResult = 0.4f)]
    [TestCase(2, 100, ExpectedResult = 0.4f, TestName = "a chest that is skipped pulls the bar up to the one before the next")]
    [TestCase(-1, 150, ExpectedResult = 0.5f, TestName = "with all taken the bar shows the share of the last")]
    [TestCase(-1, 900, ExpectedResult = 1f)]
    public float BarBetweenChests(int target, int reached) => MathF.Round(QuestsSetWindow.GetBarValue(s_chests, target, reached), 3);

    /// <summary>
    /// With 100 of 1000 steps shown, counting starts at 900: 950 gives 50, and 700 stops at 0. With
    /// -1 the whole goal counts.
    /// </summary>
    [TestCase(1000, 100, 950, ExpectedResult = "50/100", TestName = "only the last steps of a long goal are shown")]
    [TestCase(1000, 100, 700, ExpectedResult = "0/100")]
    [TestCase(10, -1, 14, ExpectedResult = "10/10")]
    [TestCase(20_000_000, -1, 12_345_678, ExpectedResult = "1.234568E+07/20 000 000", TestName = "eight digits print in exponent form")]
    [TestCase(1, -1, 0, ExpectedResult = "0/1", TestName = "an achievement of one step is counted too")]
    public string AchievementCounter(int goal, int shown, long count)
    {
        (double value, int target) = QuestSlot.GetShownProgress(count, new AchievementGoal { Count = goal, UiCount = shown });
        return QuestSlot.GetProgressText(QuestSlot.SlotMode.Achievement, value, target);
    }

    /// <summary>
    /// The claimed count is also the index of the next reward; that row moves to the front only
    /// while it can be claimed.
    /// </summary>
    [TestCase(2, true, ExpectedResult = "2! 0 1 3")]
    [TestCase(2, false, ExpectedResult = "0 1 2 3", TestName = "after the claim the calendar stands in order")]
    [TestCase(0, true, ExpectedResult = "0! 1 2 3")]
    public string CheckInRows(int claimed, bool canClaim) => string.Join(' ', InGameActivitiesWindow
        .GetCheckInRows([.. Enumerable.Range(0, 4).Select(_ => new DailyReward())], claimed, canClaim)
        .Select(row => $"{row.RewardIndex}{(row.IsClaimable ? "!" : "")}"));
}
