namespace Game.Core;

public sealed partial class IAPPrice
{
    /// <summary>Invites the player to the web store.</summary>
    public static void ShowXSolla() => CallToActionMessageWindow.Queue(
        Config.RedirectPurchaseToExternalMessage.GetStringForCurrentLanguage(),
        Config.RedirectPurchaseToExternalButtonText.GetStringForCurrentLanguage(),
        OpenWebStore);
}
