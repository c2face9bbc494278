// Shell: what moves on the star map, and its battles.
namespace Game.Modes;

/// <summary>What the player record keeps of pirates and their kind.</summary>
public sealed class SpaceEntityStates
{
    public static SpaceEntityStates Instance => PlayerData.Current.SpaceEntities;

    /// <summary>What the battle that is offered pays.</summary>
    public BattleReward? CurrentReward { get; set; }

    public static bool StartBattle(int entityId) => false;

    public PirateState? Get(int id) => null;
}
