// Shell: handing the message to the window.
namespace Game.UI;

/// <summary>Shows what one purchase has brought.</summary>
public sealed class PurchaseNotificationWindowTask(PurchaseNotificationMessage message) : WindowTask<PurchaseNotificationWindow>
{
    public PurchaseNotificationMessage Message => message;
}
