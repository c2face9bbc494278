namespace Game.Net;

/// <summary>
/// Attaches the player's account of the device's games network to the game account. One that belongs to another profile is a question for
/// him, which a window asks.
/// </summary>
public sealed class ConnectSystemNetworkTask : TaskBase
{
    /// <summary>Takes the account away from another profile.</summary>
    public bool ForceAttach { get; set; }

    public bool IsSuccess { get; private set; }

    protected override IEnumerator Routine()
    {
        var login = new SocialNetworkLoginTask(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: false, onSuccess: null);
        yield return login;
        if (login.LoginState != SocialNetworkLoginTask.LoginTaskState.Succeeded)
        {
            ModalWindowManager.Instance.AddModalTask<MessageWindow>(
                window => window.MessageKey = "SystemNetworkConflictWindow_LoginError_GooglePlay");
            yield break;
        }

        SocialNetworkUserData user = login.SocialUserData;
        if (string.IsNullOrEmpty(user.socialNetworkUid))
            yield break;

        var attach = new AttachSystemNetworkRequest(user.socialNetworkUid, user.name, ForceAttach);
        yield return attach;
        if (attach.ResponseCode == ServerResponseCodes.UsedSocial)
        {
            // A task of its own: the engine would not run the request that a nested routine yields.
            yield return new DelegateTask(AskWhichProfile(user));
        }
        else if (attach.IsSuccess)
        {
            PlayerData.Current.UpdateNameFromSocialNetwork();
            SocialDataObserverTask.ForceUpdate();
            IsSuccess = true;
        }
    }

    private static IEnumerator AskWhichProfile(SocialNetworkUserData user)
    {
        var owner = new GetPlayerInfoBySystemNetworkIdRequest(user.socialNetworkUid!);
        yield return owner;
        if (owner is { IsSuccess: true, Owner: { } other })
        {
            WindowStack.Create().Push<SystemNetworkConflictWindow>(window =>
            {
                window.OtherProfile = other;
                window.NetworkId = user.socialNetworkUid;
                window.NetworkName = user.name;
            });
        }
    }
}

public sealed class AttachSystemNetworkRequest(string networkId, string? networkName, bool forceAttach) : RemoteCallRequestTask
{
    protected override void Request() =>
        SocialServiceProxy.RemoteInstance.AttachSystemNetwork(networkId, networkName, forceAttach, FinishRequest);
}

/// <summary>Asks whose the platform account is.</summary>
public sealed class GetPlayerInfoBySystemNetworkIdRequest(string networkId) : RemoteCallRequestTask
{
    public PlayerInfo? Owner { get; private set; }

    protected override void Request() => SocialServiceProxy.RemoteInstance.GetPlayerInfoBySystemNetworkId(networkId, (player, code) =>
    {
        Owner = player;
        FinishRequest(code);
    });
}

/// <summary>Has this device play the profile that owns the platform account, and starts the game with it.</summary>
/// <param name="networkId">All that the server is told: it has just found the account taken.</param>
/// <param name="profileId">For the report only.</param>
public sealed class RegisterProfileRestoreByNetworkId(string networkId, int profileId) : SimpleRequestTask
{
    protected override void Request() => SocialServiceProxy.RemoteInstance.RegisterProfileRestoreByNetworkId(networkId, code =>
    {
        FinishRequest(code == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
        if (code != ServerResponseCodes.OK)
            return;

        EventManager.SendAccountswitch(networkId, profileId);
        RegistrationTask.RestoredId = GameCore.Instance?.Session?.AuthManager.UserAuthData?.installation;
        GameCore.Instance?.RegisterAndStart();
    });
}
