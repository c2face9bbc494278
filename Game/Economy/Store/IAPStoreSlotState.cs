namespace Game.Economy;

/// <summary>What the player has done with one slot of the real-money store.</summary>
public abstract class IAPStoreSlotState
{
    private const int PENDING_SECONDS = 600;

    [Member(1), Key("id")] public int SlotId { get; set; }

    /// <summary>Purchases less refunds.</summary>
    [Member(3), Key("purchaseCount")] public int PurchaseCount { get; set; }

    /// <summary>Until when a payment counts as on its way; 0 if none is.</summary>
    [Member(4), Key("asyncPendTs"), Moment(nameof(LatestPendingTs))] public int AsyncPurchase_PendingTs { get; set; }

    /// <summary>The player's time of the last purchase; 0 before the first.</summary>
    [Member(5), Key("lastPurchTs"), Moment(nameof(TimeManager.CurrentTime))] public int LastPurchaseTimestamp { get; set; }

    /// <summary>A payment that is on its way never blocks the slot.</summary>
    public bool IsAsyncPending => false;

    public bool IsPurchasedToday =>
        TimeConverter.ConvertUnixTimeToDateTime(LastPurchaseTimestamp).Date >= TimeManager.CurrentDateTime.Date;

    /// <summary>The slot's configuration; null if the server has dropped it.</summary>
    public abstract IAPSlotBase? SlotDataBase { get; }

    private static int LatestPendingTs => TimeManager.CurrentTime + PENDING_SECONDS;

    protected static IAPStoreData Config => GeneralData.Current.IAPStore;

    public virtual void OnPurchased()
    {
        AsyncPurchase_PendingTs = 0;
        LastPurchaseTimestamp = TimeManager.CurrentTime;
        IAPStoreState.Instance.EndAwaiting(SlotId);
        ChangePurchaseCounter(+1);
    }

    /// <summary>A refund that had no purchase drives the counter below 0.</summary>
    public virtual void OnRefunded() => ChangePurchaseCounter(-1);

    public void SetAsyncPending()
    {
        AsyncPurchase_PendingTs = LatestPendingTs;
        IAPStoreState.RaiseAsyncPending(SlotId);
    }

    /// <summary>The VIP level that the player would reach with this purchase.</summary>
    public int GetVIPLevelPrediction() => PlayerData.Current.GetVIPLevelPrediction(SlotDataBase?.GetVipExp() ?? 0);

    private void ChangePurchaseCounter(int change)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        PurchaseCount += change;
        if (SlotDataBase is not { Price: IAPPrice price } slot)
            return;

        PlayerData player = PlayerData.Current;
        if (change > 0)
            player.LastPurchaseTs = LastPurchaseTimestamp;
        player.PurchaseCount += change;
        if (price.GetIAPProduct() is not { } product)
            return;

        int amount = change * product.UsdValue;
        player.TotalPayment = Saturating.Add(player.TotalPayment, amount);
        player.IAPTransactionHistory.AddTransaction(amount);
        if (change > 0)
            GameEventManager.SendEvent(new PlayerIAPDoneEvent(product, slot));
        player.IAPTransactionHistory.RegisterTransactionDate(product.ServerProductId);
    }
}
