// Shell: the states other than the start page and the battle are still to come.
namespace Game.Core;

/// <summary>Leaves a state: takes down what belongs to it, and keeps its windows for a return.</summary>
public sealed class ShutdownGameStateTask(GameState gameState, GameState nextGameState) : TaskBase
{
    protected override IEnumerator Routine()
    {
        KzLog.Info($"Leaving {gameState} for {nextGameState}");
        NodeMapBase.InstanceBase?.OnExit();
        if (gameState == GameState.Campaign_EpisodeMap)
            EpisodeMap.Instance?.SaveShipPosition();
        if (gameState == GameState.Lobby && nextGameState is GameState.Campaign_EpisodeMap or GameState.Hangar or GameState.Battle or GameState.SpaceAdventure01)
            WindowStack.SaveWindowStack(gameState, withIgnore: nextGameState != GameState.Hangar);
        if (gameState == GameState.Battle)
        {
            // A mission that is left without a result would bar all others.
            Campaign.CancelMission();
            BattleCore.Shutdown();
        }

        WindowStack.DestroyWindowStack();
        UICore.Instance?.HideAllWindowsExcept(UICore.Instance.GetWindow<TransitionWindow>());
        yield return null;
    }
}
