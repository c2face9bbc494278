// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells a skin in the store for patrons.</summary>
public sealed class VipStoreSkinPurchaseWindow : PlainWindow;
