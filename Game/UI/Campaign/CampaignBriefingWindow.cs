// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what a mission asks and pays.</summary>
public sealed class CampaignBriefingWindow : PlainWindow
{
    public CampaignBriefingWindow() => m_zLayer = 10;
}
