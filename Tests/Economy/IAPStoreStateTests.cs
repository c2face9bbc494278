/*
 * Checks how the store's slots keep their books: the gold that a pack brings, the record of
 * purchases and refunds, and the life of an offer from unlocking to purchase or expiry. The tests
 * change the shared configuration, fetch a slot's state from the store, which creates it on
 * demand, and call the events that a purchase, a refund or a timer would cause. Init matches the
 * states to the configuration, so tests of dropped slots, restarts and groups depend on when it
 * runs. Time moves only when a test moves it.
 */
namespace Tests;

public sealed class IAPStoreStateTests : StoreTest
{
    [Test]
    public void ThePackBringsBaseBonusFirstAndVipGold()
    {
        // The table is read between its points: level 5 lies halfway from 0 to 10 and gives 0.5,
        // hence 25 of the 50 base gold.
        Config.VIPBonusCoeff = Records.Table((0, 0), (10, 1));
        Me.VIPLevel = 5;
        IAPStoreRegularSlotState pack = Store.GetRegularState(GOLD_PACK, true)!;

        // The bonus is two chests with five gold each; half of 50 comes on top for the VIP level.
        Assert.That((pack.GetBaseGold(), pack.GetBonusGold(), pack.GetFirstBonusGold(), pack.GetVIPBonusGold()),
            Is.EqualTo((50, 10, 7, 25)));
        // 50 + 10 + 7 + 25 = 92. The purchase uses up the first bonus of 7, which leaves 85 for
        // the next one.
        Assert.That(pack.GetTotalGold(), Is.EqualTo(92));
        pack.OnPurchased();
        Assert.That((pack.GetTotalGold(), pack.IsFirstBonus), Is.EqualTo((85, false)));
    }

    [TestCase(5, 0.5f, ExpectedResult = 2, TestName = "2.5 goes to the even 2")]
    [TestCase(7, 0.5f, ExpectedResult = 4, TestName = "3.5 goes to the even 4")]
    [TestCase(250, 0.05f, ExpectedResult = 12, TestName = "12.5 goes to the even 12, though 0.05 has no exact form")]
    [TestCase(int.MaxValue, 3, ExpectedResult = int.MaxValue)]
    public int VipGoldIsRoundedToEven(int gold, float coeff)
    {
        // Both points hold the same coefficient, so the player's level has no influence on the
        // result.
        Config.VIPBonusCoeff = Records.Table((0, coeff), (1, coeff));
        GoldPack.Item = new SecureItemPack(TestItems.GOLD, gold);
        // As a float, 0.05 is a little more than 0.05, and 250 times it would be about 12.50000019
        // in double precision, which rounds to 13. The expected 12 needs that excess to be gone
        // before rounding. Three times int.MaxValue has to stop at int.MaxValue instead of
        // wrapping to a negative number.
        return Store.GetRegularState(GOLD_PACK, true)!.GetVIPBonusGold();
    }

    [Test]
    public void ALifelongSubscriptionDoesNotOverflowTheTotal()
    {
        GoldPack.SlotType = IAPStoreSlotType.Subscription;
        // 999999 days of 100000 gold come to almost 100 billion, far beyond the largest int of
        // about 2.1 billion, so the total has to be capped.
        GoldPack.SubscriptionDays = 999999;
        GoldPack.SubscriptionItem = new SecureItemPack(TestItems.GOLD, 100000);
        Assert.That(Store.GetRegularState(GOLD_PACK, true)!.GetTotalGold(), Is.EqualTo(int.MaxValue));
    }

    [Test]
    public void APurchaseIsCountedAndTwoInOneSecondAreBothKept()
    {
        // Both totals are set to zero so that the numbers below come from these calls only.
        Me.TotalPayment = 0;
        Me.PurchaseCount = 0;
        IAPStoreSlotState pack = Store.GetState(GOLD_PACK, true)!;
        pack.OnPurchased();
        pack.OnPurchased();
        pack.OnRefunded();

        // Two purchases and one refund leave a count of 1 and a payment of 5 + 5 - 5 = 5.
        Assert.That((pack.PurchaseCount, Me.PurchaseCount, Me.TotalPayment, Me.LastPurchaseTs),
            Is.EqualTo((1, 1, GOLD_PACK_PRICE, START_TIME)));
        // The history is keyed by the second, and all three entries happen in the same one. A key
        // that is taken moves on to the next free second, so nothing is overwritten; the refund is
        // kept as -5 in an entry of its own.
        Assert.That(Me.IAPTransactionHistory.TransactionDateByPrice, Is.EquivalentTo(
            new Dictionary<long, int> { [START_TIME] = 5, [START_TIME + 1] = 5, [START_TIME + 2] = -5 }));
        // The refund sends no such event.
        Assert.That(Events.OfType<PlayerIAPDoneEvent>().Count(), Is.EqualTo(2));
        Assert.That((Store.GetTotalPayment(), Store.GetPurchaseCount(), Store.GetLastPurchaseTs()), Is.EqualTo((5, 1, START_TIME)));
    }

    [Test]
    public void SlotsThatTheStoreHasDroppedAreForgottenButAFailedLoadForgetsNothing()
    {
        // Three states exist before the reload: the pack with 3 purchases, one for a slot that
        // isn't configured, and a second, empty one for the pack.
        Store.GetState(GOLD_PACK, true)!.PurchaseCount = 3;
        Store.RegularSlots.Add(new IAPStoreRegularSlotState { SlotId = 999 });
        Store.RegularSlots.Add(new IAPStoreRegularSlotState { SlotId = GOLD_PACK });

        // A configuration without slots is taken as a failed load: Init logs one error and keeps
        // all three states. Dropping them here would lose the player's purchase counts.
        GeneralData.Current.IAPStore = new IAPStoreData();
        Store.Init();
        Assert.That((Store.RegularSlots.Count, TakeLogged(LogKind.Error).Count), Is.EqualTo((3, 1)));

        OpenStore();
        // With the real configuration back, slot 999 goes, and of the two states for the pack the
        // first one stays, with its 3 purchases.
        Assert.That(Store.RegularSlots.Select(state => (state.SlotId, state.PurchaseCount)),
            Is.EqualTo((ValueTuple<int, int>[])[(GOLD_PACK, 3)]));
        // Asking to create a state doesn't help for a slot that the store lacks: the answer is
        // null.
        Assert.That((Store.GetState(999, true), Store.GetState(GOLD_PACK, false)),
            Is.EqualTo(((IAPStoreSlotState?)null, Store.RegularSlots[0])));
    }

    // West and east of Greenwich the player's midnight is another.
    [TestCase(-5, 23, 1, ExpectedResult = true)]
    [TestCase(-5, 23, 2, ExpectedResult = false)]
    [TestCase(3, 22, 1, ExpectedResult = true)]
    [TestCase(3, 22, 3, ExpectedResult = false)]
    public bool TodayEndsAtThePlayersMidnight(int timeZone, int hour, int hoursLater)
    {
        Me.TimeZone = timeZone * 3600;
        // From noon UTC this moves to the given hour on the player's clock: for -5 and 23 it adds
        // 16 hours, to 04:00 UTC. In both cases that expect false, purchase and check fall on the
        // same UTC day, so counting by UTC would wrongly give true.
        TimeManager.SetTime(START_TIME + (hour - 12 - timeZone) * 3600);
        IAPStoreSlotState pack = Store.GetState(GOLD_PACK, true)!;
        pack.OnPurchased();
        // One second short of the full hour: one hour after 23:00 is still 23:59:59 of the same
        // day.
        PassTime(hoursLater * 3600 - 1);
        return pack.IsPurchasedToday;
    }

    [Test]
    public void AnOfferEndsWhenItsTimeIsUpAlsoWhileTheGameIsClosed()
    {
        IAPStoreOfferSlotState offer = Store.GetOfferState(OFFER, true)!;
        offer.SetUnlocked();
        Assert.That((TimersInfo.SecondsLeftOnTimer(offer.TimerId), offer.IsAvailable, Store.OfferNotifCount), Is.EqualTo((5400, true, 1)));

        Reopen(5399);
        Assert.That(Store.OfferSlots[0].IsAvailable, Is.True);
        Reopen(1);
        // The state is fetched from the store again, because the restart leaves the earlier
        // variable pointing at an object from before it. In all 5399 + 1 = 5400 seconds have
        // passed, exactly the offer's time.
        offer = Store.OfferSlots[0];
        Assert.That((offer.HasExpired, offer.IsAvailable, offer.LastExpiredTimestamp), Is.EqualTo((true, false, START_TIME + 5400)));
        Assert.That(Store.GetLastExpiredTsInGroup(GROUP), Is.EqualTo(START_TIME + 5400));
        Assert.That(Store.GetNextOldOfferTimerIdToExpire(), Is.Null);

        void Reopen(int secondsLater)
        {
            Restart(secondsLater, Configure);
            Store.Init();
            TimerManager.ForceNotifications();
        }
    }

    [Test]
    public void AButtonCountsDownToTheFirstEndAmongTheOffersThatItOpens()
    {
        int lastId = 100;
        Unlock(IAPStoreOfferType.DefeatOffer, hours: 2);
        Unlock(IAPStoreOfferType.SecretDeal, hours: 1);
        Unlock(IAPStoreOfferType.BestForNewbies, hours: 9);
        // The secret deal ends first, after one hour, but shows in neither countdown, so each
        // button looks only at its own types.
        Assert.That((NewEndsIn(), DefeatEndsIn()), Is.EqualTo((9, 2)), "the beginners' offers are open as long as there are no others");
        Unlock(IAPStoreOfferType.New, hours: 30);
        Unlock(IAPStoreOfferType.New, hours: 24);
        // Once there are new offers, the beginners' offer no longer counts although its 9 hours
        // end sooner; of 30 and 24 the nearer end wins.
        Assert.That((NewEndsIn(), DefeatEndsIn()), Is.EqualTo((24, 2)));

        void Unlock(IAPStoreOfferType type, int hours)
        {
            // Slot and group get the same fresh number, so each offer stands in a group of its
            // own.
            IAPStoreOfferSlot offer = AddOffer(++lastId, lastId);
            offer.OfferType = type;
            offer.IsNewUiImplementation = type != IAPStoreOfferType.BestForNewbies;
            offer.TimeLimitHours = hours;
            Store.GetOfferState(offer.SlotId, true)!.SetUnlocked();
        }

        static int NewEndsIn() => HoursLeft(Store.GetNextNewOfferTimerIdToExpire());
        static int DefeatEndsIn() => HoursLeft(Store.GetNextDefeatOfferTimerIdToExpire());
        static int HoursLeft(string? timer) => TimersInfo.SecondsLeftOnTimer(timer!) / 3600;
    }

    [Test]
    public void TheOffersOfARecordThatWasReplacedHearNoMoreTimers()
    {
        IAPStoreOfferSlotState offer = Store.GetOfferState(OFFER, true)!;
        offer.SetUnlocked();
        // The variable still holds the offer of the old record. Its 5400 seconds run out after the
        // swap, and it must stay untouched, or a discarded record would go on changing.
        Me.IAPStore = new IAPStoreState();
        Store.Init();
        PassTime(5400);
        TimerManager.ForceNotifications();
        Assert.That(offer.HasExpired, Is.False);
    }

    [Test]
    public void ABoughtOfferLeavesTheShopAndItsGroupKnowsOfIt()
    {
        IAPStoreOfferSlotState offer = Store.GetOfferState(OFFER, true)!;
        // The offer's state was created after the store had been set up, so its group doesn't know
        // it yet and answers -1 and false; Init makes the link.
        Assert.That((Store.GetLastPurchaseTsInGroup(GROUP), Store.IsPurchasedTodayInGroup(GROUP)), Is.EqualTo((-1, false)),
            "until the next start");
        Store.Init();
        offer.SetUnlocked();
        Assert.That(Store.CanGetItem(out int offerId, id => id == TestItems.ORE) ? offerId : -1, Is.EqualTo(OFFER));
        offer.OnPurchased();
        // Bought isn't expired: the offer is gone and its timer with it, but HasExpired stays
        // false.
        Assert.That((offer.IsAvailable, offer.HasExpired, TimersInfo.TimerExists(offer.TimerId)), Is.EqualTo((false, false, false)));
        Assert.That((Store.GetLastPurchaseTsInGroup(GROUP), Store.IsPurchasedTodayInGroup(GROUP)), Is.EqualTo((START_TIME, true)));
    }
}
