namespace Game.Core;

// The state changes only through one queue, so that two changes never overlap.
public sealed partial class GameCore
{
    private readonly QueueTask m_stateQueue = new() { AlwaysRunning = true, Name = "game states" };
    private readonly Stack<GameState> m_stateStack = new();

    /// <summary><see cref="GameState.None"/> between leaving one state and entering the next.</summary>
    public GameState GameState { get; private set; }

    /// <summary>Queues the change. Windows ask through the transition task, which covers the screen meanwhile.</summary>
    public TaskBase ChangeGameState(GameState gameState)
    {
        var change = new ChangeGameStateTask(this, gameState);
        m_stateQueue.Add(change);
        m_stateQueue.Run();
        return change;
    }

    public sealed class ChangeGameStateTask(GameCore core, GameState gameState) : TaskBase
    {
        private static readonly GameState[] s_clearStackOnStates =
            [GameState.Lobby, GameState.Campaign_EpisodeMap, GameState.None, GameState.LoadingScreen];
        private static readonly GameState[] s_dontPushInStackStates = [GameState.None, GameState.Battle];

        protected override IEnumerator Routine()
        {
            GameState old = core.GameState;
            if (TakeTarget(old) is not { } target)
            {
                KzLog.Error("Can't go to the previous state since it's not defined");
                yield break;
            }

            MusicType music = MusicManager.GetMusicType(target);
            if (music != MusicType.Unknown && music != MusicManager.CurrentMusicType)
                MusicManager.Stop();

            core.GameState = GameState.None;
            yield return new ShutdownGameStateTask(old, target).Run();

            core.GameState = target;
            yield return new InitializeGameStateTask(target).Run();
            yield return null;
            if (DataSync.IsInit && target is GameState.Lobby or GameState.Campaign_EpisodeMap)
                IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);

            // A battle uncovers the screen itself, when its ships stand.
            if (target != GameState.Battle)
                LoadScreen.Instance.Hide();
            MusicManager.Play(music);
            yield return null;
        }

        /// <summary>Null when there is no state to go back to.</summary>
        private GameState? TakeTarget(GameState old)
        {
            GameState target = gameState;
            if (target == GameState.Context_PreviousState)
            {
                // A battle or a result opened alone has nothing behind it, and must be left all the same.
                if (!core.m_stateStack.TryPop(out GameState previous) && old is not (GameState.None or GameState.Battle))
                    return null;
                target = previous == GameState.None ? GameState.Lobby : previous;
            }
            else if (old != target && !s_dontPushInStackStates.Contains(old))
                core.m_stateStack.Push(old);

            if (s_clearStackOnStates.Contains(target))
                core.m_stateStack.Clear();
            return target;
        }
    }
}
