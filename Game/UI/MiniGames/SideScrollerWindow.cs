// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls of the side-scrolling game.</summary>
public sealed class SideScrollerWindow : PlainWindow
{
    public SideScrollerWindow() => m_zLayer = 10;
}
