// Shell: handing message and items to the window.
namespace Game.UI;

/// <summary>Shows what one purchase has brought.</summary>
public sealed class PurchaseNotificationWindowTask : WindowTask<PurchaseNotificationWindow>
{
    public PurchaseNotificationWindowTask(PurchaseNotificationMessage message) => Message = message;

    /// <summary>For what the player has already.</summary>
    public PurchaseNotificationWindowTask(List<SecureItemPack> items) => CustomItems = items;

    public PurchaseNotificationMessage? Message { get; }
    public List<SecureItemPack>? CustomItems { get; }
}
