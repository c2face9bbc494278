/*
 * Pins down the texts that times are turned into: two kinds of countdown, the time since a player
 * was last online, and dates. The game's content is loaded before each test.
 */
namespace Tests;

public sealed class TimeFormatterTests : EngineTest
{
    private const int HOUR = 3600, DAY = 24 * HOUR;

    [SetUp]
    public void LoadTexts() => GameContent.Load();

    /// <summary>
    /// 32707 is 9 * 3600 + 5 * 60 + 7. From a full day on, the clock form gives way to days and
    /// hours.
    /// </summary>
    [TestCase(0, ExpectedResult = "00:00:00")]
    [TestCase(32707, ExpectedResult = "09:05:07")]
    [TestCase(DAY - 1, ExpectedResult = "23:59:59")]
    [TestCase(DAY + HOUR, ExpectedResult = "1d 1h")]
    public string Countdown(int seconds) => TimeFormatter.GetTimerString(seconds);

    /// <summary>
    /// Below zero it stays at 00:00, and there are no hours: 7200 seconds are 120 minutes.
    /// </summary>
    [TestCase(-1, ExpectedResult = "00:00")]
    [TestCase(65, ExpectedResult = "01:05")]
    [TestCase(600, ExpectedResult = "10:00")]
    [TestCase(2 * HOUR, ExpectedResult = "120:00")]
    public string ShortCountdown(int seconds) => TimeFormatter.GetShortTimerString(seconds);

    /// <summary>
    /// Half an hour is rounded up to 1h. A day without hours keeps the space after it, and at 11
    /// days the extra hour is no longer told.
    /// </summary>
    [TestCase(0, ExpectedResult = "")]
    [TestCase(1800, ExpectedResult = "1h")]
    [TestCase(2 * HOUR, ExpectedResult = "2h")]
    [TestCase(DAY, ExpectedResult = "1d ")]
    [TestCase(DAY + 3 * HOUR, ExpectedResult = "1d 3h")]
    [TestCase(11 * DAY + HOUR, ExpectedResult = "11d ")]
    public string LastOnline(int seconds) => TimeFormatter.GetLastOnlineTimeString(seconds);

    [Test]
    public void Dates()
    {
        // Single digits throughout, to show that month and day stay unpadded while the time gets
        // its zeros.
        var time = new DateTime(2024, 3, 7, 9, 5, 1);

        Assert.That(TimeFormatter.GetDateString(time), Is.EqualTo("2024/3/7"));
        Assert.That(TimeFormatter.GetFullDateString(time), Is.EqualTo("2024/3/7 09:05:01"));
    }
}
