// Shell: asking the server; the player has no clan so far.
namespace Game.Modes;

/// <summary>Keeps the state of the clan's boss up to date.</summary>
public sealed class ClanBossStateObserverTask
{
    public static float s_failureDelay = 5;
    public static float s_refreshCycle = 20;

    /// <summary>Asks the server now.</summary>
    public static void ForceUpdate()
    {
    }
}
