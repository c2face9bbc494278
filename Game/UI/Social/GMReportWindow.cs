// Shell: the window itself.
namespace Game.UI;

/// <summary>Reports a player to the game masters.</summary>
public sealed class GMReportWindow : PlainWindow;
