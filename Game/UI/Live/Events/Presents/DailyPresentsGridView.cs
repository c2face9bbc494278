/*
 * Lays out the newcomer's daily presents, the big one after them and the two conditional banners,
 * all from RewardsState and its data, not from the event passed in. UpdateViewFrom numbers and
 * constructs the slots, which then work out their own state. A tap on a daily slot comes back
 * through OnSlotClaim, claims and refreshes the daily slots; a tap on a banner opens its info
 * window instead. OnFrame watches for the moment when a present becomes claimable.
 */
namespace Game.UI;

/// <summary>The newcomer's week: a present a day, the big one last, and two that wait for a condition.</summary>
public sealed class DailyPresentsGridView : EventWindowElement
{
    [Serialize] private List<DailyRewardSlot> m_slots = [];
    [Serialize] private DailyRewardSlot m_bigRewardSlot = null!;
    [Serialize] private ConditionalRewardSlot leftConditionalRewardSlot = null!, rightConditionalRewardSlot = null!;

    private SecondClock m_clock;
    /// <summary>
    /// The answer of CanClaimDailyReward at the last refresh. OnFrame compares against it, so the
    /// slots are redrawn once per change and not at each strike of the clock.
    /// </summary>
    private bool m_isPresentReady;

    private static DailyNewbiesRewardsState RewardsState => PlayerData.Current.DailyNewbiesRewardState;

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        DailyNewbiesRewardsData rewards = DailyNewbiesRewardsState.RewardsData
            ?? throw new InvalidOperationException("Data for grid is null");
        RebuildGrid(rewards);
        UpdateConditionalBanners(rewards);
        m_isPresentReady = RewardsState.CanClaimDailyReward();
    }

    /// <summary>The page may stay open over midnight.</summary>
    protected override void OnFrame()
    {
        if (m_clock.HasStruck() && RewardsState.CanClaimDailyReward() != m_isPresentReady)
            UpdateSlots();
    }

    /// <summary>
    /// The cast holds because only the two conditional slots get this as their handler.
    /// </summary>
    private static void ShowBanner(RewardSlotView slot) =>
        WindowStack.Create().Push<ContainerRewardInfoWindow>(window => window.Slot = (ConditionalRewardSlot)slot);

    private void RebuildGrid(DailyNewbiesRewardsData rewards)
    {
        int days = rewards.Rewards.Count;
        UIHelper.InitWidgets(m_slots, days, rename: true, onInit: (i, slot) =>
        {
            // The index counts from 0 and is compared with ClaimCount, while the day counts from 1
            // and is shown. Both must be set before Construct, which reads them.
            RewardSlotData reward = rewards.Rewards[i];
            reward.CurrentRewardIndex = i;
            reward.DayToClaim = i + 1;
            slot.OnSlotClaim = OnRewardSlotClaimEvent;
            slot.Construct(reward);
        });

        // By the presents, not by the slots, of which there may be more from an earlier configuration.
        rewards.BigReward.CurrentRewardIndex = days;
        // With six daily presents the big one gets index 6 and day 7, so it becomes ready after
        // six claims.
        rewards.BigReward.DayToClaim = days + 1;
        m_bigRewardSlot.OnSlotClaim = OnRewardSlotClaimEvent;
        m_bigRewardSlot.Construct(rewards.BigReward);
    }

    private void UpdateConditionalBanners(DailyNewbiesRewardsData rewards)
    {
        leftConditionalRewardSlot.OnSlotClaim = rightConditionalRewardSlot.OnSlotClaim = ShowBanner;
        leftConditionalRewardSlot.Construct(rewards.LeftBanner);
        rightConditionalRewardSlot.Construct(rewards.RightBanner);
    }

    private void OnRewardSlotClaimEvent(RewardSlotView claimed)
    {
        // A null result means nothing was paid, so there is neither sound nor reward window. The
        // slots are refreshed either way.
        if (RewardsState.ClaimDailyReward() is { } presents)
        {
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimDailyReward);
            PaidRewards.Show(presents);
        }

        UpdateSlots();
    }

    private void UpdateSlots()
    {
        m_isPresentReady = RewardsState.CanClaimDailyReward();
        m_slots.ForEach(slot => slot.UpdateRelativeToCurrentState());
        m_bigRewardSlot.UpdateRelativeToCurrentState();
        TriggerNotificationUpdate();
    }
}
