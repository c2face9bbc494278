// Shell: the saved members, and making its fleet and reward.
namespace Game.Modes;

/// <summary>One pirate on the star map.</summary>
public sealed class PirateState
{
    public int Id { get; set; }
    public int PrefabId { get; set; }
    public ArmyInfo? Army { get; set; }
    public PlayerInfo? Player { get; set; }

    /// <summary>The key of what a fixed fleet says.</summary>
    public string? PirateDialogue { get; set; }

    public bool IsArmyGenerated { get; set; }
    public bool IsRewardGenerated { get; set; }

    /// <summary>Makes the fleet and the reward, unless they are there.</summary>
    public void Init()
    {
    }

    /// <summary>The pirate leaves for its cooldown.</summary>
    public void StepOut()
    {
    }
}
