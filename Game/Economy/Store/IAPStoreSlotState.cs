// Shell: totals, history and the days of purchases.
namespace Game.Economy;

/// <summary>What the player has done with one slot of the real-money store.</summary>
public abstract class IAPStoreSlotState
{
    [Member(1), Key("id")] public int SlotId { get; set; }

    /// <summary>Purchases less refunds.</summary>
    [Member(3), Key("purchaseCount")] public int PurchaseCount { get; set; }

    /// <summary>Until when a payment counts as on its way; 0 if none is.</summary>
    [Member(4), Key("asyncPendTs")] public int AsyncPurchase_PendingTs { get; set; }

    [Member(5), Key("lastPurchTs")] public int LastPurchaseTimestamp { get; set; }

    /// <summary>A payment that is on its way never blocks the slot.</summary>
    public bool IsAsyncPending => false;

    public bool IsPurchasedToday => false;

    /// <summary>The slot's configuration; null if the server has dropped it.</summary>
    public abstract IAPSlotBase? SlotDataBase { get; }

    public virtual void OnPurchased() => PurchaseCount++;

    public virtual void OnRefunded() => PurchaseCount--;

    public void SetAsyncPending()
    {
    }

    /// <summary>The VIP level that the player would reach with this purchase.</summary>
    public int GetVIPLevelPrediction() => PlayerData.Current.VIPLevel;
}
