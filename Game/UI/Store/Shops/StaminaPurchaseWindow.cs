// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells fuel.</summary>
public sealed class StaminaPurchaseWindow : PlainWindow;
