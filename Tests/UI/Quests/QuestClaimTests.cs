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
        if (UI.TopWindow is DailyQuestsWindow daily)
            daily.UpdateData();
        Seconds(2);
        List<(int, int)> promised = Read((Component)Dev.Find(row)!);
        Assert.That(promised, Is.Not.Empty);

        Play($"click {row}.m_claimButton\nwait NonStackableRewardPackWindow");
        Assert.That(promised, Is.SubsetOf(Read(UI.GetWindow<NonStackableRewardPackWindow>())));
    }

    private static List<(int Id, int Count)> Read(Component cards) =>
        [.. cards.All<ItemWidget>().Where(card => card.ItemPack != null).Select(card => (card.ItemPack!.Id, card.ItemPack.Count))];
}
