namespace Game.Economy;

/// <summary>
/// The road for whatever a store may sell for real money. What that pays arrives later, by a message of the server that names the slot;
/// all else is in the mail when the task ends. Shops that take the game's currencies alone pay through <see cref="InnerPurchase"/>.
/// </summary>
public sealed partial class PurchaseTask(PriceBase price, PurchaseContextBase context) : RequestTask
{
    /// <summary>Whether the client settles the price by itself.</summary>
    public bool IsSync => price.IsSync;

    private static ClientConfig Config => PlayerSession.Config;

    protected override IEnumerator Routine()
    {
        if (price is IAPPrice)
            AnnounceSlot();

        // Between the charge and the mail no frame may pass: a save could fall into it, and keep one without the other.
        var charge = new ChargeRequest(price);
        yield return charge;
        if (price is IAPPrice product)
            FinishPayment(product, charge);
        else
            PurchaseResultHandler.CompletePurchase(context, charge.ChargeResult, Finish, out _);
    }

    /// <summary>Leaves the slot's id for the charge to take, and drops those that earlier charges have left behind.</summary>
    private void AnnounceSlot()
    {
        List<int> pending = PlayerData.Current.PendingIAPStack;
        pending.Insert(0, context.SlotId);
        int most = Math.Max(Config.PendingIAPStackMaxLength, 1);
        if (pending.Count > most)
            pending.RemoveRange(most, pending.Count - most);
    }

    private void FinishPayment(IAPPrice product, ChargeRequest charge)
    {
        if (charge.IsSuccess)
        {
            if (GatelineController.IsPrivateBetaTestMode && product.GetIAPProduct() is { UsdValue: > 0 and var value })
                BookSimulatedPayment(value);
            IAPStoreState.Instance.AwaitGoods(context.SlotId);
            DataSync.CommitAll();
        }

        Finish(charge.IsSuccess);
    }

    private void Finish(bool isSuccess) => FinishRequest(isSuccess ? RequestTaskResult.Success : RequestTaskResult.Failure);

    /// <summary>Counts the payment towards what the player may spend today, and tells him what is left.</summary>
    private static void BookSimulatedPayment(int value)
    {
        PlayerData player = PlayerData.Current;
        player.InvalidateSimulatedBalance();
        player.SimulatedSpentIAPBalance = Saturating.Add(player.SimulatedSpentIAPBalance, value);
        player.SimulatedLastIAPBalanceUpdateTs = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDate);

        int limit = Config.PrivateBetaTestModeDailySimulatedIAPBalanceLimit;
        int spent = player.SimulatedSpentIAPBalance;
        KzLog.Info($"[Private beta test] Updated simulated balance: {spent} / {limit}");
        TellLimit(limit, limit - spent);
    }
}
