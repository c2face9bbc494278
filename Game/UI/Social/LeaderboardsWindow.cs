// Shell: the window itself.
namespace Game.UI;

/// <summary>The rankings of players and clans.</summary>
public sealed class LeaderboardsWindow : PlainWindow
{
    public LeaderboardsWindow() => m_zLayer = 10;

    /// <summary>The board that opens first.</summary>
    public static LeaderboardType DisplayedLeaderboardType { get; set; }

    /// <summary>How many places the first board leaves out.</summary>
    public static int LeaderboardSkip { get; set; }

    public static ArenaLeagueConfig? LeagueData { get; set; }

    /// <summary>False when the event has no board, or no page can be opened now.</summary>
    public static bool TryShowForEvent(GameplayEvent? e)
    {
        if (e is not { HasLeaderboard: true } || WindowStack.Instance is null)
            return false;

        LeaderboardSkip = 0;
        StatusPanel.PushPopupWindowTask(new WindowTask<LeaderboardsWindow>());
        return true;
    }

    /// <summary>Opens at one board.</summary>
    public static void Open(LeaderboardType board)
    {
        (DisplayedLeaderboardType, LeaderboardSkip) = (board, 0);
        WindowStack.Create().Push<LeaderboardsWindow>();
    }
}
