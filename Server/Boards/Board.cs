namespace Server;

/// <summary>One leaderboard.</summary>
/// <param name="Identifier">Which of its type, such as the id of an event; 0 where there is only one.</param>
public readonly record struct Board(LeaderboardType Type, uint Identifier = 0)
{
    public bool IsOfClans => Type is LeaderboardType.Clans or LeaderboardType.ClansPrevious or LeaderboardType.ClanWar
        or LeaderboardType.EventCrusadeClans or LeaderboardType.GrandArenaClans;

    /// <summary>Who is below it can't play what is counted here.</summary>
    public int LowestLevel => Type switch
    {
        LeaderboardType.EventCrusadeGlobal => GameParamsStorage.Player.CrusadePlayerLevel,
        LeaderboardType.Flappy => GameParamsStorage.Player.FlappyPlayerLevel,
        _ => 1,
    };

    /// <summary>
    /// Whoever has the stronger fleet deals more in the same hours. The winter's board is not among them: it counts Lantern wax.
    /// </summary>
    public bool IsOfDamage => Type is LeaderboardType.ImmortalBossDamage;

    public bool IsOfClanBoss =>
        Type is LeaderboardType.ClanCurrentBoss or LeaderboardType.ClanCurrentBossDaily or LeaderboardType.ClanCurrentBossPrevious;
}

/// <summary>A line of a board.</summary>
/// <param name="Id">The player, or the clan on a board of clans.</param>
/// <param name="Extra">The second figure of some boards: the change since the last period, the day's damage, a clan's supply.</param>
/// <param name="Name">Only of clans, which the board can't look up.</param>
public readonly record struct Standing(int Id, long Score, long Extra = 0, string? Name = null);
