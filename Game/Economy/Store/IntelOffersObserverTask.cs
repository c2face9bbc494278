namespace Game.Economy;

/// <summary>Keeps the server's recommendations for offers up to date: asks once, and again whenever it is told to.</summary>
public sealed class IntelOffersObserverTask : TaskBase
{
    private const float FAILURE_DELAY = 60;
    private const float CHECK_CYCLE = 5;

    private static IntelOffersObserverTask? m_task;
    private static bool m_forcedUpdate;

    static IntelOffersObserverTask() => App.reset += () => (m_task, LastRequest, m_forcedUpdate) = (null, null, false);

    public static GetIntelOffersDataRequest? LastRequest { get; internal set; }

    /// <summary>Null until the last request has succeeded.</summary>
    public static IntelOfferData? Data => LastRequest is { IsSuccess: true } request ? request.Data : null;

    public static bool HasValidData => Data != null;

    public static void Start()
    {
        m_task?.Stop();
        m_task = new IntelOffersObserverTask();
        m_task.Run();
    }

    public static void RequestUpdate() => m_forcedUpdate = true;

    protected override IEnumerator Routine()
    {
        while (true)
        {
            m_forcedUpdate = false;
            LastRequest = new GetIntelOffersDataRequest();
            yield return LastRequest;
            if (!LastRequest.IsSuccess)
                yield return new WaitForRealTime(FAILURE_DELAY);

            while (!m_forcedUpdate)
                yield return new WaitForRealTime(CHECK_CYCLE);
        }
    }
}

/// <summary>Asks the server once.</summary>
public sealed class GetIntelOffersDataRequest : SimpleRequestTask
{
    public IntelOfferData? Data { get; private set; }
    public ServerResponseCodes ServerResponse { get; private set; }

    internal void OnAnswer(IntelOfferData? data, ServerResponseCodes response)
    {
        (Data, ServerResponse) = (data, response);
        FinishRequest(response == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    }

    protected override void Request() => IntelOffersServiceProxy.RemoteInstance.GetData(OnAnswer);
}
