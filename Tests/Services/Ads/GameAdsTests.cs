/*
 * Tests how GameAds counts tries, runs the cooldown, pays rewards and completes its configuration.
 * Offer registers a TestAds provider together with three tries, a cooldown of 60 and a reward of
 * five ORE, and Watch then asks for one advertisement. With a result given, the provider answers
 * inside Show, so the outcome can be checked right after the call; with null it runs until the
 * test calls End.
 */
using static Game.Services.AdsShowResult;
using static Game.Services.GameAds.Type;

namespace Tests;

public sealed class GameAdsTests : PlayerTest
{
    private static GameAds Ads => GameCore.Ads!;

    [Test]
    public void ThreeAdvertisementsPayAndThenTheTimerBringsAllBack()
    {
        Offer();
        // Four attempts meet three tries: the last must pay nothing, which leaves 3 × 5 = 15 ORE
        // and three events.
        for (int i = 0; i < 4; i++)
            Watch();
        Assert.That(Ads.IsReady(Stamina), Is.False);
        Assert.That((Inventory.GetCount(TestItems.ORE), Me.AdsWatchedCounter), Is.EqualTo((15, 3)));
        Assert.That(Events.OfType<PlayerFinishedWatchingAdsEvent>().Count(), Is.EqualTo(3));

        // The cooldown counts in minutes, so 60 means 3600 seconds: 3590 + 2 fall short of it, and
        // the next 10 + 2 pass it.
        Restart(secondsLater: 3590, Configure);
        Seconds(2);
        Assert.That(Ads.IsReady(Stamina), Is.False);
        Restart(secondsLater: 10, Configure);
        Seconds(2);
        Assert.That(GameAds.GetState(Stamina)!.TryCount, Is.EqualTo(3));
        Assert.That(Ads.IsReady(Stamina), Is.True);
    }

    [TestCase(Skipped)]
    [TestCase(Failed)]
    public void WhatIsNotWatchedToTheEndPaysNothingAndKeepsItsTry(AdsShowResult result)
    {
        Offer(result);
        List<AdsShowResult> answers = [];
        Ads.Process(Stamina, answers.Add);
        // Single also fails when the caller gets no answer or more than one.
        Assert.That((answers.Single(), Inventory.GetCount(TestItems.ORE), GameAds.GetState(Stamina)!.TryCount), Is.EqualTo((result, 0, 3)));
        Assert.That(GameAds.IsTimerExist(Stamina), Is.False);
    }

    [Test]
    public void OnlyOneRunsAtATimeAndItPaysIntoTheRecordThatIsThereAtItsEnd()
    {
        TestAds provider = Offer(null);
        Assert.That((Watch(), Watch(), GameAds.IsShowing), Is.EqualTo((true, false, true)));

        GameAds.State before = GameAds.GetState(Stamina)!;
        // The player's states are replaced while the advertisement runs. Its end must look the
        // state up again and take the try from the new one, 2 to 1, while the old one stays at 3.
        Me.AdStates = [new GameAds.State { Type = Stamina, TryCount = 2 }];
        provider.End(Finished);

        Assert.That((before.TryCount, GameAds.GetState(Stamina)!.TryCount, GameAds.IsShowing), Is.EqualTo((3, 1, false)));
    }

    [Test]
    public void ACallersRewardTakesThePlaceOfTheConfiguredOne()
    {
        Offer();
        // The two PLATE come instead of the configured five ORE, not on top of them.
        Ads.Process(Stamina, null, [new SecureItemPack(TestItems.PLATE, 2)]);
        Assert.That((Inventory.GetCount(TestItems.ORE), Inventory.GetCount(TestItems.PLATE)), Is.EqualTo((0, 2)));
    }

    [Test]
    public void HighPatronsArePaidWithoutWatching()
    {
        TestAds provider = Offer();
        GameCore.Instance!.Session = new LogicSession();
        Me.VIPLevel = Me.NoAdsVIPLevel;
        Seconds(11);
        // Watch returns true and the five ORE arrive although the provider was never asked to show
        // anything.
        Assert.That((Watch(), provider.ShowCount, Inventory.GetCount(TestItems.ORE)), Is.EqualTo((true, 0, 5)));
    }

    [Test]
    public void AShorterCooldownShortensRunningTimers()
    {
        Offer();
        Watch();
        GameAds.GetData(Stamina)!.Cooldown = 2;
        Seconds(11);
        // The timer began with 60 minutes and the cooldown is now 2, so at most 120 seconds may be
        // left; the lower bound of 1 demands that it still runs.
        Assert.That(TimersInfo.SecondsLeftOnTimer(GameAds.GetTimerId(Stamina)), Is.InRange(1, 120));
    }

    [Test]
    public void ADisabledTypeIsNeverOfferedNorTimed()
    {
        Offer();
        GameAds.GetData(Stamina)!.MaxTryCount = 0;
        Assert.That((Ads.IsReady(Stamina), Ads.IsReady(Silver), GameAds.IsTimerExist(Stamina)), Is.EqualTo((false, false, false)));
    }

    [Test]
    public void TheConfigurationIsCompletedToOneEntryForEachType()
    {
        var storage = new GameAds.Storage
        {
            Items = [new() { Type = Gold, MaxTryCount = 4 }, new() { Type = Gold }, new() { Type = (GameAds.Type)99 }],
        };
        // The second pass must change nothing. Of the two Gold entries the first, with 4 tries,
        // stays; the unknown type 99 goes, and missing types are filled in so that an entry's
        // index equals its type's number.
        storage.Validate();
        storage.Validate();
        Assert.That(storage.Items.Select(item => item.Type), Is.EqualTo(GameAds.AllTypes));
        Assert.That((storage.Items[(int)Gold].MaxTryCount, storage.PriorityStorage.Count), Is.EqualTo((4, 1)));
    }

    private static TestAds Offer(AdsShowResult? result = Finished) => TestAds.Offer(Stamina, result, new SecureItemPack(TestItems.ORE, 5));

    private static void Configure() => Offer();

    private static bool Watch() => Ads.Process(Stamina, null);
}
