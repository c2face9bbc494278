// Shell: the window itself.
namespace Game.UI;

/// <summary>Upgrades a ship with what the player has.</summary>
public sealed class ShipAutoUpgradeWindow : PlainWindow;
