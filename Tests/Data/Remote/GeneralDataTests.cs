/*
 * Checks that a GeneralData with gaps becomes usable, either through NullCheck after sections were
 * null or through defaults when the serialized bytes never held them.
 */
namespace Tests;

public sealed class GeneralDataTests : DataTest
{
    [Test]
    public void WhatTheSourcesLeaveOutIsCompleted()
    {
        // The initializers are overridden with null to imitate sources that lack these sections;
        // NullCheck must then build one progress set for each of the two test campaigns.
        var data = new GeneralData { Quests = null!, Crusade = null!, LeaderboardsCategories = null!, ContainersData = null! };
        data.NullCheck();

        Assert.That(data.Quests.CampaignProgressQuestsSets.Select(set => set.CampaignId),
            Is.EquivalentTo(new[] { TestData.EPISODE_1, TestData.EPISODE_2 }));
        Assert.That(data.LeaderboardsCategories, Is.Not.Empty);
        Assert.That(data.ContainersData.SilverContainers, Is.Not.Empty);
    }

    [Test]
    public void AnAbsentSectionReadsAsItsDefaults()
    {
        byte[] older = Rududa.Serialize(new Older { Revision = 7 });
        GeneralData read = Rududa.Deserialize<GeneralData>(older)!;
        Assert.That((read.Revision, read.MainStore.RefreshTimer, read.SpaceAdventureConfigs.Count), Is.EqualTo((7, 60, 0)));
    }

    private sealed class Older
    {
        /// <summary>
        /// Rududa matches members by number, so 1000 has to be the number of GeneralData's
        /// Revision. The class's name doesn't matter.
        /// </summary>
        [Member(1000)] public int Revision { get; set; }
    }
}
