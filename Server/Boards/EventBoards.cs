namespace Server;

/// <summary>
/// The boards of live events: how simulated players score there, and what each place is paid at midnight or at the event's end.
/// </summary>
public sealed class EventBoards : Store
{
    private const int A_DAY = 24 * 3600;

    public EventBoards(ServerState state) : base(state)
    {
        Database.Migrate("event_payments", "CREATE TABLE event_payments (until INTEGER NOT NULL); INSERT INTO event_payments VALUES (0)");
        foreach (LeaderboardType type in EventBoard.All.Where(board => !board.IsClan).Select(board => board.Board).Distinct())
            state.Boards.Grow(type, (eventId, time) => state.Content.Calendar.GetCourse(type, (int)eventId, time));
        state.Boards.Grow(LeaderboardType.BattlePass, (season, time) => state.Content.Calendar.GetCourseOfJourney(season, time));
    }

    /// <summary>The time up to which all places are paid.</summary>
    public int PaidUntil => Database.Number("SELECT until FROM event_payments");

    public override void ForgetFuture() =>
        Database.Execute("UPDATE event_payments SET until = $1 WHERE until > $2", State.Now, State.Now + A_DAY);

    /// <summary>
    /// Pays whatever has become due since the last time, however long ago that was. A board that can't be paid waits for the next time, and
    /// holds up no other.
    /// </summary>
    public void PayDue()
    {
        int now = State.Now, last = PaidUntil;

        // A new server owes nobody anything.
        List<BoardPayment> due = last > 0 ? [.. State.Content.Calendar.GetDuePayments(last, now)] : [];
        List<BoardPayment> failed = State.DoEach(due, Pay);

        // What was paid behind a failed one is known, and not paid again.
        Database.Execute("UPDATE event_payments SET until = $1", failed.Select(payment => payment.Time - 1).Append(now).Min());
    }

    private void Pay(BoardPayment due)
    {
        // Clans keep only a part of the event's id, beside their own.
        var board = new Board(due.Board, due.IsClan ? LeaderboardScore.IdentifierFromEventIdClanId(due.EventId, 0) : (uint)due.EventId);
        List<ArenaLeagueReward> brackets = State.Content.General.LeaderboardRewards.Get(due.RewardTableId)?.Rewards ?? [];
        ILookup<int, int>? earned = due.IsClan ? FindScorers(board) : null;
        bool isFirst = State.Boards.PayRanking(
            board, due.Time, brackets, MakeMail, endsAt: due.Time, clansOf: earned is null ? null : clientId => earned[clientId]);
        if (!isFirst || !due.IsDaily)
            return;

        foreach (Standing line in State.Scores.Read(board))
            State.Inbox.Append(InboxStream.Of(line.Id), new DailyRatingResetRequestMessage(due.EventId, due.Board));
        State.Scores.Clear(board);

        MailDataBase MakeMail(ArenaLeagueReward bracket, int rank) =>
            new EventRewardMessage(bracket.items, rank, due.IsClan) { LeaderboardType = due.Board, EventId = due.EventId };
    }

    /// <summary>The clans for which each player has scored in an event.</summary>
    private ILookup<int, int> FindScorers(Board board) => State.Scores.ReadAll(board.Type).Where(post => post.Standing.Score > 0)
        .Select(post => (post.Standing.Id, Board: LeaderboardScore.IdentifierToEventIdClanId(post.Board)))
        .Where(post => post.Board.EventId == board.Identifier).ToLookup(post => post.Id, post => post.Board.ClanId);
}
