// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists what a raid has brought.</summary>
public sealed class RaidResultWindow : PlainWindow;
