/*
 * Lists the content of a banner present and lets the player claim it once its condition is met.
 * The opener sets Slot before the window fills; OnFill then copies the caption and passes the
 * slot's data to SetContent. Claiming goes through RewardsState, with the side taken from the
 * slot, and the window closes afterwards.
 */
namespace Game.UI;

/// <summary>What a present beside the newcomer's week holds, and the way to claim it.</summary>
public sealed class ContainerRewardInfoWindow : Window
{
    [Serialize] private UILabel m_rewardCaption = null!, m_claimConditionLabel = null!;
    [Serialize] private UIButton2 m_closeButton = null!, m_claimButton = null!;
    [Serialize] private List<BattlepassRewardWidget> m_items = [];
    [Serialize] private BattlepassRewardWidget m_mainItem = null!;
    [Serialize] private NotificationWidget m_notificationWidget = null!;
    [Serialize] private Color m_conditionColor;

    /// <summary>
    /// The reward shown last, which OnFill falls back on when there is no slot or the slot has no
    /// data.
    /// </summary>
    private IConditionalSlotData? m_reward;

    /// <summary>Set by the opener.</summary>
    public ConditionalRewardSlot? Slot { get; set; }

    private static DailyNewbiesRewardsState RewardsState => PlayerData.Current.DailyNewbiesRewardState;

    public void SetContent(IConditionalSlotData reward)
    {
        // The reward has to implement both interfaces, one for the condition and one for the item.
        // Anything else, null included, throws before the window is touched.
        if (reward is not IRewardSlotData { RewardItem: var pack })
            throw new InvalidCastException("Can't cast IConditionalSlotData to IRewardSlotData");

        m_reward = reward;
        // A list of its own, so that taking out the main item below leaves the bundle's content
        // alone.
        List<SecureItemPack> items = [.. ItemHelper.GetBundleContent(pack)];
        // Only the first ship ticket gets the large card. With a ticket and three other items,
        // m_items shows three cards; a second ticket would stay among them.
        SecureItemPack? main = items.Find(item => item.ItemData is HeroTicketData);
        m_mainItem.obj.SetActive(main is not null);
        if (main is not null)
        {
            items.Remove(main);
            m_mainItem.UpdateContent(main);
        }

        UIHelper.InitWidgets(m_items, items.Count, (i, card) => card.UpdateContent(items[i]));
        bool isUnlocked = reward.HasUnlocked;
        m_claimButton.isEnabled = isUnlocked;
        m_notificationWidget.SetValue(isUnlocked ? 1 : 0);
        m_claimConditionLabel.obj.SetActive(!isUnlocked);
        m_claimConditionLabel.text = TextStorage.GetText("DailyRewardsForNewbiesEvent_BannerRequirement")
            + $" {UIHelper.GetColoredText(reward.UnlockRequirementText, m_conditionColor)}";
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(Close);
        m_claimButton.OnAction = ClaimCurrentReward;
    }

    protected override void OnFill()
    {
        if (Slot is { } slot)
            m_rewardCaption.text = slot.RewardCaption.text;
        // The slot's data wins over the remembered reward, so a refill follows the slot.
        if ((Slot?.ConditionalSlotData ?? m_reward) is { } reward)
            SetContent(reward);
    }

    [Sample]
    private static void Locked(ContainerRewardInfoWindow window)
    {
        // Inactive slots count as well, so the events window need not be showing its grid. The
        // condition "0 > 1" is false, which keeps the present locked.
        window.Slot = UICore.Instance.GetWindow<NewGameplayEventsWindow>().All<ConditionalRewardSlot>(inactive: true)[0];
        window.Slot.RewardCaption.text = "One more";
        window.Slot.Construct(new BannerSlotData
        {
            Item = new SecureItemPack(SampleFleets.Ship(1).HeroData!.BlueprintId, 10),
            UnlockRequirementEval = "0 > 1",
            UnlockRequirementLabel = new LocalizedString("Reach level 10"),
        });
    }

    private void ClaimCurrentReward()
    {
        // Asked again at the press: if the banner has been claimed by then, the window just
        // closes, with no second claim and no sound.
        if (Slot is { CurrentBannerClaimed: false } slot)
        {
            if (slot.IsLeftBanner)
                RewardsState.ClaimLeftBannerReward();
            else
                RewardsState.ClaimRightBannerReward();
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimDailyReward);
        }

        Close();
    }
}
