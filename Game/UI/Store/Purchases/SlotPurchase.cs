namespace Game.UI;

/// <summary>
/// How every window buys a slot of the real-money store: it asks first where the game's own currency pays, pays behind the busy sign,
/// and tells when that has failed. The goods come by mail. Whom the server sends to the web store pays nothing here.
/// </summary>
public sealed class SlotPurchase(IAPSlotBase slot)
{
    /// <summary>The window has asked already.</summary>
    public bool IsApproved { get; init; }

    /// <summary>The player has agreed, and pays.</summary>
    public Action? OnStarted { get; set; }

    public Action? OnPaid { get; set; }

    /// <summary>Before the player is told that the payment has failed.</summary>
    public Action? OnFailed { get; set; }

    /// <summary>
    /// Nothing was bought: the player has declined, can't pay, has it already, is invited to the web store, or has read that the payment
    /// failed.
    /// </summary>
    public Action? OnGivenUp { get; set; }

    /// <summary>A hasty second press may have queued another purchase of what can be had once.</summary>
    private bool IsSoldOut => OneOffGoods.IsSoldOut(slot) || (slot is IAPStoreRegularSlot { OneTimePurchase: true }
        && IAPStoreState.Instance.GetState(slot.SlotId, createIfDoesntExist: false) is { PurchaseCount: > 0 });

    private bool HasEnded => IAPStoreState.Instance.GetState(slot.SlotId, createIfDoesntExist: false)
        is IAPStoreOfferSlotState { HasExpired: true, SlotData.IsTimeLimited: true };

    /// <summary>It begins when the pop-ups before it are closed, in any state of the game.</summary>
    public TaskBase Queue() => ModalWindowManager.Instance.AddModalTask(new DelegateTask(Routine()));

    private IEnumerator Routine()
    {
        if (IsSoldOut)
        {
            OnGivenUp?.Invoke();
            yield break;
        }

        // Whoever lacks the currency is led to more of it.
        if (slot.Price is ResourcePrice && !UIHelper.CheckPriceAndShowOffer(slot.Price))
        {
            OnGivenUp?.Invoke();
            yield break;
        }

        // Some shelves go on selling an offer whose own time is over.
        bool hadEnded = HasEnded;
        if (!IsApproved && slot.Price is not (IAPPrice or FreePrice))
        {
            bool isAccepted = false;
            yield return new WindowTask<DialogWindow>(dialog =>
            {
                dialog.MessageKey = "store_async_purchase_conf";
                dialog.OnAcceptClick = () => isAccepted = true;
                dialog.SetParams(slot.Price.GetPriceString());
            });
            if (!isAccepted)
            {
                OnGivenUp?.Invoke();
                yield break;
            }
        }

        if (HasEnded && !hadEnded)
        {
            yield return new WindowTask<MessageWindow>(message => message.MessageKey = "StoreOffers_Ended");
            OnGivenUp?.Invoke();
            yield break;
        }

        if (slot.Price is IAPPrice && IAPPrice.IsXSolla())
        {
            IAPPrice.ShowXSolla();
            OnGivenUp?.Invoke();
            yield break;
        }

        OnStarted?.Invoke();
        if (slot.Price is IAPPrice)
            Report();

        PurchaseTask? purchase = slot.StartPurchase();
        yield return new SpinnerTask(purchase);

        if (purchase is { IsSuccess: true })
        {
            OnPaid?.Invoke();
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShopPurchase);
            yield break;
        }

        OnFailed?.Invoke();

        // Not through the queue: this routine may be running in it, and would wait for itself.
        yield return new WindowTask<MessageWindow>(message => message.MessageKey = "store_async_purchase_failure");
        OnGivenUp?.Invoke();
    }

    private void Report()
    {
        try
        {
            EventManager.SendStartPurchase(slot.GetPurchaseContext());
        }
        catch (Exception exception)
        {
            KzLog.Error($"The purchase of slot {slot.SlotId} goes unreported: {exception}");
        }
    }
}
