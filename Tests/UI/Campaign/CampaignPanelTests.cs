/*
 * Tests what surrounds the campaign map: the ways back from it, the progress rewards that open by
 * themselves, the counters of things to fly to and the list of episodes. Win writes victories for
 * the whole first episode and then updates the quests, from which the reward ladders get their
 * state. Some tests travel with Enter, while others set the player's location by hand and push a
 * window on a fresh stack, which spares them the journey.
 */
namespace Tests;

public sealed class CampaignPanelTests : UITest
{
    private static PlayerData Me => PlayerData.Current;
    private static EpisodeData First => EpisodeStorage.Instance.OrderedItems[0]!;

    [SetUp]
    public void BeginPlayer() => PlayerStart.Begin();

    [TestCase("click CampaignPanel.m_homeButton", ExpectedResult = nameof(LobbyWindow))]
    [TestCase("key Escape", ExpectedResult = nameof(AchievementsWindow))]
    public string? TheHouseLeadsToThePortItselfAndTheWayBackToThePageThatWasLeft(string way)
    {
        // The achievements page is left open in the port before the map is entered. The home
        // button must then end at the lobby, while Escape must return to that page.
        Enter(GameState.Lobby);
        Play("run push AchievementsWindow");
        Enter(GameState.Campaign_EpisodeMap);
        Play(way);
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        return WindowStack.Instance!.Peek?.WindowType.Name;
    }

    [Test]
    public void EachLadderOpensTheRewardsByItselfOnce()
    {
        Win(MissionDifficulty.Normal, MissionDifficulty.Hard);
        CampaignProgressQuest set = GeneralData.Current.Quests.CampaignProgressQuestsSets.Find(set => set.CampaignId == First.Id)!;
        List<QuestsChainState> ladders = CampaignPanel.GetCampaignProgressQuestState(set)!.QuestsChainStates;
        // The first ladder counts as announced already, so the window has to open on account of
        // the second. The third has nothing to claim, as Veteran wasn't won, and its flag stays
        // false.
        ladders[0].PlayerNotified = true;
        var stack = WindowStack.Create();

        CampaignPanel.TryShowCampaignProgressRewardsWindow(set);
        Assert.That(stack.IndexFromTop(typeof(CampaignProgressRewardsWindow)), Is.Zero);
        Assert.That(CampaignPanel.GetRewardsAvailableToClaimAmount(set), Is.EqualTo(2));
        Assert.That(ladders.Select(ladder => ladder.PlayerNotified), Is.EqualTo(new[] { true, true, false }));

        stack.Pop();
        // Both rewards are still unclaimed, but their ladders have been announced, so this second
        // call must open nothing.
        CampaignPanel.TryShowCampaignProgressRewardsWindow(set);
        Assert.That(stack.Contains(typeof(CampaignProgressRewardsWindow)), Is.False);
    }

    [Test]
    public void TheRewardsWaitUntilADialogHasBeenRead()
    {
        Win(MissionDifficulty.Normal);
        Me.CurrentLocation = GameState.Campaign_EpisodeMap;
        Me.CurrentLocationParam = 1;
        UI.GetWindow<StoryWindow>().Show();
        var stack = WindowStack.Create();
        stack.Push<CampaignPanel>();
        // Long enough for the rewards to have opened if the story window didn't hold them back.
        // Once it is hidden they must come without another push.
        Seconds(3);
        Assert.That(stack.Contains(typeof(CampaignProgressRewardsWindow)), Is.False);

        UI.HideWindow<StoryWindow>();
        Until(UI.GetWindow<CampaignProgressRewardsWindow>().IsActive);
    }

    /// <summary>The page is filled while the map is being entered.</summary>
    [Test]
    public void TheRewardsAreThereAgainForWhoeverComesBackFromThePort()
    {
        Enter(GameState.Campaign_EpisodeMap);
        WindowStack.Instance!.Push<CampaignProgressRewardsWindow>();
        Settle();
        string[] left = Look();
        // Guards the comparison below, which two empty pages would pass as well.
        Assert.That(left, Has.Length.GreaterThan(3));

        Enter(GameState.Lobby);
        Enter(GameState.Campaign_EpisodeMap);
        Assert.That((OpenWindows, UI.TopWindow!.m_zLayer), Is.EqualTo((nameof(CampaignProgressRewardsWindow), 10)));
        Assert.That(Look(), Is.EqualTo(left));

        static string[] Look() => [.. UI.GetWindow<CampaignProgressRewardsWindow>().All<Label>().Select(label => label.text)];
    }

    /// <summary>
    /// The current count is 0 in each row. For the dreadnought, 7200 seconds until the next one
    /// lead to a different message.
    /// </summary>
    [TestCase(CounterType.Loot, 0, "_Loot")]
    [TestCase(CounterType.Pirate, 0, "_Pirate")]
    [TestCase(CounterType.Dreadnought, 7200, "_Dreadnought_Next")]
    public void ACounterSaysThatThereIsNothingToFlyTo(CounterType type, int seconds, string answer)
    {
        ObjectsCounterWidget counter = ShowCounter(type, seconds);
        counter.TraverseTree();
        // The button's action is called directly, since ShowCounter has taken the widget out of
        // its panel.
        counter.InChildren<UIButton2>()!.OnAction!();
        Until(UI.GetWindow<MessageWindow>().IsActive);
        Assert.That(UI.GetWindow<MessageWindow>().MessageKey, Is.EqualTo(nameof(ObjectsCounterWidget) + answer));
    }

    [Test]
    public void ACountersTimeFollowsAClockThatJumps()
    {
        TimerManager.Init();
        DailyLogicTimer.Init();
        ObjectsCounterWidget counter = ShowCounter(CounterType.Dreadnought, 7200);
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 3600);
        Seconds(4);
        // Of 7200 seconds 3600 remain after the jump, and about four more pass, which gives
        // roughly 00:59:56. The last digit is left open because the exact frame may vary.
        Assert.That(counter.All<UILabel>().Select(label => label.text), Has.One.StartsWith("00:59:5"));
    }

    [Test]
    public void AStepOfALadderIsPaidAndThenShown()
    {
        Win(MissionDifficulty.Normal);
        Me.CurrentLocation = GameState.Campaign_EpisodeMap;
        Me.CurrentLocationParam = 1;
        CampaignProgressQuest set = GeneralData.Current.Quests.CampaignProgressQuestsSets.Find(set => set.CampaignId == First.Id)!;
        // The promise and the gold in hand are noted before the claim. The difference afterwards
        // must equal the promise, so a reward that is paid twice fails too.
        int promised = set.Quests[0].Goals[0].Reward.Find(item => item.Id == CurrencyStorage.Const.GoldId)!.Count;
        int gold = Me.Inventory.GetResource(CurrencyType.Gold);
        WindowStack.Create().Push<CampaignProgressRewardsWindow>();
        Until(UI.GetWindow<CampaignProgressRewardsWindow>().IsActive);
        Play("click CampaignProgressRewardsWindow.m_element[0].m_claimButton");
        Until(UI.GetWindow<NewItemWindow>().IsActive);
        Assert.That(Me.Inventory.GetResource(CurrencyType.Gold) - gold, Is.EqualTo(promised));
        Assert.That(UI.ActiveWindows.MaxBy(window => window.Depth), Is.InstanceOf<NewItemWindow>());
    }

    /// <summary>
    /// With Normal and Hard won, those buttons explain that nothing is left there. Veteran goes on
    /// without a message and is remembered as the last difficulty; the third episode is still
    /// locked.
    /// </summary>
    [TestCase("[0].m_normalButton", "EpisodesWindow_AllNormalMissionsCompleted")]
    [TestCase("[0].m_hardButton", "EpisodesWindow_AllHardMissionsCompleted")]
    [TestCase("[0].m_veteranButton", "")]
    [TestCase("[2].m_openButton", "EpisodesWindow_Locked")]
    public void AnEpisodesButtonGoesOnOrSaysWhyNot(string button, string answer)
    {
        Win(MissionDifficulty.Normal, MissionDifficulty.Hard);
        WindowStack.Create().Push<EpisodesWindow>();
        Until(UI.GetWindow<EpisodesWindow>().IsActive);
        Play($"click EpisodesWindow.m_episodes{button}");
        Assert.That(UI.GetWindow<MessageWindow>().IsActive() ? UI.GetWindow<MessageWindow>().MessageKey : "", Is.EqualTo(answer));
        Assert.That(Me.LastCampaignDiff, Is.EqualTo(answer == "" ? MissionDifficulty.Veteran : MissionDifficulty.Normal));
    }

    private static ObjectsCounterWidget ShowCounter(CounterType type, int secondsTillNext)
    {
        // Inactive widgets are searched too. The counter is then detached from its panel and
        // switched on, so that the panel's state can't keep it hidden.
        ObjectsCounterWidget counter = UI.GetWindow<CampaignPanel>().All<ObjectsCounterWidget>(inactive: true)[0];
        counter.transform.SetParent(null);
        counter.obj.SetActive(true);
        counter.SetContent(new CounterData("", "", CurrentCount: 0, secondsTillNext, type, ""));
        return counter;
    }

    private static void Win(params MissionDifficulty[] difficulties)
    {
        IEnumerable<MissionStats> missions = First.MainMissions.Select(Me.GetMissionStats);
        foreach (MissionStats.MissionStatsData stats in missions.SelectMany(mission => difficulties.Select(mission.GetStats)))
        {
            stats.CompleteTimes = 1;
            stats.Stars = 3;
        }
        // The statistics were changed behind the quests' back, so they must be brought up to date
        // before a ladder is read.
        Me.Quests.UpdateQuests();
    }
}
