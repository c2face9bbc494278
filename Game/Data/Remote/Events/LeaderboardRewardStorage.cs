namespace Game.Data;

/// <summary>What the places of leaderboards are paid. Events, clans and the clan war name a table by its id.</summary>
public sealed class LeaderboardRewardStorage
{
    [Member(1), Key("l")] public List<LeaderboardRewardTable> List { get; set; } = [];
    [Member(2), Key("max_id")] public int MaxId { get; set; }

    public LeaderboardRewardTable? Get(int id) => List.Find(table => table.Id == id);
}

/// <summary>The rewards of one leaderboard, by place.</summary>
public sealed class LeaderboardRewardTable
{
    [Member(1), Key("id")] public int Id { get; set; }
    [Member(2), Key("r")] public List<ArenaLeagueReward> Rewards { get; set; } = [];
}
