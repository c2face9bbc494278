namespace Game.Net;

/// <summary>Obtains the account of this installation, asking until that works, and then starts the login.</summary>
public sealed class RegistrationTask(AuthManager auth) : TaskBase
{
    protected override IEnumerator Routine()
    {
        SocialNetworkUserData.SocialService_PlayerName = GatelineController.PlayerName;
        while (true)
        {
            var request = new RegistrationRequestTask(auth);
            yield return request;
            if (request.IsSuccess)
                break;

            yield return request.ResponseCode == ServerResponseCodes.Maintenance
                ? MaintenanceHandler.Handle()
                : NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, KeyOf(request), request.ResponseCode));
        }

        auth.StartAuth(AuthManager.Type.Auth);
    }

    // For any other code the request's error is a finished text, which would stay in the language of that moment.
    private static string KeyOf(NetworkRequestTask request) =>
        request.ResponseCode is ServerResponseCodes.HostUnreachable or ServerResponseCodes.InternalError ? request.Error!
            : "error_wrong_key";
}

/// <summary>One registration.</summary>
public sealed class RegistrationRequestTask(AuthManager auth) : NetworkRequestTask
{
    /// <summary>What stands before the installation id in a platform id.</summary>
    public const string PLATFORM_PREFIX = nameof(SocialType.Empty) + "_";

    protected override void Request()
    {
        var device = new UserMetaData { os = Device.os, device = GatelineController.UID, platform = CrashReporter.GetPlatform() };
        KzLog.Info($"Trying to register user: {device}");
        AuthServiceProxy.RemoteInstance.Reg(PLATFORM_PREFIX + device.device, "", SocialNetworkUserData.SocialService_PlayerName,
            device, OnAnswer);
    }

    /// <summary>A server that knows the account has always answered with the same key.</summary>
    private static UserAuthData? FindLostLogin(UserAuthData account) =>
        LocalAccounts.FindLogin(account.uid!) is { } last && !last.key.AsSpan().SequenceEqual(account.key) ? last : null;

    private void Store(UserAuthData account)
    {
        auth.UserAuthData = account;
        try
        {
            auth.LostLogin = FindLostLogin(account);
            LocalData.Save(account, LocalData.AuthDataFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"The account data can't be saved: {error.Message}");
        }
    }

    private void OnAnswer(PlayerKey? key, ServerResponseCodes code)
    {
        ResponseCode = code == ServerResponseCodes.OK && key?.key == null ? ServerResponseCodes.DataCorruption : code;
        KzLog.Info($"reg:status:{ResponseCode}");
        if (ResponseCode != ServerResponseCodes.OK)
        {
            defaultHandling(ResponseCode);
            return;
        }

        LogicSession.ServerID = key!.ServerId;
        if (key.IsNewAccount)
            GatelineReportingAnalyticsController.SendEvent("NewAccount", GatelineReportingDailyEventTypes.None);
        Store(new UserAuthData
        {
            clientId = key.clientId,
            key = key.key,
            socialType = SocialNetworkLoginTask.SocialType,
            uid = GatelineController.UID,
        });
        FinishRequest(RequestTaskResult.Success);
    }
}
