/*
 * Tests the calendar first entry by entry against the general data, then as a simulation of many
 * days in a row. Run begins with the entries and the seasons, sets up the parameters of the
 * events, and only then asks for their activities and boards. The simulation ends at the first day
 * that breaks a rule, so one gap doesn't fill the report.
 */
namespace Builder;

/// <summary>
/// Whatever day it is in the next years: live events run, one is coming and one was just there, the battle pass has a season, and the
/// player's record can keep all boards that count at once.
/// </summary>
public sealed class CalendarCheck : IContentCheck
{
    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;
    /// <summary>
    /// Serves as the length of the simulation, as its distance from FIRST_DAY, and as the stretch
    /// in which CheckCurrencies looks at repeated runs.
    /// </summary>
    private const int DAYS = 400;
    /// <summary>
    /// The fewest events that the page must show on a day.
    /// </summary>
    private const int RUNNING = 3;

    /// <summary>An eighth pair of event and board would push the first out of the record.</summary>
    private const int BOARDS = 7;

    /// <summary>The days between two seasons with the same ship.</summary>
    private const int JOURNEY_PAUSE = 90;

    /// <summary>The page of events leaves these out.</summary>
    private static readonly EventActivity[] s_hidden =
        [EventActivity.DailyNewbiesRewards, EventActivity.TotalRecharge, EventActivity.DailyTopUp];

    public void Run(ContentBuild build)
    {
        Calendar calendar = build.Remote.Calendar;
        List<GameplayEvent> events = GeneralData.Current.GameplayEventsData.AllEventsList;
        CheckEntries(build, calendar, events);
        CheckSeasons(build, calendar);

        // Must come before CheckCurrencies and the daily loop, which ask the events for activities
        // and ratings.
        events.ForEach(live => live.SetupParameters());
        CheckCurrencies(build, calendar, events);
        // Pairs each entry with its event. Entries without a known event or with no positive cycle
        // drop out here; CheckEntries has reported the faulty ones.
        var dated = calendar.Events
            .Select(entry => (entry, live: events.Find(live => live.ServerId == entry.Event)))
            .Where(pair => pair.live != null && pair.entry.Cycle > 0)
            .ToDictionary(pair => pair.entry, pair => pair.live!);
        for (int day = 0; day < DAYS; day++)
        {
            // Day 0 lies 400 days after FIRST_DAY and the last one 799. Noon keeps clear of
            // midnight, where runs begin and end.
            int noon = CalendarEntry.FIRST_DAY + (DAYS + day) * DAY + DAY / 2;
            string date = $"{DateTime.UnixEpoch.AddSeconds(noon):d MMMM yyyy}";
            List<CalendarEvent> running = [.. dated.Keys.Where(entry => entry.GetLatest(noon).IsRunning(noon))];
            int boards = 0;
            // The condition adds up boards as Find walks the list, and stops at the entry that
            // passes the limit. Entries with 3, 3 and 2 boards give 3, 6 and 8: the third is
            // reported, and the message says 8. Later entries are not counted.
            if (running.Find(entry => (boards += CountBoards(dated[entry])) > BOARDS) is { } eighth)
            {
                build.Error(eighth, $"with this event {boards} boards count at once on {date}; the player's record keeps {BOARDS}");
                break;
            }

            // An event with even one hidden activity doesn't count as visible.
            int visible = running.Count(entry => !dated[entry].HasAnyOfActivity(s_hidden));
            if (visible < RUNNING)
            {
                build.Error(calendar, $"only {visible} live events run on {date}; there should be {RUNNING}");
                break;
            }
        }
    }

    private static int CountBoards(GameplayEvent live) => live.DailyRatingList.Count + live.GlobalRatingList.Count;

    private static void CheckEntries(ContentBuild build, Calendar calendar, List<GameplayEvent> events)
    {
        GeneralData general = GeneralData.Current;
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        // Collects the events that have an entry. The 0 is there from the start so that the last
        // loop passes over an event whose ServerId is 0.
        HashSet<int> ids = [0];
        foreach (CalendarEvent entry in calendar.Events)
        {
            // Even an entry of length 0 needs a cycle of at least one day. A length of 7 in a
            // cycle of 7 passes, 8 in 7 doesn't.
            if (entry.Cycle < Math.Max(entry.Length, 1))
                build.Error(entry, $"\"{entry.Name}\" lasts longer than its cycle of {entry.Cycle} days");
            if (!names.Add(entry.Name))
                build.Error(entry, $"another entry is called \"{entry.Name}\"");
            if (entry.Event != 0 && !ids.Add(entry.Event))
                build.Error(entry, $"another entry dates the event {entry.Event}");

            // Event 0 and a CrusadeConfig below 0 stand for none; crusade 0 is looked up like any
            // other.
            Require(entry.Event == 0 || events.Exists(live => live.ServerId == entry.Event), $"event {entry.Event}");
            Require(entry.CrusadeConfig < 0 || general.Crusade.GetConfig(entry.CrusadeConfig) != null, $"crusade {entry.CrusadeConfig}");
            entry.Quests.ForEach(id => Require(general.Quests.TimeLimitedList.Exists(quest => quest.Id == id), $"time-limited quest {id}"));
            entry.QuestSets.ForEach(id => Require(general.Quests.QuestsSets.Exists(set => set.Id == id), $"quest set {id}"));
            entry.Slots.ForEach(id => Require(general.IAPStore.GetSlotBySlotId(id) is IAPStoreRegularSlot, $"regular slot {id}"));
            entry.Challenges.ForEach(id => Require(general.ChallengeStorage.Get(id) != null, $"challenge {id}"));
            entry.Stores.ForEach(name => Require(Calendar.FindStore(general, name) != null, $"shop \"{name}\""));

            void Require(bool exists, string what)
            {
                if (!exists)
                    build.Error(entry, $"there is no {what}");
            }
        }

        // An event that no entry dates keeps its own start, which must be a whole number of days
        // in Unix time, so midnight in UTC.
        foreach (GameplayEvent live in events.Where(live => !ids.Contains(live.ServerId) && live.StartUnixTime % DAY != 0))
            build.Error(live, $"event {live.ServerId} needs an entry in the calendar, or a start at midnight");
    }

    /// <summary>What the code hunt pays can only be spent until the next season brings a currency of its own.</summary>
    private static void CheckCurrencies(ContentBuild build, Calendar calendar, List<GameplayEvent> events)
    {
        // The positive cycle is needed for the division below.
        List<CalendarEvent> entries = calendar.Events.FindAll(entry => entry.Cycle > 0);
        List<CalendarEvent> seasons = entries.FindAll(entry => entry.Currency != CurrencyType.DynamicCurrency);
        foreach (CalendarEvent entry in entries)
        {
            // An entry without a known event yields null here, and is skipped like one without the
            // activity.
            if (events.Find(live => live.ServerId == entry.Event)?.HasActivityType(EventActivity.Cyberpunk) != true)
                continue;

            // A cycle of 30 days gives 400 / 30 = 13 runs to look at. For each, the latest start
            // of a season is taken at the last second of the run. If the hunt runs from day 10 to
            // day 20, a season that starts on day 15 is a clash; one that starts on day 10 or day
            // 20 is not.
            CalendarEvent? next = Enumerable.Range(1, DAYS / entry.Cycle).Select(entry.Get)
                .Select(hunt => seasons.Find(season => season.GetLatest(hunt.End - 1).Start > hunt.Start))
                .FirstOrDefault(season => season != null);
            if (next != null)
                build.Error(entry, $"it pays in the currency of the season, and \"{next.Name}\" changes that while it runs");
        }
    }

    private static void CheckSeasons(ContentBuild build, Calendar calendar)
    {
        List<QuestsSet> sets = GeneralData.Current.Quests.QuestsSets;
        // All other seasons pass before one returns: four seasons of 30 days leave (4 - 1) * 30 =
        // 90 days, which is just enough.
        int pause = (GeneralData.Current.Battlepass.Seasons.Count - 1) * calendar.Journey.Cycle;
        if (pause < JOURNEY_PAUSE)
            build.Error(calendar, $"a season of the Journey comes round after {pause} days, when many still have its ship; "
                + $"there should be {JOURNEY_PAUSE}");

        int level = 0;
        foreach (BattlepassSeason season in GeneralData.Current.Battlepass.Seasons)
        {
            if (season.LevelExp <= 0)
                build.Error(season, "a level of the season must cost experience");
            // Equal levels may follow each other. Each season is compared with its neighbour
            // alone: of 10, 5 and 7, only the 5 is reported.
            if (season.MinPlayerLevel < level)
                build.Error(season, "seasons stand in the order of their lowest player level: the search ends at one that is too high");
            if (season.QuestsSetId != QuestsSet.InvalidId && !sets.Exists(set => set.Id == season.QuestsSetId))
                build.Error(season, $"there is no quest set {season.QuestsSetId}");

            // SprintDuration is in minutes, 1440 to a day: 28 sprints of 1440 make 28 days. The
            // division drops a rest, so the duration itself must also be a multiple of 1440.
            int days = season.Marathons.Sum(marathon => marathon.Sprints.Count) * season.SprintDuration / 1440;
            if (days != calendar.Journey.Cycle || season.SprintDuration % 1440 != 0)
                build.Error(season, $"the marathons last {days} days, the season {calendar.Journey.Cycle}; sprints begin at midnight");
            level = season.MinPlayerLevel;
        }
    }
}
