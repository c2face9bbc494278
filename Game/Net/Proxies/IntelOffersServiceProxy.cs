/*
 * Fetches the offer data with a request that has no parameters; an answer that can't be read
 * arrives as null with DataCorruption.
 */
namespace Game.Net;

/// <summary>What the server recommends to offer this player.</summary>
public sealed class IntelOffersServiceProxy
{
    public static IntelOffersServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "IntelOffersService/";

    public void GetData(Action<IntelOfferData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetData), [], callback);
}
