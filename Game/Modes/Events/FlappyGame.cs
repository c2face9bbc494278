// Shell: the game itself.
namespace Game.Modes;

/// <summary>Flies a ship through gaps, a tap for each beat of its engine.</summary>
public sealed class FlappyGame : Component
{
    /// <summary>A dialog of the tutorial explains the game, which takes no taps meanwhile.</summary>
    public static bool Wait4Dialog2End { get; set; }
}
