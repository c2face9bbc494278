/*
 * Keeps a diary of one simulated player and prints it as a table of weeks with notes on hoarded
 * currencies. Note adds up income as the game's events report it, and EndDay closes the day: it
 * stores the victories, ships and open modes, then lets each Purse compare what is held with what
 * the currency brings in. EndDay has to be called once per day, after the day's income, because
 * the number of stored days serves as the day's number. ToString only reads, and may be called at
 * any time.
 */
using static System.FormattableString;

namespace Game.Modes;

/// <summary>Whether each week of a simulated player had something new, and whether what he earned was worth having.</summary>
internal sealed class PlayedWeeks
{
    private const int DAYS_PER_WEEK = 7;

    private readonly List<Day> m_days = [];
    private readonly Dictionary<CurrencyType, Purse> m_purses = [];

    private static PlayerData Me => PlayerData.Current;

    /// <summary>The levels at which a way out of the port opens.</summary>
    private static int[] ModeLevels
    {
        get
        {
            PlayerParams levels = GameParamsStorage.Player;
            return
            [
                levels.ArenaPlayerLevel, levels.CrusadePlayerLevel, levels.FlappyPlayerLevel, levels.ChallengesPlayerLevel,
                levels.ClanPlayerLevel, levels.ShipsFactoryPlayerLevel, levels.ShipGraveyardPlayerLevel, levels.DestroyerPlayerLevel,
                levels.CrewPlayerLevel, levels.TitanPlayerLevel, levels.GrandArenaPlayerLevel,
            ];
        }
    }

    public void Note(GameEventBase happened)
    {
        // Other events and items that aren't currencies are passed over. A currency gets its purse
        // with its first income, so one that never came in is never reported as idle.
        if (happened is ItemCollectedEvent item && CurrencyStorage.GetResourceType(item.ItemId, out CurrencyType currency))
            PurseOf(currency).Today += item.Count;
    }

    public void EndDay(int firstWins)
    {
        // The day is stored before the purses are closed, so that Count already includes it and
        // the first day is 1. Ships and modes are running totals, while the victories belong to
        // this day alone.
        m_days.Add(new Day(firstWins, Me.HeroCollection.Count, ModeLevels.Count(level => level <= Me.Level)));
        foreach ((CurrencyType currency, Purse purse) in m_purses)
            purse.EndDay(m_days.Count, Me.Inventory.GetResource(currency));
    }

    public override string ToString()
    {
        List<string> lines = ["week  first wins  new ships  new modes"];
        var before = new Day(0, 0, 0);
        // The last chunk may be shorter than a week: 16 days give rows of 7, 7 and 2.
        foreach ((int week, Day[] days) in m_days.Chunk(DAYS_PER_WEEK).Index())
        {
            Day last = days[^1];
            int firstWins = days.Sum(day => day.FirstWins);
            // Totals become gains by taking off the end of the week before: 5 ships after week one
            // and 8 after week two show as 5 and 3.
            lines.Add(Invariant($"{week + 1,4}  {firstWins,10}  {last.Ships - before.Ships,9}  {last.Modes - before.Modes,9}"));
            before = last;
        }

        // Without any victory FindLastIndex gives -1, and the line names day 0.
        lines.Add($"last first victory on day {m_days.FindLastIndex(day => day.FirstWins > 0) + 1}");
        lines.AddRange(m_purses.Where(pair => pair.Value.Idle > 1).OrderByDescending(pair => pair.Value.Idle)
            .Select(pair => $"idle {pair.Key}: {pair.Value}"));
        return string.Join('\n', lines);
    }

    private Purse PurseOf(CurrencyType currency)
    {
        if (!m_purses.TryGetValue(currency, out Purse? purse))
            m_purses[currency] = purse = new Purse();
        return purse;
    }

    private sealed record Day(int FirstWins, int Ships, int Modes);

    /// <summary>What comes in of one currency, and what stays unspent.</summary>
    private sealed class Purse
    {
        private readonly Queue<int> m_week = new();
        private int m_bestWeek, m_held, m_day;

        public int Today { get; set; }

        /// <summary>The most that ever lay there at the end of a day, in incomes of the best week until then.</summary>
        public double Idle { get; private set; }

        public void EndDay(int day, int held)
        {
            m_week.Enqueue(Today);
            // The queue holds the last seven days, so the week slides with each day and isn't the
            // week of the table. On the eighth day the first one drops out.
            if (m_week.Count > DAYS_PER_WEEK)
                m_week.Dequeue();
            Today = 0;
            m_bestWeek = Math.Max(m_bestWeek, m_week.Sum());
            // With 300 held and a best week of 100 the result is 3. The floor of 1 avoids a
            // division by zero while nothing has come in.
            double idle = (double)held / Math.Max(m_bestWeek, 1);
            // The amount and the day are kept together with the record that they belong to, and a
            // tie leaves the earlier day standing.
            if (idle > Idle)
            {
                Idle = idle;
                m_held = held;
                m_day = day;
            }
        }

        public override string ToString() => Invariant($"{m_held} on day {m_day}, as much as {Idle:F1} of its best weeks bring");
    }
}
