namespace Game.Core;

/// <summary>What the client does once the engine stands.</summary>
public static class GameStart
{
    public static void Begin()
    {
        FoundationStart.Begin();
        if (BattleCommand.IsRequested)
        {
            App.Quit(BattleCommand.RunInConsole());
            return;
        }

        WebGLReceiver.Listen();
        Dev.findMore = BattleUiCommands.FindShip;
        Dev.meters = [BattleHud.Meter];
        TaskBase start = new GameCore.InitGameTask(GameCore.Create()).Run();
        Dev.starting = () => !start.HasFinished;
    }
}
