namespace Game.Foundation;

/// <summary>A request that the server answers with a response code.</summary>
public abstract class RemoteCallRequestTask : SimpleRequestTask
{
    public ServerResponseCodes ResponseCode { get; set; }

    public void FinishRequest(ServerResponseCodes responseCode)
    {
        if (Result != RequestTaskResult.None)
            return;

        ResponseCode = responseCode;
        FinishRequest(responseCode == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    }
}
