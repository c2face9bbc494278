// Shell: the window itself.
namespace Game.UI;

/// <summary>The achievements and their rewards.</summary>
public sealed class AchievementsWindow : PlainWindow
{
    public AchievementsWindow() => m_zLayer = 10;
}
