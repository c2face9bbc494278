namespace Server;

/// <summary>Promo codes. The call itself succeeds; the verdict stands inside its answer.</summary>
public sealed class PromoService : Service
{
    public Reply<RedeemPromoCodeResponse> RedeemCode(string? code) =>
        State.Get<PromoCodes>().Redeem(Caller.ClientId, OwnRecord?.Summary ?? new PlayerSummary(), code ?? "");
}
