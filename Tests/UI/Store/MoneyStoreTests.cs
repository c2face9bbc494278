/*
 * Opens the stores and purchase dialogs on live player data and checks which slots get a card and
 * what the labels say. Most tests change a slot, its purchase state or the mail, then call Lists,
 * which tears down the window stack, opens a store afresh and looks for the slot's card. Card
 * searches the gold store alone, so a Lists call for GoldStoreWindow has to come before it.
 */
namespace Tests;

/// <summary>What the pages for real money list, and when.</summary>
public sealed class MoneyStoreTests : UITest
{
    private const int GOLD_PACK = 101, SUBSCRIPTION = 111, LIFETIME = 112, ONCE = 105;

    private static IAPStoreState Store => IAPStoreState.Instance;
    private static List<IAPStoreRegularSlot> Slots => GeneralData.Current.IAPStore.Slots;

    [SetUp]
    public void Begin()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
    }

    [Test]
    public void WhatIsBoughtOnceIsListedByThePremiumStoreUntilThen()
    {
        // The flag alone moves the slot from the gold store to the premium store, and a purchase
        // count of 1 then takes it out of both.
        Slots.Find(slot => slot.SlotId == ONCE)!.OneTimePurchase = true;
        Assert.That((Lists<GoldStoreWindow>(ONCE), Lists<PremiumStoreWindow>(ONCE)), Is.EqualTo((false, true)));
        Store.GetRegularState(ONCE, true)!.PurchaseCount = 1;
        Assert.That((Lists<GoldStoreWindow>(ONCE), Lists<PremiumStoreWindow>(ONCE)), Is.EqualTo((false, false)));
    }

    [Test]
    public void ASubscriptionThatWaitsInTheMailIsNotSoldAgain()
    {
        IAPStoreRegularSlot slot = Slots.Find(slot => slot.SlotId == SUBSCRIPTION)!;
        var paid = new RemotePurchaseRewardMessage { Id = "paid", SlotId = SUBSCRIPTION, PurchaseContext = slot.GetPurchaseContext() };
        Assert.That(Lists<GoldStoreWindow>(SUBSCRIPTION));
        PlayerData.Current.Mail.Add(paid);
        Assert.That((Lists<GoldStoreWindow>(SUBSCRIPTION), Lists<PremiumStoreWindow>(SUBSCRIPTION)), Is.EqualTo((false, false)));

        // The first message goes before the second comes, so each kind of mail is shown to hide
        // the subscription by itself.
        PlayerData.Current.Mail.Remove(paid);
        var web = new XsollaPurchaseRewardMessage { Id = "web", SlotId = SUBSCRIPTION };
        PlayerData.Current.Mail.Add(web);
        Assert.That(Lists<GoldStoreWindow>(SUBSCRIPTION), Is.False, "paid for in the web store");
        PlayerData.Current.Mail.Remove(web);
        // Completing the context starts the subscription without claiming any mail. The card is
        // listed again, but with "Running" where the price of $5 stood.
        paid.PurchaseContext!.Complete();
        Assert.That(Lists<GoldStoreWindow>(SUBSCRIPTION));
        Assert.That(Card(SUBSCRIPTION).All<UILabel>().Select(label => label.text),
            Does.Contain("Running").And.Not.Contain("$5"), "it runs");
    }

    [Test]
    public void ASubscriptionForGoodCountsNoDays()
    {
        IAPStoreRegularSlot slot = Slots.Find(slot => slot.SlotId == LIFETIME)!;
        // The subscription is completed before the store opens, so that the card is built with it
        // already running.
        slot.GetPurchaseContext()!.Complete();
        Assert.That(Lists<GoldStoreWindow>(LIFETIME));
        new WindowTask<IAPStoreDetailsWindow>(
            window => window.SetContent(Store.GetRegularState(LIFETIME, true)!, null, null, null)).Run();
        Settle();
        Assert.That(Card(LIFETIME).All<UILabel>().Select(label => label.text), Does.Contain("Days left: unlimited"));
        Assert.That(UI.GetWindow<IAPStoreDetailsWindow>().All<UILabel>().Select(label => label.text),
            Does.Contain("unlimited").And.Contain("Every day. Days: unlimited"));
    }

    [Test]
    public void ADestroyersPackTellsItsPlates()
    {
        // Any destroyer slot with a bonus will do, because the expected labels are made from that
        // slot's own two counts.
        IAPStoreRegularSlot slot = GeneralData.Current.IAPStore.DestroyerSlots.Find(slot => !slot.BonusItem.IsEmpty)!;
        new WindowTask<IAPStoreDetailsWindow>(
            window => window.SetContent(Store.GetRegularState(slot.SlotId, true)!, null, null, null)).Run();
        Settle();
        Assert.That(UI.GetWindow<IAPStoreDetailsWindow>().All<UILabel>().Select(label => label.text),
            Does.Contain($"{slot.Item.Count}[Symbol_DestroyerExp]").And.Contain($"{slot.BonusItem.Count}[Symbol_DestroyerShipsExp]")
                .And.None.Contains("Gold]"));
    }

    [Test]
    public void ASlotOutsideItsHoursIsNotListed()
    {
        Slots.Find(slot => slot.SlotId == GOLD_PACK)!.IsActive = false;
        Assert.That(Lists<GoldStoreWindow>(GOLD_PACK), Is.False);
    }

    [Test]
    public void CardsAreNamedInTheOrderOfTheirSlots()
    {
        Assert.That(Lists<GoldStoreWindow>(GOLD_PACK));
        List<IAPStoreSlotWidget> cards = UI.GetWindow<GoldStoreWindow>().All<IAPStoreSlotWidget>();
        // Names are compared as plain text, which matches the numbers only while they are padded:
        // "_Item_0002" sorts before "_Item_0010", but "_Item_2" would sort after "_Item_10". Equal
        // priorities may stand in either order.
        Assert.That(cards.OrderBy(card => card.name, StringComparer.Ordinal).Select(card => card.Slot.Priority), Is.Ordered);
        Assert.That(cards.Select(card => card.name), Is.Unique.And.Some.EqualTo("_Item_0000"));
    }

    [Test]
    public void InfoLinesSayWhatThePackBringsAndLeaveTheEvaluatorAsItWas()
    {
        Assert.That(Lists<GoldStoreWindow>(GOLD_PACK));
        var outer = new IAPStoreSlotInfoContext(Store.GetRegularState(SUBSCRIPTION, true)!);
        // The evaluator's context is shared, so a context of another slot is set first. Updating
        // the card must put back this very object, not clear it or leave its own behind.
        Evaluator.SetContext(outer);
        Card(GOLD_PACK).UpdateContent();
        Assert.That(Card(GOLD_PACK).All<UILabel>().Select(label => label.text),
            Does.Contain("80 [Symbol_Gold]").And.Contain("First time +80"));
        Assert.That(Evaluator.CurrentContext, Is.SameAs(outer));
        // Without this the context would outlive the test and reach whatever is evaluated next.
        Evaluator.ClearContext();
    }

    /// <summary>
    /// A count below the maximum asks for the purchase, as 0 of 3 does. At 3 of 3 the limit text is
    /// used. A maximum of 0 means locked and takes the locked text, or the question's own key if
    /// that text is empty, never the limit text.
    /// </summary>
    [TestCase(0, 3, "limit", "locked", ExpectedResult = "ask")]
    [TestCase(3, 3, "limit", "locked", ExpectedResult = "limit")]
    [TestCase(0, 0, "limit", "locked", ExpectedResult = "locked")]
    [TestCase(0, 0, "limit", "", ExpectedResult = "ask", TestName = "without a text of its own the question's tells of the limit")]
    public string ALimitedPurchaseSays(int count, int max, string limitKey, string lockedKey)
    {
        int bought = 0;
        new LimitedPurchaseTask
        {
            ConfirmationLocKey = "ask",
            OutOfItemLocKey = limitKey,
            ResetIsLockedLocKey = lockedKey,
            Count = count,
            MaxCount = max,
            Price = new ResourcePrice(CurrencyType.Silver, 0),
            PurchaseFunc = () => ++bought > 0,
        }.Run();
        Settle();
        string? key = UI.GetWindow<DialogWindow>().MessageKey;
        Play($"click {nameof(DialogWindow)}.m_buttonAccept");
        // Accepting buys exactly once while the count is below the maximum. Otherwise the same
        // button buys nothing and leads to the VIP store.
        Assert.That((bought, OpenWindows.Contains(nameof(VIPStore))), Is.EqualTo(count < max ? (1, false) : (0, true)));
        return key!;
    }

    private static bool Lists<TStore>(int slotId) where TStore : IAPStoreWindow
    {
        // The old stack and its windows must go before the push, so that the cards are built from
        // the data as it is now and not left over from an earlier call in the same test.
        WindowStack.DestroyWindowStack();
        UI.HideAllWindows();
        Settle();
        WindowStack.Create().Push<TStore>();
        Settle();
        return UI.GetWindow<TStore>().All<IAPStoreSlotWidget>().Exists(card => card.Slot.SlotId == slotId);
    }

    /// <summary>
    /// Gives null if the slot has no card, and the caller then fails with a null reference instead
    /// of a failed assertion.
    /// </summary>
    private static IAPStoreSlotWidget Card(int slotId) =>
        UI.GetWindow<GoldStoreWindow>().All<IAPStoreSlotWidget>().Find(card => card.Slot.SlotId == slotId)!;
}
