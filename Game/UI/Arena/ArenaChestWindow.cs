// Shell: the window itself.
namespace Game.UI;

/// <summary>Opens a chest won in the arena.</summary>
public sealed class ArenaChestWindow : PlainWindow;
