namespace Game.Modes;

/// <summary>The phase of a clan war.</summary>
public enum EClanWarState { Idle = 0, Preparing = 1, Battle = 2 }

/// <summary>What the server tells a player about the clan war.</summary>
public sealed class ClanWarInfo
{
    /// <summary>How many opponents a player can beat in one stage.</summary>
    public const int OPPONENTS = 10;

    private const float WEAKEST = 0.6f, STRONGEST = 1.15f;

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

    /// <summary>The first opponents are all weak ones, and the last few grow fast: worn ships need them so to get far.</summary>
    /// <param name="power">Of the player's strongest fleet.</param>
    /// <param name="place">In the row, from 0.</param>
    public static float GetOpponentPower(float power, int place) =>
        power * Mathf.Lerp(WEAKEST, STRONGEST, MathF.Pow(place / (OPPONENTS - 1f), 3));

    /// <param name="currentTime">In unix seconds, of which a float would lose up to two minutes.</param>
    public bool CanEarnSupplyNow(double currentTime) =>
        IsClanAtWar && !IsSkipping && State == EClanWarState.Preparing && ChangeTime > currentTime && CanEarnSupply;
}
