namespace Game.UI;

/// <summary>A player who has subscribed, for the windows' samples.</summary>
internal static class SampleSubscriptions
{
    public static void Begin(int days)
    {
        if (SubscriptionStates.Instance.List.Count == 0 && SubscriptionSlots.OnSale.FirstOrDefault() is { } slot)
            SubscriptionStates.Instance.AddSubscription(new SubscriptionPurchaseContext
                { Days = days, StoreSlotId = slot.SlotId, Items = [slot.SubscriptionItem] });
    }
}
