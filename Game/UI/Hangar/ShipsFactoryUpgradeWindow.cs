// Shell: the window itself.
namespace Game.UI;

/// <summary>Raises the factory's level.</summary>
public sealed class ShipsFactoryUpgradeWindow : PlainWindow;
