// Shell: the window itself.
namespace Game.UI;

/// <summary>The arena and its opponents.</summary>
public sealed class ArenaWindow : PlainWindow
{
    public ArenaWindow() => m_zLayer = 10;
}
