/*
 * Joins a copy of a player's record to a rank and two scores, so that it can be listed as an
 * ILeaderboardEntry.
 */
namespace Game.Core;

/// <summary>A player with a place on the clan boss's leaderboard.</summary>
public sealed class ClanBossLeaderboardInfo : PlayerInfo, ILeaderboardEntry
{
    public ClanBossLeaderboardInfo()
    {
    }

    public ClanBossLeaderboardInfo(PlayerInfo playerInfo, int rank, int scores, int scoresDaily)
    {
        // Fleets, crew and looks stay shared with playerInfo.
        Clone(playerInfo);
        Rank = rank;
        Scores = scores;
        ScoresDaily = scoresDaily;
    }

    [Member(1)] public int Rank { get; set; }
    [Member(2)] public int Scores { get; set; }
    [Member(3)] public int ScoresDaily { get; set; }
}
