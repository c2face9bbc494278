// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the grand arena up to date.</summary>
public sealed class GrandArenaStateObserverTask
{
    public static GrandArenaInfo? ArenaInfo { get; set; }

    static GrandArenaStateObserverTask() => App.reset += () => (ArenaInfo, Request, OnRequestStart) = (null, null, null);

    public static event Action<RequestTask>? OnRequestStart;

    public static RequestTask? Request { get; private set; }
    public static bool IsRequestActive => Request is { HasFinished: false };
    public static bool IsValidData => ArenaInfo?.State == ServiceState.Active;

    public static void Poll(RequestTask request)
    {
        Request = request;
        request.Run();
        OnRequestStart?.Invoke(request);
    }
}
