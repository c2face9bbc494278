/*
 * Turns the code of an answer into effects on the whole client and returns the code that its
 * caller gets. Unreachable and maintenance answers leave early and can take the client offline;
 * other codes, errors included, show that a server answered and go through HandleOnlineStatus.
 * Both paths share m_pingFailCounter, which climbs to MAX_PING_FAIL_STREAK and then stays there
 * until AskForAddress has been given an address.
 */
using System.Net;

namespace Game.Net;

// What the codes that concern the whole client set in motion, before the one caller hears of them.
public partial class RemoteWebService
{
    public const int MAX_PING_FAIL_STREAK = 3;

    private int m_pingFailCounter;
    private bool m_serverInfoSent;
    private int m_backupIndex;

    /// <returns>The code that the caller receives.</returns>
    public ServerResponseCodes HandleServerResponseCode(WebRequestData request, ServerResponseCodes code, TransferResponse? response = null)
    {
        // Comes before the switch because it can turn the code into VersionMismatch, which has a
        // case there.
        if (code == ServerResponseCodes.LowerVersion)
            code = HandleLowerVersionStatus(request, response?.GetHeader(SharedConsts.HEADER_SERVER_VERSION));

        switch (code)
        {
            case ServerResponseCodes.HostUnreachable:
                HandleHostUnreachableStatus(request.isAuth, response?.statusCode == (int)HttpStatusCode.Unauthorized);
                return code;
            case ServerResponseCodes.Maintenance:
                return HandleMaintenanceStatus(request.isAuth);
            // A late answer to a call of an earlier session must not disturb the present one.
            case ServerResponseCodes.InvalidSessionId when request.sessionId == (Session?.SessionId ?? ""):
                SessionErrorHandler.Handle();
                break;
            case ServerResponseCodes.ExpiredSessionId:
                RestoreExpiredSession();
                break;
            case ServerResponseCodes.DataCorruption:
                KzLog.Error($"Data corruption on client side happend during this request {request.url}.");
                break;
            case ServerResponseCodes.VersionMismatch or ServerResponseCodes.DataBundleLowerVersion:
                VersionMismatchHandler.Handle();
                break;
        }

        HandleOnlineStatus();
        return code;
    }

    private static ServerResponseCodes HandleMaintenanceStatus(bool isAuth)
    {
        GoOffline("Connection lost(maintenance)");
        // A login hears of the maintenance itself; other callers get HostUnreachable, while
        // MaintenanceHandler deals with the cause.
        if (isAuth)
            return ServerResponseCodes.Maintenance;

        MaintenanceHandler.Handle();
        return ServerResponseCodes.HostUnreachable;
    }

    private static void GoOffline(string reason)
    {
        if (IsOnline)
            KzLog.Info(reason);
        IsOnline = false;
    }

    private ServerResponseCodes HandleLowerVersionStatus(WebRequestData request, string? serverVersion)
    {
        string news = $"Got lower version response (server version: {serverVersion})", current = RemoteWebServerConfig.BaseUrl;
        // Two calls go to A and both get LowerVersion: the first moves the base to B, the second
        // finds that B isn't A and changes nothing, so one rollover uses up one backup.
        if (current != request.serverAddress)
        {
            KzLog.Warning($"{news}, but it seems to be a double rollover ({request.serverAddress}!={current})");
            return ServerResponseCodes.LowerVersion;
        }

        if (!GetBackup(out NetConfig.ServerConfigAddress backup)
            || RemoteWebServerConfig.IsBaseUrl(backup.m_address, backup.m_secureAddress))
        {
            KzLog.Warning($"{news}, but don't have any backup address");
            return ServerResponseCodes.VersionMismatch;
        }

        KzLog.Warning($"{news}, changing server address from {current} to {backup}");
        EventManager.SendHostChanged(current, RemoteWebServerConfig.SetBaseUrl(backup.m_address, backup.m_secureAddress, false));
        RemoteWebServerConfig.IncrementRedirects();
        return ServerResponseCodes.LowerVersion;
    }

    /// <summary>
    /// Each call uses up an entry and the index is never set back: with two backups the results are
    /// true, true, then false with a default address.
    /// </summary>
    private bool GetBackup(out NetConfig.ServerConfigAddress address)
    {
        List<NetConfig.ServerConfigAddress> backups = NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).BackupAddresses;
        address = backups.ElementAtOrDefault(m_backupIndex);
        return m_backupIndex++ < backups.Count;
    }

    private void HandleHostUnreachableStatus(bool isAuth, bool isUninvited)
    {
        if (isAuth || MaintenanceHandler.InProgress)
            return;

        if (HostUnreachableResponseHandler.InProgress)
            HostUnreachableResponseHandler.Handle(isUninvited);
        // Failures one and two only count; the third brings the counter to 3 and goes offline.
        // Later ones stop at the first test, which holds it at 3.
        if (m_pingFailCounter == MAX_PING_FAIL_STREAK || ++m_pingFailCounter < MAX_PING_FAIL_STREAK)
            return;

        HostUnreachableResponseHandler.Handle(isUninvited);
        GoOffline("Connection lost");
    }

    private void HandleOnlineStatus()
    {
        if (m_pingFailCounter < MAX_PING_FAIL_STREAK)
            m_pingFailCounter = 0;
        else if (!m_serverInfoSent)
            AskForAddress();

        if (IsOnline)
            return;

        IsOnline = true;
        HostUnreachableResponseHandler.StopHandle();
        KzLog.Info("Connection restored");
    }

    // After an outage the server may want to be called elsewhere; the outage is over only once it has said where.
    private void AskForAddress()
    {
        // The answer to this call goes through HandleOnlineStatus too, with the counter still at
        // 3; the flag keeps it from asking again.
        m_serverInfoSent = true;
        AuthServiceProxy.RemoteInstance.GetServerAddress((address, code) =>
        {
            m_serverInfoSent = false;
            if (code != ServerResponseCodes.OK || address == null)
            {
                KzLog.Info("Failed to get server address");
                return;
            }

            RemoteWebServerConfig.TrySetBaseUrl(address);
            // Reset even when the address was refused, which leaves the current one in use. After
            // a failed query the counter stays at 3, so a later answer asks again.
            m_pingFailCounter = 0;
        });
    }
}
