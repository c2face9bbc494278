/*
 * Checks the pass that puts offers on sale: which conditions and prices let an offer through,
 * which one is chosen for display, and what the pass leaves behind. Each test adjusts the three
 * configured offers, calls TriggerOffers and reads the store's state. The argument setupNextOffer
 * decides whether the pass also picks an offer to show; OnShowPendingOffer then turns that pick
 * into a window task.
 */
namespace Tests;

public sealed class OfferTests : StoreTest
{
    private static IAPStoreOfferSlot Offer => Config.OfferSlots[0];
    private static IAPStoreOfferSlot Rival => Config.OfferSlots[1];

    /// <summary>
    /// The query runs anew at each use, so it shows the store as it is at that moment.
    /// </summary>
    private static IEnumerable<int> OnSale => Store.OfferSlots.Where(offer => offer.IsAvailable).Select(offer => offer.SlotId);

    [TestCase(5, 3, RIVAL, TestName = "the smallest priority is shown")]
    [TestCase(3, 3, OFFER, TestName = "the first of equal ones is shown")]
    public void OneOfSeveralNewOffersIsShown(int priority, int rivals, int shown)
    {
        Offer.Priority = priority;
        Rival.Priority = rivals;
        Config.OfferSlots[2].Priority = 9;
        Store.TriggerOffers(setupNextOffer: false);
        // Without setupNextOffer all three go on sale, but none is picked for display.
        Assert.That((OnSale.Count(), Store.m_offerToDisplay), Is.EqualTo((3, (IAPStoreOfferSlotState?)null)));

        // Only offers that newly go on sale compete for display. Buying all three takes them off
        // sale, so the next pass can unlock them again and choose by priority.
        Store.OfferSlots.ForEach(offer => offer.OnPurchased());
        Store.TriggerOffers(setupNextOffer: true);
        Assert.That(Store.m_offerToDisplay?.SlotId, Is.EqualTo(shown), "what was bought may come again");
    }

    [TestCase("1", ExpectedResult = true)]
    [TestCase("0.5", ExpectedResult = true)]
    [TestCase("0", ExpectedResult = false)]
    [TestCase("-1", ExpectedResult = false)]
    [TestCase("0 / 0", ExpectedResult = false, TestName = "a ratio of nothing is no number above 0")]
    [TestCase("\"text\"", ExpectedResult = false)]
    [TestCase("1 +", ExpectedResult = false)]
    public bool TheConditionDecides(string condition)
    {
        Offer.ConditionExpression = condition;
        // The second pass meets the same condition again, which shows that a broken one doesn't
        // log its error on each pass.
        Store.TriggerOffers(setupNextOffer: true);
        Store.TriggerOffers(setupNextOffer: true);
        Assert.That(TakeLogged(LogKind.Error), Has.Count.LessThanOrEqualTo(1), "a fault is told once");
        Assert.That(OnSale, Does.Contain(RIVAL), "its neighbours don't mind");
        return OnSale.Contains(OFFER);
    }

    [TestCase(GOLD_PACK_PRICE, ExpectedResult = new[] { OFFER, RIVAL, LONER })]
    [TestCase(1, ExpectedResult = new[] { RIVAL, LONER }, TestName = "the cheapest products stand back in a group")]
    [TestCase(null, ExpectedResult = new[] { RIVAL, LONER }, TestName = "what has no product is skipped")]
    public int[] ProductsAreOfferedByPrice(int? price)
    {
        Offer.Price = Product(70);
        Config.OfferSlots[2].Price = Product(71);
        // The third offer costs as little as the first one does in the second case, yet stays on
        // sale: it has no group, and only grouped offers are held back for the lowest price.
        AddProduct(71, 1);
        if (price != null)
            AddProduct(70, price.Value);
        Store.TriggerOffers(setupNextOffer: true);
        TakeLogged(LogKind.Error);
        return [.. OnSale];
    }

    [Test]
    public void ABundleWithBlueprintsCountsAsHavingShownTheShip()
    {
        ItemBundleStorage.Instance.Install(new ItemBundleData
            { Id = 51900, Items = [TestItems.Drop(TestData.WINDLASS), TestItems.Drop(TestItems.GOLD)] });
        Offer.Item = new SecureItemPack(51900);
        Store.TriggerOffers(setupNextOffer: true);
        // Only the ship gets a time; the gold in the same bundle leaves no entry.
        Assert.That(Store.IntelOffer_ShipTs, Is.EqualTo(new Dictionary<int, int> { [TestData.WINDLASS] = START_TIME }));
    }

    [Test]
    public void AfterThePassOtherConditionsReadNoOffer()
    {
        Store.TriggerOffers(setupNextOffer: true);
        // During a pass, conditions can read the offer being checked. Afterwards a name such as x
        // must find nothing and count as 0, or later expressions would read the last offer.
        Assert.That(Evaluator.RpnEval(Parser.ParseExpression(new MathParser(), "x")).NumValue, Is.Zero);
    }

    [Test]
    public void TheChosenOfferIsShownOnce()
    {
        Store.TriggerOffers(setupNextOffer: true);
        TaskBase? task = Store.OnShowPendingOffer();
        // The returned task is the very one waiting in the window manager, and it is marked as
        // started by the system.
        Assert.That((task, task?.TriggerSource),
            Is.EqualTo((ModalWindowManager.Instance.Tasks.Single(), TaskBase.TriggerSourceType.System)));
        // Showing the offer uses up the pick, so a second call has nothing to show.
        Assert.That(Store.OnShowPendingOffer(), Is.Null);
    }
}
