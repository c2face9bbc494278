namespace Game.Net;

public delegate void OnPurchaseSuccess();

public delegate void OnPurchaseCompleted(string? storeSpecifiedId, string? receipt, string? orderId);

public delegate void OnPurchaseFailed(string? storeSpecifiedId, string? reason);
