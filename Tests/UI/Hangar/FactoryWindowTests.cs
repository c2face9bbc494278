/*
 * Plays the ship factory from berth to berth: choosing a ship, paying for a step, waiting,
 * hurrying, cancelling and collecting. Tests either go the whole way through the picker and the
 * upgrade page, or call HeroUpgrade.Start directly to get a running step without paying for it.
 * The set-up fixes the clock, the resources and the ranks, because the expected balances and
 * remaining times follow from them. Time passes by moving TimeManager, after which the open
 * windows need frames to notice it. Two tests check figures and allocations rather than the course
 * of a step.
 */
using State = Game.Core.HeroUpgrade.State;
using Type = Game.Core.HeroUpgrade.Type;

namespace Tests;

public sealed class FactoryWindowTests : UITest
{
    private const string PAGE = nameof(ShipsFactoryUpgradeWindow), PICKER = nameof(ShipsFactoryFleetWindow),
        BERTH = "ShipsFactoryWindow.m_slots[0]";

    /// <summary>Of each track.</summary>
    private const int STEPS = 9;

    private static PlayerData Me => PlayerData.Current;
    private static List<HeroInstance> Ships => Me.HeroCollection.Heroes;
    private static ShipsFactoryFleetWindow Picker => UI.GetWindow<ShipsFactoryFleetWindow>();

    [SetUp]
    public void OpenFactory()
    {
        TimeManager.SetTime(1_800_000_000);
        PlayerStart.Begin();
        // Ships that the new player already owns are skipped, so each of the three is there
        // exactly once.
        foreach (int id in new[] { 11001, 11002, 11003 }.Where(id => !Me.HeroCollection.Contains(id)))
            Me.HeroCollection.Add(id);
        // A first level step costs 40 of these, so 55 pays for one and leaves 15, too few for
        // another.
        Me.Inventory.SetResource(CurrencyType.Monocrystal, 55);
        Me.Inventory.SetResource(CurrencyType.Silver, 4000);
        Me.Inventory.SetResource(CurrencyType.Gold, 0);
        foreach (HeroInstance ship in Ships)
        {
            ship.Rank = 2;
            foreach (ModuleBase module in ship.Modules)
                module.Rank = 4;
        }

        Enter(GameState.Factory);
        Play("wait ShipsFactoryWindow");
    }

    [Test]
    public void AStepIsChosenPaidWaitedForAndCollectedOnce()
    {
        // An empty berth leads through the picker to the page. A berth with a step in it opens the
        // page at once, as the other tests use it.
        Play($"click {BERTH}\nwait {PICKER}\nclick {PICKER}.m_openedShips[0]\nwait {PAGE}");
        HeroInstance ship = UI.GetWindow<ShipsFactoryUpgradeWindow>().Ship!;
        Play($"click {PAGE}.m_startStopButton");
        Assert.That((HeroUpgrade.GetState(Type.Level, 0), Me.Inventory.GetResource(CurrencyType.Monocrystal)),
            Is.EqualTo((State.InProgress, 15)));

        // A resynchronisation replaces every ship under the open page.
        Me.HeroCollection.Heroes = [.. Ships.Select(old => old.Clone())];
        // A first level step lasts 1800 seconds, so this ends it exactly.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 1800);
        Frames(2);
        Play($"text {PAGE}.m_startStopButtonLabel Collect\nclick {PAGE}.m_startStopButton");
        Seconds(1);
        // The ship is looked up by its id because the variable still points to the object that was
        // replaced, which no longer receives the level.
        Assert.That((Me.HeroCollection.TryGet(ship.Id)!.UpgradeLevel, HeroUpgrade.GetState(Type.Level, 0)), Is.EqualTo((2, State.Empty)));
        Assert.That(UI.WindowIsActive<ColliderWindow>(), Is.False);

        Play("key Escape\nwait ShipsFactoryWindow");
        Assert.That(OpenWindows, Is.EqualTo("ShipsFactoryWindow"), "not the choice of the ship");
    }

    [Test]
    public void ACollectedStepOutlivesAKill()
    {
        int id = Ships[0].Id;
        HeroUpgrade.Start(Type.Level, 0, id);
        HeroUpgrade.CompleteBuff(Type.Level, 0);
        // The last explicit save comes before the tap that collects. The level can only be there
        // after the restart if collecting has stored its result or the restored state leads to it
        // again.
        DataSync.LocalSaveAll();
        Play($"click {BERTH}.m_contextButton");

        // Starts the game anew in the same process with the stored profile. The interface, the
        // clock and the player then have to be set up again in this order.
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        OpenInterface();
        TimeManager.SetTime(1_800_000_000);
        PlayerStart.Begin();
        Assert.That((Me.HeroCollection.TryGet(id)!.UpgradeLevel, HeroUpgrade.GetState(Type.Level, 0)), Is.EqualTo((2, State.Empty)));
    }

    [Test]
    public void ACollectionThatIsInterruptedLeavesNoBlocker()
    {
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        HeroUpgrade.CompleteBuff(Type.Level, 0);
        Play($"click {BERTH}\nwait {PAGE}");
        ((UIButton2)Dev.Find(PAGE + ".m_startStopButton")!).OnAction!();
        // Lets the collection begin and then takes the page away in the middle of it. The level
        // must count all the same, and the window that blocks input must not stay behind.
        Frames();
        WindowStack.Instance!.Pop();
        Play("wait ShipsFactoryWindow");
        Assert.That((UI.WindowIsActive<ColliderWindow>(), Ships[0].UpgradeLevel), Is.EqualTo((false, 2)));
    }

    [Test]
    public void AStarStepThatIsGivenUpReturnsHalfOfBothPrices()
    {
        Ships.ForEach(ship => ship.Rank = 3);
        int blueprints = Ships[0].HeroData!.BlueprintId;
        // Together with the 4000 silver of the set-up this is exactly the price of the star step,
        // so both balances drop to 0 and half of each is 2000 and 20.
        Me.Inventory.Add(new ItemPack(blueprints, 40));
        (int Silver, int Blueprints) Held() => (Me.Inventory.GetResource(CurrencyType.Silver), Me.Inventory.GetCount(blueprints));

        Play($"click ShipsFactoryWindow.m_rankSlots[0]\nwait {PICKER}\nclick {PICKER}.m_openedShips[0]\n" +
            $"wait {PAGE}\nclick {PAGE}.m_startStopButton");
        Assert.That((Held(), HeroUpgrade.GetState(Type.Rank, 0)), Is.EqualTo(((0, 0), State.InProgress)));

        Play($"click {PAGE}.m_cancelButton\nwait DialogWindow\nclick DialogWindow.m_buttonAccept");
        Assert.That((Held(), HeroUpgrade.GetState(Type.Rank, 0)), Is.EqualTo(((2000, 20), State.Empty)));
    }

    [Test]
    public void ADialogOutlivesItsStepWithoutHarm()
    {
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        Play($"click {BERTH}\nwait {PAGE}\nclick {PAGE}.m_cancelButton\nwait DialogWindow");
        // The step ends while the question whether to cancel it is still open.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 1800);
        Play("click DialogWindow.m_buttonAccept");
        // Start took no payment, so the balance is still 55. A refund for the finished step would
        // raise it, and a cancellation would leave the berth empty.
        Assert.That((HeroUpgrade.GetState(Type.Level, 0), Me.Inventory.GetResource(CurrencyType.Monocrystal)),
            Is.EqualTo((State.Complete, 55)));

        // Frees the berth so that the second half can begin with a new step. This time the hurry
        // window is open when the step ends, and it must close by itself.
        HeroUpgrade.End(Type.Level, 0);
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        Play($"click {PAGE}.m_startStopButton\nwait ShipsFactoryBuffWindow");
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 100_000);
        Seconds(2);
        Assert.That(UI.WindowIsActive<ShipsFactoryBuffWindow>(), Is.False);
    }

    [Test]
    public void WithoutGoldASpeedUpOffersItAndChangesNothing()
    {
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        Play($"click {BERTH}.m_contextButton\nwait ShipsFactoryBuffWindow\n" +
            $"click ShipsFactoryBuffWindow.m_speedBuffButton\nwait GoldOfferWindow");
        // The refused speed-up leaves the full 1800 seconds. The tolerance covers the time that
        // the script itself takes.
        Assert.That(HeroUpgrade.GetSlotInfo(Type.Level, 0).TimeToEnd.TotalSeconds, Is.EqualTo(1800).Within(5));

        Play("key Escape");
        Me.Inventory.SetResource(CurrencyType.Gold, 10);
        Play($"click {BERTH}.m_contextButton\nwait ShipsFactoryBuffWindow\nclick ShipsFactoryBuffWindow.m_speedBuffButton");
        // A paid speed-up halves the rest: 1800 becomes 900.
        Assert.That(HeroUpgrade.GetSlotInfo(Type.Level, 0).TimeToEnd.TotalSeconds, Is.EqualTo(900).Within(5));
        Assert.That(((UIButton2)Dev.Find("ShipsFactoryBuffWindow.m_speedBuffButton")!).live, Is.False, "the whole rest costs no more");
        Play("click ShipsFactoryBuffWindow.m_completeBuffButton\ngone ShipsFactoryBuffWindow");
        // The speed-up and the completion together cost 7 to 9 of the 10 gold.
        Assert.That(Me.Inventory.GetResource(CurrencyType.Gold), Is.InRange(1, 3));
    }

    [Test]
    public void TheArrowsGoBetweenBusyBerthsAndAPageAboveComesBackToTheLast()
    {
        Assert.That(HeroUpgrade.GetState(Type.Level, 1), Is.EqualTo(State.Locked));
        Me.VIPLevel = 6;
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        // Nothing is started in berth 1, so the arrow has to pass over it and go from berth 0
        // straight to berth 2.
        HeroUpgrade.Start(Type.Level, 2, Ships[1].Id);
        Play($"click {BERTH}\nwait {PAGE}\nclick {PAGE}.m_nextButton");
        ShipsFactoryUpgradeWindow page = UI.GetWindow<ShipsFactoryUpgradeWindow>();
        Assert.That(page.Ship!.Id, Is.EqualTo(Ships[1].Id));

        // Another window covers the page and is closed again. The page was opened for berth 0 but
        // had moved on, and it must return to the ship shown last.
        WindowStack.Instance!.Push<InventoryWindow>();
        Play("wait InventoryWindow");
        Play($"key Escape\nwait {PAGE}");
        Assert.That(page.Ship!.Id, Is.EqualTo(Ships[1].Id));
        Play($"click {PAGE}.m_prevButton");
        Assert.That(page.Ship!.Id, Is.EqualTo(Ships[0].Id));
    }

    [Test]
    public void EveryStepIsAnnouncedAsTheTableHasPromisedIt()
    {
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        Play($"click {BERTH}\nwait {PAGE}");
        ShipsFactoryUpgradeWindow page = UI.GetWindow<ShipsFactoryUpgradeWindow>();
        // Rows and labels are matched by index, so this list has to come in the same order as
        // m_params.
        ShipsFactoryUpgradeParam[] rows = [.. page.All<ShipsFactoryUpgradeParam>()];
        UILabel[] next = [.. rows.Select((_, i) => (UILabel)Dev.Find($"{PAGE}.m_params[{i}].m_nextBonusLabel")!)];
        List<string> broken = [];
        foreach (HeroInstance ship in Ships)
        {
            // Steps 0 to 8 raise the level track and 9 to 17 the rank track. The ship keeps each
            // raise, so the rank steps are checked on a ship whose levels are complete.
            for (int step = 0; step < 2 * STEPS; step++)
            {
                Type track = step < STEPS ? Type.Level : Type.Rank;
                // The page has to be filled before the raise, because its labels then hold the
                // promise. It isn't refreshed until the next pass, so they can still be read after
                // the ship has changed.
                page.SetContent(track, ship, 0);
                // Takes the figures before the raise; SetCurrent adds those after it, and the
                // gains are the difference between the two.
                var gains = new ShipUpgradeText(ship);
                if (track == Type.Level)
                    ship.UpgradeLevel++;
                else
                    ship.RankUpgradeLevel++;
                gains.SetCurrent(ship);
                foreach (ShipUpgradeText.Upgrade gain in gains.GetUpgrades())
                {
                    // A gain without a row in the table gives index -1, and the array access then
                    // throws, so a missing row fails the test too.
                    string promised = next[Array.FindIndex(rows, row => row.Param == gain.Param)].text;
                    string announced = FactoryFigures.Bonus(gain.Value, promised.EndsWith('%'));
                    // Differences are collected rather than asserted one by one, so a single run
                    // names every ship and step that disagrees.
                    if (promised != announced)
                        broken.Add($"{ship.Name} {track} {step} {gain.Param}: {promised} became {announced}");
                }
            }
        }

        Assert.That(broken, Is.Empty);
    }

    [Test]
    public void ThePickerPutsReadyShipsFirstAndGreysTheOthers()
    {
        HeroInstance ready = Ships[^1], busy = Ships[0];
        Me.VIPLevel = 3;
        // Two ships get the rank that a star step needs here. One of them is already at work in
        // berth 0, which leaves a single ready ship, the only one given blueprints.
        Ships.ForEach(ship => ship.Rank = ship == ready || ship == busy ? 3 : 2);
        Me.Inventory.Add(new ItemPack(ready.HeroData!.BlueprintId, 10));
        HeroUpgrade.Start(Type.Rank, 0, busy.Id);
        Play($"click ShipsFactoryWindow.m_rankSlots[1]\nwait {PICKER}");
        // Widgets that are switched off may remain in the list, so only the active ones count as
        // shown.
        FleetShipWidget[] cards = [.. Picker.ShipWidgets.OfType<FleetShipWidget>().Where(card => card.obj.activeSelf)];
        Assert.That((cards[0].Ship!.Id, cards.Length), Is.EqualTo((ready.Id, Ships.Count - 1)), "the ship at work isn't offered again");
        Assert.That(cards.Select(card => card.IsGreyed), Is.EqualTo(cards.Select(card => card.Ship!.Rank < 3)));

        Play($"click {PICKER}.m_fleetFilter.m_availableShipsFilter");
        Assert.That(Picker.ShipWidgets.Count(card => card.obj.activeSelf), Is.EqualTo(1));
        // The second click on the filter switches it off again, so index 1 is once more the first
        // grey ship. Choosing it asks whether to go to its own page instead of starting a step.
        Play($"click {PICKER}.m_fleetFilter.m_availableShipsFilter\nclick {PICKER}.m_openedShips[1]\nwait DialogWindow");
        int grey = cards[1].Ship!.Id;
        Play("click DialogWindow.m_buttonAccept\nwait ShipWindow 30");
        Assert.That(UI.GetWindow<ShipWindow>().Context!.Ship.Id, Is.EqualTo(grey));
    }

    [Test]
    public void ABerthThatIsAskedInEveryFrameMakesNoObjects()
    {
        HeroUpgrade.Start(Type.Level, 0, Ships[0].Id);
        Assert.That(Allocation.Of(() =>
        {
            // Asks berths 0 to 3 twice each, which covers the one with a running step as well as
            // others without.
            for (int i = 0; i < 8; i++)
                HeroUpgrade.GetState(Type.Level, i % 4);
        }), Is.Zero);
    }

    /// <summary>
    /// Whole numbers are rounded: with a share of 1 the sum is 12.4 + 3.2 = 15.6, shown as 16, and
    /// nothing remains for the next bonus.
    /// </summary>
    [TestCase(false, 12.4f, 3.2f, 0f, "+12", "+3")]
    [TestCase(false, 12.4f, 3.2f, 1f, "+16", "+0")]
    [TestCase(true, 1.239f, 0.5f, 0f, "+1.23%", "+0.5%", TestName = "percentages are cut, not rounded")]
    [TestCase(true, 1.25f, 0.5f, 1f, "+1.75%", "+0%")]
    public void TheNextBonusPoursIntoTheCurrentOne(bool isPercent, float current, float next, float share, string shownCurrent,
        string shownNext) =>
        Assert.That(ShipsFactoryUpgradeParam.GetBonuses(isPercent, current, next, share), Is.EqualTo((shownCurrent, shownNext)));
}
