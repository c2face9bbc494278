// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces a mode that has opened.</summary>
public sealed class GameModeUnlockedWindow : PlainWindow;
