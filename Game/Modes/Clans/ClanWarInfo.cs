namespace Game.Modes;

/// <summary>The phase of a clan war.</summary>
public enum EClanWarState { Idle = 0, Preparing = 1, Battle = 2 }

/// <summary>What the server tells a player about the clan war.</summary>
public sealed class ClanWarInfo
{
    [Member(1)] public int Season { get; set; }
    [Member(2)] public int StageNumber { get; set; }

    /// <summary>In the order of attack; sent only when asked for.</summary>
    [Member(3)] public List<PlayerInfo>? Enemies { get; set; }

    /// <summary>When the phase ends; negative when no season is planned.</summary>
    [Member(4)] public int ChangeTime { get; set; }

    [Member(5)] public EClanWarState State { get; set; }
    [Member(6)] public int KillCount { get; set; }
    [Member(7)] public bool IsSkipping { get; set; }
    [Member(8)] public int AllyClanScore { get; set; }
    [Member(9)] public int EnemyClanScore { get; set; }
    [Member(10)] public string? EnemyClanName { get; set; }
    [Member(11)] public bool IsClanAtWar { get; set; }
    [Member(12)] public int CurrentSupply { get; set; }
    [Member(13)] public bool CanEarnSupply { get; set; }

    public bool CanEarnSupplyNow(float currentTime) =>
        IsClanAtWar && !IsSkipping && State == EClanWarState.Preparing && ChangeTime > currentTime && CanEarnSupply;
}
