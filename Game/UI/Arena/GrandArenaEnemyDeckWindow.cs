// Shell: the window itself.
namespace Game.UI;

/// <summary>Shows the fleets of an opponent in the grand arena.</summary>
public sealed class GrandArenaEnemyDeckWindow : PlainWindow
{
    public GrandArenaEnemyDeckWindow() => m_zLayer = 10;

    public PlayerLeaderboardInfo? Player { get; set; }
    public bool IsOpenedFromDeck { get; set; }
}
