namespace Game.Core;

/// <summary>A line of a leaderboard.</summary>
[As(1, typeof(PlayerLeaderboardInfo)), As(2, typeof(ClanLeaderboardInfo)), As(3, typeof(ClanBossLeaderboardInfo))]
public interface ILeaderboardEntry
{
    int Rank { get; }
    int Scores { get; }
}
