// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of a ship for a place in the factory.</summary>
public sealed class ShipsFactoryFleetWindow : PlainWindow
{
    public ShipsFactoryFleetWindow() => m_zLayer = 10;
}
