// Shell: the saved members, and making its fleet and reward.
namespace Game.Modes;

/// <summary>One pirate on the star map.</summary>
public sealed class PirateState
{
    public int Id { get; set; }
    public int PrefabId { get; set; }
    public ArmyInfo? Army { get; set; }
    public PlayerInfo? Player { get; set; }
}
