// Shell: the window itself.
namespace Game.UI;

/// <summary>The rankings of players and clans.</summary>
public sealed class LeaderboardsWindow : PlainWindow
{
    public LeaderboardsWindow() => m_zLayer = 10;
}
