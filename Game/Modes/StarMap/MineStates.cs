// Shell: the mines of all episodes, and their battles.
namespace Game.Modes;

/// <summary>What the player record keeps of the mines.</summary>
public sealed class MineStates
{
    public static bool StartBattle(int episodeId) => false;

    public MineState? GetState(int episodeId) => null;
}
