// Shell: a board shows nobody but the caller so far.
namespace Server;

/// <summary>Scores and their boards.</summary>
public sealed class LeaderboardsService : Service
{
    public ServerResponseCodes PostScores(List<LeaderboardScore>? scores)
    {
        State.Scores.Post(Caller.ClientId, scores?.OfType<LeaderboardScore>() ?? [], State.Now);
        return OK;
    }

    /// <summary>Past the end there is no data; after an empty list the client would ask on for ever.</summary>
    public Reply<List<ILeaderboardEntry>> GetLeaderboards(LeaderboardType lbt, uint lbid, int skip, int count)
    {
        if (skip != 0 || count < 1)
            return NO_DATA;

        PlayerSummary player = State.Records.Find(Caller.ClientId)?.Summary ?? new PlayerSummary();
        var info = new PlayerInfo { ClientId = Caller.ClientId, Name = player.Name ?? "", Level = player.Level, TitleId = player.EquippedTitleId };
        (int score, int rank) = State.Scores.StandingOf(Caller.ClientId, lbt, lbid);
        return new List<ILeaderboardEntry> { new PlayerLeaderboardInfo(info, rank, score) };
    }
}
