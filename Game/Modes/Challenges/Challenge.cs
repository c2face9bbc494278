// Shell: tries, decks and results of the challenges.
namespace Game.Modes;

/// <summary>What the player record keeps of the challenges.</summary>
public sealed class Challenge
{
    public enum Mode { Null = 0, Challenge = 1, ShipGraveyard = 2 }

    public static Mode CurrentMode { get; set; }
}
