namespace Game.Net;

/// <summary>
/// Obtains the account of this installation, asking until that works, and then starts the login.
/// <para>
/// The game's own server is asked for it at each start. A shared one isn't: whoever runs it could register elsewhere with what it is
/// shown. So it gets an id that was drawn for it alone, and once it has handed out the key for that, the game only proves that it has it.
/// </para>
/// </summary>
public sealed class RegistrationTask(AuthManager auth) : TaskBase
{
    /// <summary>The id for which a shared server has the key of another account ready: that which the player has restored.</summary>
    internal static string? RestoredId { get; set; }

    protected override IEnumerator Routine()
    {
        SocialNetworkUserData.SocialService_PlayerName = GatelineController.PlayerName;
        string? restoredId = RestoredId;
        RestoredId = null;

        // An account of the channel that couldn't be made has an empty id, which no server takes.
        string ownId = Invitation.IsShared && GatelineController.UID.Length > 0 ? LocalAccounts.NewId() : GatelineController.UID;
        while (true)
        {
            if (!auth.TryFindVisits())
            {
                yield return TellOfDisk();
                continue;
            }

            if (restoredId == null && auth.Visits.TryPeek(out LocalAccounts.Visit? visit))
            {
                UseAgain(visit);
                break;
            }

            var request = new RegistrationRequestTask(auth, restoredId ?? ownId);
            yield return request;
            if (request.IsSuccess && TryKeepLogin())
            {
                auth.Visits.Clear();
                break;
            }

            if (restoredId != null && request.ResponseCode == ServerResponseCodes.AuthError)
            {
                // Somebody has logged in to that account meanwhile. The player keeps the one that he had.
                restoredId = null;
                continue;
            }

            yield return request.IsSuccess ? TellOfDisk()
                : request.ResponseCode == ServerResponseCodes.Maintenance ? MaintenanceHandler.Handle()
                : NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, KeyOf(request), request.ResponseCode));
        }

        auth.StartAuth(AuthManager.Type.Auth);
    }

    private static TaskBase TellOfDisk() =>
        NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, "error_server_cant_write", App.savePath));

    /// <summary>
    /// A shared server tells the key until the first login, so it must be on the disk by then. Where the server has lost the account, the
    /// former login stays until the save lies under the new one.
    /// </summary>
    private bool TryKeepLogin()
    {
        if (!Invitation.IsShared || auth.LostLogin != null)
            return true;

        try
        {
            LocalAccounts.KeepLogin(GatelineController.UID, auth.UserAuthData!);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"The login can't be kept: {error.Message}");
            return false;
        }
    }

    private void UseAgain(LocalAccounts.Visit visit)
    {
        // Older games noted neither, and showed all servers the channel's id.
        UserAuthData login = visit.Login;
        login.uid ??= GatelineController.UID;
        login.installation = visit.Installation ?? login.uid;
        LogicSession.ServerID = ServerSelection.SelectedGameServerID;
        auth.Use(login);
    }

    // For any other code the request's error is a finished text, which would stay in the language of that moment.
    private static string KeyOf(NetworkRequestTask request) =>
        request.ResponseCode is ServerResponseCodes.HostUnreachable or ServerResponseCodes.InternalError ? request.Error!
            : "error_wrong_key";
}

/// <summary>One registration.</summary>
/// <param name="installation">The id for which the server hands out the key.</param>
public sealed class RegistrationRequestTask(AuthManager auth, string installation) : NetworkRequestTask
{
    /// <summary>What stands before the installation id in a platform id.</summary>
    public const string PLATFORM_PREFIX = nameof(SocialType.Empty) + "_";

    protected override void Request()
    {
        var device = new UserMetaData { os = Device.os, device = installation, platform = CrashReporter.GetPlatform() };
        KzLog.Info($"Trying to register user: {device}");
        AuthServiceProxy.RemoteInstance.Reg(PLATFORM_PREFIX + device.device, "", SocialNetworkUserData.SocialService_PlayerName,
            device, OnAnswer);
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
        auth.Use(new UserAuthData
        {
            clientId = key.clientId,
            key = key.key,
            socialType = SocialNetworkLoginTask.SocialType,
            uid = GatelineController.UID,
            installation = Invitation.IsShared ? installation : null,
        });
        FinishRequest(RequestTaskResult.Success);
    }
}
