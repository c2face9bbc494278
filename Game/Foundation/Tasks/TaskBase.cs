namespace Game.Foundation;

/// <summary>
/// A piece of work spread over frames, run at most once. Its <see cref="Routine"/>, and every iterator inside it, may yield another task
/// (run and awaited), a <see cref="WaitForTask"/>, a <see cref="WaitForRealTime"/>, or whatever an engine routine may yield.
/// </summary>
public abstract class TaskBase : ITask
{
    public enum TriggerSourceType { System = 0, Player = 1 }

    public TaskState State { get; protected set; }

    public bool HasFinished => State is TaskState.Completed or TaskState.Stopped;

    /// <summary>It was stopped by an exception of its routine.</summary>
    public bool HasFailed { get; private set; }

    public bool IsIdle => State == TaskState.Idle;

    public TriggerSourceType TriggerSource { get; set; } = TriggerSourceType.Player;

    public Action<TaskBase>? OnCompletedCallback { get; set; }

    /// <summary>Runs once the stop has been noticed, which is after a wait for a child or for real time is over.</summary>
    public Action<TaskBase>? OnStoppedCallback { get; set; }

    /// <summary>Runs inside <see cref="Stop"/>.</summary>
    public Action<TaskBase>? OnStopCalled { get; set; }

    internal int StartFrame { get; private set; }

    /// <summary>What the routine yielded last.</summary>
    internal object? Awaited { get; private set; }

    /// <summary>Starts the task and runs its first step, so it may have completed on return: set callbacks before.</summary>
    public TaskBase Run()
    {
        if (IsIdle)
            TaskManager.Instance.Host.StartRoutine(ControllerRoutine());
        return this;
    }

    /// <summary>Stops an active task, but not the tasks it has started. Does nothing before the start.</summary>
    public virtual void Stop()
    {
        if (State != TaskState.Active)
            return;

        State = TaskState.Stopped;
        OnStopCalled?.Invoke(this);
    }

    public override string ToString() => GetType().ReadableName();

    ITask ITask.Run() => Run();

    protected virtual void OnStopped() => OnStoppedCallback?.Invoke(this);

    protected virtual void OnCompleted() => OnCompletedCallback?.Invoke(this);

    /// <summary>The task's body; null completes at once.</summary>
    protected abstract IEnumerator? Routine();

    private IEnumerator ControllerRoutine()
    {
        State = TaskState.Active;
        StartFrame = Time.frame;
        LinkedListNode<TaskBase> listing = TaskManager.Instance.List(this);
        IEnumerator? routine = CreateRoutine();
        try
        {
            while (State != TaskState.Stopped && routine != null && Advance(routine) && State != TaskState.Stopped)
            {
                Awaited = routine.Current;
                if (DelayOf(Awaited) is { } delay)
                {
                    while (!delay.IsOver)
                        yield return null;
                }
                else
                {
                    yield return Guarded(Awaited);
                }
            }

            Finish();
        }
        finally
        {
            // The engine has dropped this routine half-way: those who wait for the task must not hang.
            if (State == TaskState.Active)
                State = TaskState.Stopped;
            Awaited = null;
            listing.List?.Remove(listing);
            (routine as IDisposable)?.Dispose();
        }
    }

    /// <summary>Starts a task that was yielded; null for what the engine waits for by itself.</summary>
    private static Delay? DelayOf(object? yielded)
    {
        if (yielded is WaitForRealTime wait)
            return new Delay(Time.real + wait.Seconds, null);
        TaskBase? child = yielded is TaskBase task ? task.Run() : (yielded as WaitForTask)?.Task;
        return child is null ? null : new Delay(0, child);
    }

    private void Finish()
    {
        if (State == TaskState.Stopped)
        {
            OnStopped();
            return;
        }

        State = TaskState.Completed;
        OnCompleted();
    }

    private object? Guarded(object? yielded) => yielded is IEnumerator nested ? Guard(nested) : yielded;

    /// <summary>
    /// The engine runs nested routines itself: it knows no tasks, and would end the controller along with a routine that throws.
    /// </summary>
    private IEnumerator Guard(IEnumerator nested)
    {
        using (nested as IDisposable)
        {
            while (!HasFailed && Advance(nested))
            {
                if (DelayOf(nested.Current) is { } delay)
                {
                    while (!delay.IsOver)
                        yield return null;
                }
                else
                {
                    yield return Guarded(nested.Current);
                }
            }
        }
    }

    private IEnumerator? CreateRoutine()
    {
        try
        {
            return Routine();
        }
        catch (Exception error)
        {
            Fail(error);
            return null;
        }
    }

    private bool Advance(IEnumerator routine)
    {
        try
        {
            return routine.MoveNext();
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    private void Fail(Exception error)
    {
        HasFailed = true;
        State = TaskState.Stopped;
        Log.Write(error);
    }

    /// <summary>
    /// Until a task has finished, or without one until a time has come. No delegate, since some tasks wait many times a second.
    /// </summary>
    private readonly record struct Delay(double End, TaskBase? Task)
    {
        public bool IsOver => Task?.HasFinished ?? Time.real >= End;
    }
}
