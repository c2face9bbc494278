/*
 * Runs purchases from the real-money store to each of their ends and checks the reported steps,
 * the mail, the gold and the windows that follow. Buy queues a SlotPurchase, answers its question
 * if there is one and returns the callbacks heard, in order, as one string such as "started paid".
 * SetUp gives each test an empty mailbox and exactly 150 gold, and the sums in the tests rely on
 * both. Goods arrive as mail, so several tests go on from the purchase to the claim.
 */
namespace Tests;

/// <summary>Each way out of a purchase in the real-money store, with the real configuration and windows.</summary>
public sealed class SlotPurchaseTests : UITest
{
    /// <summary>
    /// Slot ids in the real configuration. The tests look them up there, so each must exist and
    /// keep its kind of price.
    /// </summary>
    private const int FREE_PACK = 1465, FREE_WEEK = 113, GOLD_PACK = 101, BLUEPRINTS_FOR_GOLD = 211, PASS = 201, SKIN_PACK = 412;
    private const string DIALOG = nameof(DialogWindow), MESSAGE = nameof(MessageWindow), NOTIFICATION = nameof(PurchaseNotificationWindow);

    private static PlayerData Me => PlayerData.Current;
    private static int Gold => Me.Inventory.GetResource(CurrencyType.Gold);

    [SetUp]
    public void OpenLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Mail.Clear();
        // Takes away whatever gold the new player starts with, so that the 150 added next is the
        // whole amount.
        Me.Inventory.ReduceResource(CurrencyType.Gold, Gold);
        Me.Inventory.Add(new ItemPack(CurrencyStorage.Const.GoldId, 150));
    }

    [Test]
    public void AFreePackIsHandedOverOnceByItsNotification()
    {
        Assert.That(Buy(FREE_PACK), Is.EqualTo("started paid"));
        Until(() => OpenWindows.Contains(NOTIFICATION));
        PurchaseNotificationMessage mail = Me.Mail.OfType<PurchaseNotificationMessage>().Single();
        var context = (ItemsPurchaseContext)mail.Context!;
        SecureItemPack shown = context.GetProcessedItems()[0];
        int before = Me.Inventory.GetCount(shown.Id);

        Settle();
        Play($"click {NOTIFICATION}.m_acceptButton");
        // At least the shown count, as only the first item is checked and another in the pack may
        // add to the same stock.
        Assert.That(Me.Inventory.GetCount(shown.Id), Is.GreaterThanOrEqualTo(before + shown.Count));
        int after = Me.Inventory.GetCount(shown.Id);
        // Shows the notification for the same mail a second time. Accepting it must hand over
        // nothing more.
        Modals.AddModalTask(new PurchaseNotificationWindowTask(mail));
        Settle();
        Play($"click {NOTIFICATION}.m_acceptButton");
        Assert.That(Me.Inventory.GetCount(shown.Id), Is.EqualTo(after), "the same mail again");
    }

    [Test]
    public void ASecondPressDoesNotBuyAgainWhatCanBeHadOnce()
    {
        // The first purchase is queued without waiting for it, so the second meets it as a quick
        // double press would. One mail and a count of 1 prove that only one went through.
        new SlotPurchase(GeneralData.Current.IAPStore.GetSlotBySlotId(FREE_WEEK)!).Queue();
        Assert.That(Buy(FREE_WEEK), Is.EqualTo("givenUp"));
        Assert.That((Me.Mail.Count, IAPStoreState.Instance.GetRegularState(FREE_WEEK, false)!.PurchaseCount), Is.EqualTo((1, 1)));
    }

    /// <summary>It comes up unasked, so nothing on it takes money at one tap.</summary>
    [TestCase("m_slotWidget", nameof(VIPStore))]
    [TestCase("m_slotWidget.m_infoButton", nameof(IAPStoreDetailsWindow))]
    public void TheReminderOfAnEndedSubscriptionMakesWayFor(string tapped, string page)
    {
        // A past purchase count makes the subscription one that the player has had, which the
        // reminder is about.
        IAPStoreState.Instance.GetRegularState(SubscriptionSlots.OnSale[0].SlotId, true)!.PurchaseCount = 1;
        Modals.AddModalTask(new DelegateTask(PopupLogic.ShowSubscribeDialog()));
        Until(() => UI.WindowIsActive<SubscribeDialogWindow>());
        Play($"click {nameof(SubscribeDialogWindow)}.{tapped}");
        Until(() => OpenWindows.Contains(page));
        Assert.That(OpenWindows, Has.None.EqualTo(nameof(SubscribeDialogWindow)));
    }

    [TestCase(PASS)]
    [TestCase(SKIN_PACK)]
    public void AParcelThatIsPaidForIsNotPaidForAgain(int slotId)
    {
        // The parcel is followed through three stages: awaited, in the mail, and claimed. A new
        // purchase has to be turned down without "started" in the first two, and the slot counts
        // as sold out in the last.
        IAPStoreState.Instance.AwaitGoods(slotId);
        Assert.That(Buy(slotId), Is.EqualTo("givenUp"), "on its way to the mail");

        Me.AddToMail(new RemotePurchaseRewardMessage(slotId) { Id = "paid" });
        // The tuple is evaluated from left to right, so the list of awaited slots is read before
        // Buy runs.
        Assert.That((IAPStoreState.Instance.AwaitedSlots.Any(), Buy(slotId)), Is.EqualTo((false, "givenUp")), "in the mail");

        MailClaim.Take(Me.Mail.Single());
        Me.Mail.Clear();
        Assert.That(OneOffGoods.IsSoldOut(GeneralData.Current.IAPStore.GetSlotBySlotId(slotId)!), "claimed");
    }

    [Test]
    public void AParcelThatGotLostIsSoldAgain()
    {
        // A parcel that never arrives must not block its slot for good.
        IAPStoreState.Instance.AwaitGoods(PASS);
        App.Step(3600);
        Assert.That(OneOffGoods.IsSoldOut(GeneralData.Current.IAPStore.GetSlotBySlotId(PASS)!), Is.False);
    }

    [Test]
    public void WhatCurrencyPaysIsAskedForFirst()
    {
        // Declining ends in "givenUp" without "started", so no payment was begun. Accepting takes
        // 120 gold, which leaves 30 of the 150.
        Assert.That(Buy(BLUEPRINTS_FOR_GOLD, $"click {DIALOG}.m_buttonCancel"), Is.EqualTo("givenUp"));
        Assert.That((Gold, Me.Mail.Count), Is.EqualTo((150, 0)));
        Assert.That(Buy(BLUEPRINTS_FOR_GOLD, $"click {DIALOG}.m_buttonAccept"), Is.EqualTo("started paid"));
        Assert.That(Gold, Is.EqualTo(30));
    }

    [Test]
    public void WhoLacksTheGoldIsLedToMore()
    {
        // Without any gold the purchase gives up with no answer played, and the offer of more gold
        // follows.
        Me.Inventory.ReduceResource(CurrencyType.Gold, Gold);
        Assert.That(Buy(BLUEPRINTS_FOR_GOLD), Is.EqualTo("givenUp"));
        Until(() => OpenWindows.Contains(nameof(GoldOfferWindow)));
        Assert.That(Me.Mail, Is.Empty);
    }

    [Test]
    public void ARefusedPaymentIsToldAndHoldsUpNoOtherPopUp()
    {
        // Nobody may spend anything without a limit from the server.
        Assert.That(Buy(GOLD_PACK, $"click {MESSAGE}.m_button"), Is.EqualTo("started failed givenUp"));
        TakeLogged(LogKind.Error);
        Assert.That((Gold, Me.Mail.Count), Is.EqualTo((150, 0)));
        // A pop-up added after the failure must still appear, which shows that the failed purchase
        // has let go of the queue.
        Modals.AddModalTask<GoldOfferWindow>(window => window.Price = 200);
        Settle();
        Assert.That(OpenWindows, Does.Contain(nameof(GoldOfferWindow)));
    }

    /// <summary>
    /// Up to four cards share one line. Five in lines of four would leave one alone, so they take
    /// three columns, while six stand as four and two.
    /// </summary>
    [TestCase(1, ExpectedResult = 1)]
    [TestCase(4, ExpectedResult = 4)]
    [TestCase(5, ExpectedResult = 3, TestName = "five cards stand as three and two")]
    [TestCase(6, ExpectedResult = 4)]
    public int NotificationsStandInLinesOf(int cards) => PurchaseNotificationWindow.ColumnsFor(cards, usual: 4);

    /// <summary>Buys the slot, plays the lines, and lists what the window would have heard.</summary>
    private static string Buy(int slotId, string answer = "")
    {
        List<string> heard = [];
        TaskBase purchase = new SlotPurchase(GeneralData.Current.IAPStore.GetSlotBySlotId(slotId)!)
        {
            OnStarted = () => heard.Add("started"),
            OnPaid = () => heard.Add("paid"),
            OnFailed = () => heard.Add("failed"),
            OnGivenUp = () => heard.Add("givenUp"),
        }.Queue();
        Settle();
        if (answer.Length > 0)
            Play(answer);
        // A question left without an answer keeps the purchase unfinished, so the caller must pass
        // the clicks that close each window it waits for.
        Until(() => purchase.HasFinished);
        return string.Join(' ', heard);
    }
}
