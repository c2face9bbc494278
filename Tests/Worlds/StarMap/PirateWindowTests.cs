/*
 * Runs a pirate's attack through the game's own windows, from story to offer, and attacks again at
 * both stages. Another test asks for the reward of a grade that has none.
 */
namespace Tests;

/// <summary>A pirate's attack through the real story window and window stack.</summary>
public sealed class PirateWindowTests : UITest
{
    private const int PIRATE = 1001, STORY = 1001, BATTLE = 7;

    [Test]
    public void TheOfferOpensAfterTheStoryAndSheltersFromTheNextAttack()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        PirateData data = Records.Make<PirateData>(new { m_prefabId = new[] { BATTLE }, m_battleDialogs = new[] { STORY } });
        TestData.Add(SpaceEntityStorage.Instance, Records.Make<SpaceEntityData>(new { m_id = PIRATE, m_specificData = data }));
        var pirate = new PirateAttackAiBehaviour { Id = PIRATE, PirateShip = new SceneObject("pirate").Add<PirateShip>() };

        pirate.Attack();
        Settle();
        Assert.That(OpenWindows, Does.Contain(nameof(StoryWindow)).And.Not.Contains(nameof(PirateDialogWindow)));

        // The first story is still open here, so a second attack must not queue another beside it.
        pirate.Attack();
        Assert.That(Modals.Tasks.Count(), Is.EqualTo(1), "what is being said is not said again");

        // Hiding the story runs its callback, and the offer opens some frames later, hence the
        // wait.
        UI.GetWindow<StoryWindow>().Hide();
        PirateDialogWindow offer = UI.GetWindow<PirateDialogWindow>();
        Until(() => offer.IsActive());
        Assert.That((offer.PirateId, offer.PrefabId), Is.EqualTo((PIRATE, BATTLE)));

        // With the offer already open, a further attack must add no task at all.
        pirate.Attack();
        Assert.That(Modals.AnyTask(), Is.False);
    }

    [Test]
    public void AGradeWithoutRewardsPaysNothing()
    {
        PlayerStart.Begin();
        // The answer is null and not an empty reward, so callers have to check for it.
        Assert.That(PirateState.GetReward(powerScale: 50), Is.Null);
    }
}
