/*
 * Buys goods with game currency and real money, then checks what arrives, what is charged and what
 * survives a restart or a kill. A PurchaseTask takes a price and an ItemsPurchaseContext and its
 * result is ready when Run returns. A finished purchase first waits as a letter in Me.Mail, and
 * the goods reach the Inventory only when that letter is processed. Some tests skip the task and
 * call the context directly: OnSucceededAndPending records the purchase in the Store, Complete
 * gives the goods and Refund undoes both. The slots and prices come from StoreTest.
 */
namespace Tests;

public sealed class PurchaseTests : StoreTest
{
    /// <summary>
    /// Looks up the newest letter at each use, so it also works after Kill has replaced the
    /// player's objects. Last throws if there is no such letter.
    /// </summary>
    private static RemotePurchaseRewardMessage Mail => Me.Mail.OfType<RemotePurchaseRewardMessage>().Last();

    [Test]
    public void WhatCurrencyBuysIsInTheMailAtOnceAndIsHandedOverOnce()
    {
        Give(TestItems.GOLD, 30);
        var context = new ItemsPurchaseContext(0, new SecureItemPack(TestItems.CHEST)) { StoreSlotId = ORE_SLOT };

        var task = new PurchaseTask(new ResourcePrice(CurrencyType.Gold, 20), context);
        task.Run();

        // The 20 gold are gone at once, 30 - 20 = 10, but nothing from the chest is counted yet,
        // because the goods are still in the mail.
        Assert.That((task.HasFinished, task.IsSuccess, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((true, true, 10)), "in one frame");
        Assert.That((Store.IsPurchaseWaiting(ORE_SLOT), Store.IsPurchaseWaiting(GOLD_PACK)), Is.EqualTo((true, false)));
        Assert.That(Store.GetState(ORE_SLOT, false)?.PurchaseCount, Is.EqualTo(1));

        Restart(meanwhile: Configure);
        PurchaseNotificationMessage mail = Me.Mail.OfType<PurchaseNotificationMessage>().Single();
        // The first hand-over gives the chest's contents, 5 gold and 1 ore, so gold goes from 10
        // to 15. The second must return false and add nothing, and the slot stops waiting.
        Assert.That(PurchaseResultHandler.HandOver(mail), Is.True);
        Assert.That(PurchaseResultHandler.HandOver(mail), Is.False);
        Assert.That((Inventory.GetCount(TestItems.GOLD), Inventory.GetCount(TestItems.ORE)), Is.EqualTo((15, 1)));
        Assert.That(Store.IsPurchaseWaiting(ORE_SLOT), Is.False);
    }

    [Test]
    public void WhoCannotPayGetsNothingAndKeepsEverything()
    {
        // One gold short of the price of 20, so the test also fails if the check is off by one.
        Give(TestItems.GOLD, 19);
        var task = new PurchaseTask(new ResourcePrice(CurrencyType.Gold, 20), new ItemsPurchaseContext { StoreSlotId = ORE_SLOT });
        task.Run();
        Assert.That((task.Result, Inventory.GetCount(TestItems.GOLD), Me.Mail.Count), Is.EqualTo((RequestTaskResult.Failure, 19, 0)));
    }

    [Test]
    public void APaidGoldPackBringsAllItsGoldOnceHoweverTheGameEnds()
    {
        ConfigureVipBonus();

        // Base 50, VIP 25, two chests of 5, and 7 for the first purchase.
        foreach (int gold in (int[])[92, 85])
        {
            // Round one gives 50 + 25 + 10 + 7 = 92. Round two lacks the 7 of the first purchase
            // and gives 85, which also shows that the purchase count outlived the kills.
            int before = Inventory.GetCount(TestItems.GOLD);
            Assert.That(GoldPack.StartPurchase()!.IsSuccess);
            // The game dies between payment and delivery. The gold must be unchanged and the
            // purchase still waiting, so the letter was saved before the kill.
            Kill(ConfigureVipBonus);
            Assert.That((Inventory.GetCount(TestItems.GOLD), Store.IsPurchaseWaiting(GOLD_PACK)), Is.EqualTo((before, true)));

            Assert.That((Mail.Process(), Mail.Process(), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((true, false, before + gold)));
            // A second kill right after delivery shows that the gold and the cleared waiting mark
            // were saved together; otherwise the pack could be lost or given twice.
            Kill(ConfigureVipBonus);
            Assert.That((Store.IsPurchaseWaiting(GOLD_PACK), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((false, before + gold)));
        }

        static void ConfigureVipBonus()
        {
            Configure();
            // Both rows hold 0.5, so the bonus stays at 25 even when the experience from the first
            // pack raises the VIP level.
            Config.VIPBonusCoeff = Records.Table((0, 0.5f), (15, 0.5f));
        }
    }

    [Test]
    public void PaymentsPassUpToExactlyTheDailyLimitAndAgainTheNextDay()
    {
        // Each payment is worth 5 against a limit of 10. The balance goes 5, then 10, which is
        // still allowed; the third would make 15, so it fails and the balance stays at 10.
        Assert.That(((bool[])[Pay(), Pay(), Pay()], Me.SimulatedSpentIAPBalance), Is.EqualTo(((bool[])[true, true, false], 10)));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("limit (10) will be reached"));
        PassTime(86400);
        Assert.That((Pay(), Me.SimulatedSpentIAPBalance, Me.PendingIAPStack.Count), Is.EqualTo((true, 5, 0)));

        static bool Pay()
        {
            var task = new PurchaseTask(Product(GOLD_PACK), new ItemsPurchaseContext { StoreSlotId = GOLD_PACK });
            task.Run();
            return task.IsSuccess;
        }
    }

    [Test]
    public void SlotsOfPaymentsThatNeverReachedTheStoreDoNotPileUp()
    {
        for (int slot = 1; slot <= 7; slot++)
            new PurchaseTask(Product(404), new ItemsPurchaseContext { StoreSlotId = slot }).Run();
        // Product 404 is not configured, so these payments fail and their slots stay on the stack.
        // It lists the newest first and holds five, so slots 1 and 2 have dropped out.
        Assert.That(Me.PendingIAPStack, Is.EqualTo((int[])[7, 6, 5, 4, 3]));
        TakeLogged(LogKind.Error);
    }

    [TestCase(null, 10, TestName = "what currency buys respects the cap")]
    [TestCase("product", 25, TestName = "what was paid for ignores the cap")]
    public void GoodsMeetTheCap(string? storeProductId, int held)
    {
        var context = new ItemsPurchaseContext(150, new SecureItemPack(TestItems.CAPPED, 25)) { StoreProductId = storeProductId };
        // Only the first Complete may give anything. The 150 experience counts once as well: 100
        // goes into level 1 and 50 remains.
        Assert.That((context.Complete(), context.Complete()), Is.EqualTo((true, false)));
        Assert.That((Inventory.GetCount(TestItems.CAPPED), Me.VIPExperience, Me.VIPLevel), Is.EqualTo((held, 50, 1)));
    }

    [Test]
    public void ARefundTakesWhatIsLeft()
    {
        var context = new ItemsPurchaseContext(0, new SecureItemPack(TestItems.ORE, 5),
            new SecureItemPack(TestItems.GOLD, 5)) { StoreSlotId = GOLD_PACK };
        context.OnSucceededAndPending();
        context.Complete();
        // Two of the five ore remain, fewer than the refund would take. It must stop at zero, and
        // still take back the gold and the purchase count.
        Inventory.Remove(TestItems.ORE, 3);
        context.Refund();
        Assert.That((Inventory.GetCount(TestItems.ORE), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((0, 0)));
        Assert.That((Store.GetState(GOLD_PACK, false)!.PurchaseCount, Me.TotalPayment), Is.EqualTo((0, 0)));
    }

    [Test]
    public void BuyingAllPacksOfTheDayMarksEachButTheFreeOne()
    {
        RemoteConfig remote = GeneralData.Current.RemoteConfig;
        int[] packs = remote.StandaloneDailySpecialPackSlotIDs;
        foreach (int slotId in packs.Append(remote.StandaloneDailySpecialPackMassPurchaseSlotID))
            Config.Slots.Add(new IAPStoreRegularSlot
                { SlotId = slotId, Price = slotId == packs[0] ? new FreePrice() : Product(GOLD_PACK) });

        // Buying the mass slot must mark the packs it stands for. The first pack has a FreePrice
        // and stays unmarked, so it can still be claimed on its own.
        new ItemsPurchaseContext { StoreSlotId = remote.StandaloneDailySpecialPackMassPurchaseSlotID }.OnSucceededAndPending();

        Assert.That(packs.Select(slotId => Store.GetState(slotId, true)!.IsPurchasedToday), Is.EqualTo((bool[])[false, true, true, true]));
    }

    [Test]
    public void TheFirstPurchaseOfTheNamedGoldPackBeginsItsGifts()
    {
        GeneralData.Current.RemoteConfig.FirstGoldPurchaseSlotID = GOLD_PACK;
        var context = new ItemsPurchaseContext { StoreSlotId = GOLD_PACK };
        context.OnSucceededAndPending();
        // The second purchase comes 100 seconds later, so a timestamp that was overwritten would
        // differ from START_TIME.
        PassTime(100);
        context.OnSucceededAndPending();
        Assert.That(Me.FirstGoldPurchaseRewardsState.FirstGoldPurchaseTimestamp, Is.EqualTo(START_TIME));
    }

    [TestCase(BillingPlatform.Xsolla, ExpectedResult = "xsolla_7")]
    [TestCase(BillingPlatform.XsollaStandalone, ExpectedResult = "xsolla_standalone_7")]
    [TestCase(BillingPlatform.Telegram, ExpectedResult = "tg_7")]
    [TestCase(BillingPlatform.Gateline, ExpectedResult = "gtln_7")]
    [TestCase(BillingPlatform.PelgarStandalone, ExpectedResult = "7")]
    public string PaymentsOfEachServiceHaveKeysOfTheirOwn(BillingPlatform platform) => platform.BuildTransactionKey(7);

    /// <summary>Ends the game without a last save, and starts it again.</summary>
    private void Kill(Action configure)
    {
        // The order matters: the tables and the configuration must be in place before
        // PlayerStart.Begin loads the kept profile, and the clock is set so that the restarted
        // game begins at START_TIME.
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        InstallTables();
        TimeManager.SetTime(START_TIME);
        configure();
        PlayerStart.Begin();
    }
}
