// Shell: the window itself.
namespace Game.UI;

/// <summary>The calendar of daily rewards.</summary>
public sealed class DailyRewardsWindow : PlainWindow
{
    public DailyRewardsWindow() => m_zLayer = 10;
}
