namespace Game.UI;

/// <summary>How windows change the game state: covers the screen, has the state changed, and uncovers when the new one is ready.</summary>
public sealed class GameStateTransitionTask : TaskBase
{
    /// <summary>A shorter cover would be seen as a flicker.</summary>
    public const float s_delay = 0.4f;

    private static GameStateTransitionTask? s_latest;
    private static bool s_isArriving;

    private readonly Action? m_goOn;

    private GameStateTransitionTask(GameState gameState, Action? goOn)
    {
        GameState = gameState;
        m_goOn = goOn;
    }

    /// <summary>A covered transition to this state begins.</summary>
    public static event Action<GameState>? OnGameStateChange;

    /// <summary>How many transitions are under way.</summary>
    public static int Started { get; private set; }

    /// <summary>What the transition leads to is only on the way to a page that will open next.</summary>
    public static bool LeadsOn => (Started > 0 || s_isArriving) && s_latest?.m_goOn is not null;

    /// <summary>The old state's windows are still there, but it is too late to act on them.</summary>
    public static bool IsLeaving { get; private set; }

    public static bool InCampaing => GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap;

    public GameState GameState { get; }

    /// <param name="goOn">Opens what the player really wants to see. No news is told before it.</param>
    public static TaskBase Start(GameState gameState, Action? goOn = null) => new GameStateTransitionTask(gameState, goOn).Run();

    /// <summary>
    /// The port leads back to the page that was left open on the map. Whoever is sent from the hangar to the missions, or has something to
    /// do there, wants to see the map itself.
    /// </summary>
    public static void StartCampaingAt(EpisodeData? episode, EpisodeMap.TransitionTypes transitionType)
    {
        if (episode is null || InCampaing)
            return;

        if (transitionType != EpisodeMap.TransitionTypes.None || GameCore.Instance?.GameState == GameState.Hangar)
            UIHelper.UncoverStarMap();
        EpisodeMap.EpisodeToLoad = episode;
        EpisodeMap.TransitionType = transitionType;
        Start(GameState.Campaign_EpisodeMap);
    }

    public static void StartCampaign_FirstEpisode(EpisodeMap.TransitionTypes transitionType) =>
        StartCampaingAt(EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(0), transitionType);

    public static void StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes transitionType) => StartCampaingAt(
        EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(Math.Max(PlayerData.Current.CurrentLocationParam - 1, 0)), transitionType);

    public static void StartCampaign_LastOpenedEpisode(EpisodeMap.TransitionTypes transitionType) => StartCampaingAt(
        EpisodeStorage.Instance.OrderedItems.LastOrDefault(episode =>
            PlayerData.Current.IsEpisodeUnlocked(episode, MissionDifficulty.Normal) && Campaign.IsEpisodeLockDisabled(episode)),
        transitionType);

    protected override IEnumerator Routine()
    {
        GameCore core = GameCore.Instance ?? throw new InvalidOperationException("There is no game whose state could change");
        var cover = new WindowTask<TransitionWindow>();
        Started++;
        s_latest = this;
        IsLeaving = true;
        try
        {
            // After a start or restart the loading screen is up already.
            yield return core.GameState == GameState.None ? null : Cover(cover);
            yield return core.ChangeGameState(GameState);
            IsLeaving = false;
            yield return null;
            while (core.GameState == GameState.Battle && BattleCore.ArenaMain?.StartTransitionState < ArenaMain.StartState.ReadyToStart)
                yield return null;

            cover.Stop();
            while (cover.State == TaskState.Active)
                yield return null;
        }
        finally
        {
            Started--;
            IsLeaving = false;
            cover.Stop();
        }
    }

    protected override void OnCompleted()
    {
        // The page that comes now may push aside another that has only half appeared, which counts as passed by, too.
        s_isArriving = true;
        try
        {
            base.OnCompleted();
            m_goOn?.Invoke();
        }
        finally
        {
            s_isArriving = false;
        }
    }

    private IEnumerator Cover(WindowTask cover)
    {
        OnGameStateChange?.Invoke(GameState);
        double covered = Time.real + s_delay;
        cover.Run();
        while (!cover.HasFinished && (!cover.HasShown || !cover.Window.IsActive() || Time.real < covered))
            yield return null;
    }
}
