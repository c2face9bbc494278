// Shell: the window itself.
namespace Game.UI;

/// <summary>The activities that are running, and their rewards.</summary>
public sealed class InGameActivitiesWindow : PlainWindow
{
    public InGameActivitiesWindow() => m_zLayer = 10;
}
