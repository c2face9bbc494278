// Shell: the window itself.
namespace Game.UI;

/// <summary>The last battles of the grand arena.</summary>
public sealed class GrandArenaHistoryWindow : PlainWindow
{
    public GrandArenaHistoryWindow() => m_zLayer = 10;
}
