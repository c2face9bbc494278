/*
 * Sends a debug report to the game server as one request, from which the caller gets nothing back
 * but a response code.
 */
namespace Game.Net;

/// <summary>The game server's service for debug reports.</summary>
public sealed class CrashReportsServiceProxy
{
    public static CrashReportsServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "CrashReportsService/";

    /// <summary>
    /// The values are framed by position, without their names, so a swap of two strings still
    /// compiles; data and saveFile keep their places even when null.
    /// </summary>
    public void ProcessCrashData(
        string deviceName, string deviceModel, string devUdid, string fullLog, string crashCallStack, string gameState, byte[]? data,
        bool justDebug, string client_ver, string client_ver_num, byte[]? saveFile,
        Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(
            BASE_URL + nameof(ProcessCrashData),
            [deviceName, deviceModel, devUdid, fullLog, crashCallStack, gameState, data, justDebug, client_ver, client_ver_num, saveFile],
            callback);
}
