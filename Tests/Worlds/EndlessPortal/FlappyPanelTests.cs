/*
 * Ends a flight by a crash and keeps tapping, to check that the buttons stay hidden until the
 * player pauses.
 */
namespace Tests;

public sealed class FlappyPanelTests : GameTest
{
    [Test]
    public void WhoTapsOnAfterACrashBuysNoOtherFlight()
    {
        Enter(GameState.Flappy);
        Until(() => UI.GetWindow<FlappyPanel>().IsActive());
        var buttons = (SceneObject)Dev.Find("FlappyPanel.m_panel")!;
        FlappyGame game = FlappyGame.Instance!;
        game.StartGame();
        game.GameOver(game.Pipes[0].transform);
        for (int tap = 0; tap < 5; tap++)
        {
            Set(isDown: true);
            Set(isDown: false);
            Seconds(0.7f);
            Assert.That(buttons.active, Is.False, $"tap {tap + 1}");
        }

        // With the 0.7 seconds after the last tap this makes about 1.2 without one, and only such
        // a pause may bring the buttons.
        Seconds(0.5f);
        Assert.That(buttons.active);

        static void Set(bool isDown)
        {
            App.Post(() => Backend.input.Set(Key.Mouse0, isDown));
            Frames(2);
        }
    }
}
