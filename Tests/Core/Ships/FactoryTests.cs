/*
 * Tests the factory that raises a ship's level or rank over time. The price and refund rules are
 * called directly with plain numbers. The remaining tests start a step in a slot, move the clock
 * by restarts or passing time, and read the slot info, which is computed anew on each access. A
 * finished step changes the ship only once End collects it.
 */
using State = Game.Core.HeroUpgrade.State;

namespace Tests;

public sealed class FactoryTests : PlayerTest
{
    private const HeroUpgrade.Type LEVEL = HeroUpgrade.Type.Level;

    private static HeroUpgrade.SlotInfo Slot => HeroUpgrade.GetSlotInfo(LEVEL, 0);

    /// <summary>
    /// The clan data is static and would shorten the factory times of tests that run later.
    /// </summary>
    [TearDown]
    public void LeaveClan() => ClanDescriptionObserverTask.Data = null;

    /// <summary>
    /// With 500 of 1000 seconds left the base prices 10 and 30 are halved. One speed-up later, 250
    /// seconds cost 10 * 0.25 * 2 = 5 to speed up, and completing costs 10, which is the earlier 15
    /// less the 5 paid. After three speed-ups the same sum gives 240 - 3 * 80 = 0, raised to 1.
    /// </summary>
    [TestCase(500, 0, 0f, 5, 15)]
    [TestCase(250, 1, 0f, 5, 10)]
    [TestCase(1000, 0, 0.2f, 8, 24)]
    [TestCase(1, 0, 0f, 1, 1, TestName = "factory prices never fall below 1")]
    [TestCase(1000, 3, 0f, 80, 1, TestName = "completing can become cheaper than speeding up")]
    [TestCase(1000, 40, 0f, int.MaxValue, 1, TestName = "doubling saturates")]
    public void Prices(int secondsLeft, int speedUps, float discount, int speedUp, int complete) =>
        Assert.That(FactoryRules.GetPrices(secondsLeft, 1000, 10, 30, speedUps, discount), Is.EqualTo((speedUp, complete)));

    /// <summary>
    /// Halves round to the even neighbour: 2.5 gives 2, 3.5 gives 4, 12.5 gives 12 and 0.5 gives 0.
    /// </summary>
    [TestCase(5, ExpectedResult = 2)]
    [TestCase(7, ExpectedResult = 4)]
    [TestCase(25, ExpectedResult = 12)]
    [TestCase(1, ExpectedResult = 0)]
    public int AHalfIsRefundedToTheEvenNumber(int paid) => FactoryRules.GetRefund(paid);

    [Test]
    public void AStepFinishesWhileTheGameIsClosedAndIsCollectedOnce()
    {
        Assert.That(HeroUpgrade.Start(LEVEL, 0, TestData.WINDLASS), Is.True);
        Restart(secondsLater: 1799);
        Assert.That((Slot.State, HeroUpgrade.End(LEVEL, 0)), Is.EqualTo((State.InProgress, false)));

        // Time counts across both restarts: 1799 + 1 reaches the 1800 seconds of the step.
        Restart(secondsLater: 1);

        Assert.That((Slot.State, HeroUpgrade.End(LEVEL, 0), HeroUpgrade.End(LEVEL, 0)), Is.EqualTo((State.Complete, true, false)));
        Assert.That((Windlass.UpgradeLevel, Windlass.RankUpgradeLevel), Is.EqualTo((2, 1)));
        Assert.That(HeroUpgrade.Start(LEVEL, 0, TestData.PLUMBLINE), Is.True);
    }

    [Test]
    public void AClanAndSpeedUpsShortenTheWait()
    {
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 3 };
        GeneralData.Current.Clans.FactoryTimerBoost = 20;
        HeroUpgrade.Start(LEVEL, 0, TestData.WINDLASS);
        PassTime(720);
        // The clan takes 20% off 1800 seconds, which leaves 1440, and 720 of them have passed.
        Assert.That(Slot is { DefaultDuration: 1440, Progress: 0.5f, SpeedBuffCost: 5, CompleteBuffCost: 15 });

        HeroUpgrade.SpeedBuff(LEVEL, 0);
        // Half the time at a doubled rate keeps the speed-up price at 5.
        Assert.That(Slot is { TimeToEnd.TotalSeconds: 360, SpeedBuffCost: 5, CompleteBuffCost: 10 });

        HeroUpgrade.CompleteBuff(LEVEL, 0);
        Assert.That((Slot.State, HeroUpgrade.Cancel(LEVEL, 0)), Is.EqualTo((State.Complete, false)));
    }

    [Test]
    public void AStartIsRefusedWhereItCouldNotEndWell()
    {
        HeroUpgrade.Start(LEVEL, 0, TestData.WINDLASS);
        Assert.That(HeroUpgrade.Start(LEVEL, 1, TestData.WINDLASS), Is.False, "already on this track");
        Assert.That(HeroUpgrade.Start(LEVEL, 0, TestData.PLUMBLINE), Is.False, "the slot is taken");
        Assert.That(HeroUpgrade.Start(LEVEL, 2, TestData.PLUMBLINE), Is.False, "the slot is locked");
        Assert.That(HeroUpgrade.Start(LEVEL, 9, TestData.PLUMBLINE), Is.False, "there is no such slot");
        // Level and rank have slots of their own, so a ship may be on both tracks at once.
        Assert.That(HeroUpgrade.Start(HeroUpgrade.Type.Rank, 0, TestData.WINDLASS), Is.True);

        Ships.TryGet(TestData.PLUMBLINE)!.UpgradeLevel = 10;
        Assert.That(HeroUpgrade.Start(LEVEL, 1, TestData.PLUMBLINE), Is.False, "the track is at its end");

        Me.VIPLevel = 3;
        // VIP level 3 opens the third slot, but the ship must first leave the level track, where
        // it may stand only once.
        HeroUpgrade.Cancel(LEVEL, 0);
        Assert.That(HeroUpgrade.Start(LEVEL, 2, TestData.WINDLASS), Is.True);
    }

    [TestCase(LEVEL, ExpectedResult = "11114 x 5")]
    [TestCase(HeroUpgrade.Type.Rank, ExpectedResult = "11490 x 5, 15658 x 7")]
    public string StartCosts(HeroUpgrade.Type type) => string.Join(", ", HeroUpgrade.GetStartCost(type, TestData.WINDLASS, 2));
}
