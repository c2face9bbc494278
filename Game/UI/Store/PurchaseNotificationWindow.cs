// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists what a purchase has brought.</summary>
public sealed class PurchaseNotificationWindow : PlainWindow;
