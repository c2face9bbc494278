/*
 * Prepares the real-money store for the tests that derive from it. Before each test OpenStore
 * fills the configuration and then initialises the player's store from it. Configure can also be
 * run alone, which a test needs after restarting the game, and AddProduct and AddOffer let tests
 * add more.
 */
namespace Tests;

/// <summary>Base of tests about the real-money store: one gold pack, one context slot, three offers and their products.</summary>
public abstract class StoreTest : PlayerTest
{
    protected const int GOLD_PACK = 10, GOLD_PACK_PRICE = 5, ORE_SLOT = 30, OFFER = 50, RIVAL = 51, LONER = 52;
    protected const int GROUP = 7;

    protected static IAPStoreState Store => Me.IAPStore;
    protected static IAPStoreData Config => GeneralData.Current.IAPStore;
    /// <summary>
    /// Relies on Configure adding the gold pack before any other slot.
    /// </summary>
    protected static IAPStoreRegularSlot GoldPack => Config.Slots[0];

    [SetUp]
    public void OpenStore()
    {
        Configure();
        Store.Init();
    }

    protected static void Configure()
    {
        // The session carries the daily limit of 10 for simulated payments, enough for exactly two
        // gold packs at 5.
        GameCore.Create().Session = new LogicSession
        {
            SessionData = new SessionData { Id = [1] },
            ClientConfig = new ClientConfig { PrivateBetaTestModeDailySimulatedIAPBalanceLimit = 10 },
        };
        AddProduct(GOLD_PACK, GOLD_PACK_PRICE);
        Config.Slots.Add(new IAPStoreRegularSlot
        {
            SlotId = GOLD_PACK, Price = Product(GOLD_PACK), VIPExp = 100, VipBonusEnabled = true,
                Item = new SecureItemPack(TestItems.GOLD, 50),
            BonusItem = new SecureItemPack(TestItems.CHEST, 2), FirstBonusItem = new SecureItemPack(TestItems.GOLD, 7),
        });
        Config.ContextSlots.Add(
            new IAPStoreContextSlot { SlotId = ORE_SLOT, Price = new ResourcePrice(CurrencyType.Gold, 20), Item = new(TestItems.ORE, 4) });
        AddOffer(OFFER, GROUP);
        AddOffer(RIVAL, GROUP);
        AddOffer(LONER, GROUP + 1);
    }

    /// <summary>
    /// The price holds only the product's id; its value comes from the entry made by AddProduct, so
    /// an id without one cannot be paid.
    /// </summary>
    protected static IAPPrice Product(int id) => new() { ServerProductId = id };

    protected static void AddProduct(int id, int value) =>
        GeneralData.Current.IAPProductsData.Products.Add(new IAPProduct
            { ServerProductId = id, StoreProductId = $"product {id}", UsdValue = value });

    /// <summary>An offer whose condition always holds.</summary>
    protected static IAPStoreOfferSlot AddOffer(int slotId, int groupId)
    {
        // OFFER and RIVAL share group 7, while LONER is alone in group 8. The limit of 1.5 hours
        // is 5400 seconds.
        var offer = new IAPStoreOfferSlot
        {
            SlotId = slotId, GroupId = groupId, ConditionExpression = "1", Price = new ResourcePrice(CurrencyType.Gold, 10),
            Item = new SecureItemPack(TestItems.ORE, 9), IsTimeLimited = true, TimeLimitHours = 1.5f,
        };
        Config.OfferSlots.Add(offer);
        return offer;
    }
}
