// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what taking a mine asks and pays.</summary>
public sealed class MineBriefingWindow : PlainWindow
{
    public MineBriefingWindow() => m_zLayer = 10;

    /// <summary>The episode whose mine it is.</summary>
    public int MineId { get; set; } = -1;
}
