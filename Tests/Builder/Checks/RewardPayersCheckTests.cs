/*
 * Runs RewardPayersCheck twice on one raid, first with a reward that is paid and then with a
 * second one that nothing pays.
 */
using Builder;

namespace Tests;

public sealed class RewardPayersCheckTests : PlayerTest
{
    private const int SILVER = 11490;

    [Test]
    public void APromiseThatNoCodeKeepsIsReported()
    {
        var raid = new InvasionConfig { RegularRewards = [new InvasionRegularReward { RegularReward = [new SecureItemPack(SILVER)] }] };
        GeneralData.Current.Invasion.Configs = [raid];
        Assert.That(Run(), Is.Empty, "the server mails what the days bring");

        raid.RewardsForKill = [new InvasionRewardForKill { RewardForKill = [new SecureItemPack(SILVER)] }];
        Assert.That(Run(), Has.Exactly(1).Contains("InvasionConfig.RewardsForKill"));

        // Each run has its own ContentBuild, so lines from the first can't be counted in the
        // second.
        static IReadOnlyList<string> Run()
        {
            var build = new ContentBuild([]);
            new RewardPayersCheck().Run(build);
            return build.Report.lines;
        }
    }
}
