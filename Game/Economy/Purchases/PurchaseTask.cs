// Shell: charging and delivery; every purchase fails.
namespace Game.Economy;

/// <summary>The one road for every purchase in a store: charges the price and sees to the delivery by mail.</summary>
public sealed class PurchaseTask(PriceBase price, PurchaseContextBase context) : RequestTask
{
    /// <summary>Whether the client settles the price by itself.</summary>
    public bool IsSync => price.IsSync;

    public PurchaseContextBase Context => context;

    protected override IEnumerator? Routine()
    {
        FinishRequest(RequestTaskResult.Failure);
        return null;
    }
}
