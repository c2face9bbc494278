// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the arena up to date.</summary>
public sealed class ArenaStateObserverTask : ObserverTask<ArenaStateObserverTask, RequestTask>
{
    public static float s_failureDelay = 5;

    public static ArenaInfoFull? ArenaInfo { get; set; }

    public static bool IsValidData => ArenaInfo?.State == ServiceState.Active;
    public static bool HasEnemy => ArenaInfo?.Enemy != null;
    public static bool IsNoSeason => ArenaInfo?.State == ServiceState.Inactive;
    public static bool RequestEnemy { get; set; }

    /// <summary>The league in which the player stands.</summary>
    public static ArenaLeagueConfig? LeagueConfig =>
        ArenaInfo is { } info ? ArenaConfig.Current.Leagues.Find(league => league.Id == info.LeagueId) : null;

    protected override float FailureDelay => s_failureDelay;
    protected override bool IsWanted => false;

    protected override RequestTask CreateRequest(UpdateCause cause) => throw new NotSupportedException();

    protected override void Keep(RequestTask request)
    {
    }
}
