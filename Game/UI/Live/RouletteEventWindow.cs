// Shell: the window itself.
namespace Game.UI;

/// <summary>The wheel of an event.</summary>
public sealed class RouletteEventWindow : PlainWindow
{
    public RouletteEventWindow() => m_zLayer = 10;
}
