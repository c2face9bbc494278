// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells levels of the pass.</summary>
public sealed class BattlePassExpPurchaseWindow : PlainWindow;
