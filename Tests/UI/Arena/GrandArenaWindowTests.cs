namespace Tests;

public sealed class GrandArenaWindowTests : BattleWindowTest
{
    [Test]
    public void BackFromTheChoiceOfFleetsTheSameOpponentIsShownAlsoAfterAPoll()
    {
        const string WINDOW = "GrandArenaEnemyDeckWindow";
        Open("GrandArenaWindow");
        Play($"click GrandArenaWindow.m_enemies[0].m_viewButton\nclick {WINDOW}.m_nextButton\nclick {WINDOW}.m_battleButton");
        Assert.That(IsOpen<DeckWindow>());
        SampleModes.Show(new GrandArenaInfo { State = ServiceState.Active, Rank = 82, Enemies = GrandArenaWindow.SampleEnemies() });
        WindowStack.Instance!.Pop();

        GrandArenaEnemyDeckWindow window = UI.GetWindow<GrandArenaEnemyDeckWindow>();
        Until(window.IsActive);
        List<int> shown = [window.Player!.ClientId];
        Play($"click {WINDOW}.m_nextButton");
        Assert.That((int[])[.. shown, window.Player.ClientId], Is.EqualTo((int[])[51, 52]));
    }
}
