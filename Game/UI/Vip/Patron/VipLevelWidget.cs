/*
 * Writes the player's VIP level, the next one and the missing experience into whichever widgets
 * are assigned. SetContent reads the current player each time, so its owner calls it again after a
 * change.
 */
namespace Game.UI;

/// <summary>The player's Patron level, and how far the next one is.</summary>
public sealed class VipLevelWidget : Form
{
    /// <summary>
    /// Each of these may be left out of a layout, so every use has to allow for null.
    /// </summary>
    [Serialize] private UILabel? m_currentVip, m_nextVip, m_vipExpLeft;
    [Serialize] private UISlicedProgressBar? m_vipBar;

    public void SetContent()
    {
        PlayerData player = PlayerData.Current;
        bool isHighest = player.VIPLevel >= player.MaxVIPLevel;
        int needed = isHighest ? 0 : GameParamsStorage.Player.GetExpForVIPLevel(player.VIPLevel + 1);
        UIHelper.SetTextByIdIfNotNull(m_currentVip, "IAPStoreWindow_Vip", player.VIPLevel);
        m_vipBar?.SetValue(isHighest ? 1 : Figures.Share(player.VIPExperience, needed));
        if (isHighest)
        {
            UIHelper.SetTextByIdIfNotNull(m_vipExpLeft, "IAPStoreWindow_MaxVip");
            m_nextVip?.text = "";
        }
        else
        {
            UIHelper.SetTextByIdIfNotNull(m_vipExpLeft, "IAPStoreWindow_VipExpLeft", needed - player.VIPExperience);
            UIHelper.SetTextByIdIfNotNull(m_nextVip, "IAPStoreWindow_Vip", player.VIPLevel + 1);
        }
    }
}
