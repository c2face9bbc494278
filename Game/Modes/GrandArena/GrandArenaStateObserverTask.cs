// Shell: asking the server; there is no season so far.
namespace Game.Modes;

/// <summary>Keeps the player's standing in the grand arena up to date.</summary>
public sealed class GrandArenaStateObserverTask
{
    public static GrandArenaInfo? ArenaInfo { get; set; }
}
