// Shell: the window itself.
namespace Game.UI;

/// <summary>The damage that each member has dealt to the clan's boss.</summary>
public sealed class ClanBossStatisticsWindow : PlainWindow
{
    public ClanBossStatisticsWindow() => m_zLayer = 10;
}
