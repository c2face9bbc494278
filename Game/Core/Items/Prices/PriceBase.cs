namespace Game.Core;

/// <summary>What something costs: nothing, a currency amount or a product of the store.</summary>
[As(1, typeof(FreePrice)), As(2, typeof(ResourcePrice)), As(3, typeof(IAPPrice))]
public abstract class PriceBase
{
    /// <summary>Whether <see cref="Charge"/> has called back by the time it returns.</summary>
    public abstract bool IsSync { get; }

    public abstract PriceBase Clone();

    public abstract void Charge(Action<CheckoutResult>? onComplete);

    public abstract bool CanCharge();

    /// <summary>The price as label text. Discounts are the caller's to apply.</summary>
    public abstract string GetPriceString(int discount = 0);
}
