// Shell: profiles of other players.
namespace Game.Net;

/// <summary>What the server knows of a player besides his record.</summary>
public sealed class PlayerProfileServiceProxy
{
    public static PlayerProfileServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "PlayerProfileService/";

    /// <summary>Asks for a <see cref="PurchaseHistoryMessage"/>, which comes through the inbox.</summary>
    public void RequestPurchaseHistory(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RequestPurchaseHistory), [], callback);
}
