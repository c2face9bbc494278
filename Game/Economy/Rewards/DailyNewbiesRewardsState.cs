namespace Game.Economy;

/// <summary>
/// The player's progress in the daily rewards for newcomers: one a game day, the big one last. Each of the two banners beside them pays
/// once.
/// </summary>
public sealed class DailyNewbiesRewardsState
{
    public const string DAILY_NEWBIES_REWARD_EVENT_KEY = "daily_newbies_reward";

    [Member(1), Key("lastClaimTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime LastClaimTime { get; set; }

    /// <summary>The daily rewards that were claimed; the next one is at this index.</summary>
    [Member(2), Key("claimCount")] public int ClaimCount { get; set; }

    [Member(4), Key("lastOpenedTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime LastOpenedTime { get; set; }
    [Member(5), Key("left_banner_claimed")] public bool LeftBannerClaimed { get; set; }
    [Member(6), Key("right_banner_claimed")] public bool RightBannerClaimed { get; set; }

    /// <summary>Null where the configuration has none.</summary>
    public static DailyNewbiesRewardsData? RewardsData => GeneralData.Current.DailyNewbiesRewardsData;

    /// <summary>A reward waits, and the event that shows it runs.</summary>
    public bool NotificationAvailable =>
        GameplayEvents.GetActiveEvents(EventType.Custom, EventActivity.DailyNewbiesRewards).Count > 0 && CanClaimDailyReward();

    public bool CanClaimDailyReward() =>
        RewardsData is { } data && LastClaimTime < TimeManager.CurrentDayStart && ClaimCount <= data.Rewards.Count;

    /// <returns>Null when there is nothing to claim.</returns>
    public List<SecureItemPack>? ClaimDailyReward()
    {
        if (!CanClaimDailyReward() || GetRewardSlotData(ClaimCount) is not { } slot)
            return null;

        LastClaimTime = TimeManager.CurrentDateTime;
        ClaimCount++;
        return Pay(slot, "daily_newbie_reward", ClaimCount);
    }

    /// <summary>The reward of a day, counted from 0. The big one is behind the others.</summary>
    public IRewardSlotData? GetRewardSlotData(int index) => RewardsData switch
    {
        null => null,
        var data when index == data.Rewards.Count => data.BigReward,
        var data => data.Rewards.ElementAtOrDefault(index),
    };

    public List<SecureItemPack> ClaimReward(SecureItemPack reward) => GiftClaim.Pay(ItemHelper.Process(reward));

    public void ClaimLeftBannerReward()
    {
        if (LeftBannerClaimed || RewardsData is not { } data)
            return;

        LeftBannerClaimed = true;
        Pay(data.LeftBanner, "left_banner_newbie_reward", 1);
    }

    public void ClaimRightBannerReward()
    {
        if (RightBannerClaimed || RewardsData is not { } data)
            return;

        RightBannerClaimed = true;
        Pay(data.RightBanner, "right_banner_newbie_reward", 1);
    }

    public void Reset()
    {
        LastClaimTime = default;
        ClaimCount = 0;
        LastOpenedTime = default;
        LeftBannerClaimed = false;
        RightBannerClaimed = false;
    }

    private List<SecureItemPack> Pay(IRewardSlotData slot, string type, int number)
    {
        List<SecureItemPack> items = ClaimReward(slot.RewardItem);
        EventManager.Instance.Send(EventManager.CreateQuestRewardObtained(
            DAILY_NEWBIES_REWARD_EVENT_KEY, type, number, items, itemsAlreadyAddedToInventory: true));
        return items;
    }
}
