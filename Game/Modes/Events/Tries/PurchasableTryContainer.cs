namespace Game.Modes;

/// <summary>How often an event may be played: free tries, and the prices of the extra ones in the order in which they are bought.</summary>
public sealed class PurchasableTryContainer
{
    public const string MAX_FREE_TRIES = "max_default_tries";
    public const string ADDITIONAL_PRICES = "additional_try_prices";

    public static PurchasableTryContainer DefaultContainer =>
        new() { MaxFreeTries = 2, AdditionalPrices = [new ResourcePrice(CurrencyType.Gold, 1)] };

    [Member(1), Key(MAX_FREE_TRIES)] public int MaxFreeTries { get; set; } = 1;
    [Member(2), Key(ADDITIONAL_PRICES)] public List<PriceBase> AdditionalPrices { get; set; } = [];

    public int AmountOfPurchasableTries => AdditionalPrices.Count;

    public PurchasableTryContainer Clone() =>
        new() { MaxFreeTries = MaxFreeTries, AdditionalPrices = [.. AdditionalPrices.Select(price => price.Clone())] };

    /// <summary>Null for a price that isn't a resource: only those are charged at once.</summary>
    public PriceBase? GetTryPrice(int index) => index >= 0 && index < AdditionalPrices.Count
        ? AdditionalPrices[index] as ResourcePrice
        : throw new IndexOutOfRangeException($"Index must be between 0 and {AdditionalPrices.Count} but was {index}");
}
