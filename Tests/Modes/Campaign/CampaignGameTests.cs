/*
 * Plays the campaign as a player does, through its windows and against the test server. The first
 * test takes a mission from the lobby to its victory window and checks that the payment survives a
 * restart; the second buys an episode and waits for its announcement.
 */
namespace Tests;

public sealed class CampaignGameTests : GameTest
{
    /// <summary>
    /// Experience, silver and stamina in one value, so that a single comparison covers all three.
    /// </summary>
    private static (int, int, int) Purse =>
        (Me.Experience, Inventory.GetResource(CurrencyType.Silver), Inventory.GetResource(CurrencyType.Stamina));

    [Test]
    public void WhatAMissionPaysOutlivesARestart()
    {
        (int experience, int silver, int stamina) = Purse;
        Play("""
            click LobbyWindow.m_campaignButton
            wait CampaignPanel 30
            gone TransitionWindow 20
            run calm
            sleep 1
            click mission:1001
            wait StoryWindow 30
            sleep 1
            click StoryWindow
            click StoryWindow
            click StoryWindow
            click CampaignBriefingWindow.m_normalButtons.m_battleButton
            click DeckWindow.m_battleButton
            wait BattleHud 30
            run battle win
            wait CampaignVictoryDebriefingWindow 30
            """);
        (int, int, int) paid = Purse;
        Assert.That(paid.Item1 > experience && paid.Item2 > silver && paid.Item3 < stamina, $"{paid}");

        Restart(secondsLater: 60);

        // A minute has passed for server and client, and it must not change the stamina either.
        // The question below shows that both clocks have moved together.
        Assert.That(Purse, Is.EqualTo(paid));
        Assert.That(Ask<int>(InfoServiceProxy.RemoteInstance.GetServerTime).Result,
            Is.EqualTo(TimeManager.CurrentTimeGMT0).Within(PATIENCE));
    }

    [Test]
    public void ABoughtEpisodeTellsWhatItHasOpened()
    {
        // The first progress item stands for the second episode, hence the index 1 below.
        Inventory.Add(new ItemPack(CampaignProgressStorage.Instance.Items.First().Id));
        Play("wait MilestoneWindow 30");
        Assert.That(Me.IsEpisodeUnlocked(EpisodeStorage.Instance.OrderedItems.ElementAt(1), MissionDifficulty.Normal));
    }
}
