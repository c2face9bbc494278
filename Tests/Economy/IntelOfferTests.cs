/*
 * Checks how offers with recommended contents are filled: from placeholders in a bundle, the
 * server's answer, the store's category counts and the times at which ships were last offered. The
 * setup makes one ship eligible and gives it a blueprint; a test then installs an answer and a
 * bundle and asks the store for the items. Either the whole list comes back or null. The remaining
 * tests cover the payment history and the task that requests the recommendations, whose repeats
 * depend on time and on somebody asking.
 */
namespace Tests;

/// <summary>Ships and their blueprints have different ids here, so that one taken for the other shows.</summary>
public sealed class IntelOfferTests : StoreTest
{
    private const int INTEL_BUNDLE = 51900, WINDLASS_BLUEPRINT = 12900, CATEGORY = 3;

    /// <summary>
    /// The test clock's start as a date, because the history's queries take a DateTime while its
    /// entries are keyed by seconds.
    /// </summary>
    private static readonly DateTime s_today = DateTime.UnixEpoch.AddSeconds(START_TIME);

    private IAPStoreOfferSlot m_offer = null!;

    [SetUp]
    public void RecommendWindlass()
    {
        HeroData windlass = HeroData.Get(TestData.WINDLASS)!;
        Records.Fill(windlass, new { m_blueprintId = WINDLASS_BLUEPRINT });
        // The existing items are passed along with the new one, so the blueprint is added to the
        // list instead of replacing it.
        CurrencyStorage.Instance.Install([.. CurrencyStorage.Instance.Items, new CurrencyData { Id = WINDLASS_BLUEPRINT }]);
        Config.IntelOfferEnabledShips = [TestData.WINDLASS];
        // Read by the days since a ship was last offered: 0 on the same day shuts it out, and the
        // coefficient grows to 1 on the tenth. A ship that was never offered must not fall on the
        // 0, or the first offer could not be filled.
        Config.ShipDaysAgoToCoeff = Records.Table((-1, 2), (0, 0), (10, 1));
        // The count for silver only; a bundle entry with a count of 0 takes its amount from here,
        // and other items have none.
        Config.OfferCategories.List.Add(new OfferCategory { Id = CATEGORY, ItemIdToCount = { [TestItems.SILVER] = 500 } });
        m_offer = AddOffer(60, GROUP);
        m_offer.CategoryId = CATEGORY;
        m_offer.Item = new SecureItemPack(INTEL_BUNDLE);
    }

    [TestCase(10, "recRes(0)", ExpectedResult = TestItems.GOLD, TestName = "gold comes first for VIP 10")]
    [TestCase(9, "recRes(0)", ExpectedResult = TestItems.SILVER)]
    [TestCase(10, "recRes(2)", ExpectedResult = TestItems.ORE)]
    [TestCase(0, "recCur(1)", ExpectedResult = TestItems.GOLD)]
    [TestCase(0, "recItm(0)", ExpectedResult = TestItems.ORE)]
    [TestCase(0, "recCur(2)", ExpectedResult = null, TestName = "beyond the list")]
    [TestCase(0, "recCur(99999999999)", ExpectedResult = null, TestName = "beyond all numbers")]
    [TestCase(0, "recCur", ExpectedResult = null)]
    [TestCase(0, "recAny(0)", ExpectedResult = null)]
    public int? PlaceholdersNameAPlaceInAList(int vipLevel, string placeholder)
    {
        Me.VIPLevel = vipLevel;
        // recRes counts through the whole list, recCur through silver and gold only, and recItm
        // through what is left, the ore. VIP 10 moves gold to the front, so ore slips to place 2;
        // at level 9 the order stays as given. A place beyond the list, a number too large for an
        // int or an unknown name gives false and no exception.
        var data = new IntelOfferData { OrderedResources = [TestItems.SILVER, TestItems.ORE, TestItems.GOLD] };
        return data.TryGetItemId(placeholder, out int itemId) ? itemId : null;
    }

    [TestCase("recBlp", "recBlpNN")]
    [TestCase("recBlpNN", "recBlp")]
    public void OneShipServesTheWholeOffer(string first, string second)
    {
        // The plumbline has the far higher priority but isn't among the enabled ships, so the
        // windlass is taken. The second list names it by its blueprint's id, and both placeholders
        // must still lead to the same ship, whichever comes first.
        Answer(new IntelOfferData
        {
            OrderedResources = [TestItems.SILVER],
            Ships = [new IntelOfferShip { ShipId = TestData.PLUMBLINE, Priority = 100 }, new IntelOfferShip
                { ShipId = TestData.WINDLASS, Priority = 1 }],
            ShipsNN = [new IntelOfferShip { ShipId = WINDLASS_BLUEPRINT, Priority = 1 }],
        });
        // The last entry has no count of its own and gets the category's 500 silver.
        InstallBundle((first, 10), (second, 5), ("recRes(0)", 0));

        List<SecureItemPack>? items = Store.TryGetItemsForIntelOffer(m_offer);

        Assert.That(items?.Select(item => (item.Id, item.Count)), Is.EqualTo(
            (ValueTuple<int, int>[])[(WINDLASS_BLUEPRINT, 10), (WINDLASS_BLUEPRINT, 5), (TestItems.SILVER, 500)]));
        // The time is stored under the ship's id, not the blueprint's, and once although two
        // entries used the ship.
        Assert.That(Store.IntelOffer_ShipTs, Is.EqualTo(new Dictionary<int, int> { [TestData.WINDLASS] = START_TIME }));

        // The table gives 0 on the day itself, and by the tenth day the ship is as likely as the server wants it.
        Assert.That(Store.TryGetItemsForIntelOffer(m_offer), Is.Null);
        // One day is enough: the coefficient is small but no longer 0, and there is no other ship
        // to choose.
        PassTime(86400);
        Assert.That(Store.IntelOffers_GetShipDaysAgo(TestData.WINDLASS), Is.EqualTo(1));
        Assert.That(Store.TryGetItemsForIntelOffer(m_offer), Has.Count.EqualTo(3));
    }

    [TestCase("recRes(1)", 1, TestName = "nothing is recommended there")]
    [TestCase("recCur(0)", 0, TestName = "the category lacks a count")]
    [TestCase("recBlp", 1, TestName = "no ship is recommended")]
    public void AnOfferThatCannotBeFilledStaysLocked(string placeholder, int count)
    {
        // Gold is the only recommendation: place 1 is empty, the category has no count for gold,
        // and there are no ships. One entry that can't be filled makes the whole result null.
        Answer(new IntelOfferData { OrderedResources = [TestItems.GOLD] });
        InstallBundle((placeholder, count));
        Assert.That(Store.TryGetItemsForIntelOffer(m_offer), Is.Null);
    }

    [Test]
    public void TheHistoryKnowsSumsAndTheUsualAmount()
    {
        IAPTransactionHistory history = Me.IAPTransactionHistory;
        long threshold = START_TIME - 3 * 86400;
        history.LoadHistory(new PurchaseHistoryMessage
        {
            History = new() { [threshold - 1] = 100, [threshold] = 5, [threshold + 1] = 10, [threshold + 2] = 10, [threshold + 3] = 5 },
        });
        // The sum takes only what is later than the threshold: 10 + 10 + 5 = 25. With the payment
        // at the threshold itself, 5 and 10 both occur twice and the usual amount is 5; without
        // it, 10 would win. The total ignores the time: 130.
        Assert.That((history.GetSumForPastDays(3, s_today), history.GetAverageModeForPastDays(3, s_today), history.GetTotalPayment()),
            Is.EqualTo((25, 5, 130)), "the threshold counts for the usual amount only");

        history.LoadHistory(new PurchaseHistoryMessage { History = new() { [1] = 1 } });
        Assert.That(history.GetTotalPayment(), Is.EqualTo(130), "a second history is refused");
    }

    [Test]
    public void AnEmptyHistoryIsNoAnswer()
    {
        Me.IAPTransactionHistory.LoadHistory(new PurchaseHistoryMessage());
        // An empty message logs an error and leaves the history marked as not received.
        Assert.That((Me.IAPTransactionHistory.TransactionHistoryReceived, TakeLogged(LogKind.Error).Count), Is.EqualTo((false, 1)));
    }

    [Test]
    public void AFailedRequestIsRepeatedOnlyWhenSomebodyAsksAndNotAtOnce()
    {
        IntelOffersObserverTask.Start();
        GetIntelOffersDataRequest first = Fail();
        // More than the waiting time passes, and still no request follows, because nobody has
        // called RequestUpdate.
        Seconds(70);
        Assert.That(IntelOffersObserverTask.LastRequest, Is.SameAs(first), "nobody has asked");

        IntelOffersObserverTask.RequestUpdate();
        GetIntelOffersDataRequest second = Fail();
        Assert.That(second, Is.Not.SameAs(first));
        IntelOffersObserverTask.RequestUpdate();
        // The wait after a failure lies between the 55 seconds checked here and the 65 reached
        // below. The update asked for meanwhile isn't lost; it is sent when the wait is over.
        Seconds(55);
        Assert.That(IntelOffersObserverTask.LastRequest, Is.SameAs(second), "too soon");
        Seconds(10);
        Assert.That(IntelOffersObserverTask.LastRequest, Is.Not.SameAs(second));

        static GetIntelOffersDataRequest Fail()
        {
            // The frames before the answer let the task send its request, and those after it let
            // the task notice the failure.
            Frames(2);
            IntelOffersObserverTask.LastRequest!.OnAnswer(null, ServerResponseCodes.InternalError);
            Frames(2);
            return IntelOffersObserverTask.LastRequest;
        }
    }

    private static void Answer(IntelOfferData data)
    {
        var request = new GetIntelOffersDataRequest();
        // The observer is told of the request before the answer arrives, so the data reaches it
        // without the task running or a server being there.
        IntelOffersObserverTask.Announce(request);
        request.OnAnswer(data, ServerResponseCodes.OK);
    }

    private static void InstallBundle(params (string Placeholder, int Count)[] entries) => ItemBundleStorage.Instance.Install(
        new ItemBundleData
    {
        Id = INTEL_BUNDLE,
        Items = [.. entries.Select(entry => new ItemDropData { IntelOffersItemId = entry.Placeholder, MinCount = entry.Count })],
    });
}
