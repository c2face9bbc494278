/*
 * Plays the lobby from a fresh start with every ship: the quit question, locked modes, level and
 * mode announcements, the way into a mode, a damaged record and the shortcut column. Announcements
 * pass through the queue of Modals, which Waiting reads, while OpenWindows tells what is on
 * screen. SetUp enters the lobby before each test, and tests that need another state leave it
 * themselves. The last test only calculates and asks ShortcutColumn directly.
 */
namespace Tests;

/// <summary>The lobby's locks, what a new level brings, and a lobby of which a part is broken.</summary>
public sealed class LobbyWindowTests : UITest
{
    private const int LEVEL = 12;

    private static PlayerData Me => PlayerData.Current;

    /// <summary>
    /// Evaluated anew on each reading, in the order of the queue, so it shows the windows that wait
    /// at that moment.
    /// </summary>
    private static IEnumerable<string> Waiting => Modals.Tasks.OfType<WindowTask>().Select(task => task.WindowType.Name);

    private static int Locked => UI.GetWindow<LobbyWindow>().All<Label>().Count(label => label.text.Contains("[Symbol_Lock]"));

    [SetUp]
    public void EnterLobby()
    {
        BeginWithEveryShip();
        UIHandlers.Init();
        Enter(GameState.Lobby);
    }

    [Test]
    public void WhoeverPressesTheBackKeyOnAndOnIsAskedOnceWhetherToQuit()
    {
        Seconds(1);
        for (int press = 0; press < 3; press++)
            UI.GetWindow<LobbyWindow>().TriggerInput(Window.InputEvent.ButtonBack, inputDevice: Window.InputDevice.Keyboard);
        Assert.That(Waiting, Is.EqualTo(new[] { nameof(DialogWindow) }));

        // After a refusal the next press must ask again, so the question is held back only while
        // one is pending.
        Play("click DialogWindow.m_buttonCancel\nkey Escape\nwait DialogWindow");
    }

    [Test]
    public void ALockedModeSaysWhichLevelOpensItAndLevelsAreToldOneByOneBeforeTheNewModes()
    {
        int locked = Locked;
        Play("click ArenaSlot");
        Assert.That(OpenWindows, Is.EqualTo("LobbyWindow DialogWindow"));

        Play($"click DialogWindow.m_buttonCancel\nrun level {LEVEL}");
        // Skips the level windows at the head of the queue. What follows must hold a mode window
        // and no further level window, so level, level, mode passes and level, mode, level fails.
        Assert.That(Waiting.SkipWhile(name => name == nameof(LevelUpNotificationWindow)),
            Has.Some.EqualTo(nameof(GameModeUnlockedWindow)).And.None.EqualTo(nameof(LevelUpNotificationWindow)));
        Assert.That(Locked, Is.LessThan(locked));

        // The player rises from level 1 to 12, so eleven windows are expected, from 2 to 12, and
        // closing one brings up the next.
        for (int level = 2; level <= LEVEL; level++)
        {
            Assert.That((OpenWindows, UI.GetWindow<LevelUpNotificationWindow>().Level),
                Is.EqualTo(("LobbyWindow LevelUpNotificationWindow", level)));
            Play("click LevelUpNotificationWindow.m_closeButton");
        }

        Assert.That(OpenWindows, Is.EqualTo("LobbyWindow GameModeUnlockedWindow"));
    }

    /// <summary>It comes up by itself, under a finger that taps on the map.</summary>
    [TestCase("m_closeButton")]
    [TestCase("m_level", TestName = "a tap beside the button")]
    [TestCase("Escape")]
    public void ANewLevelStaysUntilItsNumberHasBeenSeen(string way)
    {
        LevelUpNotificationWindow page = UI.GetWindow<LevelUpNotificationWindow>();
        Dev.Play("run level 2");
        Until(() => page.live);
        // The first press comes 0.8 seconds after the window appears and must be ignored; the
        // second, after Settle, must close it.
        Seconds(0.8f);
        Press();
        Settle();
        Assert.That(page.IsActive(), Is.True);

        Press();
        Until(page.IsIdle);

        void Press()
        {
            // Escape is sent as a key. Other ways are touches at the widget's place on screen, so
            // "m_level" hits the window outside its button.
            if (way == "Escape")
                Dev.Play("key Escape");
            else
                Stroke(UiCamera.ToPixel(page.obj, ((Component)Dev.Find($"{page.name}.{way}")!).transform.position));
        }
    }

    [Test]
    public void TheCrusadesSlotIsNamedAfterTheRaceWhileThatRuns()
    {
        string race = TextStorage.GetText("LobbyWindow_FoolsCrusade_title");
        GameplayEvent day = SampleEvents.Run(EventActivity.FlappyCrusade);
        day.Type = EventType.FlappyCrusade;
        GameplayEvents.OnEventBegin(day);
        Assert.That(IsNamed(), "it begins");

        // Start 0 and a length of one minute put the end far in the past, so the event is really
        // over when its end is announced.
        day.StartUnixTime = 0;
        day.DurationMin = 1;
        GameplayEvents.OnEventEnd(day);
        Assert.That(IsNamed(), Is.False, "it ends");

        bool IsNamed() => UI.GetWindow<LobbyWindow>().All<Label>().Exists(label => label.text.Contains(race));
    }

    [Test]
    public void AModeIsOpenedFromTheHangarAlsoWhereAPageWasLeftOpenInTheLobby()
    {
        Play("run push MailWindow");
        Enter(GameState.Hangar);
        LobbyWindow.SwitchToMode(LobbySlotType.Store);
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        // The whole stack is compared, so the mail page left behind must be gone and the store
        // must lie directly on the lobby.
        Assert.That(WindowStack.Instance!.Stack.Select(page => page.WindowType),
            Is.EqualTo((Type[])[typeof(LobbyWindow), typeof(GeneralStoreWindow)]));
    }

    [TestCase(GameState.Lobby)]
    [TestCase(GameState.Hangar)]
    public void WhoeverAsksForAModeIsLedThereFirstWhateverElseIsToBeTaught(GameState from)
    {
        const int clansLine = 9931;
        Enter(from);
        UIHandlers.AddGameModeUnlockMessage(UIHelper.TGameMode.Clans);
        Me.Level = LEVEL;
        // All three lessons are open again, and the two others are started before the button is
        // pressed. The clans' line must still be told first.
        Array.ForEach([TutorialType.HardMission, TutorialType.ChallengeMode, TutorialType.ClansMode], Me.Tutorial.Reset);
        Me.Tutorial.Start(TutorialType.HardMission);
        Me.Tutorial.Start(TutorialType.ChallengeMode);

        Play("click GameModeUnlockedWindow.m_goButton");

        Until(() => UI.GetWindow<StoryWindow>().live);
        Assert.That(UI.GetWindow<StoryWindow>().Line?.DialogId, Is.EqualTo(clansLine));
    }

    [Test]
    public void LevelsGainedInABattleWaitForItsEnd()
    {
        Assert.That(Campaign.StartMission(Campaign.NextMission!, MissionDifficulty.Normal), Is.True);
        Enter(GameState.Battle);
        // The level is gained inside the battle, so its window must stay away until the lobby is
        // entered again.
        Play("run level 2");
        Assert.That(OpenWindows, Does.Not.Contain(nameof(LevelUpNotificationWindow)));

        Enter(GameState.Lobby);
        Assert.That(OpenWindows, Does.Contain(nameof(LevelUpNotificationWindow)));
    }

    [Test]
    public void ABrokenPartOfTheRecordLeavesTheCampaignOpen()
    {
        Me.Containers.List = null!;
        // The lobby is left and entered again so that it meets the missing list. The logged
        // exception proves that the damage was felt.
        Enter(GameState.Hangar);
        Enter(GameState.Lobby);
        Assert.That(TakeLogged(LogKind.Exception), Is.Not.Empty);

        Play("click LobbyWindow.m_campaignButton\nwait CampaignPanel 30");
        TakeLogged(LogKind.Exception);
    }

    // Seven shortcuts, of which the second is hidden and the last wants attention.
    [TestCase(0, ExpectedResult = "0 - 1 2 - - - down")]
    [TestCase(1, ExpectedResult = "- - 0 1 2 - - down")]
    [TestCase(3, ExpectedResult = "- - - 0 1 2 - down")]
    [TestCase(9, ExpectedResult = "- - - 0 1 2 - down")]
    public string TheColumnShowsThreeShortcuts(int offset)
    {
        // In the expected text each position is a shortcut and the figure its place in the column.
        // Offset 0 shows the shortcuts 0, 2 and 3, passing over the hidden 1. Offset 9 gives the
        // same as 3, so a too large offset is held at a limit. "down" appears each time because
        // the last shortcut, which wants attention, is not among the three shown.
        var column = ShortcutColumn.Arrange(
            [true, false, true, true, true, true, true], [false, false, false, false, false, false, true], offset);
        string places = string.Join(' ', column.Places.Select(place => place is { } shown ? $"{shown}" : "-"));
        return $"{places}{(column.WantsUp ? " up" : "")}{(column.WantsDown ? " down" : "")}";
    }
}
