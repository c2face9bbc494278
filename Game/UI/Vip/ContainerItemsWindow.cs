// Shell: the window itself.
namespace Game.UI;

/// <summary>Reveals what a container held.</summary>
public sealed class ContainerItemsWindow : PlainWindow
{
    public ContainerItemsWindow() => m_zLayer = 10;
}
