// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells the elite track of the pass.</summary>
public sealed class BattlePassElitePurchaseWindow : PlainWindow;
