// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what the next battle of a crusade asks and pays.</summary>
public sealed class CrusadeBriefingWindow : PlainWindow
{
    public CrusadeBriefingWindow() => m_zLayer = 10;
}
