// Shell: the window itself.
namespace Game.UI;

/// <summary>Upgrades a ship by many steps at once.</summary>
public sealed class LargeShipAutoUpgradeWindow : PlainWindow;
