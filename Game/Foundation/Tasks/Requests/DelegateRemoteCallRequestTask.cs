namespace Game.Foundation;

/// <summary>Runs a one-off server call as a task.</summary>
public class DelegateRemoteCallRequestTask : RemoteCallRequestTask
{
    /// <summary>Starts the call; its argument is the completion callback.</summary>
    public Action<Action<ServerResponseCodes>>? RemoteCall { get; set; }

    public static DelegateRemoteCallRequestTask Create(Action<Action<ServerResponseCodes>>? remoteCall) =>
        new() { RemoteCall = remoteCall };

    protected override void Request()
    {
        if (RemoteCall == null)
            FinishRequest(ServerResponseCodes.InternalError);
        else
            RemoteCall(FinishRequest);
    }
}
