// Shell: the states other than the start page and the battle are still to come.
namespace Game.Core;

/// <summary>Enters a state: loads its scene and sets up its windows.</summary>
public sealed class InitializeGameStateTask(GameState gameState) : TaskBase
{
    public const string SceneName_Empty = "empty";
    public const string SceneName_Battle_Campaign_01 = "battle_scene_episode_01-03";

    protected override IEnumerator Routine()
    {
        switch (gameState)
        {
            case GameState.Lobby:
                yield return new LoadSceneTask(SceneName_Empty, dontReload: true).Run();
                if (WindowStack.LoadWindowStack(gameState) is var stack && !stack.Contains(typeof(LobbyWindow)))
                    stack.Push<LobbyWindow>();
                ModalWindowManager.Instance.ProcessMailPopups();
                break;
            case GameState.Battle:
                yield return new LoadSceneTask(SceneName_Battle_Campaign_01, dontReload: false).Run();
                WindowStack.Create();
                yield return Wait.Seconds(0.1f);
                break;
        }

        ModalWindowManager.Instance.ProcessPendingTasks(gameState);
    }
}
