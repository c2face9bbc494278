// Shell: the window itself.
namespace Game.UI;

/// <summary>Presents an item that the player has got for the first time.</summary>
public sealed class NewItemWindow : PlainWindow;
