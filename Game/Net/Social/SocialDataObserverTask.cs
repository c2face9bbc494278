namespace Game.Net;

/// <summary>Keeps the attached platform account up to date, and signs the player in to it again after each start of the game.</summary>
public sealed class SocialDataObserverTask : TaskBase
{
    public static float s_failureDelay = 5;

    private static SocialDataObserverTask? m_task;
    private static GetSocialDataRequest? m_request;
    private static bool m_forcedUpdate;
    private static bool m_firstTime = true;

    static SocialDataObserverTask() => App.reset += () =>
        (m_task, m_request, m_forcedUpdate, m_firstTime, Data, OnRequestStart, OnDataUpdated) = (null, null, false, true, null, null, null);

    public static Action<GetSocialDataRequest>? OnRequestStart { get; set; }

    public static Action? OnDataUpdated { get; set; }

    /// <summary>Null until it has been received, and after a request that has failed.</summary>
    public static SocialAggregator? Data { get; set; }

    public static GetSocialDataRequest? LastRequest => m_request;
    public static bool IsValidData => Data is not null;
    public static bool IsRequestActive => m_request is { HasFinished: false };

    public static void Start()
    {
        m_task?.Stop();
        m_firstTime = true;
        m_task = new SocialDataObserverTask();
        m_task.Run();
    }

    public static void OnRestart() => m_task?.Stop();

    public static void ForceUpdate() => m_forcedUpdate = true;

    protected override IEnumerator Routine()
    {
        while (true)
        {
            m_forcedUpdate = false;
            GetSocialDataRequest request = m_request = new GetSocialDataRequest();
            request.OnCompletedCallback = _ => Data = request.Data;
            OnRequestStart?.Invoke(request);
            yield return request;
            if (request is not { IsSuccess: true, Data: { } data })
            {
                yield return new WaitForRealTime(s_failureDelay);
                continue;
            }

            GameEventManager.SendEvent(new SocialDataUpdatedEvent { Data = data });
            if (m_firstTime && data.IsNetworkAttached && IsSignedOut())
                yield return new SocialNetworkLoginTask(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true, onSuccess: null);

            m_firstTime = false;
            OnDataUpdated?.Invoke();
            while (!m_forcedUpdate)
                yield return null;
        }
    }

    private static bool IsSignedOut() =>
        SocialPluginBase.GetPluginBySocialType(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true) is { IsSessionValid: false };
}

public sealed class GetSocialDataRequest : RemoteCallRequestTask
{
    /// <summary>Null until the answer has come, and when it was none.</summary>
    public SocialAggregator? Data { get; private set; }

    protected override void Request() => SocialServiceProxy.RemoteInstance.GetSocialData((data, code) =>
    {
        Data = data;
        FinishRequest(code);
    });
}
