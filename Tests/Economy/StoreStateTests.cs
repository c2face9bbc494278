/*
 * Tests the shop that sells for game currency, and the exchanger of gold for silver. Configure
 * fills the shared configuration, and the player's StoreState keeps what was rolled, sold,
 * unlocked and refreshed. Stock is renewed by a timer, by a paid refresh or at the start of the
 * game day, so most tests move the clock and then call ForceNotifications or UpdateTimer to let
 * the shop notice. A restart needs Configure again, because the configuration is not part of the
 * save.
 */
namespace Tests;

public sealed class StoreStateTests : PlayerTest
{
    private const int ORE_SLOT = 1, CHEST_SLOT = 2, VIP_SLOT = 3, LOCKED_SLOT = 4, BROKEN_SLOT = 5, PERIOD = 3600;

    private static StoreState Shop => Me.MainStoreState;
    private static StoreData Config => GeneralData.Current.MainStore;

    [SetUp]
    public void OpenShop()
    {
        // The configuration has to come first, since the refresh reads its period and slots from
        // it.
        Configure();
        Shop.Refresh(resetTimer: true);
        Give(TestItems.GOLD, 1000);
    }

    [Test]
    public void TheStockAndWhatIsSoldOutlastARestart()
    {
        // The price of 10 is for the whole pack of three ore. The second attempt finds the slot
        // sold and takes nothing, so 990 gold remain.
        Assert.That((Shop.Purchase(ORE_SLOT), Shop.Purchase(ORE_SLOT)), Is.EqualTo((true, false)));
        Assert.That((Inventory.GetCount(TestItems.ORE), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((3, 990)));
        Assert.That(Events.OfType<ItemBoughtEvent>().Single().Items.Single().Id, Is.EqualTo(TestItems.ORE));
        // The chest slot rolls its item from a bundle; the roll must be saved, or a restart would
        // give the player a new chance.
        int rolled = Shop.GetSlotState(CHEST_SLOT)!.Item!.Id;

        Restart(PERIOD - 1, Configure);
        Assert.That((Shop.GetSlotState(ORE_SLOT)!.IsSold, Shop.GetSlotState(CHEST_SLOT)!.Item!.Id), Is.EqualTo((true, rolled)));
        // This last second completes the 3600, which shows that time spent away counts and that
        // the stock changes exactly at the end of the period.
        Restart(1, Configure);
        Assert.That(Shop.GetSlotState(ORE_SLOT)!.IsSold, Is.False);
    }

    [Test]
    public void PaidRefreshesGrowDearerUntilTheFreeOne()
    {
        List<int> prices = [Shop.GetRefreshPrice().Count];
        // With half the period gone, a paid refresh that left the timer alone would show 1800
        // seconds instead of 3600.
        PassTime(PERIOD / 2);
        Shop.Purchase(ORE_SLOT);
        Assert.That((Shop.PurchaseRefresh(), Shop.GetSlotState(ORE_SLOT)!.IsSold), Is.EqualTo((true, false)));
        prices.Add(Shop.GetRefreshPrice().Count);
        Assert.That((Shop.PurchaseRefresh(), TimersInfo.SecondsLeftOnTimer(Shop.TimerId!)), Is.EqualTo((true, PERIOD)),
            "the period begins anew");

        PassTime(PERIOD);
        TimerManager.ForceNotifications();
        prices.Add(Shop.GetRefreshPrice().Count);
        // The first refresh costs 10 and the second 20. After the free one the count starts again,
        // so the price is back at 10.
        Assert.That(prices, Is.EqualTo((int[])[10, 20, 10]));
        Assert.That(Inventory.GetCount(TestItems.GOLD), Is.EqualTo(1000 - 10 - 10 - 20));
    }

    [Test]
    public void ALockedSlotIsOpenedForGood()
    {
        Assert.That(Shop.Purchase(LOCKED_SLOT), Is.False);
        // Unlocking works once. It is refused for a slot already open and for one that has no
        // unlock price, so only one payment of 500 is made.
        Assert.That((Shop.UnlockSlot(LOCKED_SLOT), Shop.UnlockSlot(LOCKED_SLOT), Shop.UnlockSlot(ORE_SLOT)),
            Is.EqualTo((true, false, false)));
        // A refresh renews the stock but must not lock the slot again.
        Shop.Refresh(true);
        Assert.That((Shop.Purchase(LOCKED_SLOT), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((true, 1000 - 500 - 10)));
    }

    [Test]
    public void WhatCannotBeSoldCostsNothing()
    {
        Inventory.RemoveAll(TestItems.GOLD);
        Assert.That((Shop.Purchase(ORE_SLOT), Shop.PurchaseRefresh(), Shop.UnlockSlot(LOCKED_SLOT)), Is.EqualTo((false, false, false)));
        // Exactly one price in hand, so none of these refusals is for lack of gold: the VIP level
        // is too low, the bundle 404 does not exist, and slots -1 and 99 are not configured. The
        // same 10 gold then pay for the VIP slot, so the refusals cost nothing.
        Give(TestItems.GOLD, 10);
        Assert.That((Shop.Purchase(VIP_SLOT), Shop.Purchase(BROKEN_SLOT), Shop.Purchase(-1), Shop.Purchase(99)),
            Is.EqualTo((false, false, false, false)));
        Me.VIPLevel = 3;
        Assert.That((Shop.Purchase(VIP_SLOT), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((true, 0)));

        // A state that was never tied to a shop's configuration must refuse quietly instead of
        // throwing.
        var unbound = new StoreState();
        Assert.That((unbound.Purchase(ORE_SLOT), unbound.PurchaseRefresh(), unbound.PurchasePromo(out _), unbound.CanGetItem(_ => true)),
            Is.EqualTo((false, false, false, false)));
    }

    [TestCase(0, ExpectedResult = -1)]
    [TestCase(9, ExpectedResult = 1)]
    [TestCase(15, ExpectedResult = 10)]
    [TestCase(100, ExpectedResult = 20)]
    public int TheLevelChoosesTheSlots(int level)
    {
        Me.Level = level;
        Config.UseSlotsSet = true;
        // The sets are out of order on purpose, so taking the first or last match would fail. The
        // highest minimum that the level reaches wins: level 15 gets set 10, and level 0 reaches
        // none, hence -1. Each slot's id equals its set's minimum to show which was chosen.
        Config.SlotSets = [.. ((int[])[10, 1, 20])
            .Select(least => new StoreSlotsSet { PlayerMinLevel = least, Slots = [new StoreSlot { SlotId = least }] })];
        return Shop.CurrentSlots.FirstOrDefault()?.SlotId ?? -1;
    }

    // The game day begins at eight by the player's clock, wherever he is.
    [TestCase(-5)]
    [TestCase(3)]
    public void ADailyShopHasNewStockWhenTheGameDayBegins(int timeZone)
    {
        Me.TimeZone = timeZone * 3600;
        // START_TIME is noon UTC, so this sets the player's own clock to seven. For zone 3 the
        // shift is 7 - 12 - 3 = -8 hours, to 4:00 UTC, which is 7:00 there.
        TimeManager.SetTime(START_TIME + (7 - 12 - timeZone) * 3600);
        Config.RefreshType = StoreRefreshType.Daily;
        Shop.UpdateTimer();
        Shop.Purchase(ORE_SLOT);

        PassTime(3599);
        TimerManager.ForceNotifications();
        // Slots holds just the entry of the purchase above, so it shows whether the stock was
        // renewed: still one at 7:59:59, none at 8:00.
        Assert.That(Shop.Slots, Has.Count.EqualTo(1));
        PassTime(1);
        TimerManager.ForceNotifications();
        Assert.That(Shop.Slots, Is.Empty);
    }

    [Test]
    public void TheSpecialOfferChangesAtSevenAndCanBeBoughtAgain()
    {
        // Buying does not use the offer up. Each chest brings gold and one ore, so two purchases
        // make 2 ore.
        Assert.That((Shop.PurchasePromo(out List<SecureItemPack>? items), Shop.PurchasePromo(out _)), Is.EqualTo((true, true)));
        Assert.That((items!.Select(item => item.Id), Inventory.GetCount(TestItems.ORE)),
            Is.EqualTo(((int[])[TestItems.GOLD, TestItems.ORE], 2)));

        Config.PromoSlots[0].Item = new ItemPackWithPrice(TestItems.PLATE, 1, new ResourcePrice(CurrencyType.Gold, 1));
        Config.PromoSlots.Add(new StorePromoSlot { Item = new ItemPackWithPrice(TestItems.VALVE, 1, null) });
        // One second before seven the next morning, 19 hours after noon. The old chest is still
        // offered although the configuration has changed. At seven the plate replaces it, and Date
        // is the midnight that began that day.
        TimeManager.SetTime(START_TIME + 19 * 3600 - 1);
        Assert.That(Shop.GetPromoSlot().Items, Has.Count.EqualTo(2));
        PassTime(1);
        Assert.That((Shop.GetPromoSlot().Items.Single().Id, Shop.GetPromoSlot().Date),
            Is.EqualTo((TestItems.PLATE, START_TIME + 12 * 3600)));
    }

    [Test]
    public void AShopOfLimitedTimeCountsDownToItsEndAlsoWhenThatIsPutOff()
    {
        Config.TimeLimited = true;
        Config.EndUnixTime = START_TIME + 90;
        Shop.UpdateTimer();
        Assert.That(TimersInfo.SecondsLeftOnTimer(Shop.LifetimeTimerId!), Is.EqualTo(90));
        // The end moves to 690 seconds after the start; 30 of them pass, so 660 are left once
        // UpdateTimer has read the new end.
        Config.EndUnixTime += 600;
        PassTime(30);
        Shop.UpdateTimer();
        Assert.That(TimersInfo.SecondsLeftOnTimer(Shop.LifetimeTimerId!), Is.EqualTo(660));
        PassTime(660);
        Shop.UpdateTimer();
        Assert.That(TimersInfo.TimerExists(Shop.LifetimeTimerId), Is.False);
    }

    /// <summary>
    /// Gold is on no shelf itself and is found only by looking into the chest's bundle. No slot
    /// leads to the engine.
    /// </summary>
    [TestCase(TestItems.ORE, ExpectedResult = true, TestName = "on a shelf")]
    [TestCase(TestItems.GOLD, ExpectedResult = true, TestName = "inside a bundle")]
    [TestCase(TestItems.ENGINE, ExpectedResult = false)]
    public bool TheShopKnowsWhatItMayOffer(int itemId) => Shop.CanGetItem(id => id == itemId);

    [Test]
    public void TheExchangerCountsByTheGameDay()
    {
        ExchangerData config = GeneralData.Current.Exchanger;
        config.VipToItemCount = Records.Table((0, 2), (1, 3));
        config.CountToGold = Records.Table((0, 20), (1, 30));
        config.CountToSilver = Records.Table((0, 100), (1, 150));
        ExchangerState exchanger = Me.ExchangerState;
        exchanger.UpdateTimer();

        // VIP level 0 allows two exchanges. They cost 20 + 30 = 50 gold and bring 100 + 150 = 250
        // silver.
        Assert.That((exchanger.Exchange(), exchanger.Exchange(), exchanger.Exchange()), Is.EqualTo((true, true, false)));
        Assert.That((Inventory.GetCount(TestItems.GOLD), Inventory.GetCount(TestItems.SILVER)), Is.EqualTo((950, 250)));
        Me.VIPLevel = 1;
        Assert.That(exchanger.CanExchange(), Is.True, "a VIP level counts at once");

        // Twenty hours after noon is eight in the morning, when the game day begins: the counter
        // returns to 0 and the first rate applies again.
        PassTime(20 * 3600);
        TimerManager.ForceNotifications();
        Assert.That((exchanger.Counter, exchanger.PrepareItemPackForExchanger(0).Count), Is.EqualTo((0, 100)));
    }

    private static void Configure()
    {
        static ItemPackWithPrice Pack(int itemId, int count) => new(itemId, count, new ResourcePrice(CurrencyType.Gold, 10));

        Config.RefreshTimer = PERIOD;
        Config.RefreshCurrency = CurrencyType.Gold;
        Config.RefreshToPrice = Records.Table((1, 10), (2, 20));
        // The ids do not follow the order of the list, so a slot looked up by position instead of
        // by id would be the wrong one.
        Config.Slots =
        [
            new StoreSlot { SlotId = BROKEN_SLOT, ItemBundleId = 404 },
            new StoreSlot { SlotId = ORE_SLOT, SlotType = StoreSlotType.SingleItem, SingleItem = Pack(TestItems.ORE, 3) },
            new StoreSlot { SlotId = CHEST_SLOT, ItemBundleId = TestItems.CHEST },
            new StoreSlot { SlotId = VIP_SLOT, SlotType = StoreSlotType.SingleItem, SingleItem = Pack(TestItems.PLATE, 1), VIPLevel = 3 },
            new StoreSlot
            {
                SlotId = LOCKED_SLOT, SlotType = StoreSlotType.SingleItem, SingleItem = Pack(TestItems.VALVE, 1),
                UnlockPrice = new ResourcePrice(CurrencyType.Gold, 500),
            },
        ];
        Config.PromoSlots = [new StorePromoSlot { Item = Pack(TestItems.CHEST, 1) }];
    }
}
