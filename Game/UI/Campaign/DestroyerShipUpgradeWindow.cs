// Shell: the window itself.
namespace Game.UI;

/// <summary>Raises the destroyer's level.</summary>
public sealed class DestroyerShipUpgradeWindow : PlainWindow;
