namespace Game.Data;

/// <summary>Brings one cached record up to date whenever that is asked for, and keeps trying until it has worked.</summary>
public sealed class RemoteDataUpdateTask<T> : WatchTask where T : class, IVersioned
{
    public static float s_failureDelay = 5;

    private static RemoteDataUpdateTask<T>? s_task;
    private static bool s_updateRequested;

    private readonly VersionedCacheBase<T> m_cache;
    private bool m_isAsking;

    static RemoteDataUpdateTask() => App.reset += () =>
    {
        s_task = null;
        s_updateRequested = false;
        OnRequestCompleted = null;
    };

    private RemoteDataUpdateTask(VersionedCacheBase<T> cache) => m_cache = cache;

    /// <summary>Told after every attempt, with whatever the cache holds then.</summary>
    public static Action<RequestTaskResult, T?>? OnRequestCompleted { get; set; }

    /// <summary>What was asked for is still to come.</summary>
    public static bool IsUpdating => s_task is { State: TaskState.Active } task && (s_updateRequested || task.m_isAsking);

    public static void Init(VersionedCacheBase<T> cache)
    {
        s_task?.Stop();
        s_task = new RemoteDataUpdateTask<T>(cache);
    }

    public static void RequestUpdate()
    {
        s_updateRequested = true;
        s_task?.Run();
    }

    protected override IEnumerator Watch()
    {
        while (true)
        {
            while (!s_updateRequested)
                yield return null;

            s_updateRequested = false;
            m_isAsking = true;
            var request = new RequestRemoteDataTask<T>(m_cache);
            yield return request;
            m_isAsking = false;
            KzLog.Info($"{this} returned {request.Result}");
            Listeners.Tell(OnRequestCompleted, request.Result, m_cache.CachedData);
            if (request.IsSuccess)
                continue;

            yield return new WaitForRealTime(s_failureDelay);
            s_updateRequested = true;
        }
    }
}

/// <summary>One attempt to get a record from its cache.</summary>
public sealed class RequestRemoteDataTask<T>(VersionedCacheBase<T> cache) : SimpleRequestTask where T : class, IVersioned
{
    protected override void Request() =>
        cache.GetData(record => FinishRequest(record != null ? RequestTaskResult.Success : RequestTaskResult.Failure));
}
