/*
 * Opens the result windows of the battle modes from named samples and checks what they show, then
 * times a defeat window's entrance to learn when it starts to take input. The timing tests wait
 * first for live and then for IsActive, since the stretch between the two is what they examine.
 * Gestures go through Point, which sets the pointer and the mouse button together and lets frames
 * pass. Leaving a result is measured by GameStateTransitionTask.Started.
 */
namespace Tests;

/// <summary>The results of all modes, from their samples.</summary>
public sealed class ResultWindowTests : BattleWindowTest
{
    [TestCase("VictoryDebriefingWindow", "Victory", 0, 0)]
    [TestCase("VictoryDebriefingWindow_Default", "Victory", 4, 7)]
    [TestCase("CampaignVictoryDebriefingWindow", "Victory", 0, 6)]
    [TestCase("DefeatDebriefingWindow", "Defeat", 0, 0)]
    [TestCase("ArenaDebriefingWindow", "Victory", 4, 6)]
    [TestCase("GrandArenaDebriefingWindow:Finished", "Victory", 4, 0)]
    [TestCase("DebriefingWindow_Titan", "Battle over", 4, 6)]
    [TestCase("DebriefingWindow_ClanBoss", "Battle over", 4, 0)]
    [TestCase("DebriefingWindow_ImmortalBoss", "Battle over", 4, 6)]
    [TestCase("DebriefingWindow_ProfileBattle:Lost", "Defeat", 4, 0)]
    [TestCase("CrusadeDebriefingWindow", "Victory", 4, 6)]
    [TestCase("ClanWarDebriefingWindow", "Victory", 4, 0)]
    [TestCase("DestroyerDebriefingWindow", "Battle over", 0, 6)]
    [TestCase("InfernoVictoryDebriefingWindow", "Victory", 0, 6)]
    [TestCase("MineDebriefingWindow", "Victory", 3, 0)]
    public void EachShowsItsPartsOpensWithoutAResultAndIsLeftOnce(string sample, string title, int ships, int rewards)
    {
        // The label is looked up by the window's type name, because sample names may carry a
        // suffix, such as _Default or :Finished.
        var window = (DebriefingWindow)Open(sample);
        string name = window.GetType().Name;
        Assert.That((TextAt($"{name}.m_heading.m_title"), window.All<DebriefingShipWidget>().Count, window.All<ItemWidget>().Count),
            Is.EqualTo((title, ships, rewards)));

        // The sampled window must be idle before its type is pushed again. The second time its
        // BattleResult is null, so the page has to open with nothing to show.
        WindowStack.Instance!.Pop();
        Until(window.IsIdle);
        WindowStack.Instance.Push(new WindowTask(window.GetType(), _ => window.BattleResult = null));
        Until(window.IsActive);
        // Two Next inputs come with no frame between them, yet one transition may start. Started
        // falls back to 0 when the transition ends, so it is checked before that wait.
        window.TriggerInput(Window.InputEvent.Next);
        window.TriggerInput(Window.InputEvent.Next);
        Frames();
        Assert.That(GameStateTransitionTask.Started, Is.EqualTo(1));
        Until(() => GameStateTransitionTask.Started == 0);
        Assert.That(OpenWindows, Does.Contain(nameof(LobbyWindow)).And.Not.Contain(name));
    }

    /// <summary>On a slow machine its first picture takes longer than the whole entrance.</summary>
    [Test]
    public void AResultIsSeenBeforeItsButtonsCanBePressed()
    {
        WindowStack.Create().Push(WindowGallery.TaskFor("DefeatDebriefingWindow"));
        Window result = UI.GetWindow<DefeatDebriefingWindow>();
        Until(() => result.live);
        // One step of 1.3 seconds followed by 0.8 more makes 2.1 seconds, and the window must
        // still be inactive. A long first frame therefore must not use up the entrance.
        App.Step(1.3f);
        Seconds(0.8f);
        Assert.That(result.IsActive(), Is.False);
        Until(result.IsActive);
    }

    [Test]
    public void AFingerThatWentDownBeforeTheButtonsCameInPressesNone()
    {
        WindowStack.Create().Push(WindowGallery.TaskFor("DefeatDebriefingWindow"));
        Window result = UI.GetWindow<DefeatDebriefingWindow>();
        Until(() => result.live);
        Seconds(1);
        Vector2 place = PixelOf(Part<UIButton2>("DefeatDebriefingWindow.m_fleetButton"));
        // Twice the drag threshold to the side, so the move counts as a drag and not as a
        // trembling finger.
        Vector2 besideIt = place + new Vector2(UiCamera.USUAL_DRAG_THRESHOLD * 2, 0);
        Point(place, isDown: true);
        // The finger stays down while the window becomes active. Moving and lifting it afterwards
        // must leave the window open and start no transition.
        Until(result.IsActive);
        Point(besideIt, isDown: true);
        Point(besideIt, isDown: false);
        Settle();
        Assert.That((result.IsActive(), GameStateTransitionTask.Started), Is.EqualTo((true, 0)));
    }

    [Test]
    public void AFingerOnAPopUpIsHeardWhileTheButtonsBehindItComeIn()
    {
        WindowStack.Create().Push(WindowGallery.TaskFor("DefeatDebriefingWindow"));
        Window result = UI.GetWindow<DefeatDebriefingWindow>();
        Until(() => result.live);
        Window message = UI.GetWindow<MessageWindow>();
        // The message is shown directly while the result is still coming in. The result turns
        // active in the middle of the press, and the message must still hear the release and
        // close.
        message.Show();
        Until(message.IsActive);
        Vector2 place = PixelOf(Part<UIButton2>("MessageWindow.m_button"));
        Vector2 besideIt = place + new Vector2(UiCamera.USUAL_DRAG_THRESHOLD * 2, 0);
        Point(place, isDown: true);
        Until(result.IsActive);
        Point(besideIt, isDown: true);
        Point(besideIt, isDown: false);
        Settle();
        Assert.That(message.IsIdle());
    }

    private static void Point(Vector2 pixel, bool isDown)
    {
        // Position and button are set in one posted action, so that no frame sees one without the
        // other. Calling again with isDown still true and another pixel makes a drag.
        App.Post(() =>
        {
            Backend.input.pointer = pixel;
            Backend.input.Set(Key.Mouse0, isDown);
        });
        Frames();
    }
}
