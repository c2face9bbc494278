// Shell: the call itself is still to come; the host counts as unreachable.

namespace Game.Net;

/// <summary>The game server's service for debug reports.</summary>
public sealed class CrashReportsServiceProxy
{
    public static CrashReportsServiceProxy RemoteInstance { get; } = new();

    public void ProcessCrashData(string deviceName, string deviceModel, string devUdid, string fullLog, string crashCallStack, string gameState,
        byte[]? data, bool justDebug, string client_ver, string client_ver_num, byte[]? saveFile, Action<ServerResponseCodes> callback) =>
        callback(ServerResponseCodes.HostUnreachable);
}
