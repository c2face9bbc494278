namespace Game.Foundation;

public enum TaskState { Idle = 0, Active = 1, Completed = 2, Stopped = 3 }

/// <summary>What a container needs to know of its children.</summary>
public interface ITask
{
    TaskState State { get; }

    bool HasFinished { get; }

    ITask Run();

    void Stop();
}
