namespace Game.Modes;

/// <summary>How the battles of a grand-arena series look.</summary>
public sealed class GrandArenaLook : BattleLook
{
    public override string SceneName => InitializeGameStateTask.SceneName_Arena;

    /// <summary>The next battle is built while the result of the last one is shown.</summary>
    public override bool WaitsForWindow => GrandArenaDebriefingWindow.BattlePreloadRequested;

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override void OpenPage(Challenge.Mode kind) =>
        WindowStack.Create().Push<GrandArenaWindow>(window => window.CurrentContext = new GrandArenaWindow.Context());

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<GrandArenaDebriefingWindow>();

    public override ResultWindow AfterDefeat(BattleResult result) => ResultWindow.Of<GrandArenaDebriefingWindow>();

    /// <summary>Counts the battles of the series instead of waves.</summary>
    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        // The series counts on as soon as the battle is over.
        private readonly int m_battleIndex = GrandArenaState.Instance?.BattleNumber ?? 0;

        public override WaveText Wave => GrandArenaState.Instance is { IsBattleActive: true } series
            ? new WaveText("AbilityPanel_WaveArena", m_battleIndex + 1, series.NumberOfDecks) : default;
    }
}
