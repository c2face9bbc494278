// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what a battle asks and pays.</summary>
public sealed class BriefingWindow : PlainWindow
{
    public BriefingWindow() => m_zLayer = 10;
}
