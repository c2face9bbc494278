// Shell: what moves on the star map, and its battles.
namespace Game.Modes;

/// <summary>What the player record keeps of pirates and their kind.</summary>
public sealed class SpaceEntityStates
{
    public static bool StartBattle(int entityId) => false;
}
