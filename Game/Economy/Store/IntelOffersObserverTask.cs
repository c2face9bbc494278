namespace Game.Economy;

/// <summary>Keeps the server's recommendations for offers up to date: asks once, and again whenever it is told to.</summary>
public sealed class IntelOffersObserverTask : ObserverTask<IntelOffersObserverTask, GetIntelOffersDataRequest>
{
    /// <summary>Null until the last request has succeeded.</summary>
    public static IntelOfferData? Data => LastRequest is { IsSuccess: true } request ? request.Data : null;

    public static bool HasValidData => Data != null;

    protected override float FailureDelay => 60;

    public static void RequestUpdate() => ForceUpdate();

    protected override GetIntelOffersDataRequest CreateRequest(UpdateCause cause) => new();

    /// <summary>A failed request, too, is repeated only when somebody asks for it, and not before its delay is over.</summary>
    protected override bool IsNextDue(GetIntelOffersDataRequest request, double seconds) =>
        IsUpdateDue && (request.IsSuccess || seconds >= FailureDelay);
}

/// <summary>Asks the server once.</summary>
public sealed class GetIntelOffersDataRequest : SimpleRequestTask
{
    public IntelOfferData? Data { get; private set; }
    public ServerResponseCodes ServerResponse { get; private set; }

    internal void OnAnswer(IntelOfferData? data, ServerResponseCodes response)
    {
        Data = data;
        ServerResponse = response;
        FinishRequest(response == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    }

    protected override void Request() => IntelOffersServiceProxy.RemoteInstance.GetData(OnAnswer);
}
