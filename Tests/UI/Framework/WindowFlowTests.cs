/*
 * Drives the window stack, the modal queue and the game state transitions together and judges them
 * by which windows are open once things settle. Steps are given as direct calls or as short
 * scripts to Dev.Play and Play, then frames are run by Settle, Until, Seconds or Frames before the
 * result is read. NotingWindow and OtherWindow serve as plain pages, made anew before a test.
 * Where a test looks at a moment inside an animation or a transition, it must stop there with
 * Until, Seconds or Frames, since Settle would run past it.
 */
namespace Tests;

/// <summary>The stack, the modal queue and the changes of state, together.</summary>
public sealed class WindowFlowTests : UITest
{
    /// <summary>
    /// Read from Instance at every use, so it follows whichever stack was created last. A test must
    /// have a stack, from WindowStack.Create or from entering a state, before it touches this.
    /// </summary>
    private static WindowStack Stack => WindowStack.Instance!;

    [SetUp]
    public void MakePages()
    {
        PlayerStart.Begin();
        Make<NotingWindow>(attributes: "m_zLayer='10'");
        Make<OtherWindow>(attributes: "m_zLayer='10'");
    }

    /// <summary>
    /// A case is a small script: "a" and "b" push a page, "." lets everything settle, and steps
    /// without a "." between them fall into the same moment. So "a . b pop" pops the second page
    /// while it is still coming, and "a b a . pop2" takes two of three entries away and leaves the
    /// first.
    /// </summary>
    [TestCase("a", "NotingWindow")]
    [TestCase("a b", "OtherWindow")]
    [TestCase("a . b . pop", "NotingWindow")]
    [TestCase("a . b pop", "NotingWindow")]
    [TestCase("a . pop", "")]
    [TestCase("a . pop . b", "OtherWindow")]
    [TestCase("a b a . pop2", "NotingWindow")]
    [TestCase("a . hide", "NotingWindow", TestName = "a page hidden without a pop comes back")]
    [TestCase("a . pop2", "", 1, TestName = "popping too many pops what there is")]
    public void TheTopPageShows(string steps, string shown, int errors = 0)
    {
        WindowStack.Create();
        foreach (string step in steps.Split(' '))
        {
            // The number of pages to pop is read from the length of the word: "pop" gives 3 - 2 =
            // 1 and "pop2" gives 4 - 2 = 2. A word not listed, such as ".", settles.
            Action act = step switch
            {
                "a" => () => Stack.Push<NotingWindow>(),
                "b" => () => Stack.Push<OtherWindow>(),
                "pop" or "pop2" => () => Stack.Pop(step.Length - 2),
                "hide" => UI.GetWindow<NotingWindow>().Hide,
                _ => Settle,
            };
            act();
        }

        Settle();
        Assert.That((OpenWindows, TakeLogged(LogKind.Error).Count), Is.EqualTo((shown, errors)));
        Assert.That(Stack.IsTurning, Is.False, "or the map would hear no tap");
    }

    [Test]
    public void AClickBesideAPopUpThatIsStillComingDoesNotCloseIt()
    {
        GenericEventNotificationWindow popUp = UI.GetWindow<GenericEventNotificationWindow>();
        popUp.Show();
        // Stops inside the opening animation, the only time at which the first click must be
        // ignored. After Settle the same click closes the window.
        Until(() => popUp.CWindowState == Window.WindowState.ShowAnimation);
        ClickBeside();
        Settle();
        Assert.That(popUp.IsActive());

        ClickBeside();
        Settle();
        Assert.That(popUp.IsActive(), Is.False);

        // Calls the handler of the background directly, so no pointer position or camera takes
        // part.
        void ClickBeside() => popUp.GetEventListener(popUp.BackgroundCollider!).onClick!(popUp.BackgroundCollider!);
    }

    /// <summary>
    /// Behind the button that buys from a shop's shelf may lie a locked place on it, which is paid for without a question.
    /// </summary>
    [Test]
    public void ADoubleClickAnswersOnlyTheWindowOnWhichItBegan([Values] bool asksAgain)
    {
        // The counters tell which window heard a click: asked belongs to the pop-up in front,
        // bought to the page behind it.
        int bought = 0, asked = 0;
        Window page = Make<NotingWindow>("<button name='behind' text='Unlock'/>", "m_zLayer='10'");
        Window popUp = Make<OtherWindow>("<button name='front' text='Buy'/>", "m_zLayer='40'");
        The<UIButton2>("behind").OnAction = () => bought++;
        The<UIButton2>("front").OnAction = () =>
        {
            asked++;
            popUp.Hide();
        };
        page.Show();
        popUp.Show();
        Settle();

        // The first click hides the pop-up. The second comes 0.25 + 0.15 = 0.4 seconds later, when
        // either the page lies bare or the pop-up has been shown again, and in both cases it must
        // count for nothing. The third is a click of its own and reaches whatever is in front by
        // then.
        Click();
        Seconds(0.25f);
        Assert.That(popUp.IsIdle());
        if (asksAgain)
            popUp.Show();
        Seconds(0.15f);
        Click();
        Settle();
        Assert.That((asked, bought), Is.EqualTo((1, 0)));

        Click();
        Settle();
        Assert.That((asked, bought), Is.EqualTo(asksAgain ? (2, 0) : (1, 1)));

        // Aims at the place of the front button even while its window is hidden, so that the
        // stroke then falls on the button behind.
        static void Click() => Stroke(UiCamera.ToPixel(The<UIButton2>("front").obj, The<UIButton2>("front").transform.position));
    }

    [Test]
    public void APageComesFromTheRightAndReturnsFromTheLeft()
    {
        PlayerStart.Begin();
        Window page = UI.GetWindow<DeckWindow>();
        // The side is the sign of the page's x while it moves in: 1 on a push, -1 when it returns
        // because the Gallery above it was popped.
        foreach ((string script, int side) in new[] { ("run push DeckWindow", 1), ("run push Gallery\nwait Gallery\nrun pop", -1) })
        {
            Dev.Play(script);
            Until(() => page.CWindowState == Window.WindowState.ShowAnimation);
            Frames(2);
            Assert.That((MathF.Sign(page.transform.Find("page")!.localPosition.x), page.IsActive()), Is.EqualTo((side, false)));
            Settle();
            Assert.That((page.transform.Find("page")!.localPosition.x, page.IsActive()), Is.EqualTo((0, true)));
        }
    }

    [Test]
    public void APageThatPushesWhileItIsFilledGivesWayAndIsFilledAgainOnItsReturn()
    {
        int fills = 0;
        UI.GetWindow<NotingWindow>().WhenShown = () =>
        {
            // Pushes on the first fill only. Without the condition the page would push again on
            // its return and could not be reached by going back.
            if (fills == 1)
                Stack.Push<OtherWindow>();
        };
        WindowStack.Create().Push<NotingWindow>(_ => fills++);
        Settle();
        Assert.That((OpenWindows, Stack.GetPrevWindowType()), Is.EqualTo(("OtherWindow", typeof(NotingWindow))));

        Play("key Escape");
        Assert.That((OpenWindows, fills, Stack.LastPopWindowType), Is.EqualTo(("NotingWindow", 2, typeof(OtherWindow))));
    }

    [Test]
    public void APageWithoutAWindowIsDroppedInsteadOfTriedForEver()
    {
        WindowStack.Create().Push<NotingWindow>();
        // No test makes this window, so its lookup fails. Exactly one logged exception shows that
        // the entry was dropped, as another try would log another.
        Stack.Push<UnmadeWindow>();
        Settle();
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1).And.All.Contain("Window UnmadeWindow is null!"));
        Assert.That(OpenWindows, Is.EqualTo("NotingWindow"));
    }

    [Test]
    public void ABattleIsUncoveredWhenItRunsAndPagesAndPopUpsWaitForItsEnd()
    {
        Enter(GameState.Lobby);
        Stack.Push<NotingWindow>();
        Dev.Play("run push BriefingWindow");
        Dev.Play("run modal MessageWindow\nrun modal DialogWindow except-battle");
        Assert.That(Campaign.StartMission(Campaign.NextMission!, MissionDifficulty.Normal), Is.True);
        TaskBase transition = GameStateTransitionTask.Start(GameState.Battle);
        Until(() => transition.HasFinished);
        // Looked at before Settle, which would let the battle run on and so hide that the screen
        // was uncovered too early.
        Assert.That(BattleCore.ArenaMain!.StartTransitionState, Is.GreaterThanOrEqualTo(ArenaMain.StartState.ReadyToStart));
        Settle();
        Assert.That(OpenWindows, Does.Not.Contain("Dialog").And.Not.Contain("Noting"));

        Enter(GameState.Context_PreviousState);
        // The stack lists its lowest page first. The briefing is gone from it, while the dialog,
        // barred from battle by except-battle, kept waiting in the queue and opens now.
        Assert.That(Stack.Stack.Select(task => task.WindowType), Is.EqualTo((Type[])[typeof(LobbyWindow), typeof(NotingWindow)]));
        Assert.That(OpenWindows, Is.EqualTo("NotingWindow DialogWindow"));
    }

    [Test]
    public void InAPauseATransitionEndsAndThePageIsThereAgainAfterwards()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Stack.Push<NotingWindow>();
        Stack.Push<BriefingWindow>(page => page.CurrentContext = BriefingWindow.Context.CreateMission(Campaign.NextMission!));
        Settle();
        Dev.Play("run pause on");
        Enter(GameState.SpaceAdventure01);
        Assert.That(OpenWindows, Is.EqualTo(nameof(RacingGamePanel)));

        Enter(GameState.Context_PreviousState);
        Assert.That(Stack.Stack.Select(task => task.WindowType), Is.EqualTo((Type[])[typeof(LobbyWindow), typeof(NotingWindow)]));
        Assert.That((OpenWindows, GameStateTransitionTask.Started, LoadScreen.Instance.obj.active), Is.EqualTo(("NotingWindow", 0, false)));
    }

    [Test]
    public void TheScreenIsCoveredBeforeTheStateChangesAndAStoppedTransitionUncoversIt()
    {
        Enter(GameState.Hangar);
        TaskBase transition = GameStateTransitionTask.Start(GameState.Factory);
        // Long enough for the cover to be opaque, yet before the state changes. The Hide that
        // follows comes from outside the transition and must not uncover the screen.
        Seconds(0.35f);
        LoadScreen.Instance.Hide();
        Frames();
        Assert.That((GameCore.Instance!.GameState, LoadScreen.Instance.Get<Panel>()!.alpha), Is.EqualTo((GameState.Hangar, 1f)));
        Assert.That(UILocationMonitor.CurrentLocation, Is.EqualTo(UILocation.Transition));

        transition.Stop();
        Settle();
        Assert.That((GameStateTransitionTask.Started, OpenWindows, LoadScreen.Instance.obj.active),
            Is.EqualTo((0, nameof(FleetWindow), false)));
    }

    [Test]
    public void AnOpenPageIsFilledAgainInANewLanguage()
    {
        PlayerStart.Begin();
        Play("run push DefeatDebriefingWindow");
        // Must be fetched before the switch, because the same key answers in the new language
        // afterwards.
        string english = TextStorage.GetText("DebriefingDefeatWindow_title");
        Play("run language de");
        Assert.That(UI.GetWindow<DefeatDebriefingWindow>().All<Label>().Select(label => label.text),
            Does.Contain(TextStorage.GetText("DebriefingDefeatWindow_title")).And.Not.Contain(english));
    }

    [Test]
    public void PopUpsComeOneAtATime()
    {
        Dev.Play("run modal MessageWindow DialogWindow MessageWindow");
        List<string> seen = [];
        // Next is sent to the top window in every frame, and a change of the open windows is noted
        // once. Two pop-ups open together would appear as one joined entry and fail the
        // comparison; the empty entries between them are filtered out. The limit of 600 frames
        // ends the loop if the queue never empties.
        for (int frame = 0; Modals.AnyTask() && frame < 600; frame++)
        {
            UI.TopWindow?.TriggerInput(Window.InputEvent.Next);
            Frames();
            if (seen.LastOrDefault() != OpenWindows)
                seen.Add(OpenWindows);
        }

        Assert.That(seen.Where(open => open.Length > 0), Is.EqualTo((string[])["MessageWindow", "DialogWindow", "MessageWindow"]));
    }

    [Test]
    public void APopUpWhoseTurnComesInTheWrongStateWaitsAndKeepsItsPlace()
    {
        Enter(GameState.Hangar);
        // Holds the head of the queue until it is fired, so that the turn of both pop-ups comes in
        // the Factory, where their predicates refuse.
        var ahead = new TriggerTask();
        Modals.AddModalTask(ahead);
        Modals.AddModalTask<MessageWindow>(predicate: state => state != GameState.Factory);
        Modals.AddModalTask<DialogWindow>(predicate: state => state != GameState.Factory);
        Enter(GameState.Factory);
        ahead.Fire();
        Settle();
        Assert.That(OpenWindows, Is.EqualTo(nameof(ShipsFactoryWindow)));

        Enter(GameState.Hangar);
        Assert.That(OpenWindows, Is.EqualTo("FleetWindow MessageWindow"));
        Play("key Escape");
        Assert.That(OpenWindows, Is.EqualTo("FleetWindow DialogWindow"));
    }

    [Test]
    public void EachPurchaseGetsOnePopUpAndSystemMessagesShareOne()
    {
        List<MailDataBase> mail = PlayerData.Current.Mail;
        mail.AddRange(((bool[])[true, false, true])
            .Select((isSystem, id) => new PurchaseNotificationMessage { Id = $"{id}", IsSystemMessage = isSystem }));
        // Run twice to show that a message already queued gets no second pop-up. Messages 0 and 2
        // share one MessageWindow and leave the mail, while purchase 1 has its own window and
        // stays in the mail.
        Modals.ProcessMailPopups();
        Modals.ProcessMailPopups();
        Assert.That(Modals.Tasks.Cast<WindowTask>().Select(task => task.WindowType.Name),
            Is.EquivalentTo((string[])["MessageWindow", "PurchaseNotificationWindow"]));
        Assert.That(mail.Select(message => message.Id), Is.EqualTo((string[])["1"]));
    }

    private sealed class UnmadeWindow : Window;
}
