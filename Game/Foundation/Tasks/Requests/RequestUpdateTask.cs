namespace Game.Foundation;

/// <summary>
/// Repeats a request until stopped: after <paramref name="cycle"/> real seconds, or sooner after a failure.
/// What is asked of the server during the whole run derives from <see cref="ObserverTask{TSelf, T}"/>.
/// </summary>
public class RequestUpdateTask<T>(float cycle = 300, float failureDelay = 3) : WatchTask where T : RequestTask
{
    /// <summary>No request goes out before this holds.</summary>
    protected virtual bool IsWanted => true;

    protected virtual T CreateRequest() => Activator.CreateInstance<T>();

    /// <summary>After every request, whether it has succeeded or not.</summary>
    /// <returns>A task to wait for before the next request, or null.</returns>
    protected virtual TaskBase? OnFinished(T request) => null;

    /// <summary>Asked every frame, <paramref name="seconds"/> of real time after the request has finished.</summary>
    protected virtual bool IsNextDue(T request, double seconds) => seconds >= (request.IsSuccess ? cycle : failureDelay);

    protected override IEnumerator Watch()
    {
        while (true)
        {
            while (!IsWanted || ServerPolls.AreHeld)
                yield return null;

            T request = CreateRequest();
            yield return request;
            if (ServerPolls.AreHeld)
                continue;
            if (OnFinished(request) is { } next)
                yield return next;

            for (double finished = Time.real; !IsNextDue(request, Time.real - finished);)
                yield return null;
        }
    }
}
