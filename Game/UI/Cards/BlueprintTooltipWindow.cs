// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains a ship's blueprint.</summary>
public sealed class BlueprintTooltipWindow : PlainWindow;
