namespace Game.Core;

public enum CheckoutResultType { Success = 0, Failure = 1 }

/// <summary>How a charge ended. The store fills in the members about real money.</summary>
public sealed class CheckoutResult(CheckoutResultType resultType, string receipt = "", string transactionId = "")
{
    public CheckoutResultType ResultType { get; set; } = resultType;

    /// <summary>What was charged; null after a failure.</summary>
    public PriceBase? Price { get; set; }

    public bool IsRealMoney { get; set; }
    public string Receipt { get; set; } = receipt;
    public int ServerProductId { get; set; }
    public string? StoreProductId { get; set; }
    public BillingPlatform BillingPlatform { get; set; }
    public string TransactionId { get; set; } = transactionId;
}
