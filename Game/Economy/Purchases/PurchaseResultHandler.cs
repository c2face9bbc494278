using System.Globalization;

namespace Game.Economy;

/// <summary>The two ends of a purchase's way through the mail.</summary>
public static partial class PurchaseResultHandler
{
    /// <summary>Sends what the client has charged for to the player's mail.</summary>
    /// <param name="onResult">Called before the method returns.</param>
    /// <param name="delayed">Always false: only stores that confirm later delay a purchase.</param>
    public static void CompletePurchase(PurchaseContextBase context, CheckoutResult result, Action<bool> onResult, out bool delayed)
    {
        delayed = false;
        if (result.ResultType == CheckoutResultType.Failure)
        {
            onResult(false);
            return;
        }

        context.OnCheckoutSuccess(false);
        if (result.Price != null)
            EventManager.Instance.Send(CreateReport(context, result, result.Price));

        PlayerData.Current.AddToMail(new PurchaseNotificationMessage { Context = context, PostTime = TimeManager.CurrentTimeGMT0 });
        DataSync.CommitAll();
        onResult(true);
    }

    /// <summary>Takes a purchase out of the mail and gives the player what it holds.</summary>
    /// <returns>False when the mail is gone already, and with it the goods.</returns>
    public static bool HandOver(PurchaseNotificationMessage message)
    {
        if (message.Id == null || !PlayerData.Current.RemoveMail(message.Id))
            return false;

        PresentShips(() => message.Context?.Complete());
        DataSync.CommitAll();
        return true;
    }

    private static Event CreateReport(PurchaseContextBase context, CheckoutResult result, PriceBase price)
    {
        string source = context switch
        {
            ItemsPurchaseContext => "ItemsPurchase",
            SubscriptionPurchaseContext => "SubscriptionPurchase",
            _ => "Unknown",
        };
        (string amount, string currency) = SplitPrice(price.GetPriceString());
        return EventManager.CreatePurchaseDone(
            source, source, result.StoreProductId, result.ServerProductId, context.SlotId, 1, amount, currency, 0, "", false, null, -1);
    }

    /// <summary>Parts "1 500[Symbol_Gold]" into the amount, which is 0 where it is no number, and the symbol.</summary>
    private static (string Amount, string Currency) SplitPrice(string price)
    {
        int symbol = price.IndexOf('[');
        (string amount, string currency) = symbol > 0 ? (price[..symbol].Replace(" ", ""), price[symbol..]) : (price, "");
        return (double.TryParse(amount, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? amount : "0", currency);
    }
}
