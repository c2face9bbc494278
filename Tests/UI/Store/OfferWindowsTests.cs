/*
 * Takes offers from unlocking through their windows to each outcome of buying, and checks the open
 * windows as well as the gold and the purchase flag behind them. Unlock makes an offer available
 * directly; a test then pushes a host window with its SlotId, or runs the offer's own task, and
 * clicks by widget path. OpenLobby empties the mail and the purse, so gold asserted later is only
 * what the test put in. Tests of expiry move the clock forward and wait with Until for states and
 * windows to follow.
 */
namespace Tests;

/// <summary>What offers show, and each way out of buying one.</summary>
public sealed class OfferWindowsTests : UITest
{
    private const int SHIP = 301, FOR_GOLD = 302, BLUEPRINTS = 303, TWO_SHIPS = 305, FIRMWARE = 307, EPISODE = 501;
    private const int NEW_SHIP = 311, SET = 341, SECRET_DEAL = 351;
    private const string PAGER = nameof(IAPStoreOffersWindow), HOST = nameof(IAPStoreOffersWindowNew), DIALOG = nameof(DialogWindow);

    private static PlayerData Me => PlayerData.Current;
    private static int Gold => Me.Inventory.GetResource(CurrencyType.Gold);

    [SetUp]
    public void OpenLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Mail.Clear();
        // Reducing the gold by its own amount brings it to zero whatever a new player starts with.
        Me.Inventory.ReduceResource(CurrencyType.Gold, Gold);
    }

    [TestCase(SHIP, ExpectedResult = "Side: 11456 11490 38313")]
    [TestCase(FOR_GOLD, ExpectedResult = "Central: 11490 38313 11110 16283")]
    [TestCase(BLUEPRINTS, ExpectedResult = "Blueprint: 11456 11490")]
    [TestCase(TWO_SHIPS, ExpectedResult = "Double: 11456 34800", TestName = "what stands on a banner is not repeated")]
    [TestCase(FIRMWARE, ExpectedResult = "Side: 11102", TestName = "a subscription's banner says what each day pays")]
    [TestCase(NEW_SHIP, ExpectedResult = "Side: 11456 15277 16283 11490 11113",
        TestName = "the newer kinds list blueprints beside the ship, and the Patron points last")]
    public string AnOfferShows(int slotId)
    {
        var contents = OfferContents.Of(Unlock(slotId));
        // The text holds the layout and then the card ids in order, so a card that moves fails the
        // case too. A null card would print as "subscription"; the FIRMWARE case expects none, as
        // its banner already tells of the subscription.
        return $"{contents.Layout}: {string.Join(' ', contents.Cards.Select(card => card?.Id.ToString() ?? "subscription"))}";
    }

    [Test]
    public void AnEpisodeIsSoldUntilItIsWonWithWhateverStars()
    {
        VIPStore.UpdateStates();
        MissionData[] missions = [.. EpisodeData.Get(1001)!.MainMissions.Select(id => MissionData.Get(id)!)];
        // The wins add up: each step completes one more mission, triggers the offers and then asks
        // whether this one can be opened. Indexes 6 to 8 are true, so the offer is there after the
        // seventh, eighth and ninth win and gone after the tenth.
        Assert.That(missions.Select(mission =>
        {
            Me.OnMissionComplete(mission, MissionDifficulty.Normal, stars: 1);
            IAPStoreState.Instance.TriggerOffers(setupNextOffer: false);
            return VIPStore.CanOpenOffer(EPISODE, out _, out _);
        }), Is.EqualTo(missions.Select(static (_, index) => index is >= 6 and < 9)));
    }

    [Test]
    public void OvertimeDoublesWhatBattlesPay()
    {
        IAPSlotBase offer = GeneralData.Current.IAPStore.GetSlotBySlotId(FIRMWARE)!;
        Me.Subscriptions.AddSubscription((SubscriptionPurchaseContext)offer.GetPurchaseContext()!);
        // The function passed in gives 0 for every boost it is asked about, so the 2 can come only
        // from the subscription added above.
        Assert.That(GameplayEventHelper.GetPromotionBoost(_ => 0), Is.EqualTo(2));
    }

    /// <summary>
    /// The offer costs 180 gold. With 0 gold no question is answered and the gold offer opens; with
    /// 200, cancelling keeps all 200 and accepting leaves 20.
    /// </summary>
    [TestCase(0, "", ExpectedResult = "LobbyWindow GoldOfferWindow", TestName = "without the gold the lobby stands under the way to more")]
    [TestCase(200, $"click {DIALOG}.m_buttonCancel", ExpectedResult = "LobbyWindow")]
    [TestCase(200, $"click {DIALOG}.m_buttonAccept", ExpectedResult = "LobbyWindow PurchaseNotificationWindow")]
    public string BuyingForGoldLeads(int gold, string answer)
    {
        Me.Inventory.Add(new ItemPack(CurrencyStorage.Const.GoldId, gold));
        Unlock(FOR_GOLD);
        WindowStack.Create().Push<IAPStoreOffersWindow>(window => window.SlotId = FOR_GOLD);
        Settle();
        Play($"click {PAGER}.m_slot.m_buyButton");
        if (answer != "")
            Play(answer);
        Settle();
        // Every way out must end the purchase and take away the collider window, or the flag and
        // the window would outlast the attempt.
        Assert.That((IAPStoreState.Instance.IsByuingProcessActive, UI.WindowIsActive<ColliderWindow>()), Is.EqualTo((false, false)));
        Assert.That(Gold, Is.EqualTo(answer.Contains("Accept") ? gold - 180 : gold));
        return OpenWindows;
    }

    [Test]
    public void AnOfferThatEndsWhileThePlayerIsAskedCostsNothing()
    {
        Me.Inventory.Add(new ItemPack(CurrencyStorage.Const.GoldId, 200));
        IAPStoreOfferSlotState state = Unlock(FOR_GOLD);
        WindowStack.Create().Push<IAPStoreOffersWindow>(window => window.SlotId = FOR_GOLD);
        Settle();
        Play($"click {PAGER}.m_slot.m_buyButton");
        // The question has to be open before the clock moves, so that the offer is still valid
        // when it is asked and over when it is answered.
        Until(() => UI.WindowIsActive<DialogWindow>());
        // Five seconds past the end of the timer is enough to expire the offer. The wait below
        // lets the state notice this before the player accepts.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + TimersInfo.SecondsLeftOnTimer(state.TimerId) + 5);
        Until(() => state.HasExpired);
        Play($"click {DIALOG}.m_buttonAccept");
        Until(() => UI.WindowIsActive<MessageWindow>());
        Assert.That((UI.GetWindow<MessageWindow>().MessageKey, Gold), Is.EqualTo(("StoreOffers_Ended", 200)));
        Play($"click {nameof(MessageWindow)}.m_button");
        Assert.That(IAPStoreState.Instance.IsByuingProcessActive, Is.False);
    }

    [Test]
    public void ARefusedPaymentIsToldAndLeavesTheOfferButtonsWorking()
    {
        Unlock(NEW_SHIP);
        WindowStack.Create().Push<IAPStoreOffersWindowNew>(window => window.SlotId = NEW_SHIP);
        Settle();
        // The host window opens the offer's own window on top of itself, so the buy button is
        // found in the inner window and not in the host.
        Assert.That(OpenWindows, Does.EndWith($"{HOST} {nameof(StarterOfferWindowTypeB)}"));
        Play($"click {nameof(StarterOfferWindowTypeB)}.m_slot.m_buyButton");
        Until(() => UI.WindowIsActive<MessageWindow>());
        Settle();
        Play($"click {nameof(MessageWindow)}.m_button");
        TakeLogged(LogKind.Error);
        // Closing the message must leave the lobby alone on the stack and the purchase flag down,
        // since a flag left up would outlive the refused payment.
        Assert.That((OpenWindows, IAPStoreState.Instance.IsByuingProcessActive), Is.EqualTo(("LobbyWindow", false)));
    }

    [Test]
    public void ASeenOfferOpensAgainAndOneThatRunsOutGoesAway()
    {
        IAPStoreOfferSlotState first = Unlock(NEW_SHIP), second = Unlock(NEW_SHIP + 1);
        // Both offers are marked as seen, so the host has to open without a new one to show and
        // start with the first.
        first.IsNew = false;
        second.IsNew = false;
        WindowStack.Create().Push<IAPStoreOffersWindowNew>();
        Settle();
        Assert.That(Shown(), Is.SameAs(first));
        Play($"click {HOST}.m_pager.m_rightButton");
        Assert.That(Shown(), Is.SameAs(second));

        // The jump of 25 hours has to outlast both offers; if one still ran, the host would have a
        // page left to show.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + (25 * 3600));
        Until(() => !UI.WindowIsActive<IAPStoreOffersWindowNew>());
        Settle();
        Assert.That(OpenWindows, Does.Not.Contain("Offer"));

        // An inactive window gives null, so a page that is hidden but still holds the right state
        // does not pass.
        static IAPStoreOfferSlotState? Shown() =>
            UI.GetWindow<StarterOfferWindowTypeB>() is { obj.active: true } window ? window.SlotState : null;
    }

    [Test]
    public void ABannerForgetsTheShipOfThePageBefore()
    {
        IAPStoreOfferSlotState state = Unlock(SHIP);
        WindowStack.Create().Push<IAPStoreOffersWindow>(window => window.SlotId = SHIP);
        Settle();
        var name = (UILabel)Dev.Find($"{PAGER}.m_slot.m_singleBanner.m_shipName")!;
        Assert.That(name.obj.active);

        // The item is swapped on the same state and given to the same widget without reopening the
        // window, so a ship name left over from the first content would still be active.
        state.SlotData!.Item = new SecureItemPack(CurrencyStorage.Const.GoldId, 5);
        ((IAPStoreOfferSlotWidget)Dev.Find($"{PAGER}.m_slot")!).SetContent(state);
        Assert.That(name.obj.active, Is.False);
    }

    [TestCase(FOR_GOLD)]
    [TestCase(NEW_SHIP)]
    [TestCase(SET)]
    public void WhoComesBackFindsNoOfferThatHasEnded(int slotId)
    {
        // All other offers are locked and their conditions set to "0", so none can unlock and take
        // the place of the ended one. Unlock must come after this, because it sets the state that
        // is cleared here.
        GeneralData.Current.IAPStore.OfferSlots.ForEach(offer => offer.ConditionExpression = "0");
        IAPStoreState.Instance.OfferSlots.ForEach(offer => offer.IsUnlocked = false);
        IAPStoreOfferSlotState state = Unlock(slotId);
        OfferPage.CreateTask(state.SlotData!).Run();
        // The offer loses its new mark once its page has shown it, so this wait makes sure the
        // page was really open before another window covers it.
        Until(() => !state.IsNew);
        Settle();
        WindowStack.Instance!.Push<VipPrivilegesWindow>();
        Until(() => OpenWindows == nameof(VipPrivilegesWindow));

        // The offer ends while its page is covered. Going back must then skip that page and land
        // in the lobby.
        state.IsUnlocked = false;
        WindowStack.Instance!.Pop();
        Until(() => OpenWindows == nameof(LobbyWindow));
    }

    [Test]
    public void ASecretDealIsRolledOnceAndSoldAsShown()
    {
        IAPStoreOfferSlotState deal = Unlock(SECRET_DEAL);
        // Clearing the items forces a fresh roll. The second call must keep the same list object,
        // or the player could be shown one deal and sold another.
        deal.IntelOfferItems = null;
        SecretDealOfferWindow.GenerateItems(deal);
        List<SecureItemPack> shown = deal.IntelOfferItems!;
        SecretDealOfferWindow.GenerateItems(deal);
        Assert.That(deal.IntelOfferItems, Is.SameAs(shown));
        // Inferno keys are counted apart from the other items: the bundle holds 5, and the list of
        // items must not name them again.
        Assert.That(SecretDealOfferWindow.GetCurrencyCountInBundle(deal, CurrencyStorage.Const.InfernoKeyId), Is.EqualTo(5));
        Assert.That(SecretDealOfferWindow.GetItems(deal),
            Has.None.Matches<SecureItemPack>(pack => pack!.Id == CurrencyStorage.Const.InfernoKeyId));
        // Packs are compared by their text because the purchase may build new objects. It may also
        // bring more than was shown, but nothing shown may be missing.
        Assert.That(((ItemsPurchaseContext)deal.SlotData!.GetPurchaseContext()!).GetProcessedItems().Select(pack => $"{pack}"),
            Is.SupersetOf(shown.Select(pack => $"{pack}")));
    }

    [Test]
    public void APackOfTheDayIsSoldOnceAndHoldsUpTheWholeSetUntilMidnight()
    {
        IAPSlotBase pack = GeneralData.Current.IAPStore.GetSlotBySlotId(1466)!;
        Assert.That((DailySpecialPacksWindow.GetAvailableFreeItemsCount(), DailySpecialPacksWindow.CanBuyAll()), Is.EqualTo((1, true)));
        // Buying a single pack is enough to block the purchase of the whole set, since that would
        // sell the same pack twice in one day.
        IAPStoreState.Instance.GetState(pack.SlotId, true)!.OnPurchased();
        Assert.That((DailySpecialPacksWindow.IsAvailable(pack), DailySpecialPacksWindow.CanBuyAll()), Is.EqualTo((false, false)));
        // Exactly 24 hours cross one midnight whatever the hour at the start, so the daily
        // purchase is forgotten.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + (24 * 3600));
        Assert.That(DailySpecialPacksWindow.CanBuyAll());
    }

    [TestCase(UIState.IAPWindowTypes.DailySpecialPacks)]
    [TestCase(UIState.IAPWindowTypes.FirstPurchaseDailyRewards)]
    [TestCase(UIState.IAPWindowTypes.VipStore)]
    public void TheMailLeadsBackToAStoreOnce(UIState.IAPWindowTypes store)
    {
        // The second round finds the store already open. The type is set again each time because
        // reopening resets it to None, also when there is nothing new to open.
        foreach (string visit in (string[])["opened", "open already"])
        {
            UIState.LastIAPPurchaseWindowType = store;
            UIState.ReopenLastPurchaseWindow();
            Settle();
            Assert.That(UIState.LastIAPPurchaseWindowType, Is.EqualTo(UIState.IAPWindowTypes.None), visit);
        }
    }

    /// <summary>
    /// The pairs 19 and 20, and 79 and 80, lie on either side of a limit, so shifting either limit
    /// by one fails a case.
    /// </summary>
    [TestCase(19, ExpectedResult = "StarterOfferWindow_weak")]
    [TestCase(20, ExpectedResult = "StarterOfferWindow_middle")]
    [TestCase(59, ExpectedResult = "StarterOfferWindow_good")]
    [TestCase(79, ExpectedResult = "StarterOfferWindow_perfect")]
    [TestCase(80, ExpectedResult = "StarterOfferWindow_awesome")]
    public string AShareIsCalled(int percent) => StarterOfferWindow.SetLabelText(percent);

    /// <summary>
    /// A full https address passes. A file address, a bare host without a scheme and an empty text
    /// are all refused.
    /// </summary>
    [TestCase("https://store.test/a?b=1", ExpectedResult = true)]
    [TestCase("file:///etc/passwd", ExpectedResult = false)]
    [TestCase("store.test", ExpectedResult = false)]
    [TestCase("", ExpectedResult = false)]
    public bool TheWebStoresLinkLeavesTheGame(string link) => WebStorePromoOfferWindow.IsWebLink(link);

    /// <summary>
    /// Skips the offer's condition and returns the state object that the store itself holds, so
    /// what a test changes on it is seen by the windows.
    /// </summary>
    private static IAPStoreOfferSlotState Unlock(int slotId)
    {
        IAPStoreOfferSlotState state = IAPStoreState.Instance.GetOfferState(slotId, true)!;
        state.SetUnlocked();
        return state;
    }
}
