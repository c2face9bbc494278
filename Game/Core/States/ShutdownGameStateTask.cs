namespace Game.Core;

/// <summary>Leaves a state: takes down what belongs to it, and keeps its windows for a return.</summary>
public sealed class ShutdownGameStateTask(GameState gameState, GameState nextGameState) : TaskBase
{
    // Only from the hangar does the player come back to just where he was; from anywhere else, what led to a battle is done with.
    private bool LeavesForGood => nextGameState != GameState.Hangar;

    protected override IEnumerator Routine()
    {
        KzLog.Info($"Leaving {gameState} for {nextGameState}");
        EpisodeMap.KeepCourse(gameState, nextGameState);
        NodeMapBase.InstanceBase?.OnExit();
        Leave();
        WindowStack.DestroyWindowStack();
        UICore.Instance?.HideAllWindowsExcept(UICore.Instance.GetWindow<TransitionWindow>());
        yield return null;
    }

    private void Leave()
    {
        switch (gameState)
        {
            case GameState.Lobby when nextGameState
                is GameState.Campaign_EpisodeMap or GameState.Hangar or GameState.Battle or GameState.SpaceAdventure01:
            case GameState.CrusadeMap or GameState.Destroyer:
                WindowStack.SaveWindowStack(gameState, LeavesForGood);
                break;
            case GameState.Campaign_EpisodeMap:
                EpisodeMap.Instance?.SaveShipPosition();
                WindowStack.SaveWindowStack(gameState, LeavesForGood);
                ModalWindowManager.Instance.RemoveModalTasks<StoryWindowTask>();
                break;
            case GameState.Hangar:
                if (nextGameState is GameState.Battle or GameState.Factory)
                    WindowStack.SaveWindowStack(gameState, withIgnore: true);
                HangarCore.Instance?.DestroyModel();
                break;
            case GameState.Factory:
                HangarCore.Instance?.DestroyModel();
                break;
            case GameState.Battle:
                Backend.window.keepsAwake = false;
                BattleCore.Shutdown();
                if (ReplayBase.Instance is { IsSupported: true, CanShowRecording: true } recorder)
                    recorder.DiscardRecording();
                break;
        }
    }
}
