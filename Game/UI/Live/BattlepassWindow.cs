// Shell: the window itself.
namespace Game.UI;

/// <summary>The season's pass and its rewards.</summary>
public sealed class BattlepassWindow : PlainWindow
{
    /// <summary>One for each level of the season, in order.</summary>
    [Serialize] private List<Form> m_levels = [];
    [Serialize] private ScrollView? m_rewardScroll;

    public BattlepassWindow() => m_zLayer = 10;

    public IReadOnlyList<Form> Levels => m_levels;
    public ScrollView? RewardScroll => m_rewardScroll;
}
