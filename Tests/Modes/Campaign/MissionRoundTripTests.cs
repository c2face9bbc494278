/*
 * Drives the campaign through the game's windows: a mission starts, a script command wins, loses
 * or quits its battle, and the way leads on to the lobby, the map or a ship. The tests share the
 * current player's data, the static Campaign state and the text scripts given to Play or Dev.Play.
 * Begin, ReadStory and WaitForLobby hold the waits that several tests need. Screens change over
 * time, so a wait has to stand before the step that relies on the new screen.
 */
namespace Tests;

/// <summary>From the lobby through the fleet's page, the real scene and the result window, and back.</summary>
public sealed class MissionRoundTripTests : UITest
{
    private const MissionDifficulty NORMAL = MissionDifficulty.Normal;

    private static PlayerData Me => PlayerData.Current;
    private static int Stamina => Me.Inventory.GetResource(CurrencyType.Stamina);
    private static int Gold => Me.Inventory.GetResource(CurrencyType.Gold);
    /// <summary>
    /// Looks at the queue of modal tasks and not at the window, so it can be true before the story
    /// is on screen.
    /// </summary>
    private static bool IsStoryDue => Modals.HasTask(task => task is StoryWindowTask);

    [SetUp]
    public void OpenLobby()
    {
        BeginWithEveryShip();

        // A pirate that catches the ship on its way would lay his story over the briefing.
        GeneralData.Current.SpaceEntitiesSpawn.Configs = [];
        Enter(GameState.Lobby);
    }

    [Test]
    public void AFirstVictoryPaysAndTellsItsStoryOnceEvenWithABrokenListener()
    {
        // Throws on whatever event it is given, to show that a failing handler can't stop the
        // victory from being paid.
        static void Throw(GameEventBase e) => throw new InvalidOperationException("a broken quest");
        MissionData mission = Campaign.NextMission!;
        int stamina = Stamina;
        GameEventManager.AddHandler(Throw);
        try
        {
            // The same mission is won twice: the first win brings gold and a story, the second
            // neither, so gold stands at 20 after both.
            foreach (bool isFirst in new[] { true, false })
            {
                Begin(mission);
                Dev.Play("run battle win");
                CampaignVictoryDebriefingWindow window = UI.GetWindow<CampaignVictoryDebriefingWindow>()!;
                Until(() => window.IsActive());
                Assert.That(window.Items.Take(2).Select(pack => pack.Id), Is.EqualTo(new[] { 14727, 11490 }));
                Assert.That(window.Items.Exists(pack => pack.Id == CurrencyStorage.Const.GoldId), Is.EqualTo(isFirst));
                // Trophies are empty while the result window is still open, so the loot must have
                // been granted before the player presses continue.
                Assert.That((Gold, Me.Trophies.IsEmpty(), IsStoryDue), Is.EqualTo((20, true, isFirst)));

                window.OnContinue!();
                // The story stands between the result window and the lobby after the first win, so
                // it has to be read before WaitForLobby can succeed.
                if (isFirst)
                    ReadStory();

                WaitForLobby();
            }
        }
        finally
        {
            // The handler list is static, so a handler left behind would throw in the tests that
            // follow, also when this one fails midway.
            GameEventManager.RemoveHandler(Throw);
        }

        // Two battles at 6 stamina make 12, less the amount that GetRegenStamina names for the
        // level reached, which is credited once.
        Assert.That(stamina - Stamina, Is.EqualTo(2 * 6 - GameParamsStorage.Player.GetRegenStamina(Me.Level)));
        // The exception must turn up in the error log, so it is caught there and not lost.
        Assert.That(TakeLogged(LogKind.Error), Has.Some.Contains("a broken quest"));
    }

    [Test]
    public void TheBriefingIsToldOnceAndLeadsIntoTheBattle()
    {
        foreach (bool isFirst in new[] { true, false })
        {
            Play("click LobbyWindow.m_campaignButton\nwait CampaignPanel 30\ngone TransitionWindow 20");
            Play("run calm\nclick mission:1001");
            // The first visit has to queue the story, while the second must come to the briefing
            // without one.
            Until(() => IsStoryDue == isFirst);
            if (isFirst)
                ReadStory();

            Play("click CampaignBriefingWindow.m_normalButtons.m_battleButton\nwait DeckWindow 30");
            // A ship is picked in the first round alone; the second goes into battle with the deck
            // as the first left it.
            if (isFirst)
                Play("click DeckWindow.m_fleetShips[4]");

            Play("click DeckWindow.m_battleButton");
            Until(() => BattleCore.State == BattleCore.StateType.Run);
            // Quitting leads back to the map, where Escape then leaves for the lobby. The
            // transition must be over before the key is sent.
            Play("run battle quit\nwait CampaignPanel 30\ngone TransitionWindow 20\nsleep 1\nkey Escape");
            WaitForLobby();
        }
    }

    [Test]
    public void BackButtonAndEscapeTogetherLeaveOnlyOnePage()
    {
        // Keeps the briefing's story from opening over the two pages.
        Me.GetMissionStats(Campaign.NextMission!).ShowDialogOnBriefing = false;
        Play("run push FleetWindow\nrun push DeckWindow:Campaign_Mission");
        // The button's release and Escape both ask to close the upper page. If both counted,
        // FleetWindow beneath it would be closed too.
        Play("press DeckWindow.m_closeButton\nrelease\nkey Escape");
        Assert.That(OpenWindows, Does.Contain(nameof(FleetWindow)));
    }

    /// <summary>
    /// Each pair runs in both orders: restart first ends in a battle with an active mission,
    /// continue first in the lobby without one.
    /// </summary>
    [TestCase("m_restartButton", "m_continueButton", GameState.Battle)]
    [TestCase("m_continueButton", "m_restartButton", GameState.Lobby)]
    public void OfTwoHastyClicksOnAResultTheFirstCounts(string first, string second, GameState state)
    {
        Begin(Campaign.NextMission!);
        Play("run battle lose\nwait DefeatDebriefingWindow\nsleep 3");
        foreach (string button in new[] { first, second })
        {
            var target = (Component)Dev.Find($"DefeatDebriefingWindow.{button}")!;
            // Strokes the button's pixel position, with no wait between the two buttons, so the
            // second stroke comes before the first one's transition is over.
            Stroke(UiCamera.ToPixel(target.obj, target.transform.position));
        }

        // Gives a transition time to begin. Without this pause the count of started transitions
        // could still be 0 and the next wait would end too early.
        Seconds(1);
        Until(() => GameStateTransitionTask.Started == 0);
        Assert.That((GameCore.Instance!.GameState, Campaign.ActiveMission != null), Is.EqualTo((state, state == GameState.Battle)));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [Test]
    public void AQuitReturnsWithoutAWindowAndCostsNothing()
    {
        MissionData mission = Campaign.NextMission!;
        int stamina = Stamina;
        // Serialized stats catch a change in any stored field, such as a count of tries, without
        // naming the fields here.
        byte[] stats = Rududa.Serialize(Me.GetMissionStats(mission));

        Begin(mission);
        Dev.Play("run battle quit");
        WaitForLobby();

        Assert.That((Stamina, Campaign.ActiveMission), Is.EqualTo((stamina, (MissionData?)null)));
        Assert.That(Rududa.Serialize(Me.GetMissionStats(mission)), Is.EqualTo(stats));
    }

    [Test]
    public void TheNextEpisodeIsAnnouncedAfterTheBossAndCanBeFought()
    {
        MissionData boss = MissionData.Get(8496)!;
        MissionCommands.Reach(boss, NORMAL);
        Campaign.SetMissionParameters(boss, NORMAL);
        // Completes the boss with one star directly, without a battle. SetMissionParameters must
        // come first, as it names the mission that is completed.
        Campaign.SetMissionComplete(1);
        // Drops the queued stories so that the milestone window gets its turn.
        Modals.RemoveModalTasks<StoryWindowTask>();
        Until(() => UI.GetWindow<MilestoneWindow>().IsActive());
        Play("click MilestoneWindow.m_button");
        Until(() => GameStateTransitionTask.Started == 0 && OpenWindows.Contains(nameof(CampaignPanel)));

        Assert.That((EpisodeMap.Instance!.EpisodeId, Campaign.NextMission!.Id), Is.EqualTo((1002, 2001)));
        // Starting and losing a battle shows that the new episode's first mission can really be
        // played and is not merely announced.
        Begin(Campaign.NextMission);
        Dev.Play("run battle lose");
        Until(() => UI.GetWindow<DefeatDebriefingWindow>().IsActive());
    }

    [Test]
    public void ADefeatLeadsToAShipThatCanGrow()
    {
        Begin(Campaign.NextMission!);
        Dev.Play("run battle lose\nwait DefeatDebriefingWindow.m_shipLevelUpgradeShortcut 30");
        Play("click DefeatDebriefingWindow.m_shipLevelUpgradeShortcut\nwait ShipWindow 30\ngone TransitionWindow");
        // The shortcut must open the ship's page with the modules in level mode, not just the page
        // itself.
        Assert.That(UI.GetWindow<ShipWindow>().Context!.ModuleMode, Is.EqualTo(ModuleWidget.Mode.Level));
    }

    [Test]
    public void ADefeatInALessonLeadsToTheStarMapAlsoWithoutThreeStarsAnywhere()
    {
        // Sets the lesson back to not done, which hides the continue button on the defeat window,
        // so the raid shortcut has to offer the way out.
        Me.Tutorial.Reset(TutorialType.DragAbility2);
        Begin(Campaign.NextMission!);
        Dev.Play("run battle lose\nwait DefeatDebriefingWindow.m_raidShortcut 30");
        Assert.That(((Component)Dev.Find("DefeatDebriefingWindow.m_continueButton")!).live, Is.False);

        Play("click DefeatDebriefingWindow.m_raidShortcut\nwait CampaignPanel 30\ngone TransitionWindow");
        Assert.That(GameCore.Instance!.GameState, Is.EqualTo(GameState.Campaign_EpisodeMap));
    }

    [Test]
    public void TheHudFollowsTheLanguageAndTheVictoryKeepsItsTrophies()
    {
        Begin(Campaign.NextMission!);
        // The language changes while the battle runs, so labels that are already on screen must be
        // written anew.
        Play("""
            run language de
            text BattleHud.AbilityPanel.m_abilities[0].m_name "Ankerwinde" 1
            text BattleHud.m_header.m_waveLabel "Welle 1 von 1" 1
            run battle win
            wait CampaignVictoryDebriefingWindow 30
            """);
        CampaignVictoryDebriefingWindow window = UI.GetWindow<CampaignVictoryDebriefingWindow>();
        // The ids are copied before the language changes again, since the window's list may be
        // filled anew by then. The gold of the first win must still be in it.
        int[] paid = [.. window.Items.Select(pack => pack.Id)];
        Play("run language en");
        Assert.That(window.Items.Select(pack => pack.Id), Is.EqualTo(paid).And.Contains(CurrencyStorage.Const.GoldId));
    }

    [Test]
    public void TodaysWreckOfTheConfigurationCanBeFoughtAndPaysBlueprints()
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out List<ChallengeData> inactive);
        // Orders from 1 to the inactive count plus one mean that exactly one wreck is active: with
        // three inactive ones, 1 to 4.
        Assert.That(active.Concat(inactive).Select(wreck => wreck.Order), Is.EquivalentTo(Enumerable.Range(1, inactive.Count + 1)));
        // Level and deck are set to what the start asks for, so a refusal would point to the
        // configuration.
        Me.Level = active[0].Descriptions[0].RequiredLevel;
        Me.HeroCollection.GetChallengeDeck(active[0].Id).Add(TestData.WINDLASS);

        Assert.That(Me.Challenge.StartChallenge(active[0], ChallengeDifficulty.Difficulty1), Is.True);
        // The reward is there as soon as the challenge starts, so no battle is needed to look for
        // blueprints.
        Assert.That(Me.Challenge.CurrentReward!.Items.Any(pack => pack.ItemData!.IsBlueprint), Is.True);
    }

    private static void Begin(MissionData mission)
    {
        // Starting the mission comes before entering the battle state, and the wait for Run makes
        // sure that script commands meet a running battle.
        Assert.That(Campaign.StartMission(mission, NORMAL), Is.True);
        Enter(GameState.Battle);
        Until(() => BattleCore.State == BattleCore.StateType.Run);
    }

    private static void ReadStory()
    {
        StoryWindow story = UI.GetWindow<StoryWindow>()!;
        Until(() => story.IsActive());
        // A story is read while no battle is running; the battle must be idle before the first
        // page is turned.
        Assert.That((BattleCore.State, story.CanSetContent), Is.EqualTo((BattleCore.StateType.Idle, true)));
        // One click turns one page, however many the story has, and the window then closes by
        // itself after a while.
        while (story.CanSetContent)
            story.DialogOnClick();

        Until(() => !story.IsActive());
    }

    /// <summary>
    /// Asks for three things together, because the lobby window can already be listed while a
    /// transition is still under way.
    /// </summary>
    private static void WaitForLobby() =>
        Until(() => BattleCore.State == BattleCore.StateType.Idle && GameStateTransitionTask.Started == 0
            && OpenWindows.Contains(nameof(LobbyWindow)));
}
