// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains an item.</summary>
public sealed class ItemTooltipWindow : PlainWindow;
