namespace Game.UI;

/// <summary>The question before a page with a price on its buttons takes it: one tap alone spends nothing dear.</summary>
public static class PaymentQuestion
{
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
