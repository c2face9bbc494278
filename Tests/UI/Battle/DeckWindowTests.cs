/*
 * Works the deck window with clicks, drags and holds, and checks the deck that results. The setup
 * puts ships 0, 1 and 2 into the campaign deck, which is written as "012-", with a dash for an
 * empty place. A test opens a sample page, plays a script or a stroke at the pixels of a card, and
 * reads back the deck, the message on the screen or the selected tab. Page and Ships look at the
 * live window and player, so the results are seen as the game holds them.
 */
namespace Tests;

/// <summary>
/// The deck window under the pointer. The strip begins with the three ships of the deck, 0 to 2, and goes on with 3 and 4.
/// </summary>
public sealed class DeckWindowTests : BattleWindowTest
{
    private const string STRIP = "DeckWindow.m_fleetShips", DECK = "DeckWindow.m_deckShips", EMPTY = "DeckWindow.m_deckEmptySlots";
    private const string BATTLE = "click DeckWindow.m_battleButton";

    private static DeckWindow Page => UI.GetWindow<DeckWindow>();

    [SetUp]
    public void PutThreeShipsInTheDeck()
    {
        Ships.CampaignDeck.RemoveAll();
        // Adding without sorting keeps ship 0 at place 0, 1 at 1 and 2 at 2, as the expected
        // strings assume.
        foreach (HeroInstance ship in Ships.Heroes.Take(3))
            Ships.CampaignDeck.Add(ship.Id, sort: false);
    }

    /// <summary>
    /// In the first case ship 3 fills the gap for "0123" and ship 4 finds no room. In the second,
    /// ship 1 goes by its strip card and ship 0 by its deck card, which leaves "--2-". Dragging
    /// deck card 0 to the empty place 3 swaps the two places: "-120".
    /// </summary>
    [TestCase($"click {STRIP}[3]\nclick {STRIP}[4]", ExpectedResult = "0123",
        TestName = "a tap fills the free place, and a full deck takes no more")]
    [TestCase($"click {STRIP}[1]\nclick {DECK}[0]", ExpectedResult = "--2-",
        TestName = "a tap on either card of a chosen ship takes it out")]
    [TestCase($"drag {STRIP}[4] {DECK}[1]", ExpectedResult = "042-", TestName = "a ship dropped on another replaces it")]
    [TestCase($"drag {STRIP}[0] {EMPTY}[3]", ExpectedResult = "012-", TestName = "a chosen ship can't be lifted from the strip")]
    [TestCase($"drag {DECK}[0] {EMPTY}[3]", ExpectedResult = "-120")]
    [TestCase($"drag {DECK}[1] {STRIP}[4]", ExpectedResult = "0-2-", TestName = "a deck card thrown back is gone")]
    [TestCase($"drag {DECK}[1] DeckWindow.m_title", ExpectedResult = "012-", TestName = "a card let go over nothing returns")]
    [TestCase($"hold {STRIP}[3] 0.6\nwait ShipTooltipWindow", ExpectedResult = "012-", TestName = "a hold explains the ship and is no tap")]
    public string Gesture(string script)
    {
        Open("DeckWindow:Campaign_Mission");
        Dev.Play(script);
        Frames(2);

        // The player goes through serialization and back, so the result is the deck that would be
        // saved, and the strip's selection is checked against that same deck.
        HeroDeck saved = Rududa.Deserialize<PlayerData>(Rududa.Serialize(Me))!.HeroCollection.CampaignDeck;
        Assert.That(Page.ShipWidgets.Where(card => card.IsSelected).Select(card => card.Ship),
            Is.EquivalentTo(Ships.GetHeroesForDeck(saved)));
        // The card that follows the finger must be gone however the drag ended.
        Assert.That(IsShown("DeckWindow.m_dropShip"), Is.False);
        return Written(saved);
    }

    /// <summary>A player who is told to drag a ship onto another does so at once. A tap only goes on.</summary>
    [TestCase($"{STRIP}[4]", $"{DECK}[1]", ExpectedResult = "0423")]
    [TestCase($"{DECK}[1]", ExpectedResult = "0123")]
    public string WordsOverThePageGiveWayToADrag(params string[] way)
    {
        // The deck is full from the start, so a drag onto place 1 has to replace ship 1 by ship 4,
        // giving "0423".
        Ships.CampaignDeck.Add(Ships.Heroes[3].Id, sort: false);
        Open("DeckWindow:Campaign_Mission");
        Modals.AddModalTask<StoryWindow>(static story =>
        {
            _ = story.SetDialog(9937);
            story.blackout = BlackoutMode.Default;
        });
        Play("wait StoryWindow\nsleep 0.5");

        // Two points make a drag and a single one a tap. Both must close the story, but the tap
        // must leave the deck card beneath it alone.
        Stroke([.. way.Select(static card => UiCamera.ToPixel(Part<Collider>(card).obj, Part<Collider>(card).bounds.center))]);

        Play("gone StoryWindow");
        return Written(Ships.CampaignDeck);
    }

    [TestCase(4, ExpectedResult = "DeckWindow_notSelected")]
    [TestCase(3, ExpectedResult = "DeckWindow_noMoreShips", TestName = "whoever has all ships in the fleet isn't sent to an empty row")]
    public string? AFreePlaceTellsHowToFillIt(int owned)
    {
        // The list is copied because removing ships changes the collection being read. With 3
        // owned, all of them are already in the deck and none is left to fill the fourth place.
        foreach (HeroInstance ship in Ships.Heroes.Skip(owned).ToList())
            Ships.Remove(ship.Id);
        Open("DeckWindow:Campaign_Mission");
        Play($"click {EMPTY}[3]");
        string? told = Told();

        // The message is kept in told before this tap closes it, as the returned key is what the
        // test cases expect.
        Stroke(UiCamera.ToPixel(Part<Collider>($"{STRIP}[0]").obj, Part<Collider>($"{STRIP}[0]").bounds.center));
        Settle();
        Assert.That(Told(), Is.Null, "It covers the row that it speaks of, so a tap there is enough");
        return told;
    }

    [TestCase("ShuffledArenaFleets", ExpectedResult = true)]
    [TestCase("GrandArena_Attack", ExpectedResult = false, TestName = "an event of the arena changes no other mode")]
    public bool AnEventThatMovesTheShipsIsTold(string sample)
    {
        // The same event runs in both cases, started before the page opens, so only the mode
        // decides whether the note is shown.
        SampleEvents.Run(EventActivity.ArenaShuffleEnemy);
        Open($"DeckWindow:{sample}");
        return IsShown("DeckWindow.m_eventNote");
    }

    [Test]
    public void TwoDeckCardsAreSeenToTradePlaces()
    {
        Open("DeckWindow:Campaign_Mission");
        Transform first = Part<Transform>($"{DECK}[0]");
        Dev.Play($"press {DECK}[0]\nmove {DECK}[2]\nrelease");

        // The decks have already traded places while the first card is still drawn more than 50
        // units away from its own place. It must have slid home 0.15 seconds later.
        Assert.That((Written(Ships.CampaignDeck), first.localPosition.x > 50), Is.EqualTo(("210-", true)));
        Seconds(0.15f);
        Assert.That(first.localPosition, Is.EqualTo(Vector3.zero));
    }

    [Test]
    public void TheFilterShowsOneRoleAndAChallengesOrderCanBeTurnedRound()
    {
        Open("DeckWindow:Challenge");
        Play("click DeckWindow.m_fleetFilter.m_roleFilters[1]/filter-tab");
        // Cards without a ship are dropped by OfType, so just the filtered ships are compared with
        // the tanks of the collection.
        List<HeroInstance> tanks = [.. Page.ShipWidgets.Select(card => card.Ship).OfType<HeroInstance>()];
        Assert.That(tanks, Is.EquivalentTo(Ships.Heroes.Where(ship => ship.BaseData!.Role!.Name == "Tank")));

        Play("click DeckWindow.m_fleetFilter.m_fleetSortersShortButtons[0]\nclick DeckWindow.m_fleetFilter.m_fleetSorters[3]");
        // Only as many cards as there are tanks are read, which leaves out the empty ones behind
        // them.
        Assert.That(Page.ShipWidgets.Take(tanks.Count).Select(card => card.Ship!.Name), Is.Ordered.Descending);
    }

    [Test]
    public void EachRefusalSaysWhyOrLeadsToWhatIsLacking()
    {
        Open<DeckWindow>(page => page.InitCampaign_Mission(Campaign.NextMission!, MissionDifficulty.Normal));
        Play(BATTLE);
        Assert.That((Told(), IsOpen<DialogWindow>()), Is.EqualTo(("deckbuilding_not_all_ships_selected", false)),
            "no way on in the first mission");

        // Ship 3 fills the deck below, so the lack of stamina is the one reason left to refuse. It
        // must lead to the purchase window without starting a battle.
        Me.Inventory.RemoveAll(CurrencyType.Stamina);
        Play($"key Escape\nclick {STRIP}[3]\n{BATTLE}");
        Assert.That((IsOpen<StaminaPurchaseWindow>(), GameStateTransitionTask.Started), Is.EqualTo((true, 0)));
    }

    [Test]
    public void ATabDraggedOntoAnotherTradesTheirDecksAndAGreyOneRefuses()
    {
        Open("DeckWindow:Clan_Boss");
        // Ship 3 is put in the first deck and its tab is dropped on the second. The first deck
        // ends up empty, and the page now shows the one that received the ship.
        Play($"click {STRIP}[3]\ndrag DeckWindow.m_selectDeck[0] DeckWindow.m_selectDeck[1]");
        Assert.That((Written(Ships.GetClanBossDeck(1, 0)), Written(Page.GetSelectedDeck())), Is.EqualTo(("----", "3---")));

        Play("click DeckWindow.m_selectDeck[3]");
        // The refused tab must not change the selection, which is still the second deck after the
        // trade.
        Assert.That((Told(), Page.GetSelectedDeck()), Is.EqualTo(("DeckWindow_clanBossDeckNotAvailable", Ships.GetClanBossDeck(1, 1))));
    }

    [Test]
    public void AnEmptyFleetIsInViewWhenItsShipsAreAskedFor()
    {
        Open("DeckWindow:Clan_Boss");
        // The second deck gets a ship and the first stays empty, so pressing the button must
        // switch back to the first along with the message.
        Play($"click DeckWindow.m_selectDeck[1]\nclick {STRIP}[3]\n{BATTLE}");
        Assert.That((Told(), Page.GetSelectedDeck()), Is.EqualTo(("DeckWindow_noShipsSelected", Ships.GetClanBossDeck(1, 0))));
    }

    [Test]
    public void ACrusadeBansAtOnceAndAWarThatEndsClosesThePage()
    {
        Ships.CrusadeDeck.Add(Ships.Heroes[0].Id);
        int doomed = Ships.Heroes[0].Id;
        // The ship is in the player's crusade deck and on the ban list at once. Opening the page
        // has to apply the ban, which marks its card as dead and takes it out of the deck.
        Open<DeckWindow>(page => page.InitCrusade(new RegularCrusade { PlayerUnits = [UnitInfo.Create(doomed)], ShipsToBan = [doomed] }));
        Frames(2);
        Assert.That((Page.ShipWidgets[0].Lock, Ships.CrusadeDeck.Count), Is.EqualTo((DeckShipWidget.LockType.Dead, 0)));
        Assert.That(IsShown("DeckWindow.m_fxShipLocked"), Is.True);
        Play($"click {STRIP}[0]");
        Assert.That(Told(), Is.EqualTo("CrusadeWindow_ShipNotAvailable"));
        Play("key Escape");
        // The first Escape closes the message, and this one leaves the page.
        Play("key Escape");

        Open("DeckWindow:ClanWar");
        // A change time of 0 lies far in the past, so the open page should find within the next
        // second and a half that its war phase is over.
        ClanWarStateObserverTask.ClanWarInfo!.ChangeTime = 0;
        Seconds(1.5f);
        Assert.That((IsOpen<DeckWindow>(), Page.CurrentMode), Is.EqualTo((false, DeckWindow.Mode.None)));
    }

    /// <summary>
    /// A ship in the deck that the player no longer owns would be written as "-1", so it can't be
    /// mistaken for an empty place.
    /// </summary>
    private static string Written(HeroDeck deck) => string.Concat(Enumerable.Range(0, deck.Size)
        .Select(place => deck.IsEmpty(place) ? "-" : Ships.Heroes.FindIndex(ship => ship.Id == deck[place]).ToString()));
}
