/*
 * Shows one day's present and works out its state by comparing the reward's index with the number
 * of claims. The inherited Construct calls ConstructInternal, which keeps the index, and then
 * UpdateRelativeToCurrentState, which can be called again whenever the claims change. Nothing
 * about the state is stored here.
 */
namespace Game.UI;

/// <summary>The present of one of a newcomer's days.</summary>
public sealed class DailyRewardSlot : RewardSlotView
{
    [Serialize] private BattlepassRewardWidget? rewardWidget;
    [Serialize] private UILabel dayToClaim = null!;
    [Serialize] private SceneObject m_readyFrame = null!;
    [Serialize] private NotificationWidget m_readyNotificationWidget = null!;
    [Serialize] private GiftBanner? m_shipBigBanner;

    private IDailyRestriction? dailyRestriction;

    /// <summary>
    /// With ClaimCount 3, indexes 0 to 2 are claimed, index 3 is ready if today's claim is still
    /// open, and 4 onwards stay shut. Without a restriction the slot counts as open.
    /// </summary>
    public override RewardSlotState CurrentSlotState => dailyRestriction?.CurrentRewardIndex switch
    {
        { } day when day < RewardsState.ClaimCount => RewardSlotState.HasClaimed,
        { } day when day == RewardsState.ClaimCount && RewardsState.CanClaimDailyReward() => RewardSlotState.ReadyToBeClaimed,
        _ => RewardSlotState.Open,
    };

    public override void UpdateRelativeToCurrentState()
    {
        base.UpdateRelativeToCurrentState();
        bool isReady = CurrentSlotState == RewardSlotState.ReadyToBeClaimed;
        m_readyFrame.SetActive(isReady);
        m_readyNotificationWidget.SetValue(isReady ? 1 : 0);
    }

    protected override void ConstructInternal(IRewardSlotData data)
    {
        rewardWidget?.UpdateContent(data.RewardItem);
        dailyRestriction = data as IDailyRestriction;
        if (dailyRestriction is null)
            KzLog.Error("Can't cast IRewardSlotData to IDailyRestriction");
        else
            dayToClaim.text = Figures.Grouped(dailyRestriction.DayToClaim);
        if (data is IBigRewardSlotData big)
            m_shipBigBanner?.SetContent(big.BigBannerImage, data.RewardItem);
    }

    protected override void OnClick()
    {
        // The state is worked out anew, as it may have changed since the button was last switched.
        if (CurrentSlotState == RewardSlotState.ReadyToBeClaimed)
            TriggerClaim();
    }
}
