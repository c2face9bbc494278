namespace Server;

/// <summary>What to offer a player.</summary>
[WithoutRecord]
public sealed class IntelOffersService : Service
{
    public Reply<IntelOfferData> GetData() => State.Recommendations.Ask(Caller.ClientId, OwnRecord);
}
