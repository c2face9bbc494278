namespace Game.Core;

/// <summary>A clan with a place on a leaderboard.</summary>
public sealed class ClanLeaderboardInfo : ILeaderboardEntry
{
    [Member(1)] public int Rank { get; set; }
    [Member(2)] public int Scores { get; set; }
    [Member(3)] public int ClanId { get; set; }
    [Member(4)] public string? Name { get; set; }
    [Member(5)] public int AdditionalScore { get; set; }
}
