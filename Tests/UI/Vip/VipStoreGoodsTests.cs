/*
 * Serves the VIP store categories made up by the test and asks it about gifts, free items,
 * positions and required currency. FillShelves runs before each test: it adds a free slot,
 * initialises the store and serves two categories, the first of them hidden. Serve writes
 * categories into the shared GeneralData and has VIPStore update, after which the static queries
 * answer from them. RequirementsOfAllKinds leaves the shelves aside and counts how many
 * requirements of a list hold.
 */
using System.Text;
using Game.Data.Requirements;
using Gift = Game.Data.VipStoreData.Category.SubCategory.Gift;

namespace Tests;

/// <summary>What the VIP store says of its goods while no window is open.</summary>
public sealed class VipStoreGoodsTests : StoreTest
{
    private const int FREE = 60, MARKS = 30;

    [SetUp]
    public void FillShelves()
    {
        // The slot is added before Store.Init, because tests later ask the store for its state
        // under FREE.
        Config.OfferSlots.Add(new IAPStoreOfferSlot
            { SlotId = FREE, Price = new FreePrice(), Item = new SecureItemPack(TestItems.ORE, 3) });
        Store.Init();
        Serve(
            new(1) { Hide = true, SubCategories = [new(1) { Gifts = [new() { SlotId = RIVAL, PriceType = Gift.PriceTypes.PriceAds }] }] },
            new(2) { SubCategories = [new(1) { Hide = true }, new(2), new(3)
                { Gifts = [new() { SlotId = OFFER }, FreeGift], Type = VipStoreSubCategoryTypes.DailySpecialPacks }] });
    }

    private static Gift FreeGift =>
        new() { SlotId = FREE, CustomCondition = $"isSpecialPackAvailable({FREE}, 0)", ItemsAward = [new() { ExtraIcon = "own" }] };

    [Test]
    public void TheServersTabsAreInForceUntilItSendsOthers()
    {
        // The award is put together from two sources: id and count come from the slot's item pack,
        // the extra icon from the gift's own entry.
        Gift shown = VipStoreData.GetGiftById(FREE)!;
        Assert.That((shown.ItemsAward[0].Id, shown.ItemsAward[0].Count, shown.ItemsAward[0].ExtraIcon),
            Is.EqualTo((TestItems.ORE, 3, "own")));
        Assert.That(VIPStore.GetSubcategoryTypeBySlotID(FREE), Is.EqualTo(VipStoreSubCategoryTypes.DailySpecialPacks));

        // The new category has no gifts, so the free one served before must no longer be found.
        Serve(new VipStoreData.Category(7));
        Assert.That((VIPStore.ItemCategoriesData[0].Id, VipStoreData.GetGiftById(FREE)), Is.EqualTo((7, (Gift?)null)));
    }

    /// <summary>
    /// Neither text yields categories, so the store must fall back on what VipStoreData.Load gives,
    /// or on an empty list if that is null. The second update meets the same bytes and must not log
    /// the error again.
    /// </summary>
    [TestCase("not even Base64")]
    [TestCase("AAEAAAD/////AQAAAAAAAAAMAg==", TestName = "a stream that breaks off")]
    public void DamagedTabsAreReplacedByTheGamesOwnAndLoggedOnce(string served)
    {
        GeneralData.Current.VipStoreConfig = Encoding.Latin1.GetBytes(served);
        VIPStore.UpdateStates();
        VIPStore.UpdateStates();
        Assert.That(VIPStore.ItemCategoriesData, Is.EqualTo(VipStoreData.Load()?.Categories ?? []));
        Assert.That(TakeLogged(LogKind.Error), Has.Exactly(1).Items);
    }

    [Test]
    public void AFreeGiftCountsUntilItIsTaken()
    {
        Assert.That(VIPStore.GetAvailableFreeItemsCount(), Is.EqualTo(1));
        // The purchase makes the gift's condition fail, and the count drops from 1 to 0 until a
        // day has passed.
        Store.GetState(FREE, true)!.OnPurchased();
        Assert.That(VIPStore.GetAvailableFreeItemsCount(), Is.Zero);
        PassTime(DailyTimeLimit.SECONDS_IN_DAY);
        Assert.That(VIPStore.GetAvailableFreeItemsCount(), Is.EqualTo(1));
    }

    /// <summary>
    /// Positions count visible entries only. OFFER lies in the third subcategory of the second
    /// category, but one category and one subcategory before it are hidden, which gives 0 and 1.
    /// RIVAL lies in the hidden category and GOLD_PACK on neither shelf, so both give -1.
    /// </summary>
    [TestCase(OFFER, ExpectedResult = "0 1", TestName = "hidden tabs have no position")]
    [TestCase(RIVAL, ExpectedResult = "-1 -1", TestName = "nor do their goods")]
    [TestCase(GOLD_PACK, ExpectedResult = "-1 -1")]
    public string AnOfferIsFoundOnItsShelf(int slotId)
    {
        VIPStore.CanOpenOffer(slotId, out int category, out int subCategory);
        return $"{category} {subCategory}";
    }

    [Test]
    public void AnOfferWaitsForWhatThePlayerGains()
    {
        Serve(new VipStoreData.Category(1)
        {
            SubCategories = [new(1)
                { Gifts = [new() { SlotId = OFFER, ExtraRequiredCurrencyType = CurrencyType.ArenaCurrency, ExtraRequiredItems = MARKS }] }],
        });
        IAPStoreOfferSlotState offer = Store.GetOfferState(OFFER, true)!;
        // The offer asks for 30 and the player is reported to have 10, so 20 remain after the
        // update.
        offer.CheckCurrencyValue(CurrencyType.ArenaCurrency, 10);
        VIPStore.UpdateStates();
        Assert.That(offer.RequiredCurrencyValue, Is.EqualTo(MARKS - 10));
    }

    [Test]
    public void RequirementsOfAllKinds()
    {
        Me.Level = 9;
        // Level 9 meets a requirement of 9, so the bound is inclusive. An entry whose type is no
        // requirement at all, here string, counts as met.
        Requirement.Data[] met =
        [
            new Game.Data.Requirements.Level.LevelData(9).GetData(), new PurchaseLimit.PurchaseLimitData(OFFER, 0).GetData(),
            new ShipRank.ShipRankData(-1, 0, 0).GetData(), new Game.Data.Requirements.Time.TimeData(1, 0, false).GetData(),
                new(typeof(string)),
        ];
        Requirement.Data[] unmet =
        [
            new Game.Data.Requirements.Level.LevelData(10).GetData(), new DisabledOffer.DisabledOfferData(1).GetData(),
            new Game.Data.Requirements.Time.TimeData(2, 0, false).GetData(),
            new Game.Data.Requirements.Time.TimeData(TimeManager.CurrentDateTimeGMT0.ToBinary(), DateTime.MaxValue.ToBinary(), true)
                .GetData(),
        ];
        // Check returns the number of requirements that hold, not a yes or no: all of the first
        // list, none of the second.
        Assert.That((Requirement.Check(met), Requirement.Check(unmet)), Is.EqualTo((met.Length, 0)));
    }

    private static void Serve(params VipStoreData.Category[] tabs)
    {
        // The configuration holds Base64 text as bytes, one for each character, and not the
        // serialised data itself. Without the update the store would go on answering from the
        // categories before.
        GeneralData.Current.VipStoreConfig = Encoding.Latin1.GetBytes(Convert.ToBase64String(VipStoreData.ToByteArray(tabs)!));
        VIPStore.UpdateStates();
    }
}
