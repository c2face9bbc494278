namespace Game.Foundation;

public enum RequestTaskResult { None = 0, Success = 1, Failure = 2 }

/// <summary>A task with an outcome. It completes whether it succeeded or not; callers read <see cref="IsSuccess"/>.</summary>
public abstract class RequestTask : TaskBase
{
    public RequestTaskResult Result { get; set; }

    public bool IsSuccess => Result == RequestTaskResult.Success;

    /// <summary>The first result wins.</summary>
    public virtual void FinishRequest(RequestTaskResult result)
    {
        if (Result == RequestTaskResult.None)
            Result = result;
    }
}
