// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of the player's avatar.</summary>
public sealed class AvatarsWindow : PlainWindow;
