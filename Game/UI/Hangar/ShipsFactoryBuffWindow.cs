// Shell: the window itself.
namespace Game.UI;

/// <summary>The boosts of the factory.</summary>
public sealed class ShipsFactoryBuffWindow : PlainWindow;
