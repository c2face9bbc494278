// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers the battle with a dreadnought.</summary>
public sealed class DreadnoughtDialogWindow : PlainWindow;
