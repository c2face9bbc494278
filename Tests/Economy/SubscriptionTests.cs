/*
 * Checks how subscriptions pay out, end, are refunded and follow the store's notices. A test adds
 * one through AddSubscription, a purchase context or UpdateAutoRenewState, moves the clock with
 * Restart or PassTime, then reads the collected amounts and counts. PassTime is followed by
 * ForceNotifications or UpdateStates before the state is read, while Restart is enough by itself.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class SubscriptionTests : StoreTest
{
    private const int DAY = 86400;

    /// <summary>
    /// Asks Me anew at each use, so no test holds on to an object from before a Restart.
    /// </summary>
    private static SubscriptionStates Subscriptions => Me.Subscriptions;

    // Bought at noon for 30 days of 10 gold.
    [TestCase(0, ExpectedResult = 1)]
    [TestCase(29, ExpectedResult = 30)]
    [TestCase(30, ExpectedResult = 30, TestName = "back on the day after the last")]
    [TestCase(31, ExpectedResult = 30)]
    [TestCase(40, ExpectedResult = 30)]
    [TestCase(27, 31, ExpectedResult = 30, TestName = "away for the last days")]
    public int MissedDaysArePaid(params int[] daysOfVisits)
    {
        // The first day is paid at the purchase: a visit on day 0 already gives 1.
        Subscriptions.AddSubscription(Make(30));
        int day = 0;
        foreach (int visit in daysOfVisits)
        {
            // Restart takes the seconds since the last visit, not since the purchase: visits 27
            // and 31 pass 27 days and then 4.
            Restart((visit - day) * DAY, Configure);
            day = visit;
        }

        return Subscriptions.CollectedGoldAmount / 10;
    }

    [Test]
    public void EachGameDayPaysWhileTheGameRuns()
    {
        Subscriptions.AddSubscription(Make(3));
        List<string> seen = [];
        for (int day = 0; day < 5; day++)
        {
            // Noted before the clock moves, so the first entry shows the purchase itself. The
            // third payment, on day 2, is the last and brings the active count to 0 at once.
            seen.Add($"{Subscriptions.CollectedGoldAmount} {Subscriptions.ActiveCount} {Subscriptions.TotalIncomePerDay}");
            PassTime(DAY);
            TimerManager.ForceNotifications();
        }

        Assert.That(seen, Is.EqualTo((string[])["10 1 10", "20 1 10", "30 0 0", "30 0 0", "30 0 0"]));
        // The start is at noon and the game day began four hours earlier, at 8:00, so three paid
        // days end at 8:00 on the third day after.
        Assert.That(Subscriptions.LastExpTime, Is.EqualTo(START_TIME - 4 * 3600 + 3 * DAY));
    }

    /// <summary>
    /// A game day begins at 8:00 on the player's clock. Five hours west that is 13:00 GMT, so two
    /// hours after noon a second day is paid; three hours east it is 5:00 GMT, 17 hours after noon.
    /// </summary>
    [TestCase(-5, 2, ExpectedResult = 2, TestName = "west of GMT the game day begins at 13:00 GMT")]
    [TestCase(3, 16, ExpectedResult = 1, TestName = "east of GMT the next one begins at 5:00")]
    [TestCase(3, 17, ExpectedResult = 2)]
    public int DaysBeginOnThePlayersClock(int hoursFromGMT, int hoursLater)
    {
        Me.TimeZone = hoursFromGMT * 3600;
        Restart(meanwhile: Configure);
        Subscriptions.AddSubscription(Make(30));
        PassTime(hoursLater * 3600);
        TimerManager.ForceNotifications();
        return Subscriptions.CollectedGoldAmount / 10;
    }

    [Test]
    public void AClaimIgnoresTheCapAndCountsAlsoWhenNothingWaits()
    {
        SubscriptionPurchaseContext context = Make(30);
        // Takes the place of the gold, so the first claim holds one kind of item and the second
        // none, yet both are counted and send an event.
        context.Items = [new SecureItemPack(CAPPED, 25)];
        Subscriptions.AddSubscription(context);
        Subscriptions.ClaimCollectedItems();
        Subscriptions.ClaimCollectedItems();
        Assert.That((Inventory.GetCount(CAPPED), Subscriptions.DailyRewardsCollected), Is.EqualTo((25, 2)));
        Assert.That(Events.OfType<SubscriptionDailyRewardsCollectedEvent>().Select(e => e.ItemsCollected.Count), Is.EqualTo((int[])[1, 0]));
    }

    [Test]
    public void APurchaseBeginsASubscriptionAndARefundEndsIt()
    {
        SubscriptionPurchaseContext context = Make(30);
        context.BonusItems = [new SecureItemPack(CAPPED, 25)];
        context.VIPExp = 50;
        context.StoreProductId = "product";
        // Only the first Complete returns true and gives anything; a second gift would show as 50
        // items or 100 VIP points.
        Assert.That((context.Complete(), context.Complete()), Is.EqualTo((true, false)));
        Assert.That((Subscriptions.ActiveCount, Inventory.GetCount(CAPPED), Me.VIPExperience), Is.EqualTo((1, 25, 50)));

        // Leaves 5 of the 25 bonus items, so the refund has to stop at 0 instead of taking the
        // full 25. The 10 gold already collected stays.
        Inventory.Remove(CAPPED, 20);
        context.Refund();
        Assert.That((Subscriptions.ActiveCount, Inventory.GetCount(CAPPED), Subscriptions.CollectedGoldAmount), Is.EqualTo((0, 0, 10)));
        context.Refund();
        Assert.That(TakeLogged(LogKind.Error), Is.EqualTo((string[])[$"Can't refund subscription {GOLD_PACK}"]).AsCollection);
    }

    [Test]
    public void WhatCouldNeverBeClaimedReachesItsBuyerAtTheNextStart()
    {
        SubscriptionPurchaseContext context = Make(30);
        context.Items = [new SecureItemPack(CAPPED, 25)];
        Subscriptions.AddSubscription(context);
        // The slot now pays 7 gold a day. The 25 items waiting from the first day go straight to
        // the inventory, and the second day is paid in gold.
        Restart(DAY, () =>
        {
            Configure();
            GoldPack.SlotType = IAPStoreSlotType.Subscription;
            GoldPack.SubscriptionItem = new SecureItemPack(GOLD, 7);
        });
        Assert.That((Inventory.GetCount(CAPPED), Subscriptions.CollectedGoldAmount), Is.EqualTo((25, 7)));
        // No time passes here, so a second handing over would show as more than 25.
        Restart(0, Configure);
        Assert.That((Inventory.GetCount(CAPPED), Subscriptions.CollectedGoldAmount), Is.EqualTo((25, 7)));
    }

    [Test]
    public void ASubscriptionOfOneDayIsRefused()
    {
        Assert.That(Subscriptions.AddSubscription(Make(1)), Is.Null);
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("minimum of 2 days"));
    }

    [Test]
    public void TheStoresNoticeCreatesProlongsAndEnds()
    {
        GoldPack.SubscriptionItem = new SecureItemPack(GOLD, 10);
        GoldPack.SubscriptionDays = 7;
        Notify(1, 10);
        Notify(2, 20);
        PassTime(15 * DAY);
        TimerManager.ForceNotifications();
        // The second notice prolongs the same subscription to day 20: one is active, and the day
        // of purchase plus 15 more give 16 times 10 gold.
        Assert.That((Subscriptions.ActiveCount, Subscriptions.CollectedGoldAmount), Is.EqualTo((1, 160)));

        PassTime(10 * DAY);
        Subscriptions.UpdateStates();
        Assert.That((Subscriptions.List.Count, Subscriptions.ActiveCount), Is.EqualTo((1, 0)), "only a notice says that it is over");
        Notify(2, 20);
        Assert.That(Subscriptions.List, Is.Empty);

        // The expiry is in milliseconds; the long factor keeps the product from overflowing an
        // int.
        void Notify(int period, int daysFromStart) => Subscriptions.UpdateAutoRenewState(
            $"product {GOLD_PACK}", new GoogleSubscriptionInfo
                { PeriodNumber = period, ExpiryTimeMillis = (START_TIME + daysFromStart * DAY) * 1000L });
    }

    private static SubscriptionPurchaseContext Make(int days) =>
        new() { Items = [new SecureItemPack(GOLD, 10)], Days = days, StoreSlotId = GOLD_PACK };
}
