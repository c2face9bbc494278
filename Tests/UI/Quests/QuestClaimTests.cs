/*
 * Completes quests directly in the player's record, claims one through its button, and compares
 * the reward window with what the row promised or the quest holds. Packs are compared as pairs of
 * id and count, which one helper reads from the item widgets.
 */
namespace Tests;

public sealed class QuestClaimTests : UITest
{
    [TestCase("QuestsWindow:Newcomer", "QuestsWindow.m_newPlayerCards[0]")]
    [TestCase("QuestsWindow:Sprint", "QuestsWindow.m_questList.currentActiveNodes[0]")]
    [TestCase("AchievementsWindow", "AchievementsWindow.m_questList.currentActiveNodes[0]")]
    [TestCase("DailyQuestsWindow", "DailyQuestsWindow.m_questItems[0]")]
    public void WhatARowHasPromisedIsShownWhenItHasBeenClaimed(string page, string row)
    {
        PlayerStart.Begin();
        WindowGallery.Open(page);
        Settle();
        PlayerData.Current.Quests.Quests.ForEach(quest => quest.State = QuestStates.State.Completed);
        foreach (ExtendedQuestState quest in PlayerData.Current.Quests.ExtendedQuests.SelectMany(list => list.Quests))
            quest.State = QuestStates.State.Completed;
        // The states were changed behind the daily window's back, so it is told to read them
        // again.
        if (UI.TopWindow is DailyQuestsWindow daily)
            daily.UpdateData();
        Seconds(2);
        List<(int, int)> promised = Read((Component)Dev.Find(row)!);
        // An empty list is a subset of anything, and the last check would then prove nothing.
        Assert.That(promised, Is.Not.Empty);

        Play($"click {row}.m_claimButton\nwait NonStackableRewardPackWindow");
        // The window may show more than the row did, but each promised pair has to be there with
        // its exact count.
        Assert.That(promised, Is.SubsetOf(Read(UI.GetWindow<NonStackableRewardPackWindow>())));
    }

    [Test]
    public void TheMainQuestShowsTheExperienceToo()
    {
        PlayerStart.Begin();
        PlayerData.Current.Tutorial.CompleteEverything();
        WindowGallery.Open("CampaignPanel");
        Settle();
        Quest quest = CampaingMainQuestWidget.GetCurrentMainQuest(out _, out ExtendedQuestState? state)!;
        state!.State = QuestStates.State.Completed;
        Play("click CampaignPanel.m_mainQuestWidget.m_button\nwait NonStackableRewardPackWindow");
        // Equality also fixes the order: the experience comes first, then the quest's own rewards.
        List<SecureItemPack> paid = [new(CurrencyStorage.Const.TeamExpId_Tooltip, quest.RewardExp), .. quest.Reward];
        Assert.That(Read(UI.GetWindow<NonStackableRewardPackWindow>()), Is.EqualTo(paid.Select(pack => (pack.Id, pack.Count))));
    }

    private static List<(int Id, int Count)> Read(Component cards) =>
        [.. cards.All<ItemWidget>().Where(card => card.ItemPack != null).Select(card => (card.ItemPack!.Id, card.ItemPack.Count))];
}
