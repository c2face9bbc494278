// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls over the star map.</summary>
public sealed class CampaignPanel : PlainWindow
{
    public CampaignPanel() => (m_zLayer, m_createBackgroundCollider) = (0, false);
}
