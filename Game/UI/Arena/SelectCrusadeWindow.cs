// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers the crusades.</summary>
public sealed class SelectCrusadeWindow : PlainWindow
{
    public SelectCrusadeWindow() => m_zLayer = 10;
}
