namespace Game.Net;

/// <summary>
/// Delivers what was paid for outside the game. Items and subscription only show what the purchase gives: the goods themselves come
/// from its context.
/// </summary>
public sealed class RemotePurchaseRewardMessage : GenericMessage
{
    public RemotePurchaseRewardMessage()
    {
    }

    public RemotePurchaseRewardMessage(int slotId)
    {
        SlotId = slotId;
        PurchaseContext = GeneralData.Current.IAPStore.GetSlotBySlotId(slotId)?.GetPurchaseContext();
        if (PurchaseContext is SubscriptionPurchaseContext subscription)
            Show(subscription);
        else if (PurchaseContext is ItemsPurchaseContext purchase)
            Show(purchase);
    }

    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }

    public override bool HasRewards => PurchaseContext != null && Items?.Count > 0;

    public override void OnAdded() => PurchaseContext?.OnSucceededAndPending();

    /// <summary>
    /// What was paid for is delivered also when its slot or its product has left the store since. An error in the delivery leaves the
    /// mail unclaimed.
    /// </summary>
    public override bool Process()
    {
        if (PurchaseContext == null)
        {
            KzLog.Error($"Can't process reward message {SlotId} cause purchase context is null");
            return false;
        }

        if (HasClaimed)
        {
            PlayerData.Current.RemoveMail(GenerateId());
            return false;
        }

        // Only with a product's id does the context count as paid, and its goods ignore the inventory's caps.
        IAPProduct? product = FindProduct();
        PurchaseContext.ServerProductId = product?.ServerProductId ?? PurchaseContext.ServerProductId;
        PurchaseContext.StoreProductId = string.IsNullOrEmpty(product?.StoreProductId) ? SlotId.ToString() : product.StoreProductId;
        PurchaseContext.OnCheckoutSuccess(isRealMoney: true);
        PurchaseContext.Complete();
        HasClaimed = true;

        InboxManager.AddEvent(new RemotePurchaseReceivedOnClientMessage
        {
            SlotId = SlotId,
            OrderId = OrderId,
            PurchaseContext = PurchaseContext,
        });
        EventManager.SendMailPurchaseRewardReceived(Items, SlotId);
        return true;
    }

    private static List<SecureItemPack> GetVipPoints(int count) => count > 0 ? [new(CurrencyStorage.Const.VipPointsId, count)] : [];

    private IAPProduct? FindProduct() => GeneralData.Current.IAPStore.GetSlotBySlotId(SlotId)?.Price is IAPPrice price
        ? GeneralData.Current.IAPProductsData.Products.Find(product => product.ServerProductId == price.ServerProductId)
        : null;

    private void Show(SubscriptionPurchaseContext subscription)
    {
        SubscriptionItem = ItemHelper.Process(subscription.Items).FirstOrDefault();
        if (SubscriptionItem == null)
        {
            KzLog.Error($"Subscription {subscription.SlotId} has 0 items");
            return;
        }

        SubscriptionDays = subscription.Days;
        Items = [.. ItemHelper.Process(subscription.BonusItems), .. GetVipPoints(subscription.VIPExp)];
    }

    private void Show(ItemsPurchaseContext purchase)
    {
        // A deal may hold Patron points among its goods, too.
        Items = ItemHelper.Merge([.. purchase.GetProcessedItems(), .. GetVipPoints(purchase.VIPExp)]);
        if (Items.Exists(pack => pack.Id == CurrencyStorage.Const.BattlepassPremiumId))
            Items.AddRange(GeneralData.Current.Battlepass.CurrentSeason?.PremiumBuyRewards ?? []);
    }
}
