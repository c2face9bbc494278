// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of the player's title.</summary>
public sealed class ChangeTitleWindow : PlainWindow;
