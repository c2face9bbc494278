// Shell: the mines of all episodes, and their battles.
namespace Game.Modes;

/// <summary>What the player record keeps of the mines.</summary>
public sealed class MineStates
{
    /// <summary>Told the episode whose mine has gone.</summary>
    public static Action<int>? OnStateRemoved { get; set; }

    [Member(1), Key("list")] public List<MineState> List { get; set; } = [];

    /// <summary>The story that introduces mines has been told.</summary>
    [Member(2), Key("dg_ds")] public bool DialogDisabled { get; set; }

    /// <summary>The episode whose mine is fought over; -1 for none.</summary>
    public int BattleEpisodeId { get; private set; } = -1;

    public static bool StartBattle(int episodeId) => false;

    public MineState? GetState(int episodeId) => List.Find(mine => mine.EpisodeId == episodeId);

    /// <summary>The first mine that yields such an item now.</summary>
    public MineState? GetMineForItem(Predicate<int> condition) => null;

    public void OnEnterLocationWithMines(int episodeId)
    {
    }
}
