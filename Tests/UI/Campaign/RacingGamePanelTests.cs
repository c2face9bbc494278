/*
 * Asks to close the game twice during a flight: the first request opens a question that can be
 * cancelled, and a second one while the question is open ends the game.
 */
namespace Tests;

public sealed class RacingGamePanelTests : BattleWindowTest
{
    [Test]
    public void ClosingTheGameInFlightAsksOnce()
    {
        Open("RacingGamePanel:BeforeTheStart");
        // The duration must be set before SetupGameplay, which is given this configuration.
        SpaceAdventureConfig.DefaultConfig.CurrentGameplayConfig.LevelDurationSeconds = 60;
        SampleAdventures.State.SetupGameplay(SpaceAdventureConfig.DefaultConfig);
        Play("click RacingGamePanel.m_beginButton");
        App.RequestClose();
        Play("wait DialogWindow");
        Assert.That(OpenWindows, Does.EndWith("AdventureMenuWindow DialogWindow"));
        Play("click DialogWindow.m_buttonCancel\nclick AdventureMenuWindow.m_continueButton");
        // An exit code of null means that the game is still running.
        Assert.That((App.exitCode, SampleAdventures.State.GameState), Is.EqualTo(((int?)null, SpaceAdventureGameState.IsPlaying)));

        App.RequestClose();
        Play("wait DialogWindow");
        App.RequestClose();
        Assert.That(App.exitCode, Is.Zero);
    }
}
