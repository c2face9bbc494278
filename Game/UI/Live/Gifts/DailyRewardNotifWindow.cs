/*
 * Tells the player which day's gift was paid. The opener sets Reward, Item and RewardIndex before
 * the window fills, and OnFill turns them into the title, the item and the patron line. The next
 * button, the back input and a click on the background all hide it.
 */
namespace Game.UI;

/// <summary>Confirms the gift of a day. It shows the plain count, and says beside it by what a patron's is multiplied.</summary>
public sealed class DailyRewardNotifWindow : Window
{
    [Serialize] private UILabel m_title = null!, m_vipLevel = null!;
    [Serialize] private ItemWidget m_reward = null!;
    [Serialize] private UIButton2 m_nextButton = null!;

    public int RewardIndex { get; set; }
    public DailyReward? Reward { get; set; }

    /// <summary>What was paid.</summary>
    public ItemPack? Item { get; set; }

    protected override void OnInit()
    {
        m_nextButton.OnAction = Hide;
        BindInputEvent(InputEvent.Next, m_nextButton);
        BindInputEvent(InputEvent.ButtonBack, m_nextButton);
        OnBackgroundClick(Hide);
    }

    protected override void OnFill()
    {
        // The index counts from 0, so 6 is shown as day 7.
        m_title.SetTextById("DailyRewardWindow_RewardDay", RewardIndex + 1);
        if (Reward is not { } reward || Item is not { } item)
            return;

        // The multiplier is shown only if the day has one and the player's level reaches it.
        m_vipLevel.obj.SetActive(reward.VIPLevel > 0 && PlayerData.Current.VIPLevel >= reward.VIPLevel);
        m_vipLevel.SetTextById("DailyRewardWindow_Item_Vip", reward.VIPLevel, reward.VIPCoeff);
        // The id is that of the item paid, but the count is the reward's own, before any
        // multiplier.
        m_reward.SetContent(item.Id, reward.Item.Count);
    }

    [Sample]
    private static void Typical(DailyRewardNotifWindow window)
    {
        DailyReward reward = GeneralData.Current.DailyRewards.Grids[0].Rewards[0];
        window.Reward = reward;
        window.Item = reward.Item;
        window.RewardIndex = 6;
    }
}
