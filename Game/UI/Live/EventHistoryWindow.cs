// Shell: the window itself.
namespace Game.UI;

/// <summary>What the player has won in an event.</summary>
public sealed class EventHistoryWindow : PlainWindow;
