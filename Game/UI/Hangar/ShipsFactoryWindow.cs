// Shell: the window itself.
namespace Game.UI;

/// <summary>The factory and the ships that work in it.</summary>
public sealed class ShipsFactoryWindow : PlainWindow
{
    public ShipsFactoryWindow() => m_zLayer = 10;
}
