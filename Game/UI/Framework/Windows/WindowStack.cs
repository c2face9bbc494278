namespace Game.UI;

/// <summary>The pages of one game state. The top one is shown; leaving the state may save them all for the return.</summary>
public sealed class WindowStack : TaskBase
{
    private static readonly Dictionary<GameState, List<WindowTask>> s_savedStacks = [];

    // What led to a battle has served its purpose when the player comes back from it.
    private static readonly Type[] s_ignoreInSaveStack =
    [
        typeof(BriefingWindow), typeof(CampaignBriefingWindow), typeof(CrusadeBriefingWindow), typeof(DeckWindow),
        typeof(MineBriefingWindow), typeof(DreadnoughtDialogWindow), typeof(PirateDialogWindow), typeof(GrandArenaEnemyDeckWindow),
    ];

    private readonly List<WindowTask> m_stack;
    private WindowTask? m_activeTask;
    private bool m_wentBack;

    static WindowStack() => App.reset += () =>
    {
        Instance = null;
        s_savedStacks.Clear();
    };

    private WindowStack(List<WindowTask> tasks) => m_stack = tasks;

    /// <summary>Null between two game states.</summary>
    public static WindowStack? Instance { get; private set; }

    public WindowTask? Peek => m_stack.LastOrDefault();
    public bool Empty => m_stack.Count == 0;

    /// <summary>The page on top has yet to show: until then a tap would reach what lies behind the pages.</summary>
    public bool IsTurning => !Empty && m_activeTask is not { HasShown: true, IsStopping: false };

    /// <summary>A copy, from the bottom up.</summary>
    public List<WindowTask> Stack => [.. m_stack];

    public Type? LastPopWindowType { get; private set; }

    /// <summary>The present stack, or a new empty one.</summary>
    public static WindowStack Create() => Instance ?? Begin([]);

    /// <summary>The present stack, or the one saved for the state, or a new empty one.</summary>
    public static WindowStack LoadWindowStack(GameState state) =>
        Instance ?? Begin(s_savedStacks.Remove(state, out List<WindowTask>? saved) ? saved : []);

    public static void SaveWindowStack(GameState state, bool withIgnore)
    {
        if (Instance is not null)
            SaveWindowStack(state, Instance.m_stack, withIgnore);
    }

    /// <param name="withIgnore">Leaves out briefings and the choice of a fleet.</param>
    public static void SaveWindowStack(GameState state, IEnumerable<WindowTask>? tasks, bool withIgnore) =>
        s_savedStacks[state] = [.. tasks?.Where(task => !withIgnore || !s_ignoreInSaveStack.Contains(task.WindowType)) ?? []];

    /// <summary>The page that is open stays so: the caller hides it.</summary>
    public static void DestroyWindowStack()
    {
        Instance?.Stop();

        // A page that is still waiting for its window would open in the next state.
        if (Instance?.m_activeTask is { HasShown: false } task)
            task.Stop();
        Instance = null;
    }

    public static void OnRestart() => s_savedStacks.Clear();

    public void Push(WindowTask task)
    {
        m_stack.Add(task);
        m_wentBack = false;
        m_activeTask?.Stop();
    }

    /// <param name="onShow">Runs each time the page comes to the top: make its context before the call, and capture it.</param>
    public void Push<T>(Action<T>? onShow = null, Action<T>? onAfterShow = null) where T : Window =>
        Push(new WindowTask<T>(onShow, onAfterShow));

    public void Pop(int count = 1)
    {
        if (count < 1)
            return;

        for (; count > 0 && !Empty; count--)
        {
            LastPopWindowType = m_stack[^1].WindowType;
            m_stack.RemoveAt(m_stack.Count - 1);
        }

        if (count > 0)
            KzLog.Error($"WindowStack::Pop error: count {count - 1}");
        m_wentBack = true;
        m_activeTask?.Stop();
    }

    public bool Contains(Type type) => IndexFromTop(type) >= 0;

    /// <summary>How far below the top the deepest such page lies, or -1.</summary>
    public int IndexFromTop(Type type) =>
        m_stack.FindIndex(task => task.WindowType == type) is >= 0 and var index ? m_stack.Count - 1 - index : -1;

    public Type? GetPrevWindowType() => m_stack is [.., var below, _] ? below.WindowType : null;

    /// <summary>The page that is open stays so.</summary>
    public void RemoveAll(Predicate<WindowTask> match) => m_stack.RemoveAll(match);

    protected override IEnumerator Routine()
    {
        while (true)
        {
            m_activeTask = Peek?.GetCopy();
            m_activeTask?.IsReturn = m_wentBack;
            m_activeTask?.Memory = Peek!.Memory ??= new PageMemory();
            m_wentBack = false;
            yield return m_activeTask;

            // A page whose window can't be made fails at once, and would be tried again without end.
            if (m_activeTask is { HasFailed: true })
                RemoveAll(task => task.WindowType == m_activeTask.WindowType);
        }
    }

    private static WindowStack Begin(List<WindowTask> tasks)
    {
        WindowStack stack = Instance = new WindowStack(tasks);
        stack.Run();
        return stack;
    }
}
