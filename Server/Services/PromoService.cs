// Shell: no code is known so far.
namespace Server;

/// <summary>Promo codes. The call itself succeeds; the verdict stands inside its answer.</summary>
public sealed class PromoService : Service
{
    public Reply<RedeemPromoCodeResponse> RedeemCode(string? code) => new RedeemPromoCodeResponse { ServerResponseCode = NO_DATA };
}
