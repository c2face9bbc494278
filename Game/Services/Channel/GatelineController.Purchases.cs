using System.Globalization;

namespace Game.Services;

// Real payments go through the channel; in the private beta they are simulated.
public sealed partial class GatelineController
{
    private const int CHANNEL_WITHOUT_DESCRIPTIONS = 24;

    /// <summary>Who waits for which order. A late answer to one must not settle another.</summary>
    private static readonly Dictionary<string, Action<CheckoutResult>?> s_orders = [];

    private static string Ticks => DateTime.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture);

    /// <summary>Buys a product for the slot of the store from which it was chosen.</summary>
    public static void InitiatePurchase(IAPProduct product, int slotId, Action<CheckoutResult>? onComplete)
    {
        if (!IsPrivateBetaTestMode)
        {
            Pay(product, slotId, onComplete);
            return;
        }

        bool isDelivered = SimulatePurchase(product, slotId);
        onComplete?.Invoke(new CheckoutResult(isDelivered ? CheckoutResultType.Success : CheckoutResultType.Failure));
    }

    public override void onPaySuccess(PayResult result)
    {
        KzLog.Info($"[Gateline] onPaySuccess, {Describe(result)}");
        Settle(result, CheckoutResultType.Success);
    }

    public override void onPayFailed(PayResult result)
    {
        KzLog.Error($"[Gateline] onPayFailed, {Describe(result)}");
        Settle(result, CheckoutResultType.Failure);
    }

    public override void onPayCancel(PayResult result)
    {
        KzLog.Info($"[Gateline] onPayCancel, {Describe(result)}");
        Settle(result, CheckoutResultType.Failure);
    }

    internal static void Pay(IAPProduct product, int slotId, Action<CheckoutResult>? onComplete)
    {
        string title = product.StoreTitle[Language.English];
        var order = new OrderInfo
        {
            goodsID = product.StoreProductId,
            goodsName = title,
            goodsDesc = Sdk.channelType() == CHANNEL_WITHOUT_DESCRIPTIONS ? "0" : title,
            cpOrderID = UID + Ticks,
            extrasParams = GetExtraParameters(product, slotId),
            price = product.UsdValue,
            amount = product.UsdValue,
        };
        KzLog.Info($"[Gateline] initiating product purchase, goods ID: {order.goodsID}, price: {product.UsdValue}, " +
            $"order ID: {SecurityUtils.Abridge(order.cpOrderID)}");
        s_orders[order.cpOrderID] = onComplete;
        GameRoleInfo role = GetRole();
        role.roleCreateTime = Ticks;
        Sdk.pay(order, role);
    }

    /// <summary>What the server needs to deliver the purchase.</summary>
    private static string GetExtraParameters(IAPProduct product, int slotId)
    {
        string purchase = string.Create(CultureInfo.InvariantCulture, $"{PlayerSession.ClientId};{product.ServerProductId};{slotId}");
        return ServerSelection.AllowServerSelection ? $"{LogicSession.ServerID};{purchase};{UID}" : purchase;
    }

    private static string Describe(PayResult result) => $"orderId: {result.orderId}, cpOrderId: {SecurityUtils.Abridge(result.cpOrderId)}";

    private static void Settle(PayResult result, CheckoutResultType type)
    {
        if (s_orders.Remove(result.cpOrderId, out Action<CheckoutResult>? onComplete))
            onComplete?.Invoke(new CheckoutResult(type));
        else
            KzLog.Warning("[Gateline] nobody waits for that order");
    }

    /// <summary>
    /// The game itself makes the records that a server would send of a payment: they are posted, and take effect at once.
    /// </summary>
    /// <returns>False without a session, since nobody would deliver the goods.</returns>
    private static bool SimulatePurchase(IAPProduct product, int slotId)
    {
        if (GameCore.Instance?.Session is not { InboxManager: var inbox })
            return false;

        List<EventDataBase> records =
        [
            RemotePurchaseCompletedMessage.CreateInstance(
                slotId, product.UsdValue.ToString(CultureInfo.InvariantCulture), "CNY", "", BillingPlatform.Gateline),
            new PurchaseNotificationMessage { IsSystemMessage = true },
        ];

        // Each post saves the record, and the goods must be in it by then.
        inbox.OnPopStoredEvents(records);
        records.ForEach(record => InboxManager.AddEvent(record));
        return true;
    }
}
