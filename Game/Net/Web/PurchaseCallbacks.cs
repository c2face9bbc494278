namespace Game.Net;

public delegate void OnPurchaseSuccess();

public delegate void OnPurchaseCompleted(string? storeSpecifiedId, string? receipt, string? orderId);

public delegate void OnPurchaseFailed(string? storeSpecifiedId, string? reason);

/// <summary>Who hears of purchases on the page of a network. The store of the web build sets them.</summary>
public sealed class PurchaseCallbacks
{
    public OnPurchaseSuccess? onPurchaseSuccess { get; set; }
    public OnPurchaseCompleted? onPurchaseCompleted { get; set; }
    public OnPurchaseFailed? onPurchaseFailed { get; set; }
}
