// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks before a purchase in a store.</summary>
public sealed class StoreConfirmationWindow : PlainWindow;
