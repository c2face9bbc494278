namespace Game.Economy;

/// <summary>What became of the rewards of each past season, by season id.</summary>
public sealed class BattlePassSeasonStatusesById
{
    [Member(1), Key("statuses")] public Dictionary<int, BattlePassSeasonStatus> SeasonStatuses { get; set; } = [];

    public BattlePassSeasonStatus GetOrCreateStatus(int seasonId) =>
        SeasonStatuses.TryGetValue(seasonId, out BattlePassSeasonStatus? status) ? status : SeasonStatuses[seasonId] = new();
}

/// <summary>The end of one season for the player.</summary>
public sealed class BattlePassSeasonStatus
{
    [Member(1), Key("is_player_participated")] public bool IsPlayerParticipatedInSeason { get; set; }

    /// <summary>Counted from 0; -1 when it is not known.</summary>
    [Member(2), Key("player_rank")] public int PlayerRankInLeaderboard { get; set; } = -1;

    /// <summary>Everything has been mailed.</summary>
    [Member(3), Key("is_reward_sent")] public bool IsRewardSent { get; set; }

    [Member(4), Key("dispatched_rewards")] public List<SecureItemPack> DispatchedRewards { get; set; } = [];
    [Member(5), Key("reward_server_request_count")] public int RewardServerRequestCount { get; set; }

    /// <summary>How each attempt ended.</summary>
    [Member(6), Key("server_responses")] public List<string> ServerResponses { get; set; } = [];
}
