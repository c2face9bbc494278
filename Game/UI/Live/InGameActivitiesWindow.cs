// Shell: the window itself.
namespace Game.UI;

/// <summary>The activities that are running, and their rewards.</summary>
public sealed class InGameActivitiesWindow : PlainWindow
{
    public InGameActivitiesWindow() => m_zLayer = 10;

    /// <param name="resetCategory">Begins with the first category instead of the last one shown.</param>
    public static void Open(bool resetCategory) => WindowStack.Create().Push<InGameActivitiesWindow>();

    public static bool HasUnclaimedReward() => false;
}
