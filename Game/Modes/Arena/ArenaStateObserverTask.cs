// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the arena up to date.</summary>
public sealed class ArenaStateObserverTask
{
    public static float s_failureDelay = 5;

    public static ArenaInfoFull? ArenaInfo { get; set; }
}
