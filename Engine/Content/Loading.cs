namespace Engine;

/// <summary>Something on its way. It always completes, at the beginning of a frame; a failure has no result and a log line.</summary>
public sealed class Loading<T> : Wait
{
    public bool done { get; private set; }

    public float progress => done ? 1 : 0;

    public T? result { get; private set; }

    public override bool waiting => !done;

    /// <summary>Runs <paramref name="work"/> on a worker, then <paramref name="finish"/> on the main thread.</summary>
    internal static Loading<T> Start<TWork>(Func<TWork> work, Func<TWork, T?> finish)
    {
        var loading = new Loading<T>();
        Task<TWork> task = Task.Run(work);
        Loads.Add(task, () =>
        {
            try
            {
                loading.result = finish(task.GetAwaiter().GetResult());
            }
            catch (ContentException error)
            {
                Log.Write(LogKind.Error, error.Message);
            }
            finally
            {
                loading.done = true;
            }
        });
        return loading;
    }
}

/// <summary>The loads that have not completed yet.</summary>
internal static class Loads
{
    private static readonly List<(Task Work, Action Finish)> s_pending = [];

    static Loads() => App.reset += s_pending.Clear;

    public static bool any => s_pending.Count > 0;

    public static void Add(Task work, Action finish) => s_pending.Add((work, finish));

    public static void Complete()
    {
        for (int i = 0, count = s_pending.Count; i < count; i++)
        {
            // An automated run waits for the worker, so that the same frames come on every machine.
            (Task work, Action finish) = s_pending[i];
            if (!work.IsCompleted && !App.automated)
                continue;
            s_pending.RemoveAt(i--);
            count--;
            Log.Raise(finish);
        }
    }
}
