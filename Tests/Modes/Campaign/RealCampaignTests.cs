/*
 * Checks promises about the whole campaign on the loaded game content instead of test data. One
 * test wins everything up to the last boss on Veteran, then the boss on each difficulty, and looks
 * at the quests and the title item. The other compares the average power of the enemies in each
 * mission between neighbouring difficulties. Both load the content first, since the storages they
 * read are filled by it.
 */
namespace Tests;

/// <summary>What the campaign promises for its end, on the game's own content.</summary>
[Category("Content")]
public sealed class RealCampaignTests : EngineTest
{
    private const int LAST_BOSS = 8020, LAMPLIGHTER = 71004;

    private static PlayerData Me => PlayerData.Current;

    [Test]
    public void WhoeverWinsItAllHasDoneItsQuestsAndBearsItsTitle()
    {
        GameContent.Load();
        PlayerStart.Begin();
        Me.Level = 100;
        Me.Quests.UpdateQuests();
        MissionData boss = MissionData.Get(LAST_BOSS)!;
        GameCore.WinUpTo(boss, MissionDifficulty.Veteran);

        foreach (MissionDifficulty difficulty in MissionData.Difficulties)
        {
            // Refilled before each win so that stamina can't be what stops one of them.
            Me.Inventory.SetResource(CurrencyType.Stamina, 100);
            Assert.That(Campaign.SetMissionParameters(boss, difficulty) && Campaign.SetMissionComplete(MissionStats.s_maxStars), Is.True);
            Me.Trophies.AddAllItemsToInventory();
            // The title comes with the first win and must stay at one through the other two
            // difficulties.
            Assert.That(Me.Inventory.GetCount(LAMPLIGHTER), Is.EqualTo(1));
        }

        Me.Quests.UpdateQuests();
        QuestsData quests = GeneralData.Current.Quests;
        // Gathers quests about completed missions that are not yet done. The query runs when the
        // assertion reads it, after the update above, and its ids then name the offenders.
        IEnumerable<Quest> open = quests.ExtendedQuests.SelectMany(list => list.QuestList
            .Where(quest => quest.Condition is CompleteMissionCondition)
            .Where(quest => Me.Quests.GetExtendedQuestState(list.Type, quest.Id)!.State != QuestStates.State.Completed));
        Assert.That(open.Select(quest => quest.Id), Is.Empty);
        Assert.That(quests.CampaignProgressQuestsSets.Select(set => set.CampaignId), Is.EqualTo(EpisodeStorage.Instance.OrderedIds));
        foreach (CampaignProgressQuest set in quests.CampaignProgressQuestsSets)
        {
            IEnumerable<long> counts = Me.Quests.GetCampaignProgressQuestState(set)!.QuestsChainStates.Select(chain => (long)chain.Count);
            // The last goal is a chain's highest, so reaching it means the chain is done. Zip ends
            // at the shorter list, so three results also prove that neither list has fewer than
            // three chains.
            Assert.That(counts.Zip(set.Quests, (count, chain) => count >= chain.Goals[^1].Count), Is.EqualTo(new[] { true, true, true }),
                $"{set.CampaignId}");
        }
    }

    /// <summary>A module can't rise above its ship's level, so growth that was only given to modules would be lost.</summary>
    [Test]
    public void EachDifficultyBringsStrongerEnemies()
    {
        GameContent.Load();
        foreach (MissionData mission in MissionStorage.Instance.Items)
        {
            float[] powers =
                [.. MissionData.Difficulties.Select(difficulty => ArmyInfo.GetAveragePower(mission.GetDescription(difficulty).Armies))];
            // The next difficulty must be more than 3 percent stronger: from 1000 on Normal, Hard
            // has to exceed 1030.
            Assert.That(powers[1], Is.GreaterThan(1.03f * powers[0]), $"{mission.Id} on Hard");
            Assert.That(powers[2], Is.GreaterThan(1.03f * powers[1]), $"{mission.Id} on Veteran");
        }
    }
}
