// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains the factions.</summary>
public sealed class FactionsDescriptionWindow : PlainWindow;
