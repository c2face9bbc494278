namespace Game.Foundation;

/// <summary>A request whose failure comes with something to tell the player.</summary>
public abstract class NetworkRequestTask : SimpleRequestTask
{
    public ServerResponseCodes ResponseCode { get; set; }

    /// <summary>A text key, or for unexpected codes a finished text.</summary>
    public string? Error { get; set; }

    protected void onError(string text)
    {
        Error = text;
        FinishRequest(RequestTaskResult.Failure);
    }

    /// <summary>For every response code that the subclass has no answer of its own to.</summary>
    protected void defaultHandling(ServerResponseCodes resp)
    {
        switch (resp)
        {
            case ServerResponseCodes.HostUnreachable:
                onError("error_host_unreachable");
                break;
            case ServerResponseCodes.InternalError:
                onError("error_internal_error_on_server");
                break;
            case ServerResponseCodes.Maintenance:
                onError("error_maintainance");
                break;
            case ServerResponseCodes.LowerVersion:
                Request();
                break;
            case ServerResponseCodes.VersionMismatch:
                break; // The transport takes over and asks for an update; this flow must not go on.
            default:
                onError(TextStorage.GetText("error_wrong_key", resp.ToString()));
                break;
        }
    }
}
