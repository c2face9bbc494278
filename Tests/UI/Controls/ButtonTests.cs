/*
 * Drives buttons, switches, check boxes and tabs with simulated strokes and clicks, and compares
 * what their callbacks wrote. Most tests build a small window from markup, hook callbacks that add
 * words to m_acts, send input, let the interface settle and then read the list. ShowPair supplies
 * the two-button window that several of them share. The list is emptied before each case, so the
 * words in it stem from that case alone.
 */
namespace Tests;

/// <summary>The kit's buttons and check boxes, through the real input path.</summary>
public sealed class ButtonTests : UITest
{
    /// <summary>
    /// The buttons sit 300 to either side of the centre at (960, 540), hence 660 and 1260; the
    /// third point lies well away from both.
    /// </summary>
    private static readonly Vector2 s_left = new(660, 540), s_right = new(1260, 540), s_nowhere = new(960, 900);

    private readonly List<string> m_acts = [];

    /// <summary>
    /// NUnit by default runs all cases on one instance of the class, so words from an earlier case
    /// would otherwise remain.
    /// </summary>
    [SetUp]
    public void ForgetActs() => m_acts.Clear();

    /// <summary>
    /// The press must begin on a button and the release must end on one; the latter acts. Leaving
    /// and coming back keeps the press alive, but a press begun on empty ground never turns into a
    /// tap.
    /// </summary>
    [TestCase("left", "left")]
    [TestCase("left right", "right", TestName = "a press that slides to the next button counts for that one")]
    [TestCase("left nowhere left", "left")]
    [TestCase("left nowhere", "")]
    [TestCase("nowhere left", "")]
    [TestCase("left, left", "left", TestName = "two quick taps act once")]
    public void TheButtonUnderTheReleaseActs(string strokes, string acts)
    {
        ShowPair();
        // A comma separates strokes, each with its own press and release; a space separates the
        // places within one stroke.
        foreach (string stroke in strokes.Split(", "))
            Stroke([.. stroke.Split(' ').Select(place => place switch { "left" => s_left, "right" => s_right, _ => s_nowhere })]);
        Settle();
        Assert.That(string.Join(' ', m_acts), Is.EqualTo(acts));
        // A pressed face is shifted, so a vertical offset of zero after settling shows that each
        // face has come back up.
        Assert.That(UI.All<Widget>().Where(widget => widget.name == "face").Select(face => face.offset.y), Is.All.Zero.Within(0.01),
            "none stays down");
    }

    /// <summary>Also where the status panel hides its own way back, as it does behind an announcement.</summary>
    [TestCase("GenericEventNotificationWindow:Typical")]
    [TestCase("VipLevelWindow:Shop")]
    [TestCase("CrewUpgradeBoostWindow:Typical")]
    public void ThePlainCrossOfAPopUpLeavesIt(string entry)
    {
        PlayerStart.Begin();
        Window window = WindowGallery.TaskFor(entry).Window;
        WindowGallery.Open(entry);
        // The click must wait until the window is active, and the test passes once the window is
        // idle again.
        Until(window.IsActive);
        Play($"click {nameof(BackButton)}");
        Until(window.IsIdle);
    }

    [Test]
    public void ADisabledButtonAndALockedWindowTakeNoTap()
    {
        Window window = ShowPair();
        // Two separate obstacles: the left button is disabled while the window is open to input,
        // and the right one is enabled while the window is locked.
        The<UIButton2>("left").isEnabled = false;
        Stroke(s_left);
        window.Lock++;
        Stroke(s_right);
        // Lock is a counter, so each increment needs its decrement; it is released before
        // settling.
        window.Lock--;
        Settle();
        // The disabled button must also show its "off" part, beside having taken no tap.
        Assert.That((m_acts.Count, The<Transform>("left").Find("face/off")!.obj.active), Is.EqualTo((0, true)));
    }

    [Test]
    public void APressThatADialogHasCoveredActsNoMore()
    {
        ShowPair();
        // Pointer, press and release are posted one by one with frames between them, because the
        // dialog has to appear while the button is held.
        App.Post(() => Backend.input.pointer = s_left);
        Frames();
        App.Post(() => Backend.input.Set(Key.Mouse0, true));
        Frames();
        // The dialog's button spans 1900 by 1000 and so lies over the pointer. It records nothing,
        // which leaves the covered button as the possible source of an entry.
        Show("<button name='over' text='Over' w='1900' h='1000'/>");
        App.Post(() => Backend.input.Set(Key.Mouse0, false));
        Settle();
        Assert.That(m_acts, Is.Empty);
    }

    [Test]
    public void AnActionThatThrowsLeavesItsButtonAlive()
    {
        ShowPair();
        // The second click is the real check: two logged exceptions mean that the button still
        // acted after the first one.
        The<UIButton2>("left").OnAction = () => throw new InvalidOperationException("broken");
        Play("click left");
        Play("click left");
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(2));
    }

    [Test]
    public void ScrollingAListPressesNoneOfItsButtons()
    {
        Show("<list w='400' h='300'><button name='row' text='Go' w='fill' repeat='12'/></list>");
        UI.All<UIButton2>().ForEach(button => button.OnAction = () => m_acts.Add("row"));
        // The stroke begins on the list and moves 40 in two steps, enough to count as scrolling,
        // and is released with the pointer still over the rows.
        Stroke(new Vector2(960, 560), new Vector2(960, 580), new Vector2(960, 600));
        Settle();
        Assert.That(m_acts, Is.Empty);
    }

    [Test]
    public void ASwitchTurnsWithEachTap()
    {
        Show("<box name='switch' is='UIButtonSwitch' size='200'/>");
        UIButtonSwitch button = The<UIButtonSwitch>("switch");
        button.OnEnableAction += () => m_acts.Add("on");
        button.OnDisableAction += () => m_acts.Add("off");
        // The switch starts off, so three taps end with it on.
        Play("click switch\nclick switch\nclick switch");
        Assert.That((string.Join(' ', m_acts), button.switchEnabled), Is.EqualTo(("on off on", true)));
    }

    /// <summary>
    /// Choosing b first reports a going off, with source Internal, and then b itself with source
    /// Click. A box outside a group turns on and off with each click.
    /// </summary>
    [TestCase("b", "a False Internal, b True Click")]
    [TestCase("a", "", TestName = "the chosen one of a group stays chosen")]
    [TestCase("locked", "", TestName = "a box may refuse")]
    [TestCase("box box", "box True Click, box False Click")]
    public void BoxesAnnounceTheirChanges(string clicks, string changes)
    {
        Show("<column w='300'><tabs><tab name='a' on='true'/><tab name='b'/><tab name='locked'/></tabs><checkbox name='box'/></column>");
        // The refusal is asked for before the change, so neither this tab nor the one chosen so
        // far reports anything.
        The<UICheckbox>("locked").CanSetChecked = () => false;
        UI.All<UICheckbox>().ForEach(box => box.onStateChange = (state, source) => m_acts.Add($"{box.name} {state} {source}"));
        foreach (string name in clicks.Split(' '))
            Play($"click {name}");
        Assert.That(string.Join(", ", m_acts), Is.EqualTo(changes));
    }

    [Test]
    public void ATabChosenInOnShowWinsOverTheTemplatesAndIsAnnouncedBeforeTheNextFrame()
    {
        // The template turns b on, so choosing a while the window is shown contradicts it.
        NotingWindow window = Make<NotingWindow>("<tabs><tab name='a'/><tab name='b' on='true'/></tabs>");
        The<UICheckbox>("a").onStateChange = (state, source) => m_acts.Add($"{state} {source}");
        // This must be set before Show, which runs it.
        window.WhenShown = () => The<UICheckbox>("a").setChecked(true);
        window.Show();
        // Nothing is announced during Show itself; the single report comes with the frames that
        // follow, and b is off by then.
        Assert.That(m_acts, Is.Empty);
        Frames();
        Assert.That((string.Join(' ', m_acts), The<UICheckbox>("b").isChecked), Is.EqualTo(("True Internal", false)));
    }

    /// <summary>
    /// Each button records its own name when it acts. The window is returned for tests that need to
    /// lock it.
    /// </summary>
    private Window ShowPair()
    {
        Window window = Show("<button name='left' text='Left' cx='-300'/><button name='right' text='Right' cx='300'/>");
        window.All<UIButton2>().ForEach(button => button.OnAction = () => m_acts.Add(button.name));
        return window;
    }
}
