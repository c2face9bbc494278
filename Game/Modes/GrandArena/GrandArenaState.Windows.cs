namespace Game.Modes;

public sealed partial class GrandArenaState
{
    /// <summary>The first battle of the next series would wait for ever for the window between two battles.</summary>
    private static void ForgetPreload() => GrandArenaDebriefingWindow.BattlePreloadRequested = false;
}
