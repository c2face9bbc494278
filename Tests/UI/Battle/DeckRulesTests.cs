/*
 * Tests the deck rule classes directly on a collection cut down to five ships. Decks and orders
 * are written as strings: a digit is a ship's index in the collection, and a dash is an empty
 * place. Ids, DeckOf and Written translate between these strings and real ids, so the expected
 * results can be read at a glance. The tests work on the current player's collection, which is
 * built anew before each of them.
 */
namespace Tests;

/// <summary>The rules below the deck window, which need no window.</summary>
public sealed class DeckRulesTests : RealContentTest
{
    private static HeroCollection Ships => PlayerData.Current.HeroCollection;

    /// <summary>Five ships, called 0 to 4 here. Ship 1 is the strongest, then 3; the others are equal.</summary>
    [SetUp]
    public void KeepFiveShips()
    {
        BeginWithEveryShip();
        // Indices 0 to 4 remain, which is what the digits in the test cases refer to.
        Ships.Heroes.RemoveRange(5, Ships.Count - 5);
        Ships.Heroes[1].Rank = 3;
        Ships.Heroes[3].Rank = 2;
    }

    /// <summary>
    /// With "423" as favourites, ship 3 leads by power, 4 and 2 are equal and keep the listed
    /// order, then 1 and 0 follow: "34210". With "10" banned, 3, 2 and 4 are sorted as usual and
    /// the banned ones follow in collection order, 0 before the stronger 1: "32401".
    /// </summary>
    [TestCase("", "", SortMode.PowerDescending, ExpectedResult = "13024", TestName = "equal ships keep the order of the collection")]
    [TestCase("", "", SortMode.PowerAscending, ExpectedResult = "13024", TestName = "outside a challenge the strongest come first")]
    [TestCase("423", "", SortMode.PowerDescending, ExpectedResult = "34210",
        TestName = "favourites come first, by power and then as listed")]
    [TestCase("9", "", SortMode.PowerDescending, ExpectedResult = "13024", TestName = "a favourite that is not owned is skipped")]
    [TestCase("", "10", SortMode.PowerDescending, ExpectedResult = "32401", TestName = "banned ships come last, unsorted")]
    public string StripOrder(string favourites, string banned, SortMode sortMode)
    {
        PlayerData.Current.FavouriteShips = Ids(favourites);
        return string.Concat(new TitanDeck(new TitanState { BannedPlayerUnits = Ids(banned) }).Order(sortMode)
            .Select(ship => Ships.Heroes.IndexOf(ship)));
    }

    [TestCase("0-1-", "-2--")]
    [TestCase("0123", "----")]
    [TestCase("---0", "1-2-")]
    public void TwoDecksTradePlaceByPlace(string one, string other)
    {
        // Gaps must move along with the ships: after the trade each deck reads exactly as the
        // other did, place by place.
        HeroDeck first = DeckOf(one);
        HeroDeck second = DeckOf(other);
        DeckRules.Trade(first, second);
        Assert.That((Written(first), Written(second)), Is.EqualTo((other, one)));
    }

    [Test]
    public void APollOfTheGrandArenaNeitherClosesThePageNorClearsADeck()
    {
        SampleModes.GrandArena();
        var defense = new GrandArenaDefenseDeck();
        defense.UpdateDecks();
        // Deck 2 is the third one, counted from zero; the lock further down names it as 3, counted
        // from one.
        defense.GetDeck(2).Add(Ships.Heroes[0].Id);

        var poll = new GrandArenaInfoUpdateRequest(requestEnemy: true);
        // From here until the answer a poll is under way. Updating the decks in that time must
        // neither remove the ship nor make the arena count as over.
        GrandArenaStateObserverTask.Announce(poll);
        defense.UpdateDecks();
        new GrandArenaDefenseDeck().UpdateDecks();

        Assert.That((defense.DeckCount, defense.GetDeck(2).Count, new GrandArenaAttackDeck().IsOver), Is.EqualTo((3, 1, false)));
        Assert.That(defense.LockOf(Ships.Heroes[0], selectedDeck: 0), Is.EqualTo((DeckShipWidget.LockType.OtherDeck, 3)));
        // Only a poll answered with nothing means that the arena has ended.
        poll.Answer(null);
        Assert.That(new GrandArenaAttackDeck().IsOver, Is.True);
    }

    [TestCase(false, ExpectedResult = 1)]
    [TestCase(true, ExpectedResult = 0)]
    public int AClanBossDeckBeyondTheOpenOnesIsClearedOnlyWithData(bool hasData)
    {
        var rules = new ClanBossDeck(hasData ? SampleClans.Boss() : new ClanBossState());
        // The ship goes into the fourth deck. Without data the rules can't tell that this deck is
        // closed, so it is kept; with the sample data it is cleared.
        rules.GetDeck(3).Add(Ships.Heroes[0].Id);
        rules.UpdateDecks();
        return rules.GetDeck(3).Count;
    }

    [Test]
    public void AHiddenArenaShipStillCountsAndAMissingOpponentIsLogged()
    {
        var rules = new ArenaDeck(SampleModes.Arena());
        EnemySide enemy = rules.GetEnemy(0);
        // The second ship is hidden and comes as null, yet the power is still worked out from the
        // whole enemy deck.
        Assert.That(enemy.Ships.Select(ship => ship is null), Is.EqualTo(new[] { false, true, false, false }));
        Assert.That(enemy.Power, Is.EqualTo(HeroPower.GetIntPowerForUI(ArenaStateObserverTask.ArenaInfo!.Enemy!.Deck!)));

        // Without arena data the enemy is EnemySide.None, the start is refused and an error is
        // logged. TakeLogged checks that one such entry was made.
        SampleModes.Show(info: null, league: null);
        Assert.That((rules.GetEnemy(0), rules.CanStart), Is.EqualTo((EnemySide.None, false)));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("arenaInfoFull is null: True"));
    }

    [Test]
    public void AnEmptyEnemyFleetHasNoPower() => Assert.That(EnemySide.Of(new HeroInstanceDeck()).PowerText, Is.EqualTo("0"));

    /// <summary>
    /// A digit beyond the collection, such as 9, gives the id 12345, which stands for a ship that
    /// isn't owned.
    /// </summary>
    private static List<int> Ids(string ships) => [.. ships.Select(digit => Ships.Heroes.ElementAtOrDefault(digit - '0')?.Id ?? 12345)];

    /// <summary>
    /// "0-1-" puts ship 0 at place 0 and ship 1 at place 2, and leaves the dashes empty.
    /// </summary>
    private static HeroDeck DeckOf(string places)
    {
        var deck = new HeroDeck();
        foreach ((int place, char ship) in places.Index().Where(entry => entry.Item != '-'))
            deck.SetAtSlot(Ships.Heroes[ship - '0'].Id, place);
        return deck;
    }

    private static string Written(HeroDeck deck) => string.Concat(Enumerable.Range(0, deck.Size)
        .Select(place => deck.IsEmpty(place) ? "-" : Ships.Heroes.FindIndex(ship => ship.Id == deck[place]).ToString()));
}
