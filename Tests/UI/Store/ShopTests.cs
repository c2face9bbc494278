/*
 * Plays through the in-game currency shops as a player would, with scripted clicks, and compares
 * the purse, the slot states and the visible cards before and after. SetUp opens the general store
 * on the harbour's stock with plenty of gold and silver, and every test starts from that window.
 * Tests of the limited-time shop first call OpenTravellingShop, which replaces the window, and
 * then PassTheShopsTime to let it expire. The store configuration is edited in place through
 * PlayerData.Current, so tests change real state and not copies.
 */
namespace Tests;

/// <summary>The shops for the game's own currencies, with their real stock.</summary>
public sealed class ShopTests : UITest
{
    /// <summary>
    /// DAY is in seconds, the unit of the game clock and of the shops' start and end times.
    /// </summary>
    private const int DAY = 86400, BLACK_GHOST_SKIN = 64279;
    /// <summary>
    /// Window names that begin the paths for Play and Dev.Find, such as
    /// "GeneralStoreWindow.m_slots[0]".
    /// </summary>
    private const string SHOP = nameof(GeneralStoreWindow), CONFIRMATION = nameof(StoreConfirmationWindow), DIALOG = nameof(DialogWindow);

    /// <summary>
    /// These properties look their object up at each use, so they follow the player that SetUp
    /// starts and the window that is open at the time.
    /// </summary>
    private static PlayerData Me => PlayerData.Current;
    private static StoreState Harbour => Me.MainStoreState;
    private static GeneralStoreWindow Shop => UI.GetWindow<GeneralStoreWindow>();

    [SetUp]
    public void OpenShop()
    {
        // The clock is fixed before the player starts, so that timers begin from a known moment.
        // 20,000 days are 1,728,000,000 seconds, which still fits an int.
        TimeManager.SetTime(20_000 * DAY);
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // With a million of each, no test that pays in gold or silver fails for want of money.
        foreach (CurrencyType currency in (CurrencyType[])[CurrencyType.Gold, CurrencyType.Silver])
            Me.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(currency), 1_000_000));
        WindowStack.Create().Push<GeneralStoreWindow>(shop => shop.StoreState = Harbour);
        Settle();
    }

    [Test]
    public void WhatIsBoughtIsPaidOnceAndTurnsGrey()
    {
        // Slot 2001 has to be the one on card 0, because its price is compared with what a click
        // on that card costs. The cast below also demands that it is sold for a resource.
        ItemPackWithPrice item = Harbour.GetSlotState(2001)!.Item!;
        var price = (ResourcePrice)item.Price;
        int purse = Me.Inventory.GetResource(price.Resource);
        Play($"click {SHOP}.m_slots[0]\nclick {CONFIRMATION}.m_cancelButton");
        Assert.That((StateOf(0), Me.Inventory.GetResource(price.Resource)),
            Is.EqualTo((StoreRegularSlotWidget.State.Available, purse)), "declined");

        // The third click lands on the card just sold. It must not bring the confirmation back,
        // and the purse may fall by one price only.
        Play($"click {SHOP}.m_slots[0]\nclick {CONFIRMATION}.m_acceptButton\nclick {SHOP}.m_slots[0]");
        Assert.That(UI.WindowIsActive<StoreConfirmationWindow>(), Is.False, "a sold card sells nothing");
        Assert.That((StateOf(0), Me.Inventory.GetResource(price.Resource)),
            Is.EqualTo((StoreRegularSlotWidget.State.Purchased, purse - price.Count)));
        // The last two cards are both closed but for different reasons, and the widget must tell
        // them apart.
        Assert.That((StateOf(6), StateOf(7)), Is.EqualTo((StoreRegularSlotWidget.State.Locked_ByVIP, StoreRegularSlotWidget.State.Locked)));
    }

    [Test]
    public void AShelfIsOpenedForGoldOnlyAfterAQuestion()
    {
        int gold = Me.Inventory.GetResource(CurrencyType.Gold);
        Play($"click {SHOP}.m_slots[7]\nclick {DIALOG}.m_buttonCancel");
        Assert.That((StateOf(7), Me.Inventory.GetResource(CurrencyType.Gold)),
            Is.EqualTo((StoreRegularSlotWidget.State.Locked, gold)), "declined");

        // Accepting costs exactly 200 gold and makes the card available. It does not buy the goods
        // on it.
        Play($"click {SHOP}.m_slots[7]\nclick {DIALOG}.m_buttonAccept");
        Assert.That((StateOf(7), Me.Inventory.GetResource(CurrencyType.Gold)),
            Is.EqualTo((StoreRegularSlotWidget.State.Available, gold - 200)));
    }

    [Test]
    public void GoodsThatChangedWhileThePlayerWasAskedAreNotBought()
    {
        // The confirmation is left open while the stock changes beneath it, so accepting refers to
        // goods that are no longer there.
        Play($"click {SHOP}.m_slots[0]");
        Harbour.Refresh(resetTimer: false);
        // The purse is read after the refresh, so only the accept click can make a difference to
        // it.
        int gold = Me.Inventory.GetResource(CurrencyType.Gold), silver = Me.Inventory.GetResource(CurrencyType.Silver);
        Play($"click {CONFIRMATION}.m_acceptButton");
        Assert.That((Me.Inventory.GetResource(CurrencyType.Gold), Me.Inventory.GetResource(CurrencyType.Silver)),
            Is.EqualTo((gold, silver)));
        Assert.That(Harbour.Slots.Exists(slot => slot.IsSold), Is.False);
    }

    [Test]
    public void NobodyPaysForNewGoodsThatHaveJustComeForNothing()
    {
        // The question about paid new goods is still open when the goods change without payment.
        // Accepting it then must cost nothing.
        Play($"click {SHOP}.m_refreshButton");
        Harbour.Refresh(resetTimer: false);
        int gold = Me.Inventory.GetResource(CurrencyType.Gold);
        Play($"click {DIALOG}.m_buttonAccept");
        Assert.That(Me.Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold));
    }

    [Test]
    public void NewGoodsCostMoreEachTimeAndLeavingMeanwhileFreesTheInput()
    {
        int first = Harbour.GetRefreshPrice().Count, gold = Me.Inventory.GetResource(CurrencyType.Gold);
        Play($"click {SHOP}.m_refreshButton");
        // The answer is followed by only 0.2 seconds, so that the test looks in while the cards
        // turn and the ColliderWindow is still up.
        Dev.Play($"click {DIALOG}.m_buttonAccept");
        Seconds(0.2f);
        Assert.That(UI.WindowIsActive<ColliderWindow>(), "the cards are still turning");
        // Leaving in the middle of the animation must still take the ColliderWindow away, or input
        // would stay blocked. The price has been paid once by then, and the next refresh costs
        // more.
        WindowStack.Instance!.Pop();
        Settle();
        Assert.That((UI.WindowIsActive<ColliderWindow>(), Me.Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((false, gold - first)));
        Assert.That(Harbour.GetRefreshPrice().Count, Is.GreaterThan(first));
    }

    [Test]
    public void AShopOfLimitedTimeLosesItsTabWhileItIsShown()
    {
        // When the time runs out the open window has to fall back to the harbour's stock, hide tab
        // 1 and keep tab 0.
        OpenTravellingShop();
        PassTheShopsTime();
        Assert.That((Shop.StoreState, TabIsShown(1), TabIsShown(0)), Is.EqualTo((Harbour, false, true)));
    }

    [Test]
    public void AShopThatTheNextEventHasBroughtBackStaysWhenItsOldTimeEnds()
    {
        OpenTravellingShop();
        // Only the configuration is changed, not the timer, so the old timer still runs out. The
        // end moves from one day ahead to three. After DAY + 5 seconds about 172,795 are left,
        // which is more than the one day asked for below.
        Me.DynamicEventStoreState.Config!.EndUnixTime += 2 * DAY;
        PassTheShopsTime();
        Assert.That((Shop.StoreState, TabIsShown(1)), Is.EqualTo((Me.DynamicEventStoreState, true)));
        Assert.That(TimersInfo.SecondsLeftOnTimer(Me.DynamicEventStoreState.LifetimeTimerId!), Is.GreaterThan(DAY));
    }

    [Test]
    public void AShopThatLeavesBeforeItsNewGoodsComePromisesNone()
    {
        OpenTravellingShop();
        // Checked as visible first, so that its absence at the end is a change and not the normal
        // state.
        var promise = (SceneObject)Dev.Find($"{SHOP}.m_nextGoods")!;
        Assert.That(promise.active);

        // The shop now ends in 60 seconds, and UpdateTimer makes its timer follow the new end.
        // From then on the notice about coming goods has to disappear.
        Me.DynamicEventStoreState.Config!.EndUnixTime = TimeManager.CurrentTimeGMT0 + 60;
        Me.DynamicEventStoreState.UpdateTimer();
        Seconds(2);
        Assert.That(promise.active, Is.False);
    }

    [Test]
    public void WhoComesBackToAClosedShopStandsInTheHarbours()
    {
        OpenTravellingShop();
        // The rules cover the shop while it expires, so the switch to the harbour has to be in
        // place when Escape brings the shop back.
        Play($"click {SHOP}.m_rulesButton");
        Until(UI.GetWindow<RulesWindow>().IsActive);
        PassTheShopsTime();
        Play("key Escape");
        Until(Shop.IsActive);
        Assert.That((Shop.StoreState, TabIsShown(1)), Is.EqualTo((Harbour, false)));
    }

    [Test]
    public void AShopThatClosesWhileThePlayerIsAskedSellsNothingAndSaysSo()
    {
        OpenTravellingShop();
        // Gives a million of each resource that the goods ask for, so lack of money can't be what
        // stops the sale. OfType skips empty slots and prices of other kinds. A resource that
        // occurs twice is simply added twice.
        foreach (ResourcePrice price in Me.DynamicEventStoreState.CurrentSlots
            .Select(slot => Me.DynamicEventStoreState.GetSlotState(slot.SlotId)?.Item?.Price).OfType<ResourcePrice>())
            Me.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(price.GetResource()), 1_000_000));
        Play($"click {SHOP}.m_slots[0]");
        Until(() => UI.WindowIsActive<StoreConfirmationWindow>());
        // The shop expires while the confirmation is open. Accepting must then lead to the message
        // "StoreWindow_Closed" and leave all slots unsold.
        PassTheShopsTime();
        Play($"click {CONFIRMATION}.m_acceptButton");
        Until(() => UI.WindowIsActive<MessageWindow>());
        Assert.That((UI.GetWindow<MessageWindow>().MessageKey, Me.DynamicEventStoreState.Slots.Exists(slot => slot.IsSold)),
            Is.EqualTo(("StoreWindow_Closed", false)));
    }

    [Test]
    public void TheTravellingShopIsNamedAfterItsEventOrElseByItself()
    {
        const int EVENT = 71;
        var fair = new GameplayEvent { ServerId = EVENT, Name = LocalizedString.Parse("Lantern fair") };
        GeneralData.Current.GameplayEventsData.Events.Add(fair);
        StoreData config = Me.DynamicEventStoreState.Config!;
        config.TimeLimited = false;
        Assert.That((NameWith(EVENT), NameWith(StoreData.BUTTON_NAME_EVENT_LINK_DEFAULT)),
            Is.EqualTo(("Lantern fair", TextStorage.GetText("StoreWindow_Title_dynamicEvent"))));

        // Closes and reopens the shop after changing the link, so that the text of tab 1 is made
        // anew. A link to the added event gives the event's name, and the default link gives the
        // shop's own title.
        string NameWith(int link)
        {
            config.ButtonNameEventLink = link;
            WindowStack.Instance!.Pop();
            Settle();
            WindowStack.Create().Push<GeneralStoreWindow>(shop => shop.StoreState = Harbour);
            Settle();
            return ((StoreButtonUIModel)Dev.Find($"{SHOP}.m_storeButtonUIModels[1]")!).description.text;
        }
    }

    [Test]
    public void TheChosenShopIsStillOpenAfterItsRules()
    {
        // The window was opened on the harbour, so a return from the rules that applied this first
        // choice again would fail here.
        Play($"click {SHOP}.m_storeButtonUIModels[2].button\nclick {SHOP}.m_rulesButton");
        Until(UI.GetWindow<RulesWindow>().IsActive);
        Play("key Escape");
        Until(Shop.IsActive);
        Assert.That(Shop.StoreState, Is.SameAs(Me.SkinPartStoreState));
    }

    [Test]
    public void EachShopShowsWhatItMay()
    {
        // One slot holds the flagship's skin, whose event has never been.
        StoreState shop = Me.SkinPartStoreState;
        // The expected list is worked out by hand: the current slots without the one for the
        // hidden skin, in reverse order. The removal must hit exactly one slot, or the stock no
        // longer suits the test.
        List<int> slots = shop.CurrentSlots.ConvertAll(slot => slot.SlotId);
        Assert.That(slots.RemoveAll(id => shop.GetSlotState(id)!.Item?.Id == BLACK_GHOST_SKIN), Is.EqualTo(1));
        slots.Reverse();
        Assert.That(StoreWindow.GetVisibleSlots(shop), Is.EqualTo(slots));
        Assert.That(StoreWindow.GetVisibleSlots(Me.MainStoreState), Has.Count.EqualTo(8));
    }

    [Test]
    public void TheLargeCardShowsTheFirstGoodWhereTheDayHasNoOffer()
    {
        // Compares the small cards with the visible slots as well as the large card, since the
        // large one must not take a slot away from the others. In the skin shop the first slot
        // therefore appears twice, once large and once small.
        Assert.That((Shown(), LargeCard.obj.active), Is.EqualTo((StoreWindow.GetVisibleSlots(Harbour), false)));
        Play($"click {SHOP}.m_storeButtonUIModels[2].button");
        List<int> paint = StoreWindow.GetVisibleSlots(Me.SkinPartStoreState);
        Assert.That((Shown(), LargeCard.obj.active, LargeCard.SlotId), Is.EqualTo((paint, true, paint[0])));

        Play($"click {SHOP}.m_storeButtonUIModels[0].button");
        Assert.That((Shown(), LargeCard.obj.active), Is.EqualTo((StoreWindow.GetVisibleSlots(Harbour), false)));
    }

    [Test]
    public void OnlyAShopOfItsOwnShowsTheSecondTitleOfItsSpecialOffer()
    {
        StoreData harbour = Harbour.Config!;
        StoreData events = Me.EventStoreState.Config!;
        Assert.That(Titles(SHOP), Is.EqualTo((true, false)));
        // Gives the event shop the same special offer as the harbour, so that any difference in
        // the titles comes from the window that shows them.
        events.PromoSlots = harbour.PromoSlots;
        events.PromoSlotTitle1 = harbour.PromoSlotTitle1;
        events.PromoSlotTitle2 = harbour.PromoSlotTitle2;
        WindowStack.Instance!.Pop();
        WindowStack.Create().Push<StoreWindow>(shop => shop.StoreState = Me.EventStoreState);
        Settle();
        Assert.That(Titles(nameof(StoreWindow)), Is.EqualTo((true, true)));

        // An empty text must hide the second title even in the window that otherwise shows it.
        events.PromoSlotTitle2 = new LocalizedString();
        WindowStack.Instance!.Pop();
        WindowStack.Create().Push<StoreWindow>(shop => shop.StoreState = Me.EventStoreState);
        Settle();
        Assert.That(Titles(nameof(StoreWindow)), Is.EqualTo((true, false)), "without a text");

        static (bool, bool) Titles(string shop) => (IsShown($"{shop}.m_promoSlotTitle1"), IsShown($"{shop}.m_promoSlotTitle2"));

        static bool IsShown(string title) => ((UILabel)Dev.Find(title)!).obj.active;
    }

    /// <summary>
    /// The order counts too, because NUnit compares arrays element by element.
    /// </summary>
    [Test]
    public void AShopShowsWhatThePlayerHasOfAllThatItAsksFor() => Assert.That(
        (GeneralStoreWindow.GetCurrencies(GeneralStoreWindow.StoreVariant.Base, Harbour),
            GeneralStoreWindow.GetCurrencies(GeneralStoreWindow.StoreVariant.Skin, Me.SkinPartStoreState)),
        Is.EqualTo((new[] { CurrencyType.BlueprintsCurrency, CurrencyType.Silver, CurrencyType.Gold },
            new[] { CurrencyType.SkinPart, CurrencyType.BPCoinsCurrency, CurrencyType.Gold })));

    /// <summary>
    /// An id without a tab gives 0, the same answer as for the first tab, so callers can't tell the
    /// two apart by the result.
    /// </summary>
    [TestCase("arena", ExpectedResult = 3)]
    [TestCase("grarena", ExpectedResult = 6)]
    [TestCase("bp", ExpectedResult = 0, TestName = "a shop without a tab opens the first")]
    public int TabOf(string storeId) => GeneralStoreWindow.GetStoreIndex(storeId);

    [Test]
    public void TheExchangerStopsAtTheDaysLimitAndNamesTheNextPatronLevel()
    {
        ExchangerState state = ExchangerState.Instance;
        int silver = Me.Inventory.GetResource(CurrencyType.Silver);
        // Taken before the window opens, as its Count is the silver that the first exchange must
        // add.
        ItemPackWithPrice next = state.PrepareItemPackForExchanger(0);
        StatusPanel.PushPopupWindowTask(new WindowTask<ExchangerWindow>());
        Settle();
        Play($"click {nameof(ExchangerWindow)}.m_exchangeButton");
        Assert.That((state.Counter, Me.Inventory.GetResource(CurrencyType.Silver)), Is.EqualTo((1, silver + next.Count)));
        // One exchange is left. The click that uses it up must turn the button's text into a
        // pointer to patron level 1, and the click after that opens the VIP store while the
        // counter stays at its maximum.
        state.Counter = state.GetMaxCount() - 1;
        Play($"click {nameof(ExchangerWindow)}.m_exchangeButton");
        Assert.That(((UILabel)Dev.Find($"{nameof(ExchangerWindow)}.m_exchangeText")!).text, Does.EndWith(" 1"));
        Play($"click {nameof(ExchangerWindow)}.m_exchangeButton");
        Assert.That((state.Counter, OpenWindows.Contains(nameof(VIPStore))), Is.EqualTo((state.GetMaxCount(), true)));
    }

    [TestCase(nameof(ExchangerWindow), "m_exchangeText")]
    [TestCase(nameof(StaminaPurchaseWindow), "m_purchaseText")]
    public void ANewDayBringsThePriceBackWhileThePlayerLooksOn(string window, string buttonText)
    {
        bool isExchanger = window == nameof(ExchangerWindow);
        _ = EpisodeStates.Instance.HasRunOutOfStaminaPurchases();
        // Both counters are set to their limit, so either window opens with the text about the
        // next VIP level in place of a price.
        ExchangerState.Instance.Counter = ExchangerState.Instance.GetMaxCount();
        EpisodeStates.Instance.StaminaPurchaseCount = EpisodeStates.Instance.GetMaxStaminaPurchaseCount();
        StatusPanel.PushPopupWindowTask(isExchanger ? new WindowTask<ExchangerWindow>() : new WindowTask<StaminaPurchaseWindow>());
        Settle();
        Assert.That(Text(), Is.EqualTo(UIHelper.GetNextVipLevelText()));

        // The window stays open while the day changes. The expected price is only asked for once
        // the text has changed, so it is the new day's price.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + DAY);
        Until(() => Text() != UIHelper.GetNextVipLevelText());
        SyncPriceBase price = isExchanger ? ExchangerState.Instance.PrepareItemPackForExchanger(0).Price
            : EpisodeStates.Instance.GetStaminaPurchasePrice();
        Assert.That(Text(), Is.EqualTo(price.GetPriceString()));

        string Text() => ((UILabel)Dev.Find($"{window}.{buttonText}")!).text;
    }

    private static StoreRegularSlotWidget LargeCard => (StoreRegularSlotWidget)Dev.Find($"{SHOP}.m_bestSlot")!;

    /// <summary>The slots on the cards that can be seen, in the order in which scripts count them.</summary>
    private static List<int> Shown() =>
        [.. Enumerable.Range(0, int.MaxValue).Select(card => Dev.Find($"{SHOP}.m_slots[{card}]") as StoreRegularSlotWidget)
            .TakeWhile(card => card is { obj.active: true }).Select(card => card!.SlotId)];

    /// <summary>
    /// Cards are counted from zero. A path that finds nothing ends the test with a null reference.
    /// </summary>
    private static StoreRegularSlotWidget.State StateOf(int card) =>
        ((StoreRegularSlotWidget)Dev.Find($"{SHOP}.m_slots[{card}]")!).CurrentState;

    /// <summary>
    /// Puts the event shop's time from a day ago to a day ahead, then replaces the open window by
    /// one on that shop. It pops a window first, so one must be on the stack, as SetUp provides.
    /// The closing assert keeps later checks from passing on a shop that never opened.
    /// </summary>
    private static void OpenTravellingShop()
    {
        StoreData config = Me.DynamicEventStoreState.Config!;
        config.TimeLimited = true;
        config.StartUnixTime = TimeManager.CurrentTimeGMT0 - DAY;
        config.EndUnixTime = TimeManager.CurrentTimeGMT0 + DAY;

        // As a resynchronisation does after the shop's first opening.
        TimerManager.Init();
        // Must come after the new dates, as the timer is set from them.
        Me.DynamicEventStoreState.UpdateTimer();
        WindowStack.Instance!.Pop();
        Settle();
        WindowStack.Create().Push<GeneralStoreWindow>(shop => shop.StoreState = Me.DynamicEventStoreState);
        Settle();
        Assert.That((Shop.StoreState, TabIsShown(1)), Is.EqualTo((Me.DynamicEventStoreState, true)));
    }

    /// <summary>
    /// Goes five seconds beyond the end that OpenTravellingShop sets, then lets three seconds run
    /// so that timers and windows can react.
    /// </summary>
    private static void PassTheShopsTime()
    {
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + DAY + 5);
        Seconds(3);
    }

    /// <summary>
    /// Tab 0 is the harbour, tab 1 the event shop and tab 2 the skin shop.
    /// </summary>
    private static bool TabIsShown(int tab) => ((StoreButtonUIModel)Dev.Find($"{SHOP}.m_storeButtonUIModels[{tab}]")!).obj.active;

    /// <summary>
    /// The ids must be keys of GetAvailableStores. The answer is the currency to show besides gold,
    /// which is why the case named after gold still expects AlienCrystal.
    /// </summary>
    [TestCase(StoreState.s_dnVendorId, ExpectedResult = CurrencyType.AlienCrystal)]
    [TestCase(StoreState.s_dnVendorId2, ExpectedResult = CurrencyType.PirateToken)]
    [TestCase(StoreState.s_dnVendorId5, ExpectedResult = CurrencyType.AlienCrystal, TestName = "gold stands on every page already")]
    [TestCase(StoreState.s_mainStoreId, ExpectedResult = CurrencyType.BlueprintsCurrency)]
    public CurrencyType? ACounterShowsWhatItsGoodsCost(string shopId) => StoreWindow.GetOwnCurrency(StoreState.GetAvailableStores[shopId]);
}
