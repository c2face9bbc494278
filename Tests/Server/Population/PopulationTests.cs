/*
 * Checks the simulated players that the server makes up and how it picks opponents among them and
 * the real ones. The first tests look at the simulated players as a whole: the spread of their
 * power, their names, their fleets and that a second server makes the same ones. The others call
 * Near with fixed seeds, so that the choice can be repeated, and CardWithFleet, which fits a
 * player's fleet to a wanted strength. The population depends on the game's tables, which SetUp
 * loads before each test.
 */
using System.Net;
using Server;

namespace Tests;

/// <summary>The players of the server, with the ships that the game is shipped with.</summary>
public sealed class PopulationTests : ServerTest
{
    private const int CALLER = 1001;

    private Population Population => State.Population;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    /// <summary>
    /// Walks through the range in steps of 5 percent and counts who stands within 5 percent on
    /// either side. Around 2000 that is from 1900 to 2100, where three to eight players must be
    /// found, so there are neither gaps nor crowds.
    /// </summary>
    [Test]
    public void TheirFleetsFillTheWholeRangeOfPowerEvenly()
    {
        float[] powers = [.. Population.Simulated.Select(player => player.Power).Order()];
        Assert.That((powers[0], powers[^1]), Is.EqualTo((200f, 47_000f)).Within(1).Percent.Or.EqualTo((210f, powers[^1])));

        // Below that, a step of one ship's level is wider than the window.
        for (float power = 1500; power < 42_000; power *= 1.05f)
            Assert.That(powers.Count(near => near >= power * 0.95f && near <= power * 1.05f), Is.InRange(3, 8), $"around {power}");
    }

    [Test]
    public void NoNameIsMaskedInTheChat()
    {
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (string name in Population.Simulated.Select(player => player.Name))
        {
            // The filter changes its argument in place, so it gets a copy that can be compared
            // with the name.
            string masked = name;
            StringUtils.ReplaceDirtyWords(ref masked);
            Assert.That(masked, Is.EqualTo(name));
        }
    }

    [Test]
    public void EachHasThreeFleetsOfDifferentShipsAndALevelThatFits()
    {
        // Compared in capitals, so that two names which differ only in case count as the same.
        Assert.That(Population.Simulated.Select(player => player.Name.ToUpperInvariant()), Is.Unique.And.All.Length.InRange(2, 20));
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (SimulatedPlayer player in Population.Simulated)
        {
            List<HeroInstanceDeck> fleets = player.Info.Decks!;
            // All fleets of a player are put together, since a ship may not serve in two of them.
            List<HeroInstance> ships = [.. fleets.SelectMany(fleet => fleet.HeroesAsList)];
            Assert.That(ships.Select(ship => ship.Id), Is.Unique, player.Name);
            Assert.That(ships.Max(ship => ship.Level), Is.LessThanOrEqualTo(player.Level), player.Name);
            // The weakest players are exempt from the rules for the size and strength of fleets,
            // not from those above.
            if (player.Power < 600)
                continue;

            Assert.That(fleets.Select(fleet => fleet.Count), Is.All.EqualTo(4), player.Name);
            // The second and third fleet have about 90 and 80 percent of the first one's power.
            // For a player of 10,000 the second may lie between 8,100 and 9,900.
            Assert.That(fleets.Select(fleet => HeroPower.GetPower(fleet) / player.Power),
                Is.EqualTo(new[] { 1, 0.9f, 0.8f }).Within(0.09f), player.Name);
        }
    }

    [Test]
    public void TheyAreTheSameAfterARestartAndSomeAreAlwaysOnline()
    {
        // The second server has a data folder of its own, so equal players can't come from a
        // shared database.
        using var other = new GameServer(new ServerSite(DataFolder + "2", IPAddress.Loopback), State.Options, State.Log);
        Assert.That(other.State.Publisher.Publish(), Is.Null);
        // The integer division rounds down to the start of a day: 200,000 becomes 172,800. Both
        // servers are then asked about the same moment, and the loop below covers one whole day in
        // 48 half hours.
        int day = State.Now / 86400 * 86400;
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (int id in new[] { Population.FIRST_ID, Population.FIRST_ID + 150, Population.FIRST_ID + 299 })
        {
            SimulatedPlayer here = Population.FindSimulated(id)!, there = other.State.Population.FindSimulated(id)!;
            Assert.That(Rududa.Serialize(here.Statistics), Is.EqualTo(Rududa.Serialize(there.Statistics)));
            Assert.That(Rududa.Serialize(here.Deck), Is.EqualTo(Rududa.Serialize(there.Deck)));
            Assert.That(here.LastSeen(day), Is.EqualTo(there.LastSeen(day)));
        }

        for (int time = day; time < day + 86400; time += 1800)
            Assert.That(Population.Simulated.Count(player => player.IsOnline(time)), Is.InRange(5, 60), $"{time - day}");
    }

    [TestCase(0, 100, TestName = "below the weakest")]
    [TestCase(60_000, 90_000, TestName = "above the strongest")]
    [TestCase(8_000, 8_001, TestName = "between two")]
    [TestCase(7_000, 10_000)]
    public void NearNeverAnswersTooFewNorTheCaller(float min, float max)
    {
        // Bans the one whom Near itself names first for this range and seed, so that the ban
        // really changes the choice.
        int banned = Population.Near(min, max, 1, [], seed: 1)[0].ClientId;

        List<KnownPlayer> found = Population.Near(min, max, 5, [CALLER, banned], seed: 1);

        Assert.That(found.Select(player => player.ClientId), Is.Unique.And.None.EqualTo(banned));
        // The expected distances are worked out independently, by sorting all simulated players
        // except the banned one.
        float[] nearest = [.. Population.Simulated.Where(player => player.ClientId != banned).Select(DistanceOf).Order().Take(5)];
        // Distances are compared, not players, and with some tolerance: for a maximum of 10,000 it
        // is 125. So another player who is nearly as close is accepted.
        Assert.That(found.Select(DistanceOf).Order(), Is.EqualTo(nearest).Within(25 + max / 100));

        // Zero within the range, otherwise how far the power lies outside it. For 8,000 to 8,001 a
        // power of 7,900 gives 100.
        float DistanceOf(KnownPlayer player) => Math.Max(Math.Max(min - player.Power, player.Power - max), 0);
    }

    [Test]
    public void ARealPlayerIsMetInOneCaseOfThree()
    {
        Assert.That(PlayerStart.Begin());
        using BareClient player = Player(), caller = Player("B");
        Assert.That(Population.PowerOf(player.ClientId), Is.EqualTo(320));
        PlayerData.Current.Name = "Wren";
        // Raises the crew's level so that the committed record differs from a new player's, whose
        // power was checked just above.
        PlayerData.Current.Crew.Members.ForEach(officer => officer.Level = 5);
        player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(PlayerData.Current));

        float power = Population.PowerOf(player.ClientId);
        Assert.That(power, Is.EqualTo(PlayerData.Current.HeroCollection.GetDefaultPower()));
        // Tries 300 seeds and counts how often the real player is the one chosen. A third would be
        // 100, and 30 either way are allowed; as the seeds are fixed, the result doesn't vary by
        // chance.
        int met = Enumerable.Range(0, 300).Count(seed =>
            Population.Near(power * 0.8f, power * 1.2f, 1, [caller.ClientId], seed)[0].ClientId == player.ClientId);
        Assert.That(met, Is.InRange(70, 130));

        PlayerProfileInfo profile = caller.Call("PlayerProfileService/GetPlayerInfo", player.ClientId).As<PlayerProfileInfo>();
        Assert.That((profile.Name, HeroPower.GetPower(profile.ProfileDefenseDeck)), Is.EqualTo(("Wren", power)));
        // His calls a moment ago must be enough to show him as online.
        Assert.That(PlayerHelper.IsOnline(Population.Find(player.ClientId)!.Info));
    }

    [TestCase(500)]
    [TestCase(9_000)]
    [TestCase(46_000)]
    public void AFleetTakesTheStrengthThatAModeNeeds(float power)
    {
        KnownPlayer player = Population.Find(Population.FIRST_ID + 7)!;

        PlayerInfo info = Population.CardWithFleet(player, power);

        List<HeroInstance> ships = info.Deck!.HeroesAsList;
        List<int> levels = ships.ConvertAll(ship => ship.Level);
        // The three cases ask the same player for very different strengths, so levels have to go
        // down as well as up, while the ships and their order stay his own.
        Assert.That(HeroPower.GetPower(info.Deck), Is.EqualTo(power).Within(5).Percent);
        Assert.That(ships.Select(ship => ship.Id), Is.EqualTo(player.Deck.HeroesAsList.Select(ship => ship.Id)));
        Assert.That(levels, Is.All.AtMost(info.Level), "no ship is above its commander");
        // If the lowest ship has level 10, the highest may have at most 13.
        Assert.That(levels.Max(), Is.AtMost(levels.Min() * 1.3f), "they were grown evenly");
    }
}
