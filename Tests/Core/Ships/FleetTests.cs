/*
 * Covers the player's ships and the decks that refer to them by id: placing, storing, removal,
 * building, default fleets and the turning of armies into battle sides. The player starts with the
 * front, middle and back ships; the veteran is only in the tables until a test adds it. Several
 * tests change the tables or restart, because decks and factory slots must not keep ids of ships
 * that are gone.
 */
namespace Tests;

public sealed class FleetTests : PlayerTest
{
    /// <summary>
    /// NONE marks an empty place in the lists that Places returns.
    /// </summary>
    private const int FRONT = TestData.WINDLASS, MIDDLE = TestData.PLUMBLINE, BACK = 11003, VETERAN = 11004, NONE = -1;

    [Test]
    public void TwoShipsTakeTheMiddleAThirdReordersByRowAndAllSurviveARestart()
    {
        HeroDeck deck = Ships.ArenaDeck;
        deck.Add(BACK);
        deck.Add(FRONT);
        // The front ship was added second but stands first, since adding sorts by row. Two ships
        // take the inner places 1 and 2.
        Assert.That(Places(deck), Is.EqualTo(new[] { NONE, FRONT, BACK, NONE }));

        Assert.That((deck.Add(MIDDLE), deck.Add(MIDDLE)), Is.EqualTo((true, false)));
        Assert.That(Places(deck), Is.EqualTo(new[] { FRONT, MIDDLE, BACK, NONE }));

        // Swaps the front ship with the empty last place. Loading must keep this hand-made order
        // and not sort again.
        deck.swapByIndexes(0, 3);
        Restart();
        Assert.That(Places(Ships.ArenaDeck), Is.EqualTo(new[] { NONE, MIDDLE, BACK, FRONT }));
    }

    /// <summary>
    /// Exactly one deck type yields no HeroDeck and is dropped by OfType, hence the count less one.
    /// Two modes sharing a deck would lower the distinct count.
    /// </summary>
    [Test]
    public void EveryModeHasAFleetOfItsOwn() =>
        Assert.That(HeroDeckBase.Types.Select(Ships.GetDeck).OfType<HeroDeck>().Distinct().Count(),
            Is.EqualTo(HeroDeckBase.Types.Count - 1));

    [TestCase(2)]
    [TestCase(6)]
    public void AStoredDeckOfAnyLengthHasFourPlaces(int length)
    {
        HeroDeck stored = Records.Make<HeroDeck>(new { m_heroes = Enumerable.Repeat(FRONT, length) });

        // A list of 2 is filled up with empty places and one of 6 is cut to 4. The repeated ship
        // counts once per place.
        Assert.That(Rududa.Deserialize<HeroDeck>(Rududa.Serialize(stored)) is { Size: 4 } deck && deck.Count == Math.Min(length, 4));
    }

    [Test]
    public void ARemovedShipLeavesDecksAndFactory()
    {
        // The decks are fetched before the removal, so the check below sees these very objects
        // being cleared.
        HeroDeck[] decks = [Ships.ArenaDeck, Ships.GetClanBossDeck(77, 9), Ships.GetChallengeDeck(5)];
        Array.ForEach(decks, deck => deck.Add(BACK));
        HeroUpgrade.Start(HeroUpgrade.Type.Rank, 0, BACK);

        Ships.Remove(BACK);

        Assert.That(Ships.GetHeroesForChallengeDeck(5), Is.Empty);
        Assert.That(decks.Select(deck => deck.Contains(BACK)), Is.All.False);
        Assert.That(Ships.RankUpgradeSlots[0].IsEmpty);
    }

    [Test]
    public void AShipThatLeftTheTablesFreesItsFactorySlot()
    {
        HeroUpgrade.Start(HeroUpgrade.Type.Level, 0, BACK);

        // Installs the base tables without the additions of this class, so the back ship is
        // unknown at the next start.
        Restart(meanwhile: base.InstallTables);

        Assert.That(Ships.Count, Is.EqualTo(2));
        Assert.That(HeroUpgrade.Start(HeroUpgrade.Type.Level, 0, FRONT), Is.True);
    }

    [Test]
    public void EmptyTablesProveNothing()
    {
        new HeroStorage().Install();
        new CrewStorage().Install();
        new DestroyerStorage().Install();

        // An empty table is taken as a failed load, not as proof that everything was withdrawn.
        // Each of the three checks logs one error and removes nothing; otherwise the player would
        // lose the whole collection.
        Ships.Validate();
        Me.Crew.ValidateMembers();
        Me.DestroyerCollection.Validate();

        Assert.That((Ships.Count, Me.Crew.Members.Count, Me.DestroyerCollection.Count), Is.EqualTo((3, 3, 1)));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(3));
    }

    [Test]
    public void AShipOfHighRankReportsEveryStepThatItSkips()
    {
        Me.ShipRankMax = 3;
        Me.ShipRankUpgradeMax = 2;

        Ships.Add(VETERAN);

        // Sub-steps run from 0 to 3, so the way from 3/2 to 5/0 passes 3/3, 4/0, 4/1, 4/2, 4/3 and
        // 5/0: six events, of which one reaches five stars.
        Assert.That((Events.OfType<UpgradeShipRankEvent>().Count(), Events.OfType<FiveStarRankReachedEvent>().Count()), Is.EqualTo((6, 1)));
        Assert.That((Me.ShipRankMax, Me.ShipRankUpgradeMax), Is.EqualTo((5, 0)));
        Assert.Throws<ArgumentException>(() => Ships.Add(VETERAN));
        Assert.Throws<ArgumentException>(() => Ships.Add(404));
    }

    [TestCase(9, 525, false)]
    [TestCase(10, 199, false)]
    [TestCase(10, 525, true)]
    public void AShipIsBuiltFromBlueprintsAndSilver(int blueprints, int silver, bool isBuilt)
    {
        // The player already owns this ship, and it has to go before it can be built.
        Ships.Remove(MIDDLE);
        Inventory.AddRange([new ItemPack(MIDDLE, blueprints), new ItemPack(TestItems.SILVER, silver)]);
        Records.Fill(HeroStorage.Const, new { m_rankToSilverCost = Records.Table((1, 200)) });

        Assert.That(Ships.MakeHero(MIDDLE, Inventory) != null, Is.EqualTo(isBuilt));
        // Building takes 10 blueprints and 200 silver. If either falls short, neither is touched.
        Assert.That((Inventory.GetCount(MIDDLE), Inventory.GetCount(TestItems.SILVER)),
            Is.EqualTo(isBuilt ? (0, silver - 200) : (blueprints, silver)));
    }

    [Test]
    public void DefaultFleetsTakeTheStrongestFirstUntilOneIsChosen()
    {
        TestData.Add(HeroStorage.Instance, TestData.Hero(new { m_id = 11005 }));
        Ships.Add(11005);
        Ships.Add(VETERAN);
        // The veteran leads by its rank; the others follow in the order they were gained. Ship
        // 11005 is fifth and falls outside the four places, so it alone fills the second defence
        // deck.
        Assert.That(Ships.GetDefaultDeckIds(), Is.EqualTo(new[] { VETERAN, FRONT, MIDDLE, BACK }));
        Assert.That(Ships.GetGrandArenaDefenseDecks().Select(deck => deck.Count), Is.EqualTo(new[] { 4, 1, 0 }));

        Ships.GetDeck(HeroDeckType.GrandArena_Defense3)!.Add(BACK);
        // One chosen defence deck switches off the automatic filling for all three, so the other
        // two now show as empty.
        Assert.That(Ships.GetGrandArenaDefenseDecks().Select(deck => deck.Count), Is.EqualTo(new[] { 0, 0, 1 }));
    }

    [TestCase(0, 0)]
    [TestCase(2, 2)]
    [TestCase(9, 5)]
    public void RandomPicksKeepTheirOrder(int take, int expected)
    {
        // Repeated because a single random draw could come out in order by luck. Asking for 9 of 5
        // gives all 5.
        for (int round = 0; round < 20; round++)
            Assert.That(HeroCollection.TakeRandom(Enumerable.Range(0, 5), take).ToList(),
                Has.Count.EqualTo(expected).And.Ordered.And.Unique);
    }

    [Test]
    public void ArmiesBecomeSidesPlaceByPlace()
    {
        // Five entries for four places: -1 leaves its place empty, the destroyer is not put among
        // the ships, and the boss is one too many and is logged.
        ArmyInfo crowded = TestData.Wave(-1, TestData.SNAG, TestData.LONGWICK, TestData.PLUMBLINE, TestData.BOSS);

        List<Player> sides = UnitHelper.CreatePlayers([crowded, new ArmyInfo()]);

        Assert.That(Player.Positions.Select(place => sides[0].GetUnit(place)?.Instance.Id),
            Is.EqualTo(new int?[] { null, TestData.SNAG, null, TestData.PLUMBLINE }));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains($"{TestData.BOSS}").And.One.Contains("'Defender 2' army is empty"));
        // The two placed ships count 80 each. The empty army still becomes a side, with power 0.
        Assert.That(HeroPower.GetPowerAsString(sides), Is.EqualTo("160 + 0 = 160"));
    }

    protected override void InstallTables()
    {
        base.InstallTables();
        TestData.Add(
            HeroStorage.Instance,
            TestData.Hero(new { m_id = BACK, m_roleId = 5, m_blueprintId = MIDDLE }),
            TestData.Hero(new { m_id = VETERAN, m_rank = 5 }));
    }

    /// <summary>
    /// Asks whether a place is empty before reading it, so the result does not depend on what the
    /// deck stores there.
    /// </summary>
    private static IEnumerable<int> Places(HeroDeck deck) =>
        Enumerable.Range(0, deck.Size).Select(place => deck.IsEmpty(place) ? NONE : deck[place]);
}
