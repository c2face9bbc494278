// Shell: the window itself.
namespace Game.UI;

/// <summary>The crew and its training.</summary>
public sealed class CrewWindow : PlainWindow
{
    public CrewWindow() => m_zLayer = 10;
}
