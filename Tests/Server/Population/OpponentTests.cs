/*
 * Asks the server for opponents within a range of power and checks who comes. One test compares
 * the fleets with the profiles and looks for both real and simulated players. Another restarts the
 * server between fights to see that the memory of recent opponents outlasts it, and the last one
 * asks for ranges that nobody fits. All of them need the tables that SetUp loads.
 */
using Server;

namespace Tests;

public sealed class OpponentTests : ServerTest
{
    private const int ASKED = 60;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void EachFliesTheFleetOfHisProfileAndSomeAreReal()
    {
        Assert.That(PlayerStart.Begin());
        using BareClient other = Player(), caller = Player("B");
        other.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(PlayerData.Current));
        float power = State.Population.PowerOf(other.ClientId);
        // The range is laid around the other real player, so that he is among the candidates. With
        // a power of 1000 it goes from 700 to 1400.
        int min = (int)(power * 0.7f), max = (int)(power * 1.4f);

        List<int> met = [];
        for (int i = 0; i < ASKED; i++)
        {
            PlayerInfo enemy = caller.Call("CrusadeService/GetOpponent", min, max).As<PlayerInfo>();
            HeroInstance[] ships = [.. enemy.Deck!.HeroesAsList];
            Assert.That(ships.Select(ship => ship.Id), Is.Unique);
            Assert.That(State.Population.PowerOf(enemy.ClientId), Is.InRange(min, max));
            // The three opponents met last must not come again; a fourth fight may bring back the
            // first.
            Assert.That(met.TakeLast(3), Has.None.EqualTo(enemy.ClientId));
            PlayerProfileInfo profile = caller.Call("PlayerProfileService/GetPlayerInfo", enemy.ClientId).As<PlayerProfileInfo>();
            Assert.That(
                ships.Select(ship => (ship.Id, ship.Level, ship.Power)),
                    Is.EqualTo(profile.ProfileDefenseDeck!.HeroesAsList.Select(ship => (ship.Id, ship.Level, ship.Power))));
            met.Add(enemy.ClientId);
        }

        // Over 60 fights the real player has to appear, somebody else has to appear too, and the
        // caller may never meet himself.
        Assert.That(met, Has.Some.EqualTo(other.ClientId).And.Some.Not.EqualTo(other.ClientId).And.None.EqualTo(caller.ClientId));
    }

    /// <summary>A local server ends with each game, often between two fights.</summary>
    [TestCase("CrusadeService/GetOpponent")]
    [TestCase("MinesService/GetEnemy")]
    public void ClosingTheGameBringsBackNeitherTheLastOnesNorTheirOrder(string operation)
    {
        List<int> met = [];
        // Twenty fights in six sessions: two long ones, whose order can be compared, and four of a
        // single fight, where the memory must carry over each time.
        foreach (int fights in (int[])[8, 8, 1, 1, 1, 1])
        {
            using (BareClient caller = Player())
            {
                for (int i = 0; i < fights; i++)
                    met.Add(caller.Call(operation, 8_000, 10_000).As<PlayerInfo>().ClientId);
            }

            StopServer();
            StartServer();
        }

        // Slides a window of four over the fights, 17 windows for 20 of them. Each must hold four
        // different players, also where it spans a restart.
        Assert.That(Enumerable.Range(0, met.Count - 3).Select(first => met.Slice(first, 4)), Has.All.Unique);
        // The second session must not repeat the first one's sequence, as it would if each start
        // began the choice from the same point.
        Assert.That(met[8..16], Is.Not.EqualTo(met[..8]));
    }

    /// <summary>
    /// A negative lower limit, a range whose ends are swapped, and one above everybody all get the
    /// answer NoData instead of the nearest player.
    /// </summary>
    [TestCase(-5, 900)]
    [TestCase(900, 800)]
    [TestCase(500_000, 600_000, TestName = "nobody is as strong")]
    public void WhereNobodyFitsTheGameMakesUpAFleet(int min, int max)
    {
        using BareClient caller = Player();
        Assert.That(caller.Call("CrusadeService/GetOpponent", min, max).Code, Is.EqualTo(ServerResponseCodes.NoData));
    }
}
