// Shell: nothing is recommended so far.
namespace Server;

/// <summary>What to offer a player.</summary>
public sealed class IntelOffersService : Service
{
    public Reply<IntelOfferData> GetData() => new IntelOfferData();
}
