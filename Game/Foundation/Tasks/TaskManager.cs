namespace Game.Foundation;

/// <summary>Hosts the routines of all running tasks, and the queue that shows error windows and pop-ups one at a time.</summary>
public sealed class TaskManager
{
    private static TaskManager? s_instance;

    private readonly QueueTask m_uiQueue = new() { AlwaysRunning = true, Name = "uiTaskQueue" };
    private readonly LinkedList<TaskBase> m_running = new();

    private TaskManager()
    {
    }

    public static TaskManager Instance => s_instance is { Host.exists: true } ? s_instance : s_instance = new TaskManager();

    public Component Host { get; } = Unloadable.CreateHost("_TaskManager");

    /// <summary>The tasks that have started and are not wound down yet, oldest first.</summary>
    public IReadOnlyCollection<TaskBase> Running => m_running;

    public static void AddToUI(TaskBase task)
    {
        Instance.m_uiQueue.Add(task);
        Instance.m_uiQueue.Run();
    }

    /// <summary>Whether a task of exactly this class is in the UI queue.</summary>
    public static bool HasUiTask(Type type) => Instance.m_uiQueue.Tasks.Any(task => task.GetType() == type);

    /// <summary>The first task of exactly this class in the UI queue.</summary>
    public static T? GetFirst<T>() where T : class => Instance.m_uiQueue.Tasks.FirstOrDefault(task => task.GetType() == typeof(T)) as T;

    /// <summary>One line per running task: the first thing to look at when something hangs.</summary>
    public static string Describe() => Instance.Running.Count == 0
        ? "No task is running."
        : string.Join('\n', Instance.Running.Select(task => $"{task}: {task.State} since frame {task.StartFrame}, waits for {Wait(task)}"));

    internal LinkedListNode<TaskBase> List(TaskBase task) => m_running.AddLast(task);

    private static string Wait(TaskBase task) => task.Awaited switch
    {
        TaskBase child => child.ToString(),
        WaitForTask wait => wait.Task.ToString(),
        WaitForRealTime wait => FormattableString.Invariant($"{wait.Seconds} s of real time"),
        null when task is ContainerTask { Tasks: [var first, ..] } => $"{first}",
        null => "the next frame",
        var other => other.GetType().ReadableName(),
    };
}
