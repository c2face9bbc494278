/*
 * Drives the salvage state with a small configuration: one source, two levels and one bonus for
 * patrons. Begin hands the configuration over, and has to be called again after a restart. Pass
 * moves the clock, lets the tick handler gather and then delivers the finished timers, and Found
 * counts what lies in the hold. The tests gather with the game open and closed, collect, and raise
 * the patron level before, during and after the filling.
 */
namespace Tests;

/// <summary>Salvagers who find one thing an hour, and have room for eight hours.</summary>
public sealed class SpaceLootStateTests : PlayerTest
{
    private const int HOUR = 3600, CAPACITY = 8 * HOUR;

    private static readonly SpaceLootConfig s_config = new()
    {
        Sources =
        [
            new()
            {
                // The source and its first level are open from the start. Patron level 1 opens the
                // second level with room for ten hours, and level 5 the bonus of 5 percent.
                AvailableCondition = "1",
                Levels =
                [
                    new() { ReachCondition = "1", MaxCapacityInSeconds = CAPACITY, Rewards = [new(HOUR, TestItems.ORE, 1)] },
                    new() { ReachCondition = "vipLevel > 0", MaxCapacityInSeconds = CAPACITY + 2 * HOUR,
                        Rewards = [new(HOUR, TestItems.ORE, 1)] },
                ],
                Modifiers = [new("vipLevel > 4", 5, SpaceLootRewardType.BonusVipLevel)],
            },
        ],
    };

    private static SpaceLootState Loot => Me.SpaceLootState;
    private static int Found => Loot.AllItems.Sum(pack => pack.Count);

    [SetUp]
    public void SendThemOut() => Begin();

    /// <summary>
    /// After exactly one hour nothing is found yet, but at exactly eight hours the count is 8, not
    /// 7: a hold that has become full is credited with its last find too.
    /// </summary>
    [TestCase(HOUR, ExpectedResult = 0, TestName = "a find comes with the second after its hour")]
    [TestCase(HOUR + 1, ExpectedResult = 1)]
    [TestCase(CAPACITY, ExpectedResult = 8)]
    [TestCase(30 * HOUR, ExpectedResult = 8, TestName = "a full hold stays as it is")]
    public int GatheringWhileTheGameRuns(int seconds)
    {
        Pass(seconds);
        return Found;
    }

    [TestCase(4 * HOUR + 1, ExpectedResult = 4)]
    [TestCase(30 * HOUR, ExpectedResult = 8)]
    public int GatheringWhileItIsClosed(int seconds)
    {
        // The time passes while the game is closed. Begin brings back the configuration, and the
        // notifications report a timer that ran out meanwhile.
        Restart(seconds);
        Begin();
        TimerManager.ForceNotifications();
        return Found;
    }

    [Test]
    public void AFullHoldOfNothingIsStillPaid()
    {
        PassTime(CAPACITY);
        // Builds the moment by hand when the timer has run out and its notification waits, but
        // nothing has been gathered. The whole capacity must then be credited, 8 finds, and no new
        // timer started.
        Me.TimerNotifications[SpaceLootState.MAX_CAPACITY_TIMER_ID] = new()
        {
            source = Source.SpaceLoot, data = new() { id = SpaceLootState.MAX_CAPACITY_TIMER_ID, lengthSec = CAPACITY },
        };
        Me.Timers.Clear();
        Begin();
        TimerManager.ForceNotifications();
        Assert.That((Found, TimersInfo.TimerExists(SpaceLootState.MAX_CAPACITY_TIMER_ID)), Is.EqualTo((8, false)));
    }

    [Test]
    public void CollectingPaysOnceAndSendsThemOutAgain()
    {
        Pass(CAPACITY);
        Loot.CollectLoot();
        // The second call finds an empty hold and must pay nothing. That the hold fills again
        // afterwards shows that collecting has started the timer anew.
        Loot.CollectLoot();
        Assert.That((Inventory.GetCount(TestItems.ORE), Found), Is.EqualTo((8, 0)));
        Pass(CAPACITY);
        Assert.That(Found, Is.EqualTo(8));
    }

    [TestCase(4 * HOUR, ExpectedResult = 10, TestName = "what has run so far counts in the larger hold")]
    [TestCase(CAPACITY, ExpectedResult = 10, TestName = "a full hold gathers for the room that it has gained, and no more")]
    public int ANewLevel(int after)
    {
        // After four hours six more fit into the larger hold, after eight hours two more. Both
        // make 10, and the 30 hours that follow are more than enough to fill it.
        Pass(after);
        Me.VIPLevel = 1;
        GameEventManager.SendEvent(new VIPLevelReachedEvent(1));
        Pass(30 * HOUR);
        return Found;
    }

    [Test]
    public void AMissionRaisesTheLevelAlthoughItIsRecordedAfterItsEvent()
    {
        Pass(HOUR);
        // The event goes out while the patron level is still 0. The level must therefore be looked
        // at again later, and the frame gives that check its turn.
        GameEventManager.SendEvent(new MissionCompletedEvent(new MissionData(), MissionDifficulty.Normal, isRaid: false, prevStars: 0, 3));
        Me.VIPLevel = 1;
        Frames(1);
        Pass(30 * HOUR);
        Assert.That(Found, Is.EqualTo(10));
    }

    [Test]
    public void PatronsGetAShareOnTop()
    {
        Me.VIPLevel = 5;
        Begin();
        // Two finds of one piece each. The bonus is worked out for each find, 5 percent of 1
        // rounded up to 1, and makes 2; on the sum of 2 it would be 1.
        Pass(2 * HOUR + 1);
        Assert.That(Loot.GainedItemsByType.ConvertAll(group => $"{group.RewardType} {group.Items.Sum(pack => pack.Count)}"),
            Is.EqualTo(["Default 2", "BonusVipLevel 2"]));
    }

    [Test]
    public void ANewPatronLevelCountsAlthoughTheSalvageStaysAtItsOwn()
    {
        // Level 1 moves the salvage to its second level. Level 5 changes nothing there, so the
        // bonus must be renewed even when the salvage level stays the same.
        foreach (int level in new[] { 1, 5 })
        {
            Me.VIPLevel = level;
            GameEventManager.SendEvent(new VIPLevelReachedEvent(level));
        }

        Assert.That(Loot.CurrentModifier?.PercentBonus, Is.EqualTo(5));
    }

    /// <summary>
    /// 5 percent of 10 is 0.5 and becomes 1, 5 percent of 30 is 1.5 and becomes 2, and 0 still
    /// gives 1. For 100 percent of 15 the rounding up must not turn a tiny error of the calculation
    /// into 16.
    /// </summary>
    [TestCase(10, 5, ExpectedResult = 1)]
    [TestCase(30, 5, ExpectedResult = 2, TestName = "a part counts as a whole")]
    [TestCase(0, 5, ExpectedResult = 1, TestName = "never nothing")]
    [TestCase(15, 100, ExpectedResult = 15, TestName = "as much again, and not one more")]
    public int TheShareOf(int count, int percent) =>
        SpaceLootState.GetBonusValueForItem(count, new("1", percent, SpaceLootRewardType.BonusVipLevel));

    private static void Begin() => Loot.Initialize(SpaceLootConfig.SerializeToString(s_config));

    private static void Pass(int seconds)
    {
        PassTime(seconds);
        // Ticks come before the notifications, so that the finds are gathered before the end of
        // the timer is reported. Without a registered handler nothing is called.
        TimerManager.Handlers.TickHandlers.GetValueOrDefault(Source.SpaceLoot)?.Invoke(SpaceLootState.MAX_CAPACITY_TIMER_ID);
        TimerManager.ForceNotifications();
    }
}
