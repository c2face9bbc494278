// Shell: season and opponents.
namespace Game.Modes;

/// <summary>The player's standing in the grand arena.</summary>
public sealed class GrandArenaInfo
{
    /// <summary>Counted from 0.</summary>
    [Member(1)] public int Rank { get; set; }
}
