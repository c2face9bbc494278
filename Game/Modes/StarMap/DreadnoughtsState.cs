// Shell: routes, cooldowns and battles.
namespace Game.Modes;

/// <summary>What the player record keeps of all dreadnoughts.</summary>
public sealed class DreadnoughtsState
{
    public static bool StartBattle(int id) => false;
}
