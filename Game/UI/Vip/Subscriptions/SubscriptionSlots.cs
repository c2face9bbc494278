namespace Game.UI;

/// <summary>The subscriptions that the player could buy now, the most important first.</summary>
public static class SubscriptionSlots
{
    public static List<IAPStoreRegularSlot> OnSale =>
    [
        .. GeneralData.Current.IAPStore.Slots
            .Where(slot => slot.IsOnSale && CanBeBought(slot))
            .OrderBy(slot => slot.Priority),
    ];

    /// <summary>One is paid for, and begins when its letter is claimed.</summary>
    public static bool IsOneInMail => GeneralData.Current.IAPStore.Slots.Exists(slot =>
        slot.SlotType == IAPStoreSlotType.Subscription && IAPStoreState.Instance.IsPurchaseWaiting(slot.SlotId));

    // What was paid for and lies in the mail would be paid for twice.
    private static bool CanBeBought(IAPStoreRegularSlot slot) =>
        slot.SlotType == IAPStoreSlotType.Subscription
        && IAPStoreState.Instance.GetRegularState(slot.SlotId, true) is { IsAsyncPending: false } state
        && !IAPStoreState.Instance.IsPurchaseWaiting(slot.SlotId)
        && !(slot.OneTimePurchase && state.PurchaseCount > 0);
}
