// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells a ship in the store for patrons.</summary>
public sealed class VipStoreShipPurchaseWindow : PlainWindow;
