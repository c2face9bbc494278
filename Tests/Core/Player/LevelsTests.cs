/*
 * Checks that one large gain of experience passes through every level on its way, for the player's
 * level and the VIP level alike.
 */
namespace Tests;

public sealed class LevelsTests : PlayerTest
{
    [Test]
    public void EachLevelOfOneGainPaysItsFuelAndIsAnnounced()
    {
        // Three levels cost 100, 200 and 300, which leads from 1 to 4 and leaves 5.
        Me.AddExperience(100 + 200 + 300 + 5);

        Assert.That((Me.Level, Me.Experience, Inventory.GetResource(CurrencyType.Stamina), Windlass.MaxLevel), Is.EqualTo((4, 5, 60, 4)));
        Assert.That(Events.OfType<PlayerLevelReachedEvent>().Select(reached => reached.Level), Is.EqualTo(new[] { 2, 3, 4 }));
    }

    /// <summary>
    /// The largest int must stop at level 15 without overflowing.
    /// </summary>
    [TestCase(99, 0)]
    [TestCase(300, 2)]
    [TestCase(int.MaxValue, 15)]
    public void TheVIPPredictionComesTrue(int gain, int level)
    {
        Assert.That(Me.GetVIPLevelPrediction(gain), Is.EqualTo(level));

        Me.AddVIPExperience(gain);

        Assert.That((Me.VIPLevel, Events.OfType<VIPLevelReachedEvent>().Count(), Me.IsMaxVIPExperience),
            Is.EqualTo((level, level, level == 15)));
    }
}
