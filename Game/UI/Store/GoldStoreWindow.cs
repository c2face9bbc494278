// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells gold.</summary>
public sealed class GoldStoreWindow : PlainWindow
{
    public GoldStoreWindow() => m_zLayer = 10;
}
