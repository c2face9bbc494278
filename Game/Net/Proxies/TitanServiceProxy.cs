/*
 * Fetches the titan's battle information with a request that has no parameters; nothing is cached,
 * so each call asks the server again.
 */
namespace Game.Net;

/// <summary>The titan's season.</summary>
public sealed class TitanServiceProxy
{
    public static TitanServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "TitanService/";

    public void GetTitanInfo(Action<TitanBattleInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetTitanInfo), [], callback);
}
