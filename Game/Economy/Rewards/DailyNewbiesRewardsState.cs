// Shell: claims.
namespace Game.Economy;

/// <summary>The player's progress in the daily rewards for newcomers.</summary>
public sealed class DailyNewbiesRewardsState
{
    public const string DAILY_NEWBIES_REWARD_EVENT_KEY = "daily_newbies_reward";

    [Member(1), Key("lastClaimTime")] public DateTime LastClaimTime { get; set; }

    /// <summary>The daily rewards that were claimed; the next one is at this index.</summary>
    [Member(2), Key("claimCount")] public int ClaimCount { get; set; }

    [Member(4), Key("lastOpenedTime")] public DateTime LastOpenedTime { get; set; }
    [Member(5), Key("left_banner_claimed")] public bool LeftBannerClaimed { get; set; }
    [Member(6), Key("right_banner_claimed")] public bool RightBannerClaimed { get; set; }

    public bool NotificationAvailable => false;

    public bool CanClaimDailyReward() => false;

    public List<SecureItemPack>? ClaimDailyReward() => null;

    public void ClaimLeftBannerReward()
    {
    }

    public void ClaimRightBannerReward()
    {
    }
}
