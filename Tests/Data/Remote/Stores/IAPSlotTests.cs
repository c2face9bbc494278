/*
 * Checks what the slots of the store grant, how they are found, and which pictures, colours and
 * conditions they end up with. Tests of purchases put a slot into the shared Store under SLOT,
 * adjust the player's state for that id where it matters, and then ask the slot for its purchase
 * context. The others build a slot or a store of their own and read it directly.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class IAPSlotTests : PlayerTest
{
    private const int SLOT = 7;

    private static IAPStoreData Store => GeneralData.Current.IAPStore;

    /// <summary>
    /// The ordinary and the first bonus are the same item and merge into one pack: 5 + 20 = 25 ore
    /// at first, then only 5.
    /// </summary>
    [TestCase(0, ExpectedResult = new[] { 100, 25 }, TestName = "the first purchase brings its bonus")]
    [TestCase(1, ExpectedResult = new[] { 100, 5 }, TestName = "the second does not")]
    public int[] APackOfGold(int purchasesBefore)
    {
        var slot = new IAPStoreRegularSlot
        {
            SlotId = SLOT, VIPExp = 9, Item = new(GOLD, 100), BonusItem = new(ORE, 5), FirstBonusItem = new(ORE, 20),
        };
        Store.Slots.Add(slot);
        // The first bonus depends on this count, so it has to be set before the context is
        // requested.
        Me.IAPStore.GetRegularState(SLOT, true)!.PurchaseCount = purchasesBefore;

        var bought = (ItemsPurchaseContext)slot.GetPurchaseContext()!;
        Assert.That((bought.VIPExp, bought.SlotId, bought.PurchaseSource), Is.EqualTo((9, SLOT, "normal")));
        return [.. bought.Items.Select(pack => pack.Count)];
    }

    [Test]
    public void ASubscriptionPaysByTheDayAndAtOnce()
    {
        var slot = new IAPStoreRegularSlot
        {
            SlotId = SLOT, SlotType = IAPStoreSlotType.Subscription, SubscriptionDays = 30, SubscriptionItem = new(GOLD, 50),
            Item = new(GOLD, 300), FirstBonusItem = new(ORE, 1),
        };
        Store.Slots.Add(slot);

        var bought = (SubscriptionPurchaseContext)slot.GetPurchaseContext()!;
        Assert.That(bought.Days, Is.EqualTo(30));
        // Items holds what a single day brings. The slot's main item and its first bonus are paid
        // at once and therefore appear among BonusItems, in that order.
        Assert.That(bought.Items.Single().Count, Is.EqualTo(50));
        Assert.That(bought.BonusItems.Select(pack => pack.Count), Is.EqualTo(new[] { 300, 1 }));
    }

    /// <summary>
    /// The items chosen for the player come before the slot's own item, and a secret deal leaves
    /// the latter out.
    /// </summary>
    [TestCase(IAPStoreOfferType.Old, ExpectedResult = new[] { ORE, GOLD })]
    [TestCase(IAPStoreOfferType.SecretDeal, ExpectedResult = new[] { ORE }, TestName = "a secret deal grants only what was chosen")]
    public int[] AnOffer(IAPStoreOfferType type)
    {
        var offer = new IAPStoreOfferSlot { SlotId = SLOT, OfferType = type, Item = new(GOLD, 10) };
        Store.OfferSlots.Add(offer);
        Me.IAPStore.GetOfferState(SLOT, true)!.IntelOfferItems = [new(ORE, 3)];
        return [.. ((ItemsPurchaseContext)offer.GetPurchaseContext()!).Items.Select(pack => pack.Id)];
    }

    /// <summary>
    /// Two days after the start the missed gifts add up to one pack of 200 gold.
    /// </summary>
    [TestCase(2, 200)]
    [TestCase(0, null, TestName = "on the first day its parcel holds no gold, and no pack of 0")]
    public void ALateValentinesSubscriptionMakesUpForMissedGifts(int days, int? gold)
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.ValentinesDayLegacy);
        e.StartUnixTime = START_TIME - days * 24 * 3600;
        // Seven days in minutes, so the event is still running when its start is moved back by two
        // days.
        e.DurationMin = 7 * 24 * 60;
        var offer = new IAPStoreOfferSlot { SlotId = SLOT, SlotType = IAPStoreSlotType.Subscription, SubscriptionIsValentine = true };
        Store.OfferSlots.Add(offer);

        var bought = (SubscriptionPurchaseContext)offer.GetPurchaseContext()!;
        // SingleOrDefault also fails the test if the gold comes in more than one pack.
        Assert.That(bought.BonusItems.SingleOrDefault()?.ToString(), Is.EqualTo(gold is null ? null : $"{GOLD} x {gold}"));
    }

    [Test]
    public void AContextSlotNeedsNoMainItem()
    {
        // Item is left unset on purpose: the packs alone must be enough, and they keep their
        // order.
        var slot = new IAPStoreContextSlot { ItemPack = [new(ORE, 2), new(CHEST)] };
        Assert.That(slot.GetItems().Select(pack => pack.Id), Is.EqualTo(new[] { ORE, CHEST }), "packs beside the main item stay closed");
    }

    [Test]
    public void SlotsAreFoundInTheOrderOfTheLists()
    {
        var store = new IAPStoreData
        {
            DestroyerSlots = [new() { SlotId = SLOT, Price = new IAPPrice { ServerProductId = 3 } }],
            OfferSlots = [new() { SlotId = SLOT, Price = new ResourcePrice(CurrencyType.Gold, 3) }],
        };

        // Both slots have the same id, and the offer wins although the destroyer slot is listed
        // first in the initializer. The search by product skips the offer, because its 3 is an
        // amount of gold and not a product id.
        Assert.That(store.GetSlotBySlotId(SLOT), Is.SameAs(store.OfferSlots[0]));
        Assert.That(store.GetSlotByProductServerId(3), Is.SameAs(store.DestroyerSlots[0]));
        Assert.That(store.GetSlotBySlotId(8), Is.Null);
    }

    /// <summary>
    /// An undefined number such as 99 gives null like NotDef, without an exception. The bonus
    /// variant of a pack shares the picture of the plain one and differs only in the flag.
    /// </summary>
    [TestCase(StoreIcon.NotDef, false, ExpectedResult = null)]
    [TestCase(StoreIcon.GoldSubscribe_1, false, ExpectedResult = "store_item_06")]
    [TestCase(StoreIcon.GoldPack_5_Bonus, true, ExpectedResult = "store_item_05")]
    [TestCase(StoreIcon.DestroyerPack_1, false, ExpectedResult = "destroyer_store_item_01")]
    [TestCase((StoreIcon)99, false, ExpectedResult = null)]
    public string? PictureOfASlot(StoreIcon icon, bool isBonus)
    {
        var slot = new IAPStoreRegularSlot { Icon = icon };
        Assert.That(slot.IsBonusIcon, Is.EqualTo(isBonus));
        return slot.IconStr;
    }

    /// <summary>
    /// The slot's own colour comes first, and an empty one is derived from the background picture.
    /// An unreadable colour such as "red" turns white and doesn't fall back to the picture, just as
    /// an unknown picture does.
    /// </summary>
    [TestCase("FF0000", "offert_bg_17", ExpectedResult = "FF0000")]
    [TestCase("", "offert_bg_17", ExpectedResult = "00FFFF")]
    [TestCase("", "offer_bg_default", ExpectedResult = "8BA870")]
    [TestCase("", "unknown", ExpectedResult = "FFFFFF")]
    [TestCase("red", "offert_bg_17", ExpectedResult = "FFFFFF")]
    public string BackgroundColorOfAnOffer(string color, string picture) =>
        PlexiText.EncodeColor(new IAPStoreOfferSlot { BackgroundColor = color, BackgroundIcon = picture }.GetBackgroundColor());

    /// <summary>
    /// The slot id picks the picture: 7 % 3 = 1 gives "b". Only the list for blueprints is filled,
    /// so the other case meets an empty one.
    /// </summary>
    [TestCase(BannerMode.Item, true, ExpectedResult = "offers/backgrounds/b")]
    [TestCase(BannerMode.Item, false, ExpectedResult = "offers/backgrounds/offer_bg_default", TestName = "an empty list gives the default")]
    public string BackgroundOfAnOffer(BannerMode mode, bool isBlueprint)
    {
        IAPStoreOffersWindow window = Records.Make<IAPStoreOffersWindow>(
            new { m_backgroundsIconsForBlueprintBanner = new[] { "a", "b", "c" } });
        return new IAPStoreOfferSlot { SlotId = SLOT, MBannerMode = mode }.GetBackgroundPath(isBlueprint, window);
    }

    /// <summary>
    /// A ship's name must match in case, but a text ending in "_SHIP" passes even where the name in
    /// front of it doesn't.
    /// </summary>
    [TestCase("Windlass", ExpectedResult = true, TestName = "every ship that can be collected has a picture of its name")]
    [TestCase("windlass", ExpectedResult = false)]
    [TestCase("windlass_SHIP", ExpectedResult = true)]
    public bool ShipPictures(string icon)
    {
        Records.Fill(HeroData.Get(TestData.WINDLASS)!, new { m_internalName = "Windlass" });
        return IAPStoreOfferSlot.IsShipIcon(icon);
    }

    [TestCase("level >= (")]
    [TestCase("level >")]
    public void ABrokenConditionIsReadOnce(string condition)
    {
        var offer = new IAPStoreOfferSlot { ConditionExpression = condition };
        // Reading the property triggers the parsing. The failure is then remembered, so the valid
        // "1" assigned afterwards is not parsed and the offer stays invalid.
        Assert.That(offer.ParsedException, Is.Null);
        offer.ConditionExpression = "1";
        Assert.That(offer.ParsedException, Is.Null);
        Assert.That(offer.IsInvalidExpression);
    }
}
