namespace Game.Data;

/// <summary>The gifts of a new player's first days: one a day, and a big one at the end.</summary>
public sealed class DailyNewbiesRewardsData
{
    [Member(1), Key("id")] public int Id { get; set; }
    [Member(2), Key("rewards")] public List<RewardSlotData> Rewards { get; set; } = [];

    /// <summary>Follows on the day after the last of <see cref="Rewards"/>.</summary>
    [Member(3), Key("big_reward")] public BigRewardSlotData BigReward { get; set; } = new();

    [Member(4), Key("left_banner_content")] public BannerSlotData LeftBanner { get; set; } = new();
    [Member(5), Key("right_banner_content")] public BannerSlotData RightBanner { get; set; } = new();
}
