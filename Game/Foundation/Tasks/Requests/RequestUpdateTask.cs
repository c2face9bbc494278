namespace Game.Foundation;

/// <summary>Repeats a request until stopped: after <paramref name="cycle"/> real seconds, or sooner after a failure.</summary>
public class RequestUpdateTask<T>(float cycle = 300, float failureDelay = 3) : TaskBase where T : RequestTask, new()
{
    protected override IEnumerator Routine()
    {
        while (true)
        {
            var request = new T();
            yield return request;
            yield return new WaitForRealTime(request.IsSuccess ? cycle : failureDelay);
        }
    }
}
