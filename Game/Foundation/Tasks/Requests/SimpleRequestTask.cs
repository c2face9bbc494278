namespace Game.Foundation;

/// <summary>Sends a request and waits until its callback has called <see cref="RequestTask.FinishRequest"/>.</summary>
public abstract class SimpleRequestTask : RequestTask
{
    /// <summary>Attempts in all, the first one included.</summary>
    public static int MaxRetriesDefault { get; set; } = 1;

    public static float DefaultDelayBeforeRetry { get; set; }

    public int MaxRetries => MaxRetriesDefault;

    public float DelayBeforeRetry => DefaultDelayBeforeRetry;

    protected abstract void Request();

    protected override IEnumerator Routine()
    {
        int attemptsLeft = MaxRetries;
        while (true)
        {
            Result = RequestTaskResult.None;
            Request();
            while (Result == RequestTaskResult.None)
                yield return null;

            if (IsSuccess || --attemptsLeft <= 0)
                yield break;

            yield return new WaitForRealTime(DelayBeforeRetry);
        }
    }
}
