/*
 * Sets up a player with one offer pending and the day's reward already seen, then asks PopupLogic
 * what comes up. Each test makes chosen pop-ups due again by resetting their time stamps, so the
 * set-up has to run first. The outcome is read either from the pending offer, which is null once
 * it has been made, or from the names of the open windows after some played seconds.
 */
namespace Tests;

/// <summary>What a player is shown on arriving: one thing at a time, and the day's reward before any offer.</summary>
public sealed class PopupLogicTests : UITest
{
    private static PlayerData Me => PlayerData.Current;

    [SetUp]
    public void HaveAnOfferWaiting()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Tutorial.SetAllProgressCompleted();
        // A reward opened just now is not due; the tests that want it due put this time back to
        // default.
        Me.DailyRewardGridState.LastOpenedTime = TimeManager.CurrentDateTime;
        IAPStoreOfferSlot slot = GeneralData.Current.IAPStore.OfferSlots.First(offer => offer.OfferType == IAPStoreOfferType.New);
        Me.IAPStore.m_offerToDisplay = Me.IAPStore.GetOfferState(slot.SlotId, true);
        // Comes last, so that whatever the steps above have queued is gone before a test asks for
        // pop-ups.
        Modals.RemoveAllTasks();
    }

    [TestCase(GameState.Lobby, true, false, ExpectedResult = true)]
    [TestCase(GameState.Campaign_EpisodeMap, true, false, ExpectedResult = true)]
    [TestCase(GameState.Hangar, true, false, ExpectedResult = false, TestName = "only the lobby and the map greet")]
    [TestCase(GameState.Lobby, false, false, ExpectedResult = false, TestName = "nobody is sold anything before his first chest")]
    [TestCase(GameState.Lobby, true, true, ExpectedResult = false,
        TestName = "the day's reward comes first, and the offer waits for another time")]
    public bool TheOfferIsMade(GameState state, bool hasOpenedAChest, bool isRewardDue)
    {
        // The set-up has completed all tutorials, so this reopens the first chest alone.
        if (!hasOpenedAChest)
            Me.Tutorial.GetProgress(TutorialType.FirstChest)!.IsCompleted = false;
        if (isRewardDue)
        {
            Me.DailyRewardGridState.LastOpenedTime = default;
            Me.DailyRewardGridState.LastClaimTime = default;
        }

        PopupLogic.ShowForGameState(state);
        return Me.IAPStore.m_offerToDisplay is null;
    }

    [Test]
    public void TheDaysPopUpsNeverLieOverEachOther()
    {
        Me.IAPStore.GetRegularState(SubscriptionSlots.OnSale[0].SlotId, true)!.PurchaseCount = 1;
        Me.DailyRewardGridState.LastOpenedTime = default;
        Me.DailyRewardGridState.LastClaimTime = default;
        Me.Battlepass.NotificationShowedTs = 0;
        PopupLogic.ShowForGameState(GameState.Lobby);

        List<string> seen = [];
        // Every round waits two seconds, notes what is open and closes it with Escape. The limit
        // of nine ends the loop even if the lobby is never reached.
        for (Seconds(2); OpenWindows != nameof(LobbyWindow) && seen.Count < 9; Seconds(2))
        {
            seen.Add(OpenWindows);
            Play("key Escape");
        }

        Assert.That(seen.Take(3), Is.EqualTo(new[]
        {
            nameof(DailyRewardsWindow), $"{nameof(LobbyWindow)} {nameof(BattlepassNotificationWindowTypeA)}", nameof(SubscribeDialogWindow),
        }), string.Join(", ", seen));
    }

    [Test]
    public void AGiftIsShownBeforeTheNewsOfItsDay()
    {
        Me.DailyRewardGridState.LastClaimTime = default;
        InGameActivitiesWindow.Open(resetCategory: true);
        Settle();
        // Reset after the page has settled, so the news falls due while the gift is being claimed
        // and has to wait behind it.
        Me.Battlepass.NotificationShowedTs = 0;

        Play($"click {nameof(InGameActivitiesWindow)}.m_items[0].m_actionButton");
        Seconds(4);
        Assert.That(OpenWindows, Is.EqualTo($"{nameof(LobbyWindow)} {nameof(DailyRewardNotifWindow)}"));

        Play("key Escape");
        Seconds(4);
        Assert.That(OpenWindows, Is.EqualTo($"{nameof(InGameActivitiesWindow)} {nameof(BattlepassNotificationWindowTypeA)}"));
    }

    [Test]
    public void NewsDoesNotCoverThePageThatWasAskedFor()
    {
        Me.Battlepass.NotificationShowedTs = 0;
        // The transition itself opens the mail page, so the due news has to wait until Escape
        // leads back to the lobby.
        GameStateTransitionTask.Start(GameState.Lobby, static () => WindowStack.Create().Push<MailWindow>());
        Seconds(4);
        Assert.That(OpenWindows, Is.EqualTo(nameof(MailWindow)));

        Play("key Escape");
        Seconds(3);
        Assert.That(OpenWindows, Is.EqualTo($"{nameof(LobbyWindow)} {nameof(BattlepassNotificationWindowTypeA)}"));
    }
}
