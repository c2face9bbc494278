// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the arena up to date.</summary>
public sealed class ArenaStateObserverTask
{
    public static float s_failureDelay = 5;

    public static ArenaInfoFull? ArenaInfo { get; set; }

    static ArenaStateObserverTask() => App.reset += () => (ArenaInfo, Request, OnRequestStart) = (null, null, null);

    public static event Action<RequestTask>? OnRequestStart;

    public static RequestTask? Request { get; private set; }
    public static bool IsRequestActive => Request is { HasFinished: false };
    public static bool IsValidData => ArenaInfo?.State == ServiceState.Active;
    public static bool HasEnemy => ArenaInfo?.Enemy != null;
    public static bool IsNoSeason => ArenaInfo?.State == ServiceState.Inactive;
    public static bool RequestEnemy { get; set; }

    /// <summary>The league in which the player stands.</summary>
    public static ArenaLeagueConfig? LeagueConfig =>
        ArenaInfo is { } info ? ArenaConfig.Current.Leagues.Find(league => league.Id == info.LeagueId) : null;

    public static void Poll(RequestTask request)
    {
        Request = request;
        request.Run();
        OnRequestStart?.Invoke(request);
    }
}
