/*
 * Checks that list helpers turn item packs into separate, independent rewards and into analytics
 * data, and that Shuffle can produce all orders.
 */
namespace Tests;

public sealed class ExtensionTests
{
    [Test]
    public void WindowRewardsAreCopiesAndDoNotStack()
    {
        List<SecureItemPack> packs = [new() { Id = 1001, Count = 5 }, new() { Id = 1001, Count = 1 }];
        List<IRewardWithMultiplier> rewards = packs.ToNonStackableWindowRewards();
        // Changed after the conversion: the reward keeps its copied 5, while the analytics data,
        // built later, shows 9.
        packs[0].Count = 9;

        Assert.That(rewards.Select(reward => (reward.RewardItem.Count, reward.MultiplierToDisplay)), Is.EqualTo(new[] { (5, 1), (1, 1) }));
        Assert.That(packs.ToAnalyticsReadyObject()[0], Is.EqualTo(new Dictionary<string, object> { ["id"] = 1001, ["amount"] = 9 }));
    }

    [Test]
    public void ShufflingReachesEveryOrder()
    {
        var orders = new HashSet<string>();
        // With 6 equally likely orders, the chance that 300 shuffles miss one is about 1e-23.
        for (int i = 0; i < 300; i++)
        {
            List<int> list = [1, 2, 3];
            list.Shuffle();
            orders.Add(string.Concat(list));
        }

        Assert.That(orders, Is.EquivalentTo("123 132 213 231 312 321".Split(' ')));
    }
}
