/*
 * Stores the caller's scores after a crusade check, and reads boards page by page.
 */
namespace Server;

/// <summary>Scores and their boards.</summary>
public sealed class LeaderboardsService : Service
{
    public ServerResponseCodes PostScores(List<LeaderboardScore>? scores)
    {
        CrusadeBoards crusade = State.Get<CrusadeBoards>();
        // Null entries and scores that MayPost rejects drop out silently; the answer is still OK.
        // The query is lazy, so MayPost runs only once Post enumerates it.
        IEnumerable<LeaderboardScore> taken = (scores ?? []).OfType<LeaderboardScore>()
            .Where(score => crusade.MayPost(Caller.ClientId, score));
        State.Scores.Post(Caller.ClientId, taken, State.Now);
        return OK;
    }

    [WithoutRecord]
    public Reply<List<ILeaderboardEntry>> GetLeaderboards(LeaderboardType lbt, [UpTo(uint.MaxValue)] uint lbid, int skip, int count) =>
        State.Boards.GetPage(new Board(lbt, lbid), Caller.ClientId, skip, count) is { } page ? page : NO_DATA;
}
