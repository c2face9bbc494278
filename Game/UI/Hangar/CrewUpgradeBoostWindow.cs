// Shell: the window itself.
namespace Game.UI;

/// <summary>Shortens the training of a member of the crew.</summary>
public sealed class CrewUpgradeBoostWindow : PlainWindow;
