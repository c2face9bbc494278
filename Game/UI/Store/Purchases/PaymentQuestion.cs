namespace Game.UI;

/// <summary>The question before a page with a price on its buttons takes it: one tap alone spends nothing dear.</summary>
public static class PaymentQuestion
{
    private const int DEAR_FROM = 50; // a tap too many that costs less is soon forgotten

    /// <summary>Asks before much gold is spent, and calls at once when it is little, or when the player lacks it.</summary>
    /// <param name="messageKey">Its text is given the price, and after it the other values.</param>
    public static void AskIfDear(PriceBase price, Action onConfirmed, string messageKey = "store_async_purchase_conf",
        params object?[] messageParams)
    {
        if (price is ResourcePrice { Resource: CurrencyType.Gold, Count: >= DEAR_FROM } && price.CanCharge())
            Ask(messageKey, onConfirmed, [price.GetPriceString(), .. messageParams]);
        else
            onConfirmed();
    }

    public static void Ask(string messageKey, Action onConfirmed, params object?[] messageParams) =>
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = messageKey;
            dialog.CancelKey = "Button_Cancel_Purchase";
            dialog.AcceptKey = "Button_Confirm_Purchase";
            dialog.MessageParams = messageParams;
            dialog.OnAcceptClick = onConfirmed;
        });
}
