// Shell: the saved members, and making its fleet.
namespace Game.Modes;

/// <summary>One dreadnought on the star map.</summary>
public sealed class DreadnoughtState
{
    public int Id { get; set; }
    public PlayerInfo? Player { get; set; }
}
