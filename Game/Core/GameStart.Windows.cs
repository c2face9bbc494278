namespace Game.Core;

public static partial class GameStart
{
    /// <summary>What scripts call the things of battles and maps.</summary>
    public static EngineObject? Find(string path) =>
        BattleUiCommands.FindShip(path) ?? MapCommands.Find(path) ?? TutorialFollower.Find(path);

    private static void ServeScripts()
    {
        Dev.findMore = Find;
        Dev.meters = [BattleHud.Meter];
    }
}
