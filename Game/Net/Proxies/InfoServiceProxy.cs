/*
 * Asks the server for its own state: whether it answers, its time, version and addresses. Each
 * call passes ignoreSession as true and sends no parameters. Nothing is kept here, so a caller who
 * needs a value again has to store it.
 */
namespace Game.Net;

/// <summary>What anybody may ask the server.</summary>
public sealed class InfoServiceProxy
{
    public static InfoServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "InfoService/";

    /// <summary>
    /// PingRequest relies on this call and takes OK for success and any other code for failure.
    /// </summary>
    public void Ping(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(Ping), [], callback, ignoreSession: true);

    /// <summary>In Unix seconds.</summary>
    public void GetServerTime(Action<int, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetServerTime), [], callback, ignoreSession: true);

    /// <summary>
    /// An unreadable answer arrives as null with DataCorruption, so check the code before using the
    /// text.
    /// </summary>
    public void GetServerInfo(Action<string?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetServerInfo), [], callback, ignoreSession: true);

    public void GetServerVersion(Action<string?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetServerVersion), [], callback, ignoreSession: true);

    public void GetServerAddress(Action<ServerAddressData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetServerAddress), [], callback, ignoreSession: true);

    public void GetAssetBundlesUrl(Action<string?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetAssetBundlesUrl), [], callback, ignoreSession: true);
}
