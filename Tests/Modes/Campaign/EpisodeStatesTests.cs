/*
 * Checks what the campaign sells or gives by the day: stamina, further tries for a mission, and
 * raid tickets that come by mail. SetPrices writes small price and limit tables into the shared
 * configuration and grants 200 gold. The tests then buy through the one EpisodeStates instance and
 * read gold, stamina, mission stats and mail back from the current player. PassTime moves the
 * clock, which starts one hour before the game day changes.
 */
using static Tests.Records;

namespace Tests;

/// <summary>What is bought for the campaign each day, seen five hours west of Greenwich, where the game day begins at 13:00 UTC.</summary>
public sealed class EpisodeStatesTests : ModeTest
{
    private const int HOUR = 3600;

    private static EpisodeStates Episodes => EpisodeStates.Instance;
    private static int Gold => Inventory.GetResource(CurrencyType.Gold);
    private static List<int> RaidTickets => [.. Me.Mail.OfType<DailyRaidTicketsMessage>().Select(mail => mail.Reward![0].Count)];

    [SetUp]
    public void SetPrices()
    {
        TimeManager.DayStartSeconds = 8 * HOUR;
        Me.TimeZone = -5 * HOUR;
        CampaignConfig config = GeneralData.Current.CampaignConfig;
        config.StaminaPurchaseCurrency = CurrencyType.Gold;
        // Prices between two entries are interpolated: 10 for the first purchase and 50 for the
        // third make 30 for the second.
        config.StaminaPurchaseToPrice = Table((1, 10), (3, 50));
        config.DailyRetryResetCurrency = CurrencyType.Gold;
        config.DailyRetryResetToPrice = Table((1, 20), (2, 30));
        config.VipToMaxStaminaPurchase = Table((0, 3), (1, 3));
        // One reset a day at VIP level 0, so a second one fails before its price of 30 matters.
        config.VipToMaxDailyRetryResets = Table((0, 1), (1, 1));
        config.VipToDailyRaidTickets = Table((0, 0), (1, 4), (2, 6));
        Inventory.AddResource(CurrencyType.Gold, 200);
    }

    [Test]
    public void FuelGetsDearerWithEachPurchaseUntilTheDayStarts()
    {
        int stamina = Stamina;
        // The limit of three stops the fourth purchase, not a lack of money: 110 of the 200 gold
        // are left when it returns -1.
        Assert.That(Enumerable.Range(0, 4).Select(_ => Episodes.PurchaseStamina()).ToArray(), Is.EqualTo(new[] { 24, 24, 24, -1 }));
        Assert.That((Gold, Stamina - stamina), Is.EqualTo((200 - 10 - 30 - 50, 72)));

        PassTime(HOUR - 1);
        Assert.That(Episodes.HasRunOutOfStaminaPurchases(), Is.True, "at 07:59:59 it is still yesterday");

        PassTime(1);
        Assert.That((Episodes.CanPurchaseStamina(), Episodes.GetStaminaPurchasePrice().Count), Is.EqualTo((true, 10)));
    }

    [Test]
    public void BoughtTriesComeBackOnEveryDifficultyAndOnceADay()
    {
        Stats(HARD).Retries = Stats(VETERAN).Retries = 0;

        Assert.That((Episodes.ResetDailyRetries(First), Episodes.ResetDailyRetries(First)), Is.EqualTo((true, false)));
        // A single payment of 20 refills both Hard and Veteran from 0 to 3.
        Assert.That((Stats(HARD).Retries, Stats(VETERAN).Retries, Gold), Is.EqualTo((3, 3, 180)));

        PassTime(HOUR);
        Assert.That((Episodes.CanResetDailyRetries(First), Episodes.GetDailyRetryResets(First)), Is.EqualTo((true, 0)));
    }

    [Test]
    public void WhatCannotBePaidChangesNothing()
    {
        Inventory.RemoveAll(CurrencyType.Gold);
        // Brings the stored date up to today first, so that the byte comparison below can't differ
        // merely because the day was noted.
        Episodes.UpdateCurrentDate();
        byte[] before = Record;

        Assert.That((Episodes.PurchaseStamina(), Episodes.ResetDailyRetries(First)), Is.EqualTo((-1, false)));
        Assert.That(Record, Is.EqualTo(before));
    }

    [Test]
    public void RaidTicketsReplaceThoseOfYesterdayAndComeAtOnceWithTheFirstVipLevelThatHasThem()
    {
        EpisodeStates.Init();
        EpisodeStates.SendDailyRaidRickets();
        Assert.That(RaidTickets, Is.Empty);

        Me.AddVIPExperience(100);
        Assert.That(RaidTickets, Is.EqualTo(new[] { 4 }));

        Me.AddVIPExperience(200);
        Assert.That(RaidTickets, Is.EqualTo(new[] { 4 }), "a higher level pays more from the next day on");

        EpisodeStates.SendDailyRaidRickets();
        // The new mail takes the place of the old one, so the list is 6 alone and not 4 and 6.
        Assert.That(RaidTickets, Is.EqualTo(new[] { 6 }));
    }

    [Test]
    public void AnEpisodeGetsItsEntryWhenAskedForAndAnUnknownOneNone()
    {
        EpisodeState state = Episodes.GetState(TestData.EPISODE_1)!;

        Assert.That(Episodes.GetState(TestData.EPISODE_1), Is.SameAs(state));
        // The failed lookup of 7777 must not leave an entry behind, so the list still counts the
        // one episode.
        Assert.That((Episodes.GetState(7777), Episodes.List.Count), Is.EqualTo(((EpisodeState?)null, 1)));
        Assert.That(TakeErrors(), Is.EqualTo(new[] { "Can't get episode with id 7777" }));
    }
}
