namespace Game.Data;

// What the boards of live events owe their players.
public sealed partial class Calendar
{
    /// <summary>The least that a quest of the Journey pays.</summary>
    private const int STEPS_OF_A_QUEST = 750;

    /// <summary>What somebody who does every quest of a season of the Journey comes to. Beginners can't do all of them.</summary>
    private static readonly int[] s_stepsOfSeason = [20_000, 45_000, 62_000];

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

    /// <summary>
    /// From when to when players gather points on a board, and the best that simulated ones reach: over the whole event, or for some days
    /// each. Null for a board of another event, and for one further ahead than the next.
    /// </summary>
    public BoardCourse? GetCourse(LeaderboardType board, int eventId, int time)
    {
        (int number, int id) = Math.DivRem(eventId, CalendarEvent.IDS_PER_OCCURRENCE);
        if (Events.Find(entry => entry.Event == id) is not { } entry || m_sources.Find(source => source.ServerId == id) is not { } source)
            return null;

        // Anybody can ask for the board of an event that is still to come in a thousand years.
        if (number < 1 || number > entry.GetLatest(time).Number + 1)
            return null;

        Occurrence whole = entry.Get(number);
        if (source.DailyRatingsForEventList.Find(daily => daily.lbType == board) is { } daily)
        {
            int step = daily.PeriodDays * DAY, start = whole.Start + Math.Max(time - whole.Start, 0) / step * step;
            return start < whole.End ? entry.GetCourse(board, start, start + step) : null;
        }

        return EventBoard.All.Any(known => known.Board == board && known.Fits(source))
            ? entry.GetCourse(board, whole.Start, whole.End)
            : null;
    }

    /// <summary>The same for the last event that had the board, or has it now.</summary>
    public BoardCourse? GetLatestCourse(LeaderboardType board, int time)
    {
        EventBoard? known = EventBoard.All.FirstOrDefault(known => known.Board == board);
        GameplayEvent? source = m_sources.Find(source => known?.Fits(source) == true);
        return Events.Find(entry => entry.Event == source?.ServerId) is { } entry
            ? GetCourse(board, entry.GetId(entry.GetLatest(time)), time)
            : null;
    }

    /// <summary>The same for the ranking of a season of the Journey, which each player asks for his own place.</summary>
    public BoardCourse? GetCourseOfJourney(uint season, int time)
    {
        if (season < 1 || season > Journey.GetLatest(time).Number)
            return null;

        Occurrence whole = Journey.Get((int)season);
        return new BoardCourse(whole.Start, whole.End, s_stepsOfSeason, STEPS_OF_A_QUEST);
    }

    private static IEnumerable<BoardPayment> GetPayments(GameplayEvent source, CalendarEvent entry, Occurrence occurrence)
    {
        int id = entry.GetId(occurrence);
        foreach (DailyRatingsForEvent daily in source.DailyRatingsForEventList)
        {
            int step = daily.PeriodDays * DAY;
            for (int midnight = occurrence.Start + step; midnight <= occurrence.End; midnight += step)
                yield return new BoardPayment(midnight, id, daily.lbType, daily.lbId, IsDaily: true, IsClan: false);
        }

        foreach (EventBoard board in EventBoard.All.Where(board => board.IsPaidAtEnd && board.Fits(source)))
        {
            int table = board.IsSecondTable ? source.Leaderboard2RewardId : source.LeaderboardRewardId;
            if (table >= 0)
                yield return new BoardPayment(occurrence.End, id, board.Board, table, IsDaily: false, board.IsClan);
        }
    }
}
