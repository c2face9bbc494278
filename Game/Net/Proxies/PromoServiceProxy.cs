/*
 * Sends a promo code just as the caller gives it, without trimming it; OK alone doesn't mean that
 * the code was accepted.
 */
namespace Game.Net;

/// <summary>Promo codes.</summary>
public sealed class PromoServiceProxy
{
    public static PromoServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "PromoService/";

    /// <summary>The verdict stands inside the answer.</summary>
    public void RedeemCode(string code, Action<RedeemPromoCodeResponse?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(RedeemCode), [code], callback);
}
