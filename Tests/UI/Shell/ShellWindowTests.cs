/*
 * Drives the shared windows (messages, dialogs, tooltips, spinner, fade and loading screen) by
 * keys, clicks and strokes, and checks what they show, answer and block. Modal tasks queue up: the
 * next window shows once the one before it has closed. Strokes are given in screen pixels, while
 * widget bounds are measured from the middle of the screen.
 */
namespace Tests;

/// <summary>The windows through which everybody asks, tells and waits.</summary>
public sealed class ShellWindowTests : UITest
{
    private static readonly Vector2 s_beside = new(40, 40);

    [Test]
    public void AMessageForgetsWhatItsLastOpenerHasSet()
    {
        int clicks = 0;
        Modals.AddModalTask<MessageWindow>(window =>
        {
            window.Text = "Ready";
            window.MessageKey = "Button_Cancel";
            window.ButtonText = "Again";
            window.Permanent = true;
            // The first click keeps the window permanent (1 < 2), the second lets it close (2 < 2
            // fails). The two Escapes below are these clicks: after the first the text is still
            // "Ready", after the second the next message is up.
            window.OnClick = () => window.Permanent = ++clicks < 2;
        });
        // Sets no text, button text or click handler, so whatever stayed from the first opener
        // would show. A kept text would hide "Captain 7", just as "Ready" hid the message key
        // above.
        Modals.AddModalTask<MessageWindow>(window =>
        {
            window.MessageKey = "NameFromId";
            window.MessageParams = [7];
        });
        Settle();
        Play("key Escape\ntext MessageWindow.m_message \"Ready\"");
        Play("key Escape\ntext MessageWindow.m_message \"Captain 7\"\ntext MessageWindow.m_buttonText \"OK\"");
        Play("click MessageWindow.m_button");
        // The count stays at 2 when the second message is clicked away, which shows that the first
        // handler is gone.
        Assert.That((clicks, OpenWindows), Is.EqualTo((2, "")));
    }

    [Test]
    public void ALongMessageLeavesItsButtonOnTheScreen()
    {
        string told = string.Concat(Enumerable.Repeat("All hands to the harbour, and bring a lamp. ", 40));
        UI.ShowWindow<MessageWindow>(window => window.Text = told);
        Settle();
        Bounds button = Widget.BoundsOf(UI.GetWindow<MessageWindow>().All<UIButton2>().Single().transform, null, inactive: false);
        // The bottom edge of the screen lies at -540, with 0 in the middle.
        Assert.That(button.min.y, Is.GreaterThan(-540));
    }

    [TestCase("click DialogWindow.m_buttonAccept", false, "yes")]
    [TestCase("key Escape", false, "no")]
    [TestCase("beside", true, "no")]
    [TestCase("beside", false, "open")]
    [TestCase("click DialogWindow.m_message", true, "open")]
    public void ADialogGivesOneAnswer(string act, bool closesBeside, string expected)
    {
        string answer = "open";
        Modals.AddModalTask<DialogWindow>(window =>
        {
            window.Text = "Leave?";
            window.AllowBackgroundClickClose = closesBeside;
            window.OnAcceptClick = () => answer = "yes";
            window.OnCancelClick = () => answer = "no";
        });
        Settle();
        if (act.StartsWith("key", StringComparison.Ordinal) || act.EndsWith("Accept", StringComparison.Ordinal))
            Dev.Play(act);
        else
            Stroke(act == "beside" ? s_beside : new Vector2(960, 560));
        Settle();
        Assert.That((answer, Modals.AnyTask()), Is.EqualTo((expected, expected == "open")));
    }

    /// <summary>
    /// The control is 100 wide, so at -400 its right edge is -350, and the tooltip begins 16
    /// further on, at -334. On the other side its right edge keeps the same gap. The top of 150 is
    /// the control's own, 100 + 50.
    /// </summary>
    [TestCase("cx='-400' cy='100'", -334, 150f, TestName = "a tooltip stands right of a control on the left")]
    [TestCase("cx='400' cy='100'", -338, 150f, TestName = "and left of one on the right")]
    [TestCase("cx='-400' bottom='0'", -334, null, TestName = "and never leaves the screen")]
    public void ATooltipStandsBesideItsControl(string place, float left, float? top)
    {
        Show($"<box name='control' size='100' {place}/>");
        UI.ShowWindow<CurrencyTooltipWindow>(window =>
        {
            window.StickTo = The<Transform>("control");
            window.Item = ItemData.Get(CurrencyStorage.Const.GoldId);
        });
        Settle();
        Bounds body = Widget.BoundsOf(UI.GetWindow<CurrencyTooltipWindow>().transform.Find("body")!, null, inactive: false);
        // Without a given top the body has to rest on the bottom edge, so its top is its height
        // above -540.
        Assert.That((body.min.x, body.max.y), Is.EqualTo((left, top ?? body.size.y - 540)).Within(1));

        Stroke(new Vector2(1900, 1000));
        Settle();
        Assert.That(UI.WindowIsActive<CurrencyTooltipWindow>(), Is.False);
    }

    [Test]
    public void ATooltipSaysHowMuchACrewPackHolds()
    {
        int pack = CrewStorage.Const.BigExpPackId;
        UI.ShowWindow<CurrencyTooltipWindow>(window => window.Item = ItemData.Get(pack));
        Settle();
        // The spaces round the figure keep it from matching inside a longer number.
        Assert.That(UI.GetWindow<CurrencyTooltipWindow>().All<UILabel>().Select(label => label.text),
            Has.One.Contains(Figures.Text($" {CrewStorage.Const.GetExpPackSize(pack, vipLevel: 0)} ")));
    }

    /// <summary>
    /// A short task blocks input without the spinner showing. With two at once input stays blocked
    /// for 3 seconds, as long as the longer one, not 1 or 4.
    /// </summary>
    [TestCase("0.3", 0.3f, false)]
    [TestCase("1 3", 3, true)]
    public void InputIsBlockedUntilTheLastSpinnerTaskEnds(string durations, float blocked, bool spins)
    {
        Show("<button name='buy' text='Buy'/>");
        Time.scale = 0;
        double start = Time.real;
        foreach (string seconds in durations.Split(' '))
            new SpinnerTask(new DelegateTask(Waiting(float.Parse(seconds)))).Run();

        bool spun = false;
        // Input is free again once the middle of the screen hits the button; the limit of 5
        // seconds ends the wait if that never happens.
        for (; UiCamera.HitAt(new Vector2(960, 540))?.name != "buy" && Time.real < start + 5; Frames())
            spun |= UI.WindowIsActive<SpinnerWindow>();
        Assert.That(((float)(Time.real - start), spun), Is.EqualTo((blocked, spins)).Within(0.17f));

        static IEnumerator Waiting(float seconds)
        {
            yield return new WaitForRealTime(seconds);
        }
    }

    [Test]
    public void AFadeGivesWayToTheNextUnlessItIsUnbreakable()
    {
        FadeWindow fade = UI.GetWindow<FadeWindow>();
        List<string> ended = [];
        fade.FadeIn(0.3f, () => ended.Add("first"));
        Frames(3);
        // Replaces the first fade before it is over, so that one's callback is dropped. Being
        // unbreakable, it then turns the fade-out away, and only "second" is reported.
        fade.FadeIn(0.2f, 1.5f, () => ended.Add("second"), canBreak: false);
        fade.FadeOut(() => ended.Add("third"));
        Settle();
        Assert.That((string.Join(' ', ended), fade.Alpha, UiCamera.HitAt(s_beside)), Is.EqualTo(("second", 1f, (SceneObject?)null)));
    }

    [Test]
    public void TheStartHurriesUntilSomebodyHasSomethingToSee()
    {
        LoadScreen screen = LoadScreen.Instance;
        screen.Show(LoadScreen.Type.Game_01);
        screen.HideLoadingText();
        Settle();
        bool onTheWay = App.hurries;
        screen.ShowLoadingText();
        Frames(1);
        bool atStart = App.hurries;
        UI.ShowWindow<MaintenanceMessageWindow>();
        Frames(1);
        bool withMessage = App.hurries;
        UI.HideWindow<MaintenanceMessageWindow>();
        Settle();
        bool afterMessage = App.hurries;
        screen.Hide();
        Frames(1);
        // Hurrying needs both the loading text on show and no message to read: it stops while the
        // maintenance message is open and comes back after it.
        Assert.That((onTheWay, atStart, withMessage, afterMessage, App.hurries), Is.EqualTo((false, true, false, true, false)));
    }

    [Test]
    public void OnlySystemMessagesShowOverTheLoadingScreen()
    {
        UI.ShowWindow<MessageWindow>();
        LoadScreen.Instance.Show(LoadScreen.Type.Mode_02);
        LoadScreen.Instance.SetLoadingText(GameCore.StartUpStage.CoreSystemsInit);
        Play("text LoadScreen.m_loadingStepText \"3/7\"");
        Assert.That(Front(), Is.EqualTo(LoadScreen.Instance.name));

        UI.ShowWindow<MaintenanceMessageWindow>();
        Settle();
        List<Collider> hits = [];
        Stroke(new Vector2(960, 540));
        // Reads the place of the pointer, which the stroke has just set to the middle. The hits
        // come from front to back, so their order is that of the layers.
        UiCamera.HitsUnderTouch(hits);
        Assert.That(hits.Select(hit => OwnerOf(hit.obj)).Distinct(),
            Is.EqualTo((string[])["MaintenanceMessageWindow", LoadScreen.Instance.name, "MessageWindow"]));

        UI.HideWindow<MaintenanceMessageWindow>();
        Settle();
        Assert.That(Front(), Is.EqualTo(LoadScreen.Instance.name));

        static string OwnerOf(SceneObject part) => part.InParents<Window>()?.name ?? part.name;
        static string Front() => OwnerOf(UiCamera.HitAt(s_beside)!);
    }
}
