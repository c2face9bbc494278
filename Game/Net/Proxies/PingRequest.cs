namespace Game.Net;

/// <summary>Asks whether the game's server can be reached now.</summary>
public sealed class PingRequest : SimpleRequestTask
{
    protected override void Request() => InfoServiceProxy.RemoteInstance.Ping(
        code => FinishRequest(code == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure));
}
