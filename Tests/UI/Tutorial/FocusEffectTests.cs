/*
 * Checks which taps a focus light and a hint of the StoryWindow let through to the buttons around
 * them. Before each test three buttons are shown that write their names into m_pressed. Light puts
 * a light on the target, Tap sends a real press at a button's place, and the test then compares
 * the names with whether the effect or its window is still live. Both helpers wait for things to
 * settle, so tests about quick taps or fading call Stroke or Hide directly.
 */
namespace Tests;

public sealed class FocusEffectTests : UITest
{
    private readonly List<string> m_pressed = [];

    private static FocusWindow Lights => UI.GetWindow<FocusWindow>();

    [SetUp]
    public void ShowTwoButtons()
    {
        // The list belongs to the instance, which the tests share, so presses of an earlier test
        // must be removed.
        m_pressed.Clear();
        Show("""
            <button name='target' text='A' left='200' top='200'/>
            <button name='other' text='B' right='200' bottom='400'/>
            <button name='hidden' text='C' right='400' bottom='60'/>
            """);
        foreach (string button in (string[])["target", "other", "hidden"])
            The<UIButton2>(button).OnAction = () => m_pressed.Add(button);
    }

    [Test]
    public void OnlyTheTargetCanBePressed()
    {
        FocusEffect effect = Light();
        Tap("other");
        Tap("other");
        Assert.That((m_pressed.Count, effect.live), Is.EqualTo((0, true)), "a tap on the dark does nothing");

        Tap("target");
        Assert.That(m_pressed, Is.EqualTo(new[] { "target" }));
        Assert.That(Lights.live, Is.False);

        Tap("other");
        // The count of 2 is the target's press and this one, so the two early taps on the dark
        // were swallowed and not merely delayed.
        Assert.That(m_pressed, Has.Count.EqualTo(2), "afterwards all can be pressed");
    }

    [Test]
    public void ALightThatMayBeMissedGoesOut()
    {
        // A miss now puts the light out, but the darkness is still on and swallows the tap, so the
        // count stays 0.
        Light().HideOnMissClick = true;
        Tap("other");
        Assert.That((m_pressed.Count, Lights.live), Is.EqualTo((0, false)));
    }

    [Test]
    public void ATapBesideALightThatOnlyAdvisesPressesWhatItMeets()
    {
        FocusEffect effect = Light();
        effect.HideOnMissClick = true;
        // Without the darkness the same miss both puts the light out and reaches the button it
        // meets.
        effect.BlackoutEnabled = false;
        Tap("other");
        Assert.That((string.Join(' ', m_pressed), Lights.live), Is.EqualTo(("other", false)));
    }

    [TestCase(9937, BlackoutMode.Off, "other", ExpectedResult = 1)]
    [TestCase(9937, BlackoutMode.Off, "hidden", ExpectedResult = 0, TestName = "a tap on the words presses nothing behind them")]
    [TestCase(9937, BlackoutMode.Default, "other", ExpectedResult = 0, TestName = "words over a dark page want to be read")]
    [TestCase(1001, BlackoutMode.Off, "other", ExpectedResult = 0, TestName = "who taps through a talk presses nothing")]
    public int ATapThatEndsAHintPressesTheButtonThatItMeets(int dialog, BlackoutMode blackout, string tapped)
    {
        Modals.AddModalTask<StoryWindow>(story =>
        {
            _ = story.SetDialog(dialog);
            story.blackout = blackout;
        });
        Play("wait StoryWindow");
        // A dialog may need several taps before it has nothing more to show. The count returned
        // covers them all, so 1 means that just one tap reached the button.
        while (UI.GetWindow<StoryWindow>().CanSetContent)
            Tap(tapped);

        Play("gone StoryWindow");
        return m_pressed.Count;
    }

    /// <summary>
    /// Light and hint are open together here. Any of these taps ends the light, but one on the
    /// hint's words must not reach the button behind them.
    /// </summary>
    [TestCase("other", ExpectedResult = "other")]
    [TestCase("hidden", ExpectedResult = "")]
    public string ATapBesideALightThatWordsExplainPressesNothingBehindThem(string tapped)
    {
        FocusEffect effect = Light();
        effect.HideOnMissClick = true;
        effect.BlackoutEnabled = false;
        Modals.AddModalTask<StoryWindow>(story =>
        {
            _ = story.SetDialog(9937);
            story.blackout = BlackoutMode.Off;
        });
        Play("wait StoryWindow");
        Tap(tapped);
        Assert.That(Lights.live, Is.False);
        return string.Join(' ', m_pressed);
    }

    [Test]
    public void WhoTapsAHintAwayTwicePressesTheButtonOnce()
    {
        Modals.AddModalTask<StoryWindow>(story =>
        {
            _ = story.SetDialog(9937);
            story.blackout = BlackoutMode.Off;
        });
        Play("wait StoryWindow");
        Vector2 pixel = UiCamera.ToPixel(The<UIButton2>("other").obj, The<UIButton2>("other").transform.position);
        // Stroke is used without Tap's wait, so the second press comes after 0.3 seconds instead
        // of 0.6 and must not press the button again.
        Stroke(pixel);
        Seconds(0.3f);
        Stroke(pixel);
        Settle();
        Assert.That(m_pressed, Is.EqualTo(new[] { "other" }));

        Tap("other");
        Assert.That(m_pressed, Has.Count.EqualTo(2));
    }

    [Test]
    public void ALightThatStaysAfterATapStaysDarkAround()
    {
        FocusEffect effect = Light();
        // A condition that is never met keeps the light on after its target was pressed. A "_Dark"
        // value below 0.5 means that the surroundings are still dark.
        effect.HideCondition = () => false;
        Tap("other");
        Tap("target");
        Assert.That((m_pressed.Count, effect.live, effect.GetBlackoutParam("_Dark") < 0.5f), Is.EqualTo((1, true, true)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ALightOnAPictureStaysOnlyWhereATapDoesSomething(bool acts)
    {
        // The light is on the button's picture and not on the button as a form, so only onClick
        // can answer. Without it the light goes out even though its hide condition says no.
        FocusEffect effect = FocusWindow.Open().SetUIWidget(The<UIButton2>("target").buttonSprite!, FocusEffectType.Push2)!;
        effect.HideCondition = static () => false;
        effect.onClick = acts ? () => m_pressed.Add("picture") : null;
        Settle();
        Tap("target");
        Assert.That((m_pressed.Count, effect.live), Is.EqualTo((acts ? 1 : 0, acts)));
    }

    [Test]
    public void TheHandPassesOverTheWordsBesideIt()
    {
        FocusEffect effect = FocusWindow.Open().SetUIWidget(The<UIButton2>("target").buttonSprite!, FocusEffectType.FingerDrag)!;
        effect.SetDragTarget(The<UIButton2>("other").obj);
        Settle();
        // The effect's topmost panel is compared with the topmost window, so the hand is drawn
        // above any hint that is open.
        Assert.That(effect.All<Panel>().Max(panel => panel.formDepth), Is.GreaterThan(UI.ActiveWindows.Max(window => window.Depth)));
    }

    [Test]
    public void WhatAQuestionAsksCanBeReadUnderTheLight()
    {
        Assert.That(Light().GetBlackoutParam("_Dark"), Is.LessThan(0.4f));

        Modals.AddModalTask<DialogWindow>(static window => window.Text = "Build her?");
        Play("wait DialogWindow");
        Form answer = UI.GetWindow<DialogWindow>().InChildren<UIButton2>()!;
        FocusEffect effect = FocusWindow.Open().SetUIForm(answer, FocusEffectType.Push2)!;
        Settle();
        // A higher value is a lighter shade: above 0.6 over a dialog, against below 0.4 on the
        // plain page, so that the question stays readable.
        Assert.That(effect.GetBlackoutParam("_Dark"), Is.GreaterThan(0.6f));
    }

    [Test]
    public void ALightWaitsUnderAnotherWindow()
    {
        Light();
        Dev.Play("run modal DialogWindow");
        Settle();
        Assert.That(Lights.live, Is.False);
    }

    [Test]
    public void ALightGoesWithItsTarget()
    {
        Light();
        The<UIButton2>("target").obj.SetActive(false);
        Settle();
        Assert.That(Lights.live, Is.False);
    }

    [Test]
    public void TheNextLightTakesOverFromOneThatFades()
    {
        // The second light is asked for while the first still fades. The end of that fade must
        // neither hide the new effect nor close the window that both use.
        Light().Hide();
        FocusEffect again = Light();
        Assert.That((again.live, again.Hiding, Lights.live), Is.EqualTo((true, false, true)));
    }

    private static FocusEffect Light()
    {
        FocusEffect effect = FocusWindow.Open().SetUIForm(The<UIButton2>("target"), FocusEffectType.Push2)!;
        Settle();
        return effect;
    }

    /// <summary>
    /// The press goes to the pixel where the button is drawn, so whatever lies on top of it
    /// receives the tap first.
    /// </summary>
    private static void Tap(string button)
    {
        Stroke(UiCamera.ToPixel(The<UIButton2>(button).obj, The<UIButton2>(button).transform.position));
        Settle();
    }
}
