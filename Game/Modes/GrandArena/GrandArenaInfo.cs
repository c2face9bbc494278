namespace Game.Modes;

/// <summary>The player's standing in the grand arena.</summary>
public sealed class GrandArenaInfo
{
    /// <summary>Counted from 0.</summary>
    [Member(1)] public int Rank { get; set; }

    [Member(2)] public int Points { get; set; }
    [Member(4)] public int NextReward { get; set; }
    [Member(5)] public ServiceState State { get; set; }
    [Member(6)] public List<PlayerLeaderboardInfo> Enemies { get; set; } = [];
    [Member(7)] public int LastDelta { get; set; }
    [Member(8)] public int Season { get; set; }
}

/// <summary>A past fight of the grand arena.</summary>
public sealed class GrandArenaBattleRecord
{
    [Member(1)] public PlayerInfo? EnemyInfo { get; set; }
    [Member(2)] public int BattleTs { get; set; }
    [Member(3)] public int ScoreDelta { get; set; }
    [Member(4)] public GrandArenaState.ResultType Result { get; set; }
    [Member(5)] public bool IsDefense { get; set; }
}
