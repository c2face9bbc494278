// Shell: the window itself.
namespace Game.UI;

/// <summary>Spends logbooks on a ship.</summary>
public sealed class AddExpWindow : PlainWindow;
