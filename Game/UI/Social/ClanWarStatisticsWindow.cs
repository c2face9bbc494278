// Shell: the window itself.
namespace Game.UI;

/// <summary>What each member has achieved in the clan war.</summary>
public sealed class ClanWarStatisticsWindow : PlainWindow
{
    public ClanWarStatisticsWindow() => m_zLayer = 10;
}
