/*
 * Follows a mine from its capture through digging and collecting to its loss or the end of its
 * event. Configure supplies the mine and a running event, and MineStates.Init comes after it, both
 * at the start and after a restart. Fight wins or loses the mine in a battle, while Own captures
 * it at once where the battle doesn't matter. Pass moves the clock and then delivers the timers'
 * notifications, through which the digging is credited.
 */
using static Game.Battle.BattleEndType;
using static Tests.Records;

namespace Tests;

/// <summary>A mine from its capture to its end, with the clock moved by hand.</summary>
public sealed class MineTests : ModeTest
{
    private const int EPISODE = TestData.EPISODE_1, EVENT = 41, HOUR = 3600;
    /// <summary>
    /// Per hour, which makes a tenth of a piece per second.
    /// </summary>
    private const double RATE = 360;

    private static MineStates Mines => Me.Mines;
    private static MineState Mine => Mines.GetState(EPISODE)!;
    private static int Ore => Inventory.GetCount(TestItems.ORE);

    [SetUp]
    public void OpenTheMine()
    {
        Configure();
        MineStates.Init();
        Logged.Clear();
    }

    [Test]
    public void AVictoryTakesTheMineAndItDigsWhileTheGameIsClosed()
    {
        Mine.Enemy = MapEnemies.CreateCommander(TestData.Wave(TestData.PLUMBLINE));
        Mine.ArmyBuff = 1;
        Assert.That(Fight(Defeat), Is.False);
        Assert.That((Mine.Enemy != null, Mine.ArmyBuff), Is.EqualTo((true, 1)), "a defeat changes nothing");
        Assert.That(Fight(Victory), Is.True);
        Assert.That((Mine.Enemy, Mine.ArmyBuff), Is.EqualTo(((PlayerInfo?)null, 0)));
        // CaptureTs is the moment when the player's hold ends. The configured delays are 120 and
        // 60 minutes, the larger one given as the minimum, and the result must still lie between
        // one and two hours.
        Assert.That(Mine.CaptureTs - TimeManager.CurrentTime, Is.InRange(HOUR, 2 * HOUR), "delays may be given in any order");

        // Configure runs in the course of the restart, so that the mine and its event are known
        // again before Init.
        Restart(meanwhile: Configure);
        MineStates.Init();
        Pass(HOUR / 2 + 6);
        // 1806 seconds at 0.1 give 180.6; the margin allows for one tick more or less. Collecting
        // takes the 180 whole pieces, and the 0.6 that stays is too little for a second time.
        Assert.That(Mine.ResourceValue, Is.EqualTo(RATE / 2 + 0.6).Within(0.11));
        Assert.That(Mine.CollectResource(isMail: false), Is.True);
        Assert.That((Ore, Mine.CollectResource(isMail: false)), Is.EqualTo(((int)RATE / 2, false)), "less than one piece stays");
    }

    /// <summary>
    /// Ten seconds at 0.1 give 1, and the first buff level doubles that. Of the 100 hours only the
    /// one until CaptureTs counts: 360, still below the cap of 500.
    /// </summary>
    [TestCase(0, 10, ExpectedResult = 1)]
    [TestCase(1, 10, ExpectedResult = 2, TestName = "with a level of faster digging")]
    [TestCase(0, 100 * HOUR, ExpectedResult = 360, TestName = "no longer than the player holds it")]
    public double ItDigs(int buff, int seconds)
    {
        MineState mine = Own();
        mine.RateBuff = buff;
        mine.CaptureTs = TimeManager.CurrentTime + HOUR;
        // The handler is called directly with a timer that reports all its one-second cycles at
        // once, so the clock stands still and the number of cycles alone decides.
        mine.OnResourceTimerCompleted(new CycledTimerData
        {
            id = mine.ResourceTimerId, startTS = TimeManager.CurrentTime, lengthSec = 1, times = seconds,
        });
        return Math.Round(mine.ResourceValue, 3);
    }

    [Test]
    public void AFullMineWritesOnceAndWhoeverTakesItBackLeavesTheRest()
    {
        MineState mine = Own();
        // At the doubled rate of 0.2 a second the mine reaches its cap of 500 in the first second.
        // The rest of the minute must add neither ore nor a second letter.
        mine.ResourceValue = 499.9;
        mine.RateBuff = 1;
        Pass(60);
        Assert.That(Me.Mail.OfType<MineRewardMessage>().Count(), Is.EqualTo(1));

        // The end of the capture timer takes the mine from the player. The letter about the full
        // mine goes, and the one about the loss brings the 500, so the ore isn't offered twice.
        mine.OnAttackTimerCompleted(new CompletedTimerData { id = mine.CaptureTimerId });
        Assert.That((mine.Owned, mine.ResourceValue, mine.RateBuff), Is.EqualTo((false, 0, 0)));
        Assert.That(Me.Mail.OfType<MineRewardMessage>(), Is.Empty);
        Assert.That(Me.Mail.OfType<MineLostMessage>().Single().Reward!.Single().Count, Is.EqualTo(500));
    }

    [Test]
    public void WhenItsEventEndsTheRestComesByMailAndANewMineMayOpen()
    {
        MineState old = Own();
        old.ResourceValue = 7.6;
        RunEvent(EVENT + 1);

        // The map's node asks at once, and so makes the next state itself.
        MineStates.OnStateRemoved = episode => Mines.GetState(episode);
        // The handler asks for the same episode while the old state is being removed. One state
        // must remain, and it belongs to the new event.
        MineState next = Mine;
        Assert.That((next.EventId, next.Owned, Mines.List.Count), Is.EqualTo((EVENT + 1, false, 1)));
        // Only whole pieces are sent: 7 of 7.6.
        Assert.That(Me.Mail.OfType<MineLostMessage>().Single().Reward!.Single().Count, Is.EqualTo(7));
    }

    private static void Configure()
    {
        GeneralData.Current.Mines.Configs.Add(new Mine
        {
            Id = 1, EpisodeNumber = 0, ItemId = TestItems.ORE, RatePerHour = RATE, Cap = 500, CaptureMinDelay = 120, CaptureMaxDelay = 60,
            RateBuff = { Limit = 1, Price = new ResourcePrice(CurrencyType.Gold, 20), LtfValue = Table((1, 2)) },
        });
        RunEvent();
    }

    private static MineState Own()
    {
        Mine.Capture();
        return Mine;
    }

    private static void RunEvent(int serverId = EVENT)
    {
        List<GameplayEvent> events = GeneralData.Current.GameplayEventsData.Events;
        // The former mine event is removed first, so a call with another id replaces the event
        // instead of adding one.
        events.RemoveAll(running => running.Type == EventType.Mine);
        GameplayEvent opener = SampleEvents.Run(EventActivity.Campaign1);
        opener.ServerId = serverId;
        opener.Type = EventType.Mine;
        // It began a day ago and lasts 14400 minutes, ten days, so nine are left.
        opener.StartUnixTime = TimeManager.CurrentTimeGMT0 - DAY;
        opener.DurationMin = 10 * DAY / 60;
    }

    private static void Pass(int seconds)
    {
        PassTime(seconds);
        TimerManager.ForceNotifications();
    }

    /// <summary>
    /// Answers whether the player owns the mine after the battle. The battle is shut down before
    /// that, so that another can start in the same test.
    /// </summary>
    private static bool Fight(BattleEndType end)
    {
        Assert.That(MineStates.StartBattle(EPISODE), Is.True);
        End(end);
        BattleCore.Shutdown();
        return Mine.Owned;
    }
}
