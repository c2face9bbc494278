/*
 * Gives missions blueprint and chest drops in memory, then runs CampaignDropsCheck and expects
 * exactly two report lines, one for 1002 and one for 1001.
 */
using Builder;

namespace Tests;

public sealed class CampaignDropsCheckTests : ModeTest
{
    [Test]
    public void HardWithoutBlueprintsAndAClosedFirstWinBundleAreReported()
    {
        // Mission 1002 is left out, so its Hard trophies are the ones to be reported for lacking a
        // blueprint.
        foreach (MissionData mission in MissionStorage.Instance.Items.Where(mission => mission.Id != 1002))
            mission.GetDescription(HARD).Reward.TrophyItems = Bundle(ItemDropType.Weight, TestItems.Drop(BLUEPRINT));
        First.GetDescription(NORMAL).Reward.FirstTimeNotRadarTrophies.Items.Add(TestItems.Drop(TestItems.CHEST));
        var build = new ContentBuild();

        new CampaignDropsCheck().Run(build);

        Assert.That(build.Report.lines, Has.Count.EqualTo(2));
        Assert.That(string.Join('\n', build.Report.lines), Does.Contain("1002, Hard: the trophies").And.Contain("1001, Normal: a bundle"));
    }
}
