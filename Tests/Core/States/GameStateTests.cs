/*
 * Checks where the game ends up when several state changes, including steps back, are asked for
 * before any has finished. The changes work on a stack of earlier states, which the cases fill,
 * leave alone or clear.
 */
namespace Tests;

public sealed class GameStateTests : EngineTest
{
    private const GameState BACK = GameState.Context_PreviousState;

    [TestCase(GameState.Hangar, GameState.Factory, BACK, ExpectedResult = GameState.Hangar)]
    [TestCase(GameState.Hangar, GameState.Factory, GameState.Factory, BACK, ExpectedResult = GameState.Hangar,
        TestName = "entering a state again pushes nothing")]
    [TestCase(GameState.Hangar, GameState.Factory, GameState.Containers, BACK, BACK, ExpectedResult = GameState.Hangar,
        TestName = "going back pushes nothing")]
    [TestCase(GameState.Hangar, GameState.LoadingScreen, BACK, ExpectedResult = GameState.LoadingScreen,
        TestName = "with a cleared stack, back leads nowhere")]
    public GameState ChangesAskedForInOneFrameEndAt(params GameState[] targets)
    {
        var core = GameCore.Create();
        // ToList makes all requests at once, since Select alone would delay them. Waiting for the
        // last task is enough because it finishes the sequence.
        TaskBase last = targets.Select(core.ChangeGameState).ToList()[^1];
        Until(() => last.HasFinished);
        return core.GameState;
    }
}
