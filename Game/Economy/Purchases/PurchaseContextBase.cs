namespace Game.Economy;

/// <summary>What one purchase delivers. It is saved inside the mail that announces the purchase, until the player claims it.</summary>
[As(1, typeof(ItemsPurchaseContext)), As(2, typeof(SubscriptionPurchaseContext))]
public abstract class PurchaseContextBase
{
    /// <summary>The goods have been handed over.</summary>
    [Member(1), Key("compl")] public bool IsCompleted { get; set; }

    [Member(2), Key("serverId")] public int ServerProductId { get; set; }

    /// <summary>
    /// Not empty once the goods were paid for with real money. Whoever delivers them sets it before <see cref="Complete"/>.
    /// </summary>
    [Member(3), Key("storeId")] public string? StoreProductId { get; set; }

    /// <summary>Where the purchase was made, for analytics.</summary>
    [Member(4), Key("purchaseSource")] public string? PurchaseSource { get; set; }

    /// <summary>Whether real money paid for the goods, which then ignore the inventory's caps.</summary>
    public bool IsIap => !string.IsNullOrEmpty(StoreProductId);

    /// <summary>The store slot that was bought.</summary>
    public abstract int SlotId { get; }

    /// <summary>The player's counters of that slot; null where the store has no such slot.</summary>
    protected IAPStoreSlotState? SlotState => IAPStoreState.Instance.GetState(SlotId, true);

    /// <summary>Hands the goods over, once.</summary>
    /// <returns>False when they were handed over before.</returns>
    public virtual bool Complete()
    {
        if (IsCompleted)
            return false;

        IsCompleted = true;
        return true;
    }

    /// <summary>The purchase has arrived in the mail and waits to be claimed.</summary>
    public virtual void OnSucceededAndPending() => SlotState?.OnPurchased();

    /// <summary>The price has been charged.</summary>
    public virtual void OnCheckoutSuccess(bool isRealMoney) => SlotState?.SetAsyncPending();

    /// <summary>Takes back what is left of the goods.</summary>
    public abstract void Refund();
}
