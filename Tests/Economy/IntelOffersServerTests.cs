/*
 * Runs one offer through the whole chain: the client logs in, sends the player's records to a test
 * server, asks for recommendations and fills the offer with the blueprint of the ship that comes
 * back. The steps build on one another, and Await holds the test wherever the other side has to
 * finish first.
 */
namespace Tests;

/// <summary>The game and its server together: an offer is filled from what the server read in the player's own record.</summary>
public sealed class IntelOffersServerTests : ServerTest
{
    private const int OFFER = 60, BUNDLE = 51900, PLUMBLINE_BLUEPRINT = 11902;

    [Test]
    public void AnOfferHoldsBlueprintsOfTheShipThatTheServerNames()
    {
        TestData.Install();
        Records.Fill(HeroData.Get(TestData.PLUMBLINE)!, new { m_blueprintId = PLUMBLINE_BLUEPRINT });
        CurrencyStorage.Instance.Install([.. CurrencyStorage.Instance.Items, new CurrencyData { Id = PLUMBLINE_BLUEPRINT }]);
        ItemBundleStorage.Instance.Install(
            new ItemBundleData
                { Id = BUNDLE, Items = [new ItemDropData { IntelOffersItemId = IntelOfferData.RECOMMENDED_BLUEPRINT, MinCount = 10 }] });
        Switches.Set("--server", Address);
        _ = new WindowRecorder();
        GameCore.Create();
        LogIn();

        // One enabled ship, a flat coefficient of 1 and a condition that holds leave the server's
        // answer as the only thing that decides the contents.
        IAPStoreData config = GeneralData.Current.IAPStore = new IAPStoreData
        {
            IntelOfferEnabledShips = [TestData.PLUMBLINE], ShipDaysAgoToCoeff = Records.Table((-1, 1), (0, 1)),
            OfferSlots = [new IAPStoreOfferSlot { SlotId = OFFER, ConditionExpression = "1", Item = new SecureItemPack(BUNDLE) }],
        };
        new InitDataSyncTask().Run();
        Await(() => DataSync.IsInit && !DataSync.Resyncing);
        GameCore.InitStates(withServer: false).Sync();
        DataSync.CommitAll();
        // The server answers from the player's record, so the question must wait until the
        // committed record has arrived there.
        Await(() => State.Records.Find(PlayerSession.ClientId) != null);
        Ask();
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        // The state is looked up without creating it, so it is found only if TriggerOffers made
        // it.
        Assert.That(IAPStoreState.Instance.GetOfferState(OFFER, false)?.IntelOfferItems?.Single().Id, Is.EqualTo(PLUMBLINE_BLUEPRINT));
        // The test doesn't set this flag itself; it has to come from the bundle's placeholder.
        Assert.That(config.OfferSlots[0].IsIntelOffer);
    }

    private static void Ask()
    {
        IntelOffersObserverTask.Start();
        Await(() => IntelOffersObserverTask.HasValidData);
    }
}
