/*
 * Draws one reward card as open or locked by comparing the days since the invasion began with the
 * day the reward asks for.
 */
namespace Game.UI;

/// <summary>What a day of an invasion opens.</summary>
public sealed class InvasionRegularRewardWidget : Form
{
    [Serialize] private Sprite m_icon = null!, m_lockedLabel = null!;
    [Serialize] private UILabel m_claimText = null!, m_dayText = null!;
    [Serialize] private NotificationWidget m_claimNotif = null!;
    [Serialize] private SceneObject? m_today;
    [Serialize] private float m_lockedAlpha = 0.58f;

    public void UpdateContent(InvasionRegularReward reward)
    {
        // For a reward of day 2, day 1 is locked, day 2 is open and marked as today, and day 3 is
        // open without the mark. With no invasion the null compares as false, so the card is
        // locked.
        bool isOpen = InvasionEventStartWindow.DaysSinceStart >= reward.OpenCondition;
        m_icon.ShowIcon(reward.RewardIcon);
        m_today?.SetActive(InvasionEventStartWindow.DaysSinceStart == reward.OpenCondition);
        m_claimText.obj.SetActive(isOpen);
        m_claimNotif.SetValue(isOpen ? 1 : 0);
        m_lockedLabel.obj.SetActive(!isOpen);
        m_dayText.obj.SetActive(!isOpen);
        m_dayText.SetTextById("DailyRewardWindow_Item_Day", reward.OpenCondition);
        Alpha = isOpen ? 1 : m_lockedAlpha;
    }
}
