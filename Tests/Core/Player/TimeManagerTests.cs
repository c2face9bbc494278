/*
 * Checks how the game keeps time: how often the server is asked, which latest time the record
 * holds, and when a game day begins. The base class sets the clock to START_TIME, noon of Monday 5
 * January 2026, in time zone 0, and the tests move it from there. RefusedChannel takes the place
 * of the server and counts the requests that reach it.
 */
using System.Globalization;

namespace Tests;

public sealed class TimeManagerTests : PlayerTest
{
    private const int HOUR = 3600;

    [Test]
    public void AServerThatRefusesIsAskedOnceASecond()
    {
        RefusedChannel channel = new SceneObject("channel").Add<RefusedChannel>();
        channel.SkipHandleServerResponseCode = true;
        TimeManager.ForceSync();
        Until(() => channel.Requests == 1 && !TimeManager.IsProcessing);

        // At 0.9 s the next try is not due yet; 0.2 s more passes the one-second mark and brings
        // the second request.
        Seconds(0.9f);
        Assert.That(channel.Requests, Is.EqualTo(1));
        Seconds(0.2f);
        Assert.That(channel.Requests, Is.EqualTo(2));
        Assert.That(TimeManager.CurrentTimeGMT0, Is.InRange(START_TIME, START_TIME + 600), "the clock goes on");

        Until(() => !TimeManager.IsProcessing);
        TimeManager.SetTime(START_TIME);
        Seconds(5);
        Assert.That(channel.Requests, Is.EqualTo(2), "a time that has come is good for ten minutes");
        EngineObject.DestroyNow(channel.obj);
    }

    [Test]
    public void TheRecordKeepsTheLatestTimeThatWasSeen()
    {
        // The clock goes to 100 s after the start and then back to 50. The frames in between let
        // the record note the higher time first.
        PassTime(100);
        Frames(2);
        PassTime(-50);
        Frames(2);

        Assert.That(Me.MaxTimeGMT0, Is.EqualTo(START_TIME + 100));
    }

    [TestCase(8, 7.99f, -1, TestName = "before its start it is still yesterday")]
    [TestCase(8, 8, 0)]
    [TestCase(0, 0, 0, TestName = "without a configuration the day starts at midnight")]
    public void TheGameDay(int startHour, float hour, int day)
    {
        TimeManager.DayStartSeconds = startHour * HOUR;
        // Hours are counted from noon, so 7.99 gives about -14436 s, or 07:59:24, which with a
        // start at 8 still belongs to the day that began on 4 January.
        TimeManager.SetTime(START_TIME + (int)((hour - 12) * HOUR));

        Assert.That(TimeManager.CurrentDayStart, Is.EqualTo(new DateTime(2026, 1, 5).AddDays(day).AddHours(startHour)));
    }

    [TestCase(-5, "19:00")]
    [TestCase(3, "03:00")]
    public void TheServersDayBeginsAtItsMidnightOnThePlayersClock(int zoneHours, string start)
    {
        Me.TimeZone = zoneHours * HOUR;
        // The timer made at the start has to go, so that Init schedules one for the new zone.
        // Midnight GMT is 19:00 for a player five hours behind.
        TimersContainer.RemoveTimer(nameof(Source.DailyLogicGMT0));
        DailyLogicTimer.Init();

        DateTime scheduled = TimeConverter.ConvertUnixTimeToDateTime(TimersInfo.GetTimer(nameof(Source.DailyLogicGMT0))!.scheduledTs);
        Assert.That(scheduled.ToString("HH:mm", CultureInfo.InvariantCulture), Is.EqualTo(start));
    }

    /// <summary>No request gets through.</summary>
    private sealed class RefusedChannel : RemoteWebService
    {
        public int Requests { get; private set; }

        protected override TransferResponse CreateResponse(TransferRequest request)
        {
            Requests++;
            return new FleetwebResponse(new TransferRequest(""));
        }
    }
}
