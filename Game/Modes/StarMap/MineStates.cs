// Shell: the mines of all episodes, and their battles.
namespace Game.Modes;

/// <summary>What the player record keeps of the mines.</summary>
public sealed class MineStates
{
    /// <summary>The episode whose mine is fought over; -1 for none.</summary>
    public int BattleEpisodeId { get; private set; } = -1;

    public static bool StartBattle(int episodeId) => false;

    public MineState? GetState(int episodeId) => null;

    /// <summary>The first mine that yields such an item now.</summary>
    public MineState? GetMineForItem(Predicate<int> condition) => null;
}
