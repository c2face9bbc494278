// Shell: the saved members, and making its fleet.
namespace Game.Modes;

/// <summary>One dreadnought on the star map.</summary>
public sealed class DreadnoughtState
{
    public int Id { get; set; }
    public PlayerInfo? Player { get; set; }

    /// <summary>What the next victory pays.</summary>
    public BattleReward? Reward { get; set; }
}
