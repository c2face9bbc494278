// Shell: the series of battles, lives and the season.
namespace Game.Modes;

/// <summary>What the player record keeps of the grand arena.</summary>
public sealed class GrandArenaState
{
    public enum ResultType { None = 0, Repick = 1, Victory = 2, Defeat = 3, Pending = 4, Draw = 5 }
}
