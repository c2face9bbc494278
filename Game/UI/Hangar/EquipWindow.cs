// Shell: the window itself.
namespace Game.UI;

/// <summary>Fits a piece of equipment.</summary>
public sealed class EquipWindow : PlainWindow;
