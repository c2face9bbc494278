/*
 * Asks the server for a user's token by client id; the callback hears only a response code, so the
 * token isn't handed over here.
 */
namespace Game.Net;

/// <summary>Tokens for the standalone build's payment service.</summary>
public sealed class XsollaStandaloneServiceProxy
{
    public static XsollaStandaloneServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "XsollaStandaloneService/";

    public void ReceiveUserJWT(int clientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ReceiveUserJWT), [clientId], callback);
}
