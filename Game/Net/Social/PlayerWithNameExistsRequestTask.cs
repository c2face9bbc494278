/*
 * Asks the social service about one name and sets Exists before the task finishes; Exists is also
 * false before any answer, so it tells something only once the request has succeeded.
 */
namespace Game.Net;

/// <summary>Asks whether a player bears a name already.</summary>
public sealed class PlayerWithNameExistsRequestTask(string name) : SimpleRequestTask
{
    public bool Exists { get; private set; }

    protected override void Request() => SocialServiceProxy.RemoteInstance.PlayerWithNameExists(name, (exists, code) =>
    {
        Exists = exists;
        FinishRequest(code == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    });
}
