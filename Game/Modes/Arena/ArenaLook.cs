/*
 * Supplies the arena's scene, entry page, victory window and battle header, which reads the
 * current arena state at each access.
 */
namespace Game.Modes;

/// <summary>How the battles of the arena look.</summary>
public sealed class ArenaLook : BattleLook
{
    public override string SceneName => InitializeGameStateTask.SceneName_Arena;

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override void OpenPage(Challenge.Mode kind)
    {
        if (!LobbyWindow.RefuseDebugTime("Arena_DebugTime"))
            WindowStack.Create().Push<SelectArenaWindow>();
    }

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<ArenaDebriefingWindow>();

    /// <summary>Counts the victories in a row instead of waves.</summary>
    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        /// <summary>
        /// Built anew each time, so it picks up the end times that ArenaState.Start stores only
        /// after entering the battle.
        /// </summary>
        public override ArenaCountdown? Countdown =>
            ArenaState.Instance is { } arena ? new ArenaCountdown(arena.LastPickEndTime, arena.LastEndTime) : null;

        /// <summary>
        /// The battle being fought counts as one more than the streak: after 2 victories it gives
        /// 3. The maximum is -1 without valid league data.
        /// </summary>
        public override WaveText Wave => ArenaStateObserverTask.ArenaInfo is { } info && ArenaState.Instance is { } arena
            ? new WaveText("AbilityPanel_WaveArena", info.StreakLength + 1, arena.GetMaxStreak()) : default;
    }
}
