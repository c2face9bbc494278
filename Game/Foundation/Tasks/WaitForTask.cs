namespace Game.Foundation;

/// <summary>Yielded by a task's own routine: waits until another task has finished, without starting it.</summary>
public sealed class WaitForTask(TaskBase task)
{
    public TaskBase Task { get; } = task;
}
