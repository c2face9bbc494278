namespace Game.Foundation;

/// <summary>A task that runs other tasks, one pass a frame. Stopping it leaves the children that have started running.</summary>
public abstract class ContainerTask : TaskBase
{
    protected readonly List<ITask> m_tasks = [];

    /// <summary>The children, including finished ones that the next pass will remove.</summary>
    public IReadOnlyList<ITask> Tasks => m_tasks;

    /// <summary>Keeps the container alive when it has no children.</summary>
    public bool AlwaysRunning { get; set; }

    public string Name { get; set; } = "";

    public void Add(TaskBase task) => m_tasks.Add(task);

    public bool HasActionOfType<K>() => m_tasks.Exists(static task => task is K);

    public bool HasActionOfType<K>(Func<K, bool> predicate) => m_tasks.Exists(task => task is K match && predicate(match));

    public bool HasActionOfType<K>(TaskState[] states) => m_tasks.Exists(task => task is K && states.Contains(task.State));

    /// <summary>Removes the children of a type without stopping them.</summary>
    public void RemoveAll<T>() => m_tasks.RemoveAll(static task => task is T);

    public override string ToString() => Name.Length == 0 ? base.ToString() : $"{base.ToString()} \"{Name}\"";

    protected override IEnumerator Routine()
    {
        while (true)
        {
            m_tasks.RemoveAll(static task => task.HasFinished);
            StartChildren();
            if (m_tasks.Count == 0 && !AlwaysRunning)
                yield break;

            yield return null;
        }
    }

    protected abstract void StartChildren();
}
