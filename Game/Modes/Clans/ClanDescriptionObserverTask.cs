// Shell: asking the server; the player has no clan so far.
namespace Game.Modes;

/// <summary>Keeps the description of the player's clan up to date.</summary>
public sealed class ClanDescriptionObserverTask
{
    public static float s_failureDelay = 5;

    public static PlayerClanDescription? Data { get; set; }
}
