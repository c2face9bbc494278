/*
 * Follows single windows from opening to closing: the order of their hooks, fading and animation,
 * the back key, layers and cameras, colour, particles, events and tags. Windows are made from
 * small pieces of markup by Make or Show, driven by calls or by Play, and read after a chosen
 * number of frames or after Settle. NotingWindow records its hooks in Notes and lets a test put
 * code into WhenShown; the small classes at the end supply an event, a tagged widget and a tagged
 * list.
 */
namespace Tests;

/// <summary>One window's life, and its place among the others.</summary>
public sealed class WindowTests : UITest
{
    /// <summary>
    /// A note is the hook's name and the state the window was in when it ran. The init note comes
    /// only with the first show, so a window opened again adds just the show and shown notes.
    /// </summary>
    private const string SHOWN = "init:PreInit show:PreInit shown:Active", HIDDEN = "hide:PreShutdown hidden:ShutdownComplete";

    /// <summary>
    /// A step ending in "!" skips the animation, and "wait" settles. In "show hide wait" the shown
    /// note still comes before the hide note, so code in the hide hook can rely on a finished show.
    /// In "show! hide hide wait" the hide hook runs twice but hidden only once.
    /// </summary>
    [TestCase("show!", SHOWN, Window.WindowState.Active)]
    [TestCase("show", "init:PreInit show:PreInit", Window.WindowState.ShowAnimation)]
    [TestCase("show wait show", SHOWN, Window.WindowState.Active)]
    [TestCase("show! hide!", $"{SHOWN} {HIDDEN}", Window.WindowState.Idle)]
    [TestCase("show! hide", $"{SHOWN} hide:PreShutdown", Window.WindowState.HideAnimation)]
    [TestCase("show hide wait", $"{SHOWN} {HIDDEN}", Window.WindowState.Idle, TestName = "hiding while showing finishes the show first")]
    [TestCase("show! hide hide wait", $"{SHOWN} hide:PreShutdown {HIDDEN}", Window.WindowState.Idle,
        TestName = "a second hide is heard again")]
    [TestCase("show! hide! show!", $"{SHOWN} {HIDDEN} show:PreInit shown:Active", Window.WindowState.Active, TestName = "set-up runs once")]
    [TestCase("hide", "", Window.WindowState.Idle)]
    public void HooksComeInOrder(string steps, string hooks, Window.WindowState state)
    {
        NotingWindow window = Make<NotingWindow>();
        foreach (string step in steps.Split(' '))
        {
            Window.WindowMode mode = step.EndsWith('!') ? Window.WindowMode.NotAnimated : Window.WindowMode.Animated;
            if (step == "wait")
                Settle();
            else if (step.StartsWith("show", StringComparison.Ordinal))
                window.Show(mode);
            else
                window.Hide(mode);
        }

        Assert.That((string.Join(' ', window.Notes), window.CWindowState), Is.EqualTo((hooks, state)));
        // The lock must hold during both animations and at no other time.
        Assert.That(window.IsLocked, Is.EqualTo(state is Window.WindowState.ShowAnimation or Window.WindowState.HideAnimation));
    }

    /// <summary>
    /// The child's animation lasts 0.5 seconds. After 0.3 the window is still opening, unless the
    /// mark takes the child out of the reckoning; after 0.6 it is open in both cases.
    /// </summary>
    [TestCase("", false)]
    [TestCase("<UIWindowAnimation _ignoreIsPlaying='true'/>", true)]
    public void AWindowOpensWhenNoAnimationOfItsTreePlaysAnyMore(string mark, bool opensAtOnce)
    {
        NotingWindow window = Make<NotingWindow>($"""
            <box is="Form" name="child">{mark}<anim name="window.custom1" time="0.5" x="0 1"/></box>
            """, "m_animationType='Animator'");
        window.WhenShown = () => The<Form>("child").PlayAnimation(Form.Event.Custom1);
        window.Show();
        Seconds(0.3f);
        Assert.That(window.IsActive(), Is.EqualTo(opensAtOnce));
        Seconds(0.3f);
        Assert.That(window.IsActive(), Is.True);
    }

    [Test]
    public void InAPauseAWindowFadesInAndAClickDoesNotUnpause()
    {
        NotingWindow window = Make<NotingWindow>("<button name='go' text='Go'/>");
        // Sets the time scale to 0, so a fade that counted scaled time would stand still. Here it
        // is partly done after three frames and complete after six.
        Dev.Play("run pause on");
        window.Show();
        Assert.That(The<Widget>("writing").finalColor.a, Is.Zero);
        Frames(3);
        Assert.That(The<Widget>("writing").finalColor.a, Is.InRange(0.3f, 0.8f));
        Frames(3);
        Assert.That((window.IsActive(), window.Alpha), Is.EqualTo((true, 1f)));

        The<UIButton2>("go").OnAction = window.Hide;
        Play("click go");
        // A scale still at 0 shows that the click reached the button without ending the pause.
        Assert.That((window.IsIdle(), Time.scale), Is.EqualTo((true, 0f)));
    }

    [Test]
    public void AWindowThatIsHiddenAgainWhileItFadesBeginsToFadeAnew()
    {
        NotingWindow window = Make<NotingWindow>();
        window.Show(Window.WindowMode.NotAnimated);
        window.Hide();
        Frames(4);
        Assert.That(window.Alpha, Is.InRange(0.1f, 0.6f));

        // A second Hide during the fade starts it from the beginning, so alpha is back at 1 one
        // frame later instead of falling further.
        window.Hide();
        Frames();
        Assert.That(window.Alpha, Is.EqualTo(1));
    }

    [Test]
    public void TheBackKeyActsOnTheTopWindowOnlyAndNotWhileItAnimates()
    {
        Make<NotingWindow>(attributes: "m_animationType='None'").Show();
        Make<OtherWindow>(attributes: "m_animationType='None'").Show();
        // The status panel is open as well, but the expected lists do not name it and the back key
        // is not spent on it.
        UI.ShowWindow<StatusPanel>();
        UI.ShowWindow<MessageWindow>();
        // The message box was shown just now and is still animating, so this first press does
        // nothing. The next two close the box and OtherWindow, and the last one closes the page.
        Play("key Escape");
        Assert.That(OpenWindows, Is.EqualTo("NotingWindow OtherWindow MessageWindow"));

        Play("key Escape");
        Play("key Escape");
        Assert.That(OpenWindows, Is.EqualTo("NotingWindow"));
        Play("key Escape");
        Assert.That((UI.TopWindow, UILocationMonitor.CurrentLocation), Is.EqualTo(((Window?)null, UILocation.Null)));
    }

    [Test]
    public void TheBackKeyLeavesAPageOnlyWhenNothingLiesOpenOverIt()
    {
        Make<NotingWindow>(attributes: "m_zLayer='10'").Show();
        UI.ShowWindow<StatusPanel>();
        UI.ShowWindow<ChatWindow>();
        ((UIButton2)Dev.Find("StatusPanel.m_dropoutMenuButton")!).OnAction!();
        UI.GetWindow<ChatWindow>().SetOpened(true);
        UI.ShowWindow<MessageWindow>();
        Settle();

        // One entry for each press, taken after it. The message box goes first, then the chat
        // panel, then the drop-down menu, and only the fourth press leaves the page.
        List<string> open = [];
        for (int i = 0; i < 4; i++)
        {
            Play("key Escape");
            // The pattern also fails on null, so a panel that cannot be found reads as closed.
            string chat = Dev.Find("ChatWindow.m_fullPanel") is SceneObject { active: true } ? " chat" : "";
            string menu = Dev.Find("StatusPanel.m_dropoutMenu") is Form { live: true } ? " menu" : "";
            open.Add($"{OpenWindows}{chat}{menu}");
        }

        Assert.That(open, Is.EqualTo((string[])["NotingWindow chat menu", "NotingWindow menu", "NotingWindow", ""]));
    }

    [Test]
    public void WindowsStandByLayerAndThoseOverAPreviewGoToTheSecondCamera()
    {
        UI.ShowWindow<MessageWindow>();
        Make<OtherWindow>(attributes: "m_zLayer='10' m_rendersInDepthPlusOne='true'").Show();
        Make<NotingWindow>().Show();
        Settle();
        // The order is by layer and not by time of opening: NotingWindow was shown last and still
        // stands lowest. Only the window above the one marked m_rendersInDepthPlusOne moves to
        // object layer 12; the marked one itself stays on 5.
        Assert.That(UI.ActiveWindows.OrderBy(window => window.Depth).Select(window => $"{window.name} {window.obj.layer}"),
            Is.EqualTo((string[])["NotingWindow 5", "OtherWindow 5", "MessageWindow 12"]));

        // A click must still find a button that the second camera draws.
        Play("click MessageWindow.m_button");
        Assert.That(OpenWindows, Is.EqualTo("NotingWindow OtherWindow"));
    }

    [Test]
    public void TheSceneIsDrawnAgainOnlyWhenTheLastCoveringWindowHasGone()
    {
        Camera camera = new SceneObject("Main") { tag = Camera.MAIN_TAG }.Add<Camera>();
        Window[] covers =
            [Make<NotingWindow>(attributes: "m_disableMainCamera='true'"), Make<OtherWindow>(attributes: "m_disableMainCamera='true'")];
        Array.ForEach(covers, window => window.Show(Window.WindowMode.NotAnimated));
        covers[0].Hide();
        // Hidden twice on purpose. If a plain count went down with each call, two covers would
        // become none and the scene would be drawn beneath the cover that is still open.
        covers[0].Hide();
        Assert.That(camera.enabled, Is.False);
        covers[1].Hide();
        Assert.That(camera.enabled, Is.True);
    }

    [Test]
    public void AWindowThatThrowsCanBeClosedAndTheNextOneOpens()
    {
        // Two different places throw: the hook of the window and the context callback of its modal
        // task. Both are logged with the window's name, and the window must still open far enough
        // for Escape to close it and let the queue go on.
        Make<NotingWindow>().WhenShown = () => throw new InvalidOperationException("no content");
        Modals.AddModalTask<NotingWindow>(_ => throw new InvalidOperationException("no context"));
        Modals.AddModalTask<MessageWindow>();
        Settle();
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(2).And.All.Contain("NotingWindow"));
        Play("key Escape");
        Assert.That(OpenWindows, Is.EqualTo("MessageWindow"));
    }

    [Test]
    public void ColourReachesFormsBelowAlsoThoseMadeLater()
    {
        Window window = Show("<box name='card' is='Form' m_color='#FFFFFF80' m_saturate='0.5'><solid name='face'/></box>");
        window.Color = new Color(1, 0.5f, 0.5f);
        window.Saturate = 0.5f;
        Widget face = The<Widget>("face");
        // The factors of window and card are multiplied: green 0.5 x 1 = 0.5, alpha 1 x 0x80/255 =
        // about 0.5, saturation 0.5 x 0.5 = 0.25.
        Assert.That((face.finalColor.g, face.finalColor.a, face.finalSaturation), Is.EqualTo((0.5f, 0.5f, 0.25f)).Within(0.01f));

        // Cloned after the window's colour was set, so the copy must join the window's forms by
        // itself for the later alpha to reach it.
        Form copy = EngineObject.Clone(The<Form>("card"), window.transform);
        Frames();
        window.Alpha = 0;
        Assert.That(copy.InChildren<Sprite>()!.finalColor.a, Is.Zero);
    }

    [Test]
    public void AnAnimationAnswersItsOwnLongestPlusTheSumOfItsChildren()
    {
        Window window = Show("""
            <box><anim name="window.custom1" time="0.3" x="0 1"/></box>
            <box><anim name="window.custom1" time="0.5" x="0 1"/></box>
            <box is="Form" name="child"><anim name="window.custom1" time="0.4" x="0 80"/></box>
            """);
        // The window's own animations last 0.3 and 0.5 seconds and run side by side, so the answer
        // is 0.5. With the child form's 0.4 added, the recursive call answers 0.9.
        Assert.That(window.PlayAnimation(Form.Event.Custom1, recursive: false), Is.EqualTo(0.5f).Within(1e-4));
        Assert.That((window.PlayAnimation(Form.Event.Custom1), window.IsAnimationPlaying()), Is.EqualTo((0.9f, true)).Within(1e-4));

        // Sampling sets the pose of the last frame, x = 80, and also ends the animation that was
        // playing.
        window.SampleAnimation(Form.Event.Custom1, Form.SampleMethod.LastFrame);
        Assert.That((The<Widget>("child").offset.x, window.IsAnimationPlaying()), Is.EqualTo((80f, false)).Within(0.01));
        The<Widget>("child").offset = Vector2.zero;
        Frames();
        Assert.That(The<Widget>("child").offset, Is.EqualTo(Vector2.zero), "a pose leaves its members to the code");
    }

    [Test]
    public void NoWindowWaitsForALoop()
    {
        NotingWindow window = Make<NotingWindow>(
            "<box><anim name='window.custom1' time='9' loop='true' x='0 1'/></box>", "m_animationType='Animator'");
        // The loop is started while the window is still opening. If the wait for playing
        // animations counted it, the window would never become active, nor idle after Hide.
        window.Show();
        window.PlayAnimation(Form.Event.Custom1);
        Settle();
        Assert.That(window.IsActive());
        window.Hide();
        Settle();
        Assert.That(window.IsIdle());
    }

    /// <summary>
    /// The three words tell whether the particles play after showing, after Custom2 and after Hide.
    /// Without a stop event they go on, as in the last case, where they start at Custom2 and still
    /// play after Hide.
    /// </summary>
    [TestCase("_event='Show' _stopOnEvent='window.hide'", "True True False")]
    [TestCase("_event='Hide'", "False False True")]
    [TestCase("_event='Custom' _customEvent='window.custom2'", "False True True")]
    public void ParticlesFollowTheirEvents(string attributes, string playing)
    {
        NotingWindow window = Make<NotingWindow>($"<particles name='sparks' rate='20'><UIWindowParticles {attributes}/></particles>",
            "m_animationType='Animator'");
        List<bool> seen = [];
        // The last step plays the Hide event without closing the window.
        foreach (Action step in (Action[])[() => window.Show(), () => window.PlayAnimation(Form.Event.Custom2),
            () => window.PlayAnimation(Form.Event.Hide)])
        {
            step();
            Frames(2);
            seen.Add(The<ParticleSystem>("sparks").isPlaying);
        }

        Assert.That(string.Join(' ', seen), Is.EqualTo(playing));
    }

    [Test]
    public void AWindowsLightIsTakenBackWithoutAScene()
    {
        const string DIRECTION = "_GlobalLightDir";
        WindowLightSettingsApplier light = Show("<box is='WindowLightSettingsApplier' m_globalLightDir='0 1 0'/>")
            .InChildren<WindowLightSettingsApplier>()!;
        Shader.SetGlobal(DIRECTION, new Vector4(1, 0, 0, 0));
        // A Revert before Apply must leave the value alone. The second Apply must not take the
        // light's own direction for the one to give back, or the last Revert would return (0, 1,
        // 0) instead of (1, 0, 0).
        light.Revert();
        light.Apply();
        light.Apply();
        Assert.That(Shader.GetGlobal(DIRECTION).y, Is.EqualTo(1));
        light.Revert();
        Assert.That(Shader.GetGlobal(DIRECTION), Is.EqualTo(new Vector4(1, 0, 0, 0)));
    }

    [Test]
    public void AReloadedTemplateOpensAgainAsItWasOpened()
    {
        UI.ShowWindow<DialogWindow>(dialog => dialog.Text = "Again?");
        Window before = UI.GetWindow<DialogWindow>();
        BundleManager.Instance.TryGetAssetBundle(BundleType.UI_Objects, out Bundle? bundle);
        string path = (DataLoader.ResourcesPath + UICore.GetWindowPathByType(typeof(DialogWindow))).ToLowerInvariant();
        // Puts back the same bytes, so nothing but the replacing itself can cause the reload. The
        // old window must be gone, and since its text came only from the callback given to
        // ShowWindow, that callback has to run again for the new one.
        bundle!.Replace(path, bundle.ReadBytes(path));
        Play("text DialogWindow.m_message \"Again?\"");
        Assert.That((before.exists, OpenWindows), Is.EqualTo((false, "DialogWindow")));
    }

    [Test]
    public void TagsReachControlsOfAnyWindow()
    {
        UIFormManager forms = UICore.UIFormManager!;
        UI.ShowWindow<DialogWindow>();
        Settle();
        // Escape closes the dialog through its cancel button, so with that button disabled the key
        // has no effect.
        forms.SetEnabled(Tag_UIForm.DialogWindow_CancelButton, false, colliderOnly: false);
        Play("key Escape");
        Assert.That((OpenWindows, forms.IsActive(Tag_UIForm.DialogWindow_AcceptButton)), Is.EqualTo(("DialogWindow", true)));
        Assert.That(forms.GetForm(Tag_UIForm.ShipCollected_ButtonNext), Is.Null);

        var tagged = new TaggedList();
        // Tags belong to array elements by position, so Slot02 gives "b". Asking with null gives
        // every tagged element, and "c", which has no tag, is left out.
        Assert.That(GameTags.Get<Tag_UIForm, string>(tagged, Tag_UIForm.DeckWindow_Slot02), Is.EqualTo("b"));
        Assert.That(GameTags.Get<Tag_UIForm, string>(tagged, null).Values, Is.EqualTo((string[])["a", "b"]));
    }

    [Test]
    public void ATaggedWidgetIsReachedOnceItsWindowIsRegistered()
    {
        Make<MarkedWindow>("<icon name='mark' field='m_mark'/>");
        UIWidgetManager widgets = UICore.UIWidgetManager!;
        widgets.Hide(Tag_UIWidget.None);
        // The tuple is evaluated from left to right, so the widget is read after both the early
        // Hide and the Init that answers false. It is still enabled because neither reached it.
        Assert.That((widgets.Init<MarkedWindow>(null), The<Widget>("mark").enabled), Is.EqualTo((false, true)));

        widgets.Init<MarkedWindow>(_ => true);
        widgets.Hide(Tag_UIWidget.None);
        Assert.That(The<Widget>("mark").enabled, Is.False);
    }

    [Test]
    public void AnIdleInterfaceAllocatesNothing()
    {
        Show("<box is='Form' repeat='50'/><button text='Go'/><label text='12 [Symbol_Gold]'/>");
        // Lets what is allocated once, on opening, happen before the measuring starts.
        Settle();
        Assert.That(Allocation.Of(() => Frames(30)), Is.Zero);
    }

    [Test]
    public void AWindowListensOnceAndOnlyWhileItIsShown()
    {
        ListeningWindow window = Make<ListeningWindow>();
        window.Show(Window.WindowMode.NotAnimated);
        // Fills the window a second time, which calls Listen again. One raised event must still be
        // heard once, not twice.
        window.RaiseLanguageChanged();
        ListeningWindow.Changed!();
        Assert.That(window.Heard, Is.EqualTo(1));

        window.Hide();
        Assert.That(ListeningWindow.Changed, Is.Null, "also during the animation that hides it");
        Settle();
        window.Show(Window.WindowMode.NotAnimated);
        ListeningWindow.Changed!();
        Assert.That(window.Heard, Is.EqualTo(2));
    }

    private sealed class ListeningWindow : Window
    {
        public static Action? Changed { get; set; }

        public int Heard { get; private set; }

        /// <summary>
        /// Hands over both the joining and the leaving, so that the window can drop the handler
        /// itself when it hides. Both name the same method, which is what lets -= find the handler
        /// that += added.
        /// </summary>
        protected override void OnFill() => Listen(() => Changed += Note, () => Changed -= Note);

        private void Note() => Heard++;
    }

    private sealed class MarkedWindow : Window
    {
        /// <summary>
        /// Filled from the markup by field='m_mark', and found by the widget manager through its
        /// tag. None is used here like any other tag.
        /// </summary>
        [Serialize, GameTag(Tag_UIWidget.None)] public Widget? m_mark;
    }

    private sealed class TaggedList
    {
        [GameTag(Tag_UIForm.DeckWindow_Slot01, Tag_UIForm.DeckWindow_Slot02)]
        public string[] Slots { get; } = ["a", "b", "c"];
    }
}
