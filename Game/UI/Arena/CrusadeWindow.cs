// Shell: the window itself.
namespace Game.UI;

/// <summary>The stages of the crusade.</summary>
public sealed class CrusadeWindow : PlainWindow
{
    public CrusadeWindow() => m_zLayer = 10;
}
