namespace Game.Net;

/// <summary>What the server knows of a player besides his record.</summary>
public sealed class PlayerProfileServiceProxy
{
    public static PlayerProfileServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "PlayerProfileService/";

    public void GetPlayerInfo(int playerId, Action<PlayerProfileInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetPlayerInfo), [playerId], callback);

    public void GetPlayerProfileStatistics(int playerId, Action<PlayerProfileStats?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetPlayerProfileStatistics), [playerId], callback);

    /// <summary>Asks for a <see cref="PurchaseHistoryMessage"/>, which comes through the inbox.</summary>
    public void RequestPurchaseHistory(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RequestPurchaseHistory), [], callback);
}
