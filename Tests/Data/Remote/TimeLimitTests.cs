/*
 * Checks the three kinds of window a TimeLimit can have, each on its own: two moments, two times
 * of day and a set of weekdays. Check moves the player's clock ahead before it asks, so the
 * windows are measured in local time.
 */
namespace Tests;

public sealed class TimeLimitTests : PlayerTest
{
    private const int HOUR = 3600;

    // The player's clock is two hours ahead: it shows 14:00 on a Monday.
    private const int LOCAL_TIME = START_TIME + 2 * HOUR;

    /// <summary>
    /// Both ends are inclusive. Equal ends mean no limit, so a window from +5 to +5 passes although
    /// it lies ahead.
    /// </summary>
    [TestCase(0, 0, ExpectedResult = true, TestName = "no window is always open")]
    [TestCase(LOCAL_TIME, LOCAL_TIME + 1, ExpectedResult = true, TestName = "the first second belongs to it")]
    [TestCase(LOCAL_TIME - 1, LOCAL_TIME, ExpectedResult = true, TestName = "so does the last")]
    [TestCase(LOCAL_TIME + 1, LOCAL_TIME + 2, ExpectedResult = false)]
    [TestCase(LOCAL_TIME - 2, LOCAL_TIME - 1, ExpectedResult = false)]
    [TestCase(LOCAL_TIME + 5, LOCAL_TIME + 5, ExpectedResult = true, TestName = "an empty window is none")]
    public bool BetweenTwoMoments(int min, int max) => Check(new TimeLimit { MinTime = min, MaxTime = max });

    /// <summary>
    /// Seconds since local midnight, with both ends inclusive: at 14:00:00 a window that ends at 14
    /// * 3600 is still open, and one second less closes it.
    /// </summary>
    [TestCase(14 * HOUR, 15 * HOUR, ExpectedResult = true)]
    [TestCase(13 * HOUR, 14 * HOUR, ExpectedResult = true)]
    [TestCase(13 * HOUR, 14 * HOUR - 1, ExpectedResult = false)]
    [TestCase(14 * HOUR + 1, 15 * HOUR, ExpectedResult = false)]
    public bool BetweenTwoTimesOfDay(int min, int max) => Check(new TimeLimit { MinDailyTime = min, MaxDailyTime = max });

    /// <summary>
    /// Five days after Monday is Saturday and six is Sunday; one matching flag is enough.
    /// </summary>
    [TestCase(0, DaysOfWeek.Monday, ExpectedResult = true)]
    [TestCase(0, DaysOfWeek.Saturday | DaysOfWeek.Sunday, ExpectedResult = false)]
    [TestCase(6, DaysOfWeek.Saturday | DaysOfWeek.Sunday, ExpectedResult = true)]
    [TestCase(5, DaysOfWeek.Saturday, ExpectedResult = true)]
    public bool OnDaysOfTheWeek(int daysLater, DaysOfWeek days)
    {
        PassTime(daysLater * 24 * HOUR);
        return Check(new TimeLimit { DaysOfWeek = days });
    }

    private static bool Check(TimeLimit limit)
    {
        Me.TimeZone = 2 * HOUR;
        return limit.Check();
    }
}
