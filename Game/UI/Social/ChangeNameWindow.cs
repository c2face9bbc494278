// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks for the player's new name.</summary>
public sealed class ChangeNameWindow : PlainWindow;
