using System.Diagnostics;

namespace Game.UI;

/// <summary>What scripts can do with windows.</summary>
internal static class WindowCommands
{
    [DevCommand("push")]
    private static void Push(string[] names) => WindowStack.Create().Push(WindowGallery.TaskFor(names.FirstOrDefault() ?? ""));

    [DevCommand("pop")]
    private static void Pop(string[] count) => WindowStack.Create().Pop(count.Length == 0 ? 1 : int.Parse(count[0], null));

    /// <summary><c>modal NAME … [except-battle]</c></summary>
    [DevCommand("modal")]
    private static void Modal(string[] words)
    {
        const string EXCEPT_BATTLE = "except-battle";
        Predicate<GameState>? predicate = words.Contains(EXCEPT_BATTLE) ? ModalWindowManager.s_exceptBattlePredicate : null;
        foreach (string name in words.Where(word => word != EXCEPT_BATTLE))
            ModalWindowManager.Instance.AddModalTask(WindowGallery.TaskFor(name), predicate);
    }

    /// <summary>Closes whatever is open first, so that one script can take pictures of many windows.</summary>
    [DevCommand("open")]
    private static void OpenAlone(string[] names)
    {
        WindowStack.DestroyWindowStack();
        UICore.Instance.HideAllWindows();
        if (!WindowGallery.Open(names.FirstOrDefault() ?? ""))
            throw new ArgumentException("open takes the NAME or NAME:SAMPLE of a window");
    }

    [DevCommand("windows")]
    private static string List() => UICore.Instance.ActiveWindows.Count == 0
        ? "No window is open."
        : string.Join('\n', UICore.Instance.ActiveWindows.OrderBy(window => window.Depth).Select(window =>
            $"{window.Depth} layer {window.m_zLayer} {window.name} {window.CWindowState}" +
            $"{(window == UICore.Instance.TopWindow ? " top" : "")}"));

    /// <summary>Opens every sample of every window and leaves it by the back key; then names the slowest first openings.</summary>
    [DevCommand("windows tour")]
    private static IEnumerator Tour()
    {
        const int LISTED = 10;
        Dictionary<Type, double> milliseconds = [];
        (double Milliseconds, string Name) later = (0, "");
        SortedSet<string> staying = [];
        GameState home = GameCore.Instance!.GameState;
        var watch = new Stopwatch();
        foreach (WindowTask task in WindowGallery.Entries.Select(entry => WindowGallery.TaskFor(entry, watch)))
        {
            WindowStack.DestroyWindowStack();
            UICore.Instance.HideAllWindows();

            // On a stack of its own, which shows it within the call, and which a page may pop.
            watch.Restart();
            WindowStack.SaveWindowStack(GameState.None, [task], withIgnore: false);
            WindowStack.LoadWindowStack(GameState.None);
            task.Window.RefreshPanels();
            double taken = watch.Elapsed.TotalMilliseconds;
            if (!milliseconds.TryAdd(task.WindowType, taken) && taken > later.Milliseconds)
                later = (taken, task.Window.name);
            yield return GoBackFrom(task.Window);
            if (task.Window.IsActive())
                staying.Add(task.Window.name);
        }

        for (TaskBase back = GameStateTransitionTask.Start(home); !back.HasFinished;)
            yield return null;

        yield return $"The back key doesn't close: {string.Join(", ", staying)}";
        foreach ((Type type, double time) in milliseconds.OrderByDescending(entry => entry.Value).Take(LISTED))
            yield return $"{time,5:0.0} ms {type.Name}";
        yield return $"The slowest later opening: {later.Milliseconds:0.0} ms {later.Name}";
    }

    private static IEnumerator GoBackFrom(Window window)
    {
        const float LONGEST_SHOW = 5;
        double end = Time.real + LONGEST_SHOW;
        yield return Wait.While(() => !window.IsActive() && Time.real < end);
        foreach (bool down in (bool[])[true, false])
        {
            App.Post(() => Backend.input.Set(Key.Escape, down));
            yield return null;
        }

        // A result window leaves by a change of state.
        yield return null;
        yield return Wait.While(() => GameStateTransitionTask.Started > 0);
    }

    [DevCommand("pause")]
    private static void Pause(string[] state) => Time.scale = state switch
    {
        ["on"] => 0,
        ["off"] => 1,
        _ => throw new ArgumentException("pause takes \"on\" or \"off\""),
    };
}
