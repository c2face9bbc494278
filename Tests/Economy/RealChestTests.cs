/*
 * Opens 10,000 chests of the real game content at each position and compares how often each item
 * drops with its declared rate.
 */
namespace Tests;

[Category("Content")]
public sealed class RealChestTests : EngineTest
{
    [TestCase(ContainerPosition.Left)]
    [TestCase(ContainerPosition.Right)]
    public void ChestsDropWhatTheirRatesSay(ContainerPosition position)
    {
        const int OPENINGS = 10_000;
        GameContent.Load();
        PlayerStart.Begin();
        // A fixed seed makes the outcome repeatable; the last line lifts it again for later tests.
        SeededRandom.SeedAll(1);
        Dictionary<int, float> rates = Containers.Instance.GetItemsWithDropRate(position);

        Assert.That(Containers.Instance.OpenContainer(position, OPENINGS, out List<SecureItemPack> items, []));

        Assert.That((items.Count, rates.Values.Sum()), Is.EqualTo((OPENINGS, 1f)).Within(0.001f));
        // The tolerance of 0.02 allows 200 drops either way.
        foreach ((int itemId, float rate) in rates)
            Assert.That(items.Count(item => item.Id == itemId) / (float)OPENINGS, Is.EqualTo(rate).Within(0.02f), $"{itemId}");
        SeededRandom.SeedAll(null);
    }
}
