/*
 * Runs the prepared starts that scripts build upon and checks the state they leave. One test goes
 * through the recipe files in the Saves folder and wants each to end in the lobby with no modal
 * task left; the other looks closely at the veteran.
 */
namespace Tests;

/// <summary>The recipes with which scripts begin.</summary>
public sealed class RecordCommandTests : UITest
{
    private static PlayerData Me => PlayerData.Current;

    [SetUp]
    public void StartPlayer() => PlayerStart.Begin();

    [Test]
    public void EveryRecipeEndsInAFreeLobby()
    {
        Play("run language de");
        // The recipes run one after another in the same game, sorted so that a failure repeats;
        // the path is the message that names the culprit.
        foreach (string recipe in Directory.GetFiles(Path.Combine(App.projectPath!, "Tests", "Saves"), "*.play").Order())
        {
            Play($"run start-as {Path.GetFileNameWithoutExtension(recipe)}");
            Assert.That((GameCore.Instance!.GameState, Modals.HasTask(_ => true)), Is.EqualTo((GameState.Lobby, false)), recipe);
        }
    }

    [Test]
    public void AVeteranHasWonTwoEpisodesAndFleetsThatTheFactoryTakes()
    {
        Play("run start-as veteran");

        HeroCollection ships = Me.HeroCollection;
        // Index 1 is the second episode, so the last hard mission is 200 plus its number of main
        // missions: 210 if it had ten.
        Assert.That((Me.Level, ships.Count, Me.VIPLevel, Me.GetLastMissionEMM(MissionDifficulty.Hard)), Is.EqualTo(
            (60, 18, 0, 200 + EpisodeStorage.Instance.OrderedItems[1]!.MainMissionCount)));
        Assert.That(Me.IsMissionComplete(MissionData.Get(3001), MissionDifficulty.Normal), Is.False);
        Assert.That(
            ships.Heroes.ConvertAll(ship => (ship.Level, ship.Rank >= 3, ship.MinModuleRank >= 4)), Is.All.EqualTo((60, true, true)));
        // Lays the places of all the decks in one row, so a ship used twice is found within a deck
        // as well as across two.
        Assert.That(ships.GrandArenaAttackDecks.SelectMany(deck => Enumerable.Range(0, deck.Size).Select(place => deck[place])), Is.Unique);
    }
}
