namespace Game.Data;

// What the boards of live events owe their players.
public sealed partial class Calendar
{
    private List<GameplayEvent> m_sources = [];

    /// <summary>
    /// All boards that became due after one moment, up to another, in order. Ask from where the last payment stopped: a server may have
    /// been off for days. The calendar must have dated its configuration.
    /// </summary>
    public IEnumerable<BoardPayment> GetDuePayments(int after, int until) =>
        from entry in Events
        let source = m_sources.Find(source => source.ServerId == entry.Event)
        where source != null
        from number in Enumerable.Range(entry.GetLatest(after).Number, entry.GetLatest(until).Number - entry.GetLatest(after).Number + 1)
        from payment in GetPayments(source, entry, entry.Get(number))
        where after < payment.Time && payment.Time <= until
        orderby payment.Time
        select payment;

    private static IEnumerable<BoardPayment> GetPayments(GameplayEvent source, CalendarEvent entry, Occurrence occurrence)
    {
        (int id, List<int> scores) = (entry.GetId(occurrence), entry.TopScores);
        foreach (DailyRatingsForEvent daily in source.DailyRatingsForEventList)
        {
            int step = Math.Max(daily.daysToTrigger, 1) * DAY;
            for (int midnight = occurrence.Start + step; midnight <= occurrence.End; midnight += step)
                yield return new BoardPayment(midnight, id, daily.lbType, daily.lbId, IsDaily: true, IsClan: false) { TopScores = scores };
        }

        foreach (EventBoard board in EventBoard.All.Where(board => board.IsPaidAtEnd && board.Fits(source)))
        {
            int table = board.IsSecondTable ? source.Leaderboard2RewardId : source.LeaderboardRewardId;
            if (table >= 0)
                yield return new BoardPayment(occurrence.End, id, board.Board, table, IsDaily: false, board.IsClan) { TopScores = scores };
        }
    }
}
