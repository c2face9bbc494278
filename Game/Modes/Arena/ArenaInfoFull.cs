// Shell: season, streak and opponent.
namespace Game.Modes;

/// <summary>The player's standing in the arena.</summary>
public sealed class ArenaInfoFull
{
    /// <summary>Counted from 0.</summary>
    [Member(5)] public int Rank { get; set; }

    [Member(8)] public int LeagueId { get; set; } = -1;
}
