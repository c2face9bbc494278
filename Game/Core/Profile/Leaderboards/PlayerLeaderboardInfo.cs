namespace Game.Core;

/// <summary>A player with a place on a leaderboard.</summary>
public class PlayerLeaderboardInfo : PlayerInfo, ILeaderboardEntry
{
    public PlayerLeaderboardInfo()
    {
    }

    public PlayerLeaderboardInfo(PlayerInfo playerInfo, int rank, int scores, int scoresDelta = 0)
    {
        Clone(playerInfo);
        Rank = rank;
        Scores = scores;
        ScoresDelta = scoresDelta;
    }

    [Member(1)] public int Rank { get; set; }
    [Member(2)] public int Scores { get; set; }

    /// <summary>The change since the previous period.</summary>
    [Member(3)] public int ScoresDelta { get; set; }
}
