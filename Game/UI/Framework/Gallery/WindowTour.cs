using System.Diagnostics;

namespace Game.UI;

/// <summary>
/// Opens every sample of every window, waits until it stands, and leaves it by the back key. What an opening costs is the longest frame on
/// the way, its drawing included, since that is how long the picture stands still for a player.
/// </summary>
internal sealed class WindowTour
{
    private const int LISTED = 10;
    private const float LONGEST_SHOW = 5;

    private readonly Stopwatch m_frame = new();
    private readonly Dictionary<Type, double> m_first = [];
    private readonly List<string> m_staying = [];
    private (double Milliseconds, string Entry) m_later = (0, "");
    private double m_longest;

    public IEnumerator Run()
    {
        PrepareAsBehindLoadingScreen();
        Routine watching = TaskManager.Instance.Host.StartRoutine(WatchFrames());
        foreach (string entry in WindowGallery.Entries)
        {
            yield return LeaveLobby();
            yield return Visit(entry);
        }

        watching.Stop();
        yield return Enter(GameState.Lobby);
        if (m_staying.Count > 0)
            yield return $"The back key should leave, but doesn't: {string.Join(", ", m_staying)}";
        foreach ((Type type, double time) in m_first.OrderByDescending(entry => entry.Value).Take(LISTED))
            yield return $"{time,5:0.0} ms {type.Name}";
        yield return $"The slowest later opening: {m_later.Milliseconds:0.0} ms {m_later.Entry}";
    }

    /// <summary>
    /// A run without a window skips this, and draws nothing. With every draw worked out, a window costs here what it costs a player, but
    /// for the graphics card.
    /// </summary>
    private static void PrepareAsBehindLoadingScreen()
    {
        // A start without a server leaves this out.
        VIPStore.UpdateStates();
        if (!Backend.headless)
            return;

        Backend.Use(Backend.window, new NullGpu { wantsDraws = true }, Backend.speaker);
        Rendering.picturesMayBeLate = true;
        UIResourcesContainer.GetContainer()?.LoadAll();
        Frost.Prepare();
    }

    /// <summary>Results, and pages with a scene of their own, go back to the state before: behind the lobby there is none.</summary>
    private static IEnumerator LeaveLobby()
    {
        if (GameCore.Instance!.GameState == GameState.Encounter_Map)
            yield break;
        yield return Enter(GameState.Lobby);
        EpisodeMap.EncounterToLoad = InitializeGameStateTask.SceneName_Empty;
        yield return Enter(GameState.Encounter_Map);
    }

    private static IEnumerator Enter(GameState state)
    {
        if (GameCore.Instance!.GameState == state)
            yield break;
        for (TaskBase change = GameStateTransitionTask.Start(state); !change.HasFinished;)
            yield return null;
    }

    private static IEnumerator PressBack()
    {
        foreach (bool down in (bool[])[true, false])
        {
            App.Post(() => Backend.input.Set(Key.Escape, down));
            yield return null;
        }

        // A result window leaves by a change of state.
        yield return null;
        yield return Wait.While(() => GameStateTransitionTask.Started > 0);
    }

    private IEnumerator Visit(string entry)
    {
        WindowStack.DestroyWindowStack();
        UICore.Instance.HideAllWindows();
        WindowTask task = WindowGallery.TaskFor(entry, m_frame);

        // What the windows before have left would be collected in the middle of some opening, and of the same one in most runs.
        GC.Collect(1);

        // On a stack of its own, which shows it within the call, and which a page may pop.
        m_longest = 0;
        m_frame.Restart();
        WindowStack.SaveWindowStack(GameState.None, [task], withIgnore: false);
        WindowStack.LoadWindowStack(GameState.None);
        double end = Time.real + LONGEST_SHOW;
        yield return Wait.While(() => !task.Window.IsActive() && Time.real < end);
        if (!m_first.TryAdd(task.WindowType, m_longest) && m_longest > m_later.Milliseconds)
            m_later = (m_longest, entry);

        yield return PressBack();
        if (task.Window.IsActive() && !WindowGallery.StaysOnBack(entry))
            m_staying.Add(entry);
    }

    private IEnumerator WatchFrames()
    {
        while (true)
        {
            yield return Wait.frameEnd;
            if (GameStateTransitionTask.Started == 0)
                m_longest = Math.Max(m_longest, m_frame.Elapsed.TotalMilliseconds);
            App.Post(m_frame.Restart);
        }
    }
}
