// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that a ship which the player owns already has become blueprints.</summary>
public sealed class ShipToBlueprintsMessageWindow : PlainWindow;
