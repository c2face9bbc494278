// Shell: the conditions of the offers; none goes on sale so far.
namespace Game.Economy;

/// <content>The pass over all offers.</content>
public sealed partial class IAPStoreState
{
    /// <summary>Puts every offer on sale whose condition holds.</summary>
    /// <param name="setupNextOffer">Chooses the one that <see cref="OnShowPendingOffer"/> will show.</param>
    public void TriggerOffers(bool setupNextOffer)
    {
    }
}
