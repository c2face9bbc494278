namespace Game.Core;

/// <summary>A price that the client settles by itself, at once.</summary>
public abstract partial class SyncPriceBase : PriceBase
{
    public override bool IsSync => true;

    public abstract CheckoutResult Charge();

    public override void Charge(Action<CheckoutResult>? onComplete)
    {
        CheckoutResult result = Charge();
        onComplete?.Invoke(result);
    }
}
