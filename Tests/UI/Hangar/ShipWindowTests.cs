/*
 * Opens a ship's page by way of the fleet and checks what can be done there: painting, walking
 * through the ships, upgrading the escort and fitting items. Tests put items and levels straight
 * into the player's data, then act through clicks, button actions or TriggerInput. Many of them
 * turn on timing: an effect blocks the page with a ColliderWindow, and the tests press during it
 * or wait for it to end. The last two tests check plain functions and use nothing of the open
 * page.
 */
namespace Tests;

public sealed class ShipWindowTests : UITest
{
    private static PlayerData Me => PlayerData.Current;
    private static ShipWindow Window => UI.GetWindow<ShipWindow>();
    /// <summary>
    /// Read from the window's context at each use, so it follows the arrows. A test that needs the
    /// ship it began with has to keep it in a variable.
    /// </summary>
    private static HeroInstance Shown => Window.Context!.Ship;

    [SetUp]
    public void OpenShip()
    {
        PlayerStart.Begin();
        Enter(GameState.Hangar);
        Until(() => UI.WindowIsActive<FleetWindow>());
        UI.GetWindow<FleetWindow>().SelectShip(Me.HeroCollection.Heroes[0].Id);
        Until(() => Window.IsActive());
        Settle();
    }

    [TestCase(false, TestName = "A newly painted coat is put on, whichever comes before it")]
    [TestCase(true, TestName = "A newly painted coat is put on, also beside others")]
    public void ThePaintedCoatIsPutOn(bool ownsFirst)
    {
        // The second coat is the one painted; the first is owned or not, so picking simply the
        // first owned coat would fail one of the cases.
        HeroSkinData[] coats = [.. HeroSkinStorage.GetByHeroId(Shown.Id).Take(2)];
        if (ownsFirst)
            Me.Inventory.Add(new ItemPack(coats[0].Id, 1));
        Me.Inventory.Add(new ItemPack(coats[1].SkinBlueprintId, coats[1].SkinRequiredBlueprints));
        // A copy wears the new coat for the preview, which leaves the real ship unchanged. The
        // check below reads the real one, so the paint has to reach it.
        HeroInstance copy = Shown.Clone();
        copy.SkinIndex = coats[1].SkinIndex;
        ShipSkinWindow.ShowShipPreview(copy, showGoTo: true);
        Settle();

        ((UIButton2)Dev.Find($"{nameof(ShipSkinWindow)}.m_goToButton")!).OnAction!();
        Seconds(2);
        Assert.That((Shown.SkinIndex, UI.WindowIsActive<ShipSkinWindow>()), Is.EqualTo((coats[1].SkinIndex, false)));
    }

    [Test]
    public void TheArrowsWalkRoundTheListAndNothingElseCanBePressedMeanwhile()
    {
        HeroInstance first = Shown;
        IList<HeroInstance> ships = Window.Context!.AllShips;
        int place = ships.IndexOf(first);
        // Both presses fall in the same frame, while the change begun by the first is still
        // running.
        Window.TriggerInput(Game.UI.Window.InputEvent.Action, (int)ShipWindow.Action.ShipPrev);
        Window.TriggerInput(Game.UI.Window.InputEvent.Action, (int)ShipWindow.Action.ShipPrev);
        // Adding Count before the remainder keeps the index from going negative: from place 0 of 5
        // ships it gives 4, the last.
        Assert.That(Shown, Is.EqualTo(ships[(place + ships.Count - 1) % ships.Count]), "the second press is refused");

        Seconds(1);
        Assert.That(UI.WindowIsActive<ColliderWindow>(), Is.False);
        Play("click ShipWindow.m_nextShipButton");
        Seconds(1);
        Assert.That(Shown, Is.EqualTo(first));
    }

    [Test]
    public void TheWorkshopsHoursAreSaidOnceInTheMiddleOfTheirRow()
    {
        Play("click ShipWindow.m_moduleLevelUpgradeCheckbox");
        var words = (Label)Dev.Find("ShipWindow.m_upgradePointsStatus")!;
        Widget row = ((SceneObject)Dev.Find("ShipWindow.m_moduleLevelPanel")!).Get<Widget>()!;
        Assert.That(PageRules.AreaOf(words).center.y, Is.EqualTo(PageRules.AreaOf(row).center.y).Within(2), "all hours are there");

        // Three of 40 hours are taken. The number label must say 37, while the words beside it
        // name the full 40 and do not repeat the 37.
        Me.Inventory.Remove(CurrencyStorage.GetResourceId(CurrencyType.ModuleUpgradePoints), 3);
        Seconds(2);
        Assert.That(((Label)Dev.Find("ShipWindow.m_upgradePoints")!).text, Is.EqualTo("37"));
        Assert.That(words.text, Does.Contain("40").And.Not.Contain("37"));
    }

    [Test]
    public void TheNextShipWaitsUntilTheEscortHasGrown()
    {
        HeroInstance ship = Shown;
        // The price of the step from level 0, added in full, so that one upgrade can be paid for.
        int cost = GameParamsStorage.Destroyer.DestroyerShipsUpgradeData.GetCost(0);
        Me.Inventory.Add(new ItemPack(DestroyerStorage.Const.ShipsExpCurrencyId, cost));
        ((UIButton2)Dev.Find($"{nameof(ShipWindow)}.m_destroyerUpgradeButton")!).OnAction!();
        // The level has already risen when the arrow is pressed, but the effect is still running,
        // so the press must leave the same ship on the page.
        Window.TriggerInput(Game.UI.Window.InputEvent.Action, (int)ShipWindow.Action.ShipNext);
        Assert.That((ship.DestroyerUpgradeLevel, Shown), Is.EqualTo((1, ship)));

        Play("click ShipWindow.m_nextShipButton");
        Seconds(1);
        Assert.That(((UILabel)Dev.Find($"{nameof(ShipWindow)}.m_destroyerUpgradePercent")!).text, Is.EqualTo("0%"));
        Assert.That(Shown, Is.Not.EqualTo(ship));
    }

    [Test]
    public void AStoppedEffectLeavesNoBlocker()
    {
        Window.TriggerInput(Game.UI.Window.InputEvent.Action, (int)ShipWindow.Action.ShipNext);
        // Cuts the change of ship off in its middle; the blocker it has put up must go all the
        // same.
        Window.StopRoutines();
        Seconds(1);
        Assert.That(UI.WindowIsActive<ColliderWindow>(), Is.False);
    }

    [Test]
    public void AnEquipPlanChangesNothingAndGoesStaleWithItsItems()
    {
        HeroInstance ship = Shown;
        ModuleBase module = Shown.AutoModule;
        var empty = new EquipPlan(ship, Me.Inventory);
        // If a new player could already fit something, the counts below would mean nothing, so the
        // test is then inconclusive instead of failed.
        Assume.That(empty.Slots, Is.Empty);
        EquipmentData item = module.RankData!.GetEquipData(0)!;
        Me.Inventory.Add(new ItemPack(item.Id, 1));
        var plan = new EquipPlan(ship, Me.Inventory);
        Assert.That((plan.Slots.Count, plan.UsedItems[item.Id]), Is.EqualTo((1, 1)));
        Assert.That(module.GetEquipedItemsCount(), Is.Zero, "a plan changes nothing");

        // The plan is not told of the loss. IsStillValid has to find out from the inventory that
        // the listed item is no longer there.
        Me.Inventory.Remove(item.Id, 1);
        Assert.That(plan.IsStillValid(), Is.False, "its item is gone");
    }

    [Test]
    public void EquipAllFillsTheSlotsForWhatItHasListed()
    {
        ModuleBase module = Shown.AutoModule;
        // One item for each slot at the module's present rank. Cancelling must leave the slots
        // empty; accepting must fill them and use up the items.
        int[] items = [.. Enumerable.Range(0, ModuleBase.SLOT_COUNT).Select(slot => module.RankData!.GetEquipId(slot))];
        foreach (int id in items)
            Me.Inventory.Add(new ItemPack(id, 1));
        Play("click ShipWindow.m_insertAllItemsButton\nwait LargeShipAutoUpgradeWindow");
        Play("click LargeShipAutoUpgradeWindow.m_cancelButton");
        Assert.That(module.GetEquipedItemsCount(), Is.Zero);

        Play("click ShipWindow.m_insertAllItemsButton\nwait LargeShipAutoUpgradeWindow");
        Play("click LargeShipAutoUpgradeWindow.m_upgradeButton");
        Assert.That(module.AreAllItemsEquipped());
        Assert.That(items.Select(Me.Inventory.GetCount), Is.All.Zero);
    }

    [Test]
    public void AnotherPageOpensAtOnceWhileGainsFloatUp()
    {
        // Filling the slots of all the ship's modules raises several values, so their texts follow
        // one another and are still floating when the next page is asked for.
        foreach (ModuleBase module in Shown.Modules)
        {
            for (int slot = 0; slot < ModuleBase.SLOT_COUNT; slot++)
                Me.Inventory.Add(new ItemPack(module.RankData!.GetEquipId(slot), 1));
        }

        Play("click ShipWindow.m_insertAllItemsButton\nwait LargeShipAutoUpgradeWindow");
        // Takes down the values before the items go in; SetCurrent later supplies those to compare
        // with. Made after the upgrade, it would find no gains.
        var before = new ShipUpgradeText(Shown);
        Play("click LargeShipAutoUpgradeWindow.m_upgradeButton");
        Until(() => !UI.WindowIsActive<ColliderWindow>());
        before.SetCurrent(Shown);
        Assume.That(before.GetUpgrades(), Has.Count.GreaterThan(1), "one gain comes after the other");

        Window.TriggerInput(Game.UI.Window.InputEvent.Action, (int)ShipWindow.Action.AddExp);
        Seconds(0.5f);
        Assert.That((Window.IsIdle(), UI.WindowIsActive<AddExpWindow>()), Is.EqualTo((true, true)));
    }

    [Test]
    public void TheGainsOfANewUpgradeTakeThePlaceOfThoseThatStillFloat()
    {
        // The texts start one after the other: after 1.5 seconds both are visible, after 0.5 the
        // first alone. Seeing one text half a second into the second run therefore shows that the
        // old ones were cleared.
        ShipWindowUpgrades gains = Window.All<ShipWindowUpgrades>()[0];
        List<ShipUpgradeText.Upgrade> list =
            [new(UnitParam.AutoAttack, 6, ForceFloat: false), new(UnitParam.MaxHealth, 30, ForceFloat: false)];
        gains.PlayUpgrades(list);
        Seconds(1.5f);
        Assume.That(Floating(), Is.EqualTo((UnitParam[])[UnitParam.AutoAttack, UnitParam.MaxHealth]));

        gains.PlayUpgrades(list);
        Seconds(0.5f);
        Assert.That(Floating(), Is.EqualTo((UnitParam[])[UnitParam.AutoAttack]));

        IEnumerable<UnitParam> Floating() =>
            gains.All<ShipWindowUpgradeWidget>().Where(text => text.Get<Widget>()!.opacity > 0).Select(text => text.Param);
    }

    [Test]
    public void OfTwoSlotsForOneItemTheSecondGetsACraftedOne()
    {
        const int HINGE = 21209, PLAIN_HINGE = 21109, COST = 100;
        const string ASKED = "LargeShipAutoUpgradeWindow";
        Shown.MaxLevel = 20;
        Shown.Level = 20;
        // At these ranks both modules have a slot for the same HINGE. One is held, so the other
        // has to be crafted from three PLAIN_HINGE and 100 silver.
        foreach ((ModuleBase module, int rank) in new (ModuleBase, int)[] { (Shown.ActiveModule, 5), (Shown.AutoModule, 4) })
        {
            module.Level = 20;
            module.Rank = rank;
        }
        Me.Inventory.SetResource(CurrencyType.Silver, COST);
        Me.Inventory.AddRange([new ItemPack(HINGE, 1), new ItemPack(PLAIN_HINGE, 3)]);
        // Local functions, so that each check counts afresh after the clicks.
        int[] Held() => [Me.Inventory.GetCount(HINGE), Me.Inventory.GetCount(PLAIN_HINGE), Me.Inventory.GetResource(CurrencyType.Silver)];
        int Fitted() => Shown.Modules.Sum(module => module.GetEquipedItemsCount());

        // The data was changed behind the page's back, so it is refreshed before the button is
        // pressed.
        Window.UpdateContent();
        // The window lists the whole bill: 100 silver, three plain hinges and the one hinge held,
        // with no fourth entry.
        Play($"click ShipWindow.m_insertAllItemsButton\nwait {ASKED}\ntext {ASKED}.m_largeItems[0].m_count 100");
        Play($"text {ASKED}.m_largeItems[1].m_count 3\ntext {ASKED}.m_largeItems[2].m_count 1\ngone {ASKED}.m_largeItems[3]");
        Play($"click {ASKED}.m_cancelButton\ngone {ASKED}");
        Assert.That((Held(), Fitted()), Is.EqualTo((new[] { 1, 3, COST }, 0)));

        Play($"click ShipWindow.m_insertAllItemsButton\nwait {ASKED}\nclick {ASKED}.m_upgradeButton");
        // Hinge, plain hinges and silver are all down to zero, and two slots are filled.
        Assert.That((Held(), Fitted()), Is.EqualTo((new int[3], 2)));
    }

    /// <summary>
    /// The digits are the skins in the order they are tried. Descending from 2 gives 1, 3, 2: it
    /// leaves out 0 and ends at the worn one. Ascending from 2 gives 3, 0, 1, so 0 takes part
    /// there.
    /// </summary>
    [TestCase(1, true, ExpectedResult = "321")]
    [TestCase(0, true, ExpectedResult = "321")]
    [TestCase(2, true, ExpectedResult = "132")]
    [TestCase(2, false, ExpectedResult = "301")]
    public string TheSkinSearchGoesRound(int worn, bool descending) => string.Concat(ShipWindow.SkinsFrom(worn, count: 3, descending));

    /// <summary>
    /// Whole thousands are shortened, 25000 to 25k; 25500 would lose its hundreds and is written
    /// out. A price of zero shows nothing, not even the symbol.
    /// </summary>
    [TestCase(0, ExpectedResult = "")]
    [TestCase(999, ExpectedResult = "999[Symbol_Silver]")]
    [TestCase(25000, ExpectedResult = "25k[Symbol_Silver]")]
    [TestCase(25500, ExpectedResult = "25 500[Symbol_Silver]")]
    public string AStarsPriceIsShort(int silver) => ShipWindow.PriceOf(silver);
}
