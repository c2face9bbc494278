// Shell: the window itself.
namespace Game.UI;

/// <summary>What a mine has produced.</summary>
public sealed class MineResourceWindow : PlainWindow
{
    /// <summary>The episode whose mine it is.</summary>
    public int MineId { get; set; } = -1;
}
