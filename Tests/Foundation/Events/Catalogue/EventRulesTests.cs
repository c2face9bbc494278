/*
 * Checks values that three events work out when they are constructed, with no event being sent.
 */
namespace Tests;

public sealed class EventRulesTests
{
    /// <summary>
    /// IsHidden is combined with the mode as a flag, and it turns ShipGraveyard into Null.
    /// </summary>
    [TestCase(ChallengeData.EMode.ChallengeSmallSlot, ExpectedResult = Challenge.Mode.Challenge)]
    [TestCase(ChallengeData.EMode.ChallengeBigSlot, ExpectedResult = Challenge.Mode.Challenge)]
    [TestCase(ChallengeData.EMode.ShipGraveyard, ExpectedResult = Challenge.Mode.ShipGraveyard)]
    [TestCase(ChallengeData.EMode.ShipGraveyard | ChallengeData.EMode.IsHidden, ExpectedResult = Challenge.Mode.Null)]
    public Challenge.Mode AChallengeReportsItsMode(ChallengeData.EMode mode) =>
        new ChallengeCompletedEvent(new ChallengeData { Mode = mode }, ChallengeDifficulty.Difficulty1).Mode;

    [TestCase(0, ExpectedResult = 0.5f)]
    [TestCase(0.25f, ExpectedResult = 0.25f)]
    public float SilenceIsNoPreviousVolume(float previous) => new MusicLevelChangedEvent(0.5f, previous).PreviousVolume;

    [Test]
    public void APurchaseKeepsItsItemsWhenTheBuyerClearsTheList()
    {
        List<SecureItemPack> packs = [new()];
        // The event has to hold its own list: packs is emptied afterwards, yet one item must
        // remain.
        var bought = new ItemBoughtEvent(packs);
        packs.Clear();
        Assert.That(bought.Items, Has.Count.EqualTo(1));
    }
}
