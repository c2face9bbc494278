// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the grand arena up to date.</summary>
public sealed class GrandArenaStateObserverTask : ObserverTask<GrandArenaStateObserverTask, RequestTask>
{
    public static GrandArenaInfo? ArenaInfo { get; set; }

    public static bool IsValidData => ArenaInfo?.State == ServiceState.Active;

    protected override bool IsWanted => false;

    protected override RequestTask CreateRequest(UpdateCause cause) => throw new NotSupportedException();

    protected override void Keep(RequestTask request)
    {
    }
}
