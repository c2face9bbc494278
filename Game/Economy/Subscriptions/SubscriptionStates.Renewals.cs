/*
 * Applies a renewal notice to the player's list of subscriptions. UpdateAutoRenewState stores the
 * notice through UpdateAutoRenewExpireTime, which finds or creates the subscription and reports
 * what changed, and then removes the renewing subscriptions that have run out.
 */
using System.Globalization;

namespace Game.Economy;

/// <content>Subscriptions that the device's store renews. The server passes its notices on.</content>
public sealed partial class SubscriptionStates
{
    public void UpdateAutoRenewState(string productId, GoogleSubscriptionInfo info)
    {
        // Must come first: IsExpired reads the expiry from the stored notice. With the old one
        // still in place, a subscription just renewed would be removed as over.
        UpdateAutoRenewExpireTime(productId, info);
        UpdateExpired(true);
    }

    /// <summary>Takes a notice over. One about a subscription that the record doesn't know creates it.</summary>
    public void UpdateAutoRenewExpireTime(string productId, GoogleSubscriptionInfo info)
    {
        // The store's product id leads to the product, and its server id to the slot. If either is
        // unknown, the notice is dropped.
        GeneralData config = GeneralData.Current;
        if (config.IAPProductsData.Products.Find(product => product.StoreProductId == productId) is not { } product ||
            config.IAPStore.GetSlotByProductServerId(product.ServerProductId) is not IAPStoreSlot slot)
            return;

        // Matching IsAutoRenew too keeps a fixed-term subscription from the same slot out of this.
        // AddSubscription also stores the first payment at once.
        SubscriptionState? state = List.Find(known => known.IAPStoreSlotId == slot.SlotId && known.IsAutoRenew) ?? AddSubscription(
            new SubscriptionPurchaseContext
            {
                Items = [new SecureItemPack(slot.SubscriptionItem)], IsAutoRenew = true, Days = slot.SubscriptionDays,
                StoreSlotId = slot.SlotId, PurchaseSource = "offer_subscription",
            });
        // AddSubscription refuses a slot with fewer than MIN_DAYS days.
        if (state == null)
            return;

        GoogleSubscriptionInfo? known = state.AutoRenewInfo;
        state.AutoRenewInfo = info;
        // A subscription just created holds period -1, so a notice for period 0 sends both the
        // state update and the purchase. The same period with another PaymentState sends only the
        // update, and an exact repeat sends neither.
        bool isNewPeriod = known?.PeriodNumber != info.PeriodNumber;
        if (isNewPeriod || known!.CancelReason != info.CancelReason || known.PaymentState != info.PaymentState)
            EventManager.SendSubscriptionStateUpdate(info);
        if (isNewPeriod)
            ReportPurchase(product, slot, info);
    }

    /// <summary>Nothing is to be done: the server sends the notices by itself.</summary>
    public void UpdateAutoRenewStates()
    {
    }

    /// <summary>
    /// A slot whose price is no IAPPrice is still reported, with amount and tier 0.
    /// </summary>
    private static void ReportPurchase(IAPProduct product, IAPStoreSlot slot, GoogleSubscriptionInfo info)
    {
        string source = info.IsFreeTrial ? "FreeSubscriptionPurchase" : "SubscriptionPurchase";
        var price = slot.Price as IAPPrice;
        (decimal amount, string currency) = price?.GetPriceAndCurrencyType() ?? (0, "");
        EventManager.Instance.Send(EventManager.CreatePurchaseDone(
            source, source, product.StoreProductId, product.ServerProductId, slot.SlotId, 1, amount.ToString(CultureInfo.InvariantCulture),
            currency, price?.GetTier() ?? 0, info.OrderId, delayed: false, purchasePlatform: null, info.PeriodNumber));
    }
}
