// Shell: the window itself.
namespace Game.UI;

/// <summary>The result of a space adventure.</summary>
public sealed class DebriefingWindow_Adventure : PlainWindow
{
    public DebriefingWindow_Adventure() => m_zLayer = 10;
}
