// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers the two arenas.</summary>
public sealed class SelectArenaWindow : PlainWindow
{
    public SelectArenaWindow() => m_zLayer = 10;
}
