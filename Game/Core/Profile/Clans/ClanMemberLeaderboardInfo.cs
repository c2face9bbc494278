/*
 * Extends a player's leaderboard line with a clan role and with counters for supply, kills, boss
 * damage and blueprint requests. The filling constructor sets only the player, rank, scores and
 * role; the counters stay 0 until the caller assigns them.
 */
namespace Game.Core;

/// <summary>A line of the clan's member list, with what the member has done in the clan war and against the boss.</summary>
public sealed class ClanMemberLeaderboardInfo : PlayerLeaderboardInfo
{
    public ClanMemberLeaderboardInfo()
    {
    }

    /// <summary>
    /// ScoresDelta is not passed on, so it stays 0.
    /// </summary>
    public ClanMemberLeaderboardInfo(PlayerInfo playerInfo, ClanMemberRole role, int rank, int scores) : base(playerInfo, rank, scores) =>
        Role = role;

    /// <summary>
    /// Numbering starts again at 1 although the base classes use 1 too: each class counts its own
    /// members.
    /// </summary>
    [Member(1)] public ClanMemberRole Role { get; set; }
    [Member(2)] public int StageSupply { get; set; }
    [Member(3)] public int TotalSupply { get; set; }
    [Member(4)] public int StageSpentSupply { get; set; }
    [Member(5)] public int TotalSpentSupply { get; set; }
    [Member(6)] public int StageKills { get; set; }
    [Member(7)] public int TotalKills { get; set; }
    [Member(8)] public long BossDamage { get; set; }
    [Member(9)] public long PreviousBossDamage { get; set; }
    [Member(10)] public long TotalBossDamage { get; set; }
    [Member(11)] public int RequestedBlueprintId { get; set; }
    [Member(12)] public int RequestedBlueprintCount { get; set; }
    [Member(13)] public int LastRequestedTime { get; set; }
    [Member(14)] public int ClanBossLifes { get; set; }
}
