// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of the frame around the player's avatar.</summary>
public sealed class FramesWindow : PlainWindow;
