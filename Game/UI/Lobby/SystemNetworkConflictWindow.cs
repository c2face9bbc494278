// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks which of two accounts to go on with.</summary>
public sealed class SystemNetworkConflictWindow : PlainWindow;
