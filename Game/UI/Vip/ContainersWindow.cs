// Shell: the window itself.
namespace Game.UI;

/// <summary>Opens containers.</summary>
public sealed class ContainersWindow : PlainWindow
{
    public ContainersWindow() => m_zLayer = 10;
}
