/*
 * Holds the settings of a pirate hunt as plain serialized data: the pay for a kill, the daily
 * limit and two lists of further rewards. InvasionData keeps the configs and finds one by its id.
 * Nothing here counts kills or days; the classes only carry thresholds and rewards. Each Clone
 * copies its reward lists pack by pack, so editing the rewards of a copy leaves the source lists
 * as they were.
 */
namespace Game.Data;

/// <summary>A pirate hunt: each kill pays, up to a daily limit, and further rewards open with the days and the kills.</summary>
public sealed class InvasionConfig
{
    /// <summary>
    /// InvasionData.GetConfig returns the first config with this id, so a second one with the same
    /// id would not be reached.
    /// </summary>
    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(1), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(2), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(3), Key("max_pirates_per_day")] public int MaxPiratesPerDay { get; set; } = 5;
    [Member(4), Key("pirate_kill_tritium_reward")] public ItemPack PirateKillReward { get; set; } = new();
    [Member(5), Key("rewards")] public List<InvasionRegularReward> RegularRewards { get; set; } = [];
    [Member(6), Key("rewards_for_kill")] public List<InvasionRewardForKill> RewardsForKill { get; set; } = [];

    /// <summary>
    /// Id is not carried over: the copy starts with 0 and needs an id of its own before it can be
    /// looked up by one.
    /// </summary>
    public InvasionConfig Clone() => new()
    {
        Name = Name,
        Description = Description,
        MaxPiratesPerDay = MaxPiratesPerDay,
        PirateKillReward = PirateKillReward.Clone(),
        RegularRewards = RegularRewards.ConvertAll(reward => reward.Clone()),
        RewardsForKill = RewardsForKill.ConvertAll(reward => reward.Clone()),
    };
}

/// <summary>A reward that opens some days after the event's first day.</summary>
public sealed class InvasionRegularReward
{
    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(1), Key("open_condtion")] public int OpenCondition { get; set; } = 24;
    [Member(2), Key("reward")] public List<SecureItemPack> RegularReward { get; set; } = [];
    /// <summary>
    /// InvasionData.RewardIcons lists the picture names to choose from; the empty default is not
    /// among them.
    /// </summary>
    [Member(3), Key("rewardIcon")] public string RewardIcon { get; set; } = "";

    public InvasionRegularReward Clone() => new()
    {
        OpenCondition = OpenCondition,
        RegularReward = RegularReward.ConvertAll(pack => pack.Clone()),
        RewardIcon = RewardIcon,
    };
}

/// <summary>A reward that opens with a number of kills.</summary>
public sealed class InvasionRewardForKill
{
    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(1), Key("kills_to_open")] public int KillsToOpen { get; set; } = 1;
    [Member(2), Key("reward_for_kill")] public List<SecureItemPack> RewardForKill { get; set; } = [];
    [Member(3), Key("rewardForKillIcon")] public string RewardForKillIcon { get; set; } = "";

    /// <summary>
    /// ConvertAll builds a new list of cloned packs; assigning the list itself would let both
    /// rewards change together.
    /// </summary>
    public InvasionRewardForKill Clone() => new()
    {
        KillsToOpen = KillsToOpen,
        RewardForKill = RewardForKill.ConvertAll(pack => pack.Clone()),
        RewardForKillIcon = RewardForKillIcon,
    };
}
