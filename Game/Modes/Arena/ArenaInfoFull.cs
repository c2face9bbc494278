namespace Game.Modes;

/// <summary>The timetable of the arena's season, in Unix seconds.</summary>
public abstract class ArenaInfo
{
    [Member(1)] public int NextStateChange { get; set; }

    /// <summary>Negative when the server has no season.</summary>
    [Member(2)] public int SeasonNumber { get; set; }

    [Member(3)] public int PickEndTime { get; set; }
    [Member(4)] public int PickNumber { get; set; }
    [Member(5)] public ServiceState State { get; set; }
    [Member(6)] public int NextStart { get; set; }

    public int EndTime => State == ServiceState.Active ? NextStateChange : 0;
}

/// <summary>The player's standing in the arena.</summary>
public sealed class ArenaInfoFull : ArenaInfo
{
    [Member(1)] public int BattleNumber { get; set; }
    [Member(2)] public int StreakLength { get; set; }

    /// <summary>Null when the streak is complete.</summary>
    [Member(3)] public PlayerInfo? Enemy { get; set; } = new();

    [Member(4)] public int Points { get; set; }

    /// <summary>Counted from 0.</summary>
    [Member(5)] public int Rank { get; set; }

    [Member(8)] public int LeagueId { get; set; } = -1;
    [Member(9)] public int DivisionId { get; set; } = -1;
    [Member(10)] public int PointReward { get; set; }
    [Member(11)] public float PlayerPower { get; set; }

    /// <summary>The number of the last battle that was won.</summary>
    [Member(12)] public int LastVictory { get; set; }

    [Member(13)] public bool IsActive { get; set; }
}
