/*
 * Checks the life of timers: how they are asked for, counted down, reported to handlers and kept
 * in the player's record over a restart. The tests add timers through TimerManager or
 * TimersContainer, move the clock at once with PassTime or let it run with Seconds, and read the
 * outcome from TimersInfo or from what the handlers heard. Timers are checked about once a second,
 * which is why many waits last a little over a whole second. The last tests cover the turn of the
 * game day and weekly opening hours.
 */
namespace Tests;

public sealed class TimerTests : PlayerTest
{
    private const int HOUR = 3600, DAY = 24 * HOUR;

    [Test]
    public void CompletionsWaitAcrossARestartUntilSomebodyListens()
    {
        TimerManager.AddOrUpdateCyclicTimer(Source.Loot, 10, "cycle");
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, 5, "once");
        // The clock stands at 22 + 1 + 12 + 2 = 37 s in the end. The cycle of 10 s has then ended
        // three times and has 3 s left, while the simple timer ended once. Part of this falls
        // before the restart, when nobody listens, so the count must survive in the record and
        // arrive as one report.
        PassTime(22);
        Seconds(1.1f);
        Restart(secondsLater: 12);
        List<(string, int?)> heard = [];
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Loot, data => heard.Add((data.id, (data as CycledTimerData)?.times)));

        Seconds(2.1f);

        Assert.That(heard, Is.EquivalentTo(new (string, int?)[] { ("cycle", 3), ("once", null) }));
        Assert.That((TimersInfo.TimerExists("once"), TimersInfo.SecondsLeftOnTimer("cycle")), Is.EqualTo((false, 3)));
    }

    [Test]
    public void ATimerThatIsAskedForTooEarlyStartsWhenTheTimeIsKnown()
    {
        // The app starts again without SetTime, so no time is known and timers can be kept merely
        // as requests.
        App.StartHeadless(typeof(GameStart).Assembly);
        InstallTables();
        DataSync.CreatePlayerData("early");
        DataSync.Init();
        TimerManager.Init();

        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, 50, "early");
        // A second request under the same id replaces the first: 100 s is what counts, and 99 are
        // left a second after the time is known.
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, 100, "early");
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, 100, "given up");
        TimerManager.RemoveTimer("given up");
        Seconds(1.1f);
        Assert.That((TimersInfo.TimerExists("early"), Me.Timers.Count), Is.EqualTo((true, 0)));

        TimeManager.SetTime(START_TIME);
        Seconds(1.1f);
        Assert.That((Me.Timers.Count, Me.TimerRequests.Count, TimersInfo.SecondsLeftOnTimer("early")), Is.EqualTo((1, 0, 99)));
    }

    [Test]
    public void AScheduleWithoutACycleIsReportedUntilItIsMoved()
    {
        int heard = 0;
        // The date of the schedule lies in 1970, yet the timer is not due before 14:00 of the
        // current day, so the time of day decides. The fraction of 0.9 s is dropped: at 14:00:00
        // sharp the timer is due.
        TimersContainer.AddScheduledTimer(Source.Loot, DateTime.UnixEpoch.AddHours(14).AddSeconds(0.9));
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Loot, _ => heard++);
        PassTime(2 * HOUR - 10);
        TimerManager.ForceNotifications();
        Assert.That(heard, Is.Zero);

        PassTime(10);
        TimerManager.ForceNotifications();
        TimerManager.ForceNotifications();
        Assert.That(heard, Is.EqualTo(2));

        // Moving the timer doesn't swallow the completion that is still open. The first check
        // after it reports once more, which makes three, and the second finds a timer with a full
        // day left.
        TimerManager.SetTimerScheduledTime("Loot", TimeManager.CurrentDateTime.AddDays(1));
        TimerManager.ForceNotifications();
        TimerManager.ForceNotifications();
        Assert.That((heard, TimersInfo.SecondsLeftOnTimer("Loot")), Is.EqualTo((3, DAY)), "the last one had not been reported");
    }

    [Test]
    public void NothingIsCheckedBetweenARestartAndTheNextStart()
    {
        int ticks = 0;
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, HOUR);
        TimerManager.Handlers.AppendTickHandler(Source.Loot, _ => ticks++);
        TimerManager.OnRestart();
        Seconds(3);
        Assert.That(ticks, Is.Zero);

        TimerManager.Init();
        // The handler has to be added again after a restart. Were the first one still there, a
        // single check would count two ticks instead of one.
        TimerManager.Handlers.AppendTickHandler(Source.Loot, _ => ticks++);
        Seconds(0.5f);
        Assert.That(ticks, Is.EqualTo(1));
    }

    [Test]
    public void ChecksThatFindNothingLeaveNoGarbage()
    {
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, HOUR);

        // The timer runs for an hour, so the check that falls into these 1.1 s has nothing to
        // complete. Such checks go on all through the game and must not allocate.
        Assert.That(Allocation.Of(() => Seconds(1.1f)), Is.Zero);
    }

    /// <summary>
    /// After 70 of 100 s there are 30 left. They fit into a new length of 60 and stay, but a length
    /// of 20 cuts them to 20.
    /// </summary>
    [TestCase(60, ExpectedResult = 30)]
    [TestCase(20, ExpectedResult = 20)]
    public int ANewLengthKeepsTheTimeLeftIfItFits(int length)
    {
        TimerManager.AddOrUpdateSimpleTimer(Source.Ad, 100);
        PassTime(70);
        TimerManager.AddOrUpdateSimpleTimer(Source.Ad, length);
        return TimersInfo.SecondsLeftOnTimer("Ad");
    }

    /// <summary>
    /// From noon, 19 hours lead to 07:00, after midnight GMT but before the local start at eight;
    /// 20 hours reach both. However many days are missed, each event comes once.
    /// </summary>
    [TestCase(19 * HOUR, 0, 1)]
    [TestCase(20 * HOUR, 1, 1)]
    [TestCase(3 * DAY, 1, 1, TestName = "three days away start one day")]
    public void GameDaysStartAtEight(int secondsAway, int days, int daysGMT0)
    {
        Restart();
        (int Local, int GMT0) started = default;
        void CountLocal() => started.Local++;
        void CountGMT0() => started.GMT0++;

        // A new process has no listeners before that.
        Restart(secondsAway, () =>
        {
            DailyLogicTimer.OnDayStart += CountLocal;
            DailyLogicTimer.OnDayStartGMT0 += CountGMT0;
        });
        Seconds(2.1f);
        Assert.That(started, Is.EqualTo((days, daysGMT0)));
    }

    /// <summary>
    /// Both ends of the opening hours belong to them: 10:00:00 and 20:00:00 are open, a second
    /// outside is closed.
    /// </summary>
    [TestCase(-2 * HOUR - 1, false)]
    [TestCase(-2 * HOUR, true)]
    [TestCase(8 * HOUR, true)]
    [TestCase(8 * HOUR + 1, false)]
    [TestCase(DAY, false)]
    public void OpenOnMondaysFromTenToEight(int afterMondayNoon, bool isOpen)
    {
        var limit = new WeeklyTimeLimits
            { timeLimits = { [DayOfWeek.Monday] = new() { items = [new() { minTime = 10 * HOUR, maxTime = 20 * HOUR }] } } };

        Assert.That(limit.IsSuitable(START_TIME + afterMondayNoon), Is.EqualTo(isOpen));
        // While it is open, the time left runs past closing time to 07:59:59 on Tuesday, the last
        // second of the game day. At 10:00 that is 79199 s. When closed it is zero.
        Assert.That(limit.GetTimeLeft(START_TIME + afterMondayNoon).TotalSeconds, Is.EqualTo(isOpen ? 20 * HOUR - 1 - afterMondayNoon : 0));
    }
}
