/*
 * Logs an administration tool in over the base channel and keeps its session apart from that of
 * GameCore. An address must be in place first, from SetGameServerAddress or, without server
 * selection, from OnWake. Authorize then stores the credentials and RestoreExpiredSession sends
 * them; the base channel calls the latter again when a session expires.
 */
namespace Game.Net;

/// <summary>The channel of an administration tool: it has a session of its own, and logs in with a name and a password.</summary>
public sealed class ZedivoRemoveWebService : RemoteWebService
{
    private string m_userName = "", m_password = "";

    public static ZedivoRemoveWebService? Instance => instance as ZedivoRemoveWebService;

    public override LogicSession Session { get; } = new();

    public bool IsAuthorizationInProgress { get; private set; }
    public bool IsAuthorized { get; private set; }
    public bool IsServerSelected { get; private set; }
    public Action<ServerResponseCodes>? OnAuthorizationResult { get; set; }

    public void SetGameServerAddress(string address)
    {
        RemoteWebServerConfig.SetBaseUrl(address, "", overrideOriginalUrl: true);
        RemoteWebServerConfig.ResetRedirects();
        IsServerSelected = true;
    }

    public void Authorize(string userName, string password)
    {
        m_userName = userName;
        m_password = password;
        RestoreExpiredSession();
    }

    public override void RestoreExpiredSession()
    {
        // One login at a time: a pending one goes on with the credentials it was sent with.
        if (IsAuthorizationInProgress)
            return;

        IsAuthorizationInProgress = true;
        IsAuthorized = false;
        Session.Invalidate();
        ZedivoServiceProxy.RemoteInstance.Auth(m_userName, m_password, (data, code) =>
        {
            // Cleared before the listener hears the result, so that it can call Authorize again at
            // once.
            IsAuthorizationInProgress = false;
            if (code == ServerResponseCodes.OK && data?.session != null)
            {
                Session.SetData(data);
                // Send signs calls with this key, so it has to change together with the session.
                Integrity.SessionHash.Key = data.session.Key;
                IsAuthorized = true;
            }

            OnAuthorizationResult?.Invoke(code);
        });
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (ServerSelection.AllowServerSelection)
            return;

        ServerSelection.UseAsBaseUrl();
        IsServerSelected = true;
    }
}
