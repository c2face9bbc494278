/*
 * Answers simple questions from the server's clock, its options and the caller's connection, and
 * changes nothing.
 */
namespace Server;

/// <summary>What anybody may ask.</summary>
[WithoutSession, Early]
public sealed class InfoService : Service
{
    public ServerResponseCodes Ping() => OK;

    public Reply<int> GetServerTime() => State.Now;

    public Reply<string> GetServerInfo() => $"Emberwake server \"{ServerState.ID}\", version {State.Options.Version}";

    public Reply<string> GetServerVersion() => State.Options.Version;

    public Reply<ServerAddressData> GetServerAddress() => Caller.ServerAddress;

    /// <summary>
    /// The host is taken from Caller.Reached, so the address depends on the caller's own
    /// connection.
    /// </summary>
    public Reply<string> GetAssetBundlesUrl() => $"http://{Caller.Reached}{ContentFiles.ROOT}";
}
