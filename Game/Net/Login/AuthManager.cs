using System.Diagnostics.CodeAnalysis;

namespace Game.Net;

/// <summary>Logs a session in: the server sends a challenge, and grants the session for its hash under the account key.</summary>
public sealed class AuthManager(LogicSession session)
{
    private const int RESTORE_RETRIES = 5;
    private const float WRONG_KEY_PAUSE = 30;

    private Type m_purpose;
    private bool m_registering, m_inited, m_inProgress, m_isSecondTry;
    private int m_restoreFailures;
    private NetWindowTask? m_wrongKeyWindow;

    public enum Type { Auth = 0, AuthRestore = 1 }

    public UserAuthData? UserAuthData { get; set; }

    /// <summary>
    /// What this account logged in with before, when the server has lost it since and made it anew. The saves of that time are signed
    /// with it.
    /// </summary>
    public UserAuthData? LostLogin { get; set; }

    /// <summary>From which a shared server may know the account: the likeliest first, and none that it has refused.</summary>
    internal Queue<LocalAccounts.Visit>? Visits { get; private set; }

    /// <summary>Called after an ordinary login, not after a restore.</summary>
    public Action? OnAuthorized { get; set; }

    public void Init()
    {
        if (m_registering || m_inited)
            return;

        KzLog.Info("AuthManager: Init started");
        EventManager.SendAuthManagerInitStarted();
        m_registering = true;
        UserAuthData = null;
        new RegistrationTask(this).Run();
    }

    /// <returns>False when the accounts of this device can't be read.</returns>
    [MemberNotNullWhen(true, nameof(Visits))]
    internal bool TryFindVisits()
    {
        try
        {
            Visits ??= new(Invitation.IsShared ? LocalAccounts.FindVisits(GatelineController.UID) : []);
            return true;
        }
        catch (IOException error)
        {
            KzLog.Error($"Former logins can't be found: {error.Message}");
            return false;
        }
    }

    /// <summary>Takes what to log in with, and notes it for a device that loses its list of accounts.</summary>
    internal void Use(UserAuthData account)
    {
        UserAuthData = account;
        try
        {
            if (!Invitation.IsShared)
                LostLogin = FindLostLogin(account);
            LocalData.Save(account, LocalData.AuthDataFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"The account data can't be saved: {error.Message}");
        }
    }

    public void StartAuth(Type purpose)
    {
        if (m_inProgress || (purpose == Type.AuthRestore && !m_inited))
        {
            if (purpose == Type.AuthRestore)
                SessionSilentRestore.OnComplete();
            return;
        }

        m_purpose = purpose;
        m_inProgress = true;
        m_inited = true;
        m_restoreFailures = 0;
        AuthRequest();
    }

    /// <summary>Takes an ordinary login up again after a failure.</summary>
    public void Auth()
    {
        if (!session.IsValid)
            StartAuth(Type.Auth);
    }

    /// <summary>The game's own server, as long as it knows the account, answers with the same key.</summary>
    private static UserAuthData? FindLostLogin(UserAuthData account) =>
        LocalAccounts.FindLogin(account.uid!) is { } last && !last.key.AsSpan().SequenceEqual(account.key) ? last : null;

    private static void After(IEnumerator wait, Action then) => new DelegateTask(wait) { OnCompletedCallback = _ => then() }.Run();

    private static IEnumerator Pause(float seconds, TaskBase? unlessFinished = null)
    {
        for (double end = Time.real + seconds; Time.real < end && unlessFinished?.HasFinished != true;)
            yield return null;
    }

    private void AuthRequest()
    {
        WebGLHelper.SetUserId($"{session.ClientId}");
        AuthServiceProxy.RemoteInstance.AuthRequest(session.ClientId, OnChallenge);
    }

    private void OnChallenge(AuthResponse? response, ServerResponseCodes code)
    {
        KzLog.Info($"auth:requestStatus:{code}");
        if (code == ServerResponseCodes.Banned)
            session.ClientConfig = response?.ClientConfig;

        // At a server that may be another, so may be who has that number there. Only the answer to the challenge tells whose the ban is.
        bool isPerhapsAnother = code == ServerResponseCodes.Banned && Visits is { Count: > 0 };
        if ((code != ServerResponseCodes.OK && !isPerhapsAnother) || response?.Challange == null)
        {
            HandleResponse(code);
            return;
        }

        if (code == ServerResponseCodes.OK)
        {
            EventManager.SendGeoIP(session.ClientId, response);
            session.ApplyConfig(response);
        }

        AuthChallangeResponse(response.Challange);
    }

    private void AuthChallangeResponse(byte[] challenge)
    {
        Integrity.LocalHash.Key = UserAuthData!.key;
        byte[] answer = Integrity.LocalHash.CalculateHash(challenge);
        AuthServiceProxy.RemoteInstance.AuthChallangeResponse(session.ClientId, answer, (data, code) =>
        {
            KzLog.Info($"auth:challangeStatus:{code}");
            if (code == ServerResponseCodes.OK && data is { Key: not null, Id: not null })
                OnAuth(data);
            else
                HandleResponse(code);
        });
    }

    private void OnAuth(SessionData data)
    {
        if (data.IsBound)
            data.Key = SecurityUtils.Bind(data.Key, UserAuthData!.key);
        session.SessionData = data;
        Integrity.SessionHash.Key = data.Key;
        m_inProgress = false;
        KzLog.Info($"got session id: {SecurityUtils.Abridge(data.IdString)}");
        TimeManager.Init();
        if (!TimeManager.IsCorrect)
            TimeManager.SetTime(data.LoginTime);
        EventManager.SendGameConnect();
        m_wrongKeyWindow?.Stop();
        if (Visits is { Count: > 0 })
        {
            LostLogin = null;
            Visits.Clear();
        }

        if (m_purpose == Type.Auth)
            OnAuthorized?.Invoke();
        else
            SessionSilentRestore.OnComplete();
        session.OnAuth();
    }

    /// <param name="code"><c>OK</c> stands for an answer that lacks what it must hold.</param>
    private void HandleResponse(ServerResponseCodes code)
    {
        if (code == ServerResponseCodes.LowerVersion)
            AuthRequest();
        else if (m_purpose == Type.AuthRestore)
            HandleFailedRestore(code);
        else
            HandleFailedLogin(code == ServerResponseCodes.OK ? ServerResponseCodes.DataCorruption : code);
    }

    private void HandleFailedLogin(ServerResponseCodes code)
    {
        m_inProgress = false;
        switch (code)
        {
            case ServerResponseCodes.VersionMismatch or ServerResponseCodes.DataBundleLowerVersion:
                break; // The channel has opened the window that ends the game.
            case ServerResponseCodes.Banned:
                HandleBannedUser();
                break;
            case ServerResponseCodes.UnknownClientId or ServerResponseCodes.WrongChallangeResponse:
                HandleWrongKey(code);
                break;
            case ServerResponseCodes.Maintenance:
                After(Pause(float.PositiveInfinity, MaintenanceHandler.Handle()), Auth);
                break;
            default:
                bool isOutage = code is ServerResponseCodes.HostUnreachable or ServerResponseCodes.InternalError;
                NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, isOutage ? "error_host_unreachable" : "error_wrong_key", code)
                    { OnClick = Auth });
                break;
        }
    }

    // While the session is invalid every call is refused, so a restore must not just give up.
    private void HandleFailedRestore(ServerResponseCodes code)
    {
        bool hasOwnWindow = code is ServerResponseCodes.VersionMismatch or ServerResponseCodes.DataBundleLowerVersion;
        if (!hasOwnWindow && code != ServerResponseCodes.Banned && m_restoreFailures < RESTORE_RETRIES)
        {
            After(Pause(1 << m_restoreFailures++), AuthRequest);
            return;
        }

        m_inProgress = false;
        SessionSilentRestore.OnComplete();
        if (!hasOwnWindow)
            SessionErrorHandler.Handle();
    }

    private void HandleBannedUser() => NetWindowTask.Show(
        new NetMessage(NetMessageKind.Important, "banned_user_key", session.ClientId)
            { ButtonKey = "Button_Confirm_Purchase", OnClick = () => App.Quit() });

    private void HandleWrongKey(ServerResponseCodes code)
    {
        if (Visits is { Count: > 0 })
        {
            TryNextVisit(code);
            return;
        }

        // A backup server has accounts of its own.
        if (VersionNumber.AppSign == VersionNumber.AppSignType.Prod && RemoteWebServerConfig.Redirects > 0)
        {
            GameCore.Instance?.RegisterAndStart();
            return;
        }

        Report("VerifyWrongChallangeResponse", code);
        if (m_wrongKeyWindow is not { HasFinished: false })
        {
            m_wrongKeyWindow = NetWindowTask.Show(new NetMessage(NetMessageKind.Important, "error_auth_wrong_key", session.ClientId)
            {
                ButtonKey = "Button_TechSupport",
                OnClick = () => Report("UserCalledSupportDuringAuthFailed", code),
            });
        }

        After(Pause(WRONG_KEY_PAUSE, m_wrongKeyWindow), Auth);
    }

    /// <summary>The server doesn't know the account from that visit. After the last one it registers anew.</summary>
    private void TryNextVisit(ServerResponseCodes code)
    {
        // On a slow line, or when a clock is put right, a challenge may have grown too old for its answer.
        m_isSecondTry = code == ServerResponseCodes.WrongChallangeResponse && !m_isSecondTry;
        if (m_isSecondTry)
        {
            Auth();
            return;
        }

        // A server that has lost its accounts gets the save again. One at another address may have nothing but the same word.
        LocalAccounts.Visit refused = Visits!.Dequeue();
        if (refused.Compare() is LocalAccounts.Resemblance.Address or LocalAccounts.Resemblance.Both)
            LostLogin ??= refused.Login;
        new RegistrationTask(this).Run();
    }

    private void Report(string eventId, ServerResponseCodes code) => EventManager.Instance.Send(EventBuilder.Create(eventId)
        .SetValue("clientId", session.ClientId)
        .SetValue("UserAuthData.socialType", UserAuthData?.socialType)
        .SetValue("server response", code));
}
