// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the state of the titan up to date.</summary>
public sealed class TitanStateObserverTask
{
    public static float s_failureDelay = 5;
    public static float s_refreshCycle = 20;

    public static TitanBattleInfo? TitanInfo { get; set; }

    /// <summary>The league in which the player fights.</summary>
    public static TitanLeagueInfo? LeagueConfig =>
        TitanInfo is { } info ? TitanConfig.Current.TitanLeaguesInfo.Find(league => league.Id == info.LeagueId) : null;
}
