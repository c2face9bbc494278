/*
 * Checks the inventory window and the rules behind it: the size of the two sale offers, the order
 * within each group, selling, and what the window remembers. Offers and EachGroupHasItsOrder ask
 * InventoryStock directly; the others open the window through OpenEquipment and operate it with
 * scripts. The set-up empties the bag, so lists and balances hold only what a test has put in or
 * earned.
 */
using GroupType = Game.UI.InventoryWindow.GroupType;
using ItemRankType = Game.UI.InventoryRankFilterPanel.ItemRankType;

namespace Tests;

public sealed class InventoryWindowTests : UITest
{
    private const int PLAIN_VALVE = 21101, PLAIN_FILAMENT = 21102, SOUND_VALVE = 21201;
    private const string WINDOW = nameof(InventoryWindow), SALE = WINDOW + ".m_exchangeMax", SMALL_SALE = WINDOW + ".m_exchangeMin";

    private static Inventory Bag => PlayerData.Current.Inventory;
    /// <summary>
    /// What a sale pays: one for each batch of ten plain pieces.
    /// </summary>
    private static int Lampglass => Bag.GetResource(CurrencyType.Monocrystal);

    /// <summary>
    /// The name prefix picks the cards of the list and leaves out other item widgets in the window,
    /// such as the one in the details panel.
    /// </summary>
    private static IEnumerable<int> Listed => UI.GetWindow<InventoryWindow>().All<ItemWidget>()
        .Where(card => card.name.StartsWith("_Item_", StringComparison.Ordinal)).Select(card => card.ItemPack!.Id);

    [SetUp]
    public void Begin()
    {
        PlayerStart.Begin();
        PlayerData.Current.Level = 60;
        Bag.GetItems().ForEach(Bag.RemoveAll);
    }

    /// <summary>
    /// The small offer is a tenth of the whole, cut to its first digit: 347 gives 34, then 30. In
    /// batches of ten, 347 makes 34 batches and a small offer of 3.
    /// </summary>
    [TestCase(347, 1, 30, 347)]
    [TestCase(347, 10, 3, 34)]
    [TestCase(5, 1, 1, 5, TestName = "less than ten pieces still make a small offer")]
    [TestCase(3, 10, 0, 0, TestName = "less than a batch is no offer")]
    [TestCase(3, 0, 0, 0, TestName = "without a batch size nothing is offered")]
    [TestCase(int.MaxValue, 1, 200_000_000, int.MaxValue)]
    public void Offers(int held, int batchSize, int small, int all) =>
        Assert.That(InventoryStock.GetOffers(held, batchSize), Is.EqualTo((small, all)));

    [Test]
    public void EachGroupHasItsOrder()
    {
        int drill = CurrencyStorage.Const.CrewExpCurrency, scraps = CurrencyStorage.Const.BlueprintsCurrencyId,
            flakes = CurrencyStorage.Const.SkinPart;
        foreach ((int id, int count) in new[]
        {
            (SOUND_VALVE, 3), (PLAIN_FILAMENT, 1), (PLAIN_VALVE, 1), (drill, 5), (scraps, 9), (flakes, 7), (11001, 4), (11002, 6),
                (18001, 2), (18002, 2),
            (CurrencyStorage.Const.SilverId, 50),
        })
            Bag.Add(new ItemPack(id, count));
        // No price is set on the third one, so it has to come last although the bag holds the most
        // of it. The silver in the bag must not be listed at all.
        ItemData.Get(drill)!.SellingPrice = ItemData.Get(flakes)!.SellingPrice = 1;
        try
        {
            Assert.That(Ids(GroupType.Currency), Is.EqualTo(new[] { flakes, drill, scraps }), "what can be sold leads");
        }
        finally
        {
            // The item records are shared by the whole process, so the prices are put back even if
            // the assertion fails; otherwise later tests would see them.
            ItemData.Get(drill)!.SellingPrice = ItemData.Get(flakes)!.SellingPrice = 0;
        }

        // The blueprint held 6 times stands before the one held 4 times, while skin parts with
        // equal counts follow their ids. Equipment goes by rank first: the rank 2 valve is last
        // although there are three of it.
        Assert.That(Ids(GroupType.Blueprints), Is.EqualTo(new[] { 11002, 11001 }));
        Assert.That(Ids(GroupType.SkinParts), Is.EqualTo(new[] { 18001, 18002 }));
        Assert.That(Ids(GroupType.Equipment), Is.EqualTo(new[] { PLAIN_VALVE, PLAIN_FILAMENT, SOUND_VALVE }));
        Assert.That(Ids(GroupType.Equipment, ItemRankType.ItemRank2), Is.EqualTo(new[] { SOUND_VALVE }));

        static IEnumerable<int> Ids(GroupType group, ItemRankType rank = default) =>
            InventoryStock.GetItems(Bag, group, rank).Select(pack => pack.Id);
    }

    [Test]
    public void ASaleThatIsAcceptedTwiceIsPaidOnce()
    {
        OpenEquipment((PLAIN_VALVE, 347), (PLAIN_FILAMENT, 30));
        var sell = (UIButton2)Dev.Find(SALE + ".m_exchange")!;
        // Both calls happen before a dialog can appear, so two questions queue up and both get
        // accepted.
        sell.OnAction!();
        sell.OnAction!();
        Play("wait DialogWindow\nclick DialogWindow.m_buttonAccept\nwait DialogWindow\nclick DialogWindow.m_buttonAccept");
        // One sale of 34 batches takes 340 of the 347 and pays 34. The 7 left are less than a
        // batch, so neither offer can be pressed afterwards.
        Assert.That((Bag.GetCount(PLAIN_VALVE), Lampglass), Is.EqualTo((7, 34)));
        Assert.That(new[] { SALE, SMALL_SALE }.Select(offer => ((UIButton2)Dev.Find(offer + ".m_exchange")!).live), Is.All.False);
        Assert.That(((UILabel)Dev.Find(WINDOW + ".m_tooFew")!).text, Does.StartWith("Only sold 10 at a time, for 1 "));
        Assert.That(Listed, Is.EqualTo(new[] { PLAIN_VALVE, PLAIN_FILAMENT }), "the order stays");
    }

    [Test]
    public void AnItemThatIsSoldOutMakesWayForTheFirst()
    {
        OpenEquipment((PLAIN_VALVE, 40), (PLAIN_FILAMENT, 10));
        // Ten pieces make a single batch, so even the small offer sells out the item. The details
        // must then show the remaining one.
        Play($"click {WINDOW}.m_itemsWidgets[1]\nclick {SMALL_SALE}.m_exchange");
        Assert.That((Bag.GetCount(PLAIN_FILAMENT), Lampglass), Is.EqualTo((0, 1)), "the small offer doesn't ask");
        Assert.That(Listed, Is.EqualTo(new[] { PLAIN_VALVE }));
        Play($"text {WINDOW}.m_itemInfo.m_name \"Plain Valve\"");
    }

    [Test]
    public void EachGroupKeepsItsChoiceAndARankFilterShowsItsItems()
    {
        Bag.AddRange(EquipmentStorage.Instance.Items.Select(item => new ItemPack(item.Id, 20)));
        OpenEquipment((11001, 9), (11002, 8));
        var scroll = (ScrollView)Dev.Find(WINDOW + ".m_inventoryScroll")!;
        // Scrolls to the bottom before choosing item 59, so that a list that jumps back to its top
        // would be noticed on return.
        scroll.SetDragAmount(0, 1);
        Frames(2);
        Play($"click {WINDOW}.m_itemsWidgets[59]");
        float place = scroll.transform.localPosition.y;
        Play($"click {WINDOW}.m_groupBlueprints\nclick {WINDOW}.m_itemsWidgets[1]\nclick {WINDOW}.m_groupEquipment");
        Assert.That(scroll.transform.localPosition.y, Is.EqualTo(place).Within(1));
        Play($"text {WINDOW}.m_itemInfo.m_name \"{EquipmentData(59)}\"\nclick {WINDOW}.m_groupBlueprints");
        // Second in its group, because the bag holds 8 of it and 9 of the other blueprint.
        Assert.That(((ItemWidget)Dev.Find(WINDOW + ".m_itemInfo.m_item")!).ItemPack!.Id, Is.EqualTo(11002));

        Play($"click {WINDOW}.m_groupEquipment\nclick {WINDOW}.m_rankFilterPanel.m_groupRank1\nclick {WINDOW}.m_itemsWidgets[0]");
        // The filter leaves 12 items. The old scroll position would lie beyond so short a list, so
        // it starts at the top.
        Assert.That((Listed.Count(), scroll.amount.y), Is.EqualTo((12, 0f)));

        // Takes the expected name from the stock's own order, so the widget index and the list
        // index have to agree.
        static string EquipmentData(int index) => InventoryStock.GetItems(Bag, GroupType.Equipment, default)[index].ItemData!.Name;
    }

    [Test]
    public void WhoeverComesBackFindsTheItemsOfTheRankThatHeHasChosen()
    {
        OpenEquipment((PLAIN_VALVE, 30), (SOUND_VALVE, 30));
        Play($"click {WINDOW}.m_rankFilterPanel.m_groupRank2");
        Assert.That(Listed, Is.EqualTo(new[] { SOUND_VALVE }));

        Play($"click {WINDOW}.m_rulesButton\nwait RulesWindow");
        // Closes the rules through the stack, so the inventory is shown again without being opened
        // anew, and its rank filter must still apply.
        WindowStack.Instance!.Pop();
        Settle();
        Assert.That(Listed, Is.EqualTo(new[] { SOUND_VALVE }));
    }

    [Test]
    public void TheListStaysWhereThePlayerLooksWhileSomethingArrives()
    {
        Bag.AddRange(EquipmentStorage.Instance.Items.Select(item => new ItemPack(item.Id, 20)));
        OpenEquipment();
        var scroll = (ScrollView)Dev.Find(WINDOW + ".m_inventoryScroll")!;
        scroll.SetDragAmount(0, 0.5f);
        Frames(2);
        float place = scroll.transform.localPosition.y;
        // Any change of the bag will do here, even of something outside the group on show: the
        // update must not move the list.
        Bag.AddResource(CurrencyType.Stamina, 1);
        Frames(2);
        Assert.That(scroll.transform.localPosition.y, Is.EqualTo(place).Within(1));
    }

    [Test]
    public void WhatArrivesMeanwhileStandsLastAlsoInAGroupThatWasSeenBefore()
    {
        OpenEquipment((SOUND_VALVE, 30));
        Play($"click {WINDOW}.m_groupCurrency");
        // The group has now been seen empty. What arrives later must still turn up in it.
        Assert.That(Listed, Is.Empty);

        Play($"click {WINDOW}.m_groupEquipment\nclick {SMALL_SALE}.m_exchange\nclick {WINDOW}.m_groupCurrency");
        Assert.That(Listed, Is.EqualTo(new[] { CurrencyStorage.GetResourceId(CurrencyType.Monocrystal) }), "what the sale has paid");

        Play($"click {WINDOW}.m_groupEquipment");
        Bag.Add(new ItemPack(PLAIN_VALVE, 1));
        Frames(2);
        // A freshly sorted list would put the plain valve first. While the window is open, known
        // items keep their places and new ones go to the end.
        Assert.That(Listed, Is.EqualTo(new[] { SOUND_VALVE, PLAIN_VALVE }));
    }

    /// <summary>
    /// Fills the bag before the window opens, so the items get the regular order rather than that
    /// of late arrivals. Without arguments it shows what is already there.
    /// </summary>
    private static void OpenEquipment(params (int Id, int Count)[] items)
    {
        foreach ((int id, int count) in items)
            Bag.Add(new ItemPack(id, count));
        WindowStack.Create().Push<InventoryWindow>();
        Play($"wait {WINDOW}\nclick {WINDOW}.m_groupEquipment");
    }
}
