using System.Globalization;

namespace Game.Data;

// Turns what the sources describe once into what takes place on a day.
public sealed partial class Calendar
{
    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;

    /// <summary>The battle pass has the number 0 among the events.</summary>
    private const int JOURNEY = 0;

    /// <summary>How far ahead of UTC the first clocks are.</summary>
    private const int EARLIEST_ZONE = 14 * 3600;

    /// <summary>
    /// A returning player may still collect what he earned in half a year. For so long past seasons are served, and the names of events.
    /// </summary>
    private const int DAYS_OF_PAST = 183;

    /// <summary>Writes dates and ids into a configuration that was just read from its sources.</summary>
    public void Apply(RemoteContent content, int time)
    {
        // All changes take place at midnight. Asking for noon, no answer depends on the second of the call.
        int noon = time - time % DAY + DAY / 2;
        GeneralData general = content.General;

        content.Arena.Revision = Arena.GetLatest(noon).Number;
        content.Titan.Revision = Titan.GetLatest(noon).Number;
        general.Clans.Seasons = FromLatest(ClanBoss, noon).ConvertAll(season => new ClanSeason { EndUnixTime = season.End });
        general.ClanWar.SeasonSchedule = FromLatest(ClanWar, noon).ConvertAll(season => new ClanWarSeason { StartUnixTime = season.Start });

        List<QuestsSet> sets = general.Quests.QuestsSets;
        HashSet<int> dated = [.. Events.SelectMany(entry => entry.QuestSets)];
        dated.UnionWith(general.Battlepass.Seasons.Select(season => season.QuestsSetId));
        general.Quests.QuestsSets = sets.FindAll(set => !dated.Contains(set.Id));
        DateJourney(general, sets, noon);
        DateEvents(general, sets, noon);
        DateBelongings(general, noon);
        DateCurrencies(general.DynamicCurrencyConfig, noon);
    }

    /// <summary>An event as it is served for an occurrence.</summary>
    public static GameplayEvent MakeEvent(GameplayEvent source, CalendarEvent entry, Occurrence occurrence)
    {
        GameplayEvent live = Copy(source);
        live.ServerId = entry.GetId(occurrence);
        live.StartUnixTime = occurrence.Start;
        live.DurationMin = (occurrence.End - occurrence.Start) / 60;
        for (int i = 0; i < entry.QuestSets.Count; i++)
        {
            int set = CalendarEvent.GetId(entry.Event, occurrence, i);
            live.JsonData = live.JsonData.Replace($"\"set {entry.QuestSets[i]}\"", $"\"{set}\"");
        }

        live.SetupParameters();
        return live;
    }

    /// <summary>The occurrences that players see at a time: the last one that is over, a running one, and the next.</summary>
    public static IEnumerable<Occurrence> GetListed(CalendarEntry entry, int time)
    {
        Occurrence latest = entry.GetLatest(time);
        int first = latest.IsRunning(time) ? latest.Number - 1 : latest.Number;
        return Enumerable.Range(first, latest.Number + 2 - first).Where(number => number > 0).Select(entry.Get);
    }

    /// <summary>A shop by its name in the general data.</summary>
    public static StoreData? FindStore(GeneralData general, string name) =>
        typeof(GeneralData).GetProperty(name)?.GetValue(general) as StoreData;

    private static List<Occurrence> FromLatest(CalendarEntry entry, int time)
    {
        Occurrence latest = entry.GetLatest(time);
        return [latest, entry.Get(latest.Number + 1)];
    }

    // Nested records and their ids are copied too, which Clone leaves out.
    private static T Copy<T>(T record) where T : class => Rududa.Deserialize<T>(Rududa.Serialize(record))!;

    private static QuestsSet? MakeSet(List<QuestsSet> sets, int id, int newId)
    {
        if (sets.Find(set => set.Id == id) is not { } source)
            return null;

        QuestsSet copy = Copy(source);
        copy.Id = newId;
        return copy;
    }

    private static List<QuestsSet> MakeSets(List<QuestsSet> sets, CalendarEvent entry, Occurrence occurrence)
    {
        List<QuestsSet> own =
            [.. entry.QuestSets.Select((id, i) => MakeSet(sets, id, CalendarEvent.GetId(entry.Event, occurrence, i))).OfType<QuestsSet>()];
        own.ForEach(set => set.Quests.ForEach(chain => Bind(chain.Condition, entry, occurrence)));
        return own;
    }

    /// <summary>A quest for a place on an event's board means the occurrence that it belongs to.</summary>
    private static void Bind(BaseCondition? condition, CalendarEvent entry, Occurrence occurrence)
    {
        if (condition is ReachRatingPlaceCondition place && place.EventId == entry.Event)
            place.EventId = entry.GetId(occurrence);
    }

    private void DateEvents(GeneralData general, List<QuestsSet> sets, int now)
    {
        GameplayEventsData events = general.GameplayEventsData;
        m_sources = events.AllEventsList;
        m_sources.ForEach(source => source.SetupParameters());
        events.Events = Date(events.Events);
        events.IncredibleShipEvents = Date(events.IncredibleShipEvents);
        events.RouletteEvents = Date(events.RouletteEvents);
        events.Events.AddRange(Events.SelectMany(entry => GetPaidBefore(entry, now)));
        foreach (CalendarEvent entry in Events)
        {
            foreach (Occurrence occurrence in GetListed(entry, now))
                general.Quests.QuestsSets.AddRange(MakeSets(sets, entry, occurrence));
        }

        List<GameplayEvent> Date(List<GameplayEvent> sources) =>
        [
            .. from source in sources
               let entry = Events.Find(entry => entry.Event == source.ServerId)
               from live in entry == null ? [Copy(source)] : GetListed(entry, now).Select(time => Make(source, entry, time))
               select live,
        ];

        // Everybody sees the same end, and by nobody's clock may the event's challenge have closed before it.
        GameplayEvent Make(GameplayEvent source, CalendarEvent entry, Occurrence time)
        {
            GameplayEvent live = MakeEvent(source, entry, time);
            if (entry.Challenges.Count > 0)
                live.DurationMin -= Math.Max(EARLIEST_ZONE - general.Misc.DayStartSeconds, 0) / 60;
            return live;
        }
    }

    /// <summary>
    /// The occurrences that are no longer listed, but whose letters may still wait. Nothing is left of them but what these call them: the
    /// game finds a disabled event by its id alone.
    /// </summary>
    private IEnumerable<GameplayEvent> GetPaidBefore(CalendarEvent entry, int now) =>
        from source in m_sources
        where source.ServerId == entry.Event
        from number in Enumerable.Range(1, Math.Max(entry.GetLatest(now).Number, 0))
        let occurrence = entry.Get(number)
        where occurrence.End > now - DAYS_OF_PAST * DAY && !GetListed(entry, now).Contains(occurrence)
            && GetPayments(source, entry, occurrence).Any()
        select new GameplayEvent
        {
            ServerId = entry.GetId(occurrence),
            Name = source.Name,
            StartUnixTime = occurrence.Start,
            DurationMin = (occurrence.End - occurrence.Start) / 60,
            JsonData = "{}",
        };

    private void DateBelongings(GeneralData general, int now)
    {
        List<BaseQuest> quests = general.Quests.TimeLimitedList;
        HashSet<int> dated = [.. Events.SelectMany(entry => entry.Quests)];
        general.Quests.TimeLimitedList = quests.FindAll(quest => !dated.Contains(quest.Id));
        general.Crusade.ActiveEventConfigId = -1;

        // A shop may serve several events in turn, so whichever is next has the last word.
        foreach (CalendarEvent entry in Events.OrderByDescending(entry => entry.GetCurrent(now).Start))
        {
            Occurrence current = entry.GetCurrent(now);
            foreach (string name in entry.Stores)
            {
                if (FindStore(general, name) is not { } store)
                    continue;

                store.TimeLimited = true;
                store.StartUnixTime = current.Start;
                store.EndUnixTime = current.End;
                store.ButtonNameEventLink = entry.GetId(current);
            }

            foreach (IAPStoreRegularSlot slot in entry.Slots.Select(general.IAPStore.GetSlotBySlotId).OfType<IAPStoreRegularSlot>())
                slot.TimeLimits = [new TimeLimit { MinTime = current.Start, MaxTime = current.End }];

            foreach (ChallengeData challenge in general.ChallengeStorage.List.Where(challenge => entry.Challenges.Contains(challenge.Id)))
                DateChallenge(challenge, entry, now, general.Misc.DayStartSeconds);

            if (current.IsRunning(now) && entry.CrusadeConfig >= 0)
                general.Crusade.ActiveEventConfigId = entry.CrusadeConfig;
            List<BaseQuest> own = quests.FindAll(quest => entry.Quests.Contains(quest.Id));
            general.Quests.TimeLimitedList.AddRange(own.Select(quest => DateQuest(quest, entry, current)));
        }
    }

    /// <summary>
    /// A challenge comes and goes with the game day of each player's own clock. Some have that day before UTC has the date and some when
    /// the next one has begun, so it is listed for as long as it is open for anybody.
    /// </summary>
    private static void DateChallenge(ChallengeData challenge, CalendarEvent entry, int now, int dayStart)
    {
        Occurrence latest = entry.GetLatest(now);
        Occurrence shown = now < latest.End + DAY ? latest : entry.Get(latest.Number + 1);
        int opening = shown.Start + entry.Notice * DAY;
        challenge.IsHidden = now < Math.Min(shown.Start, opening - DAY);
        challenge.TimeLimit = new TimeLimits { items = [new() { minTime = opening + dayStart, maxTime = shown.End + dayStart - 1 }] };
    }

    private static BaseQuest DateQuest(BaseQuest source, CalendarEvent entry, Occurrence occurrence)
    {
        BaseQuest quest = Copy(source);
        Bind(quest.Condition, entry, occurrence);
        quest.Id = CalendarEvent.GetId(entry.Event, occurrence, entry.Quests.IndexOf(source.Id));
        if (entry.Quests.IndexOf(source.PreviousQuestId) is >= 0 and int previous)
            quest.PreviousQuestId = CalendarEvent.GetId(entry.Event, occurrence, previous);
        if (quest is TimeLimitedQuest limited)
            (limited.MinTime, limited.MaxTime) = (occurrence.Start, occurrence.End);
        return quest;
    }

    private void DateCurrencies(DynamicCurrencyConfig config, int now)
    {
        List<DynamicCurrencyEntry> sources = config.Schedule;
        config.Schedule =
        [
            .. sources.Where(source => !Events.Exists(entry => entry.Currency == source.Currency)),
            .. from entry in Events
               let source = sources.Find(source => source.Currency == entry.Currency)
               where source != null
               from occurrence in GetListed(entry, now)
               orderby occurrence.Start
               select new DynamicCurrencyEntry
               {
                   StartTime = occurrence.Start,
                   Currency = source.Currency,
                   CurrencyLabel = source.CurrencyLabel,
               },
        ];
    }

    private void DateJourney(GeneralData general, List<QuestsSet> sets, int now)
    {
        List<BattlepassSeason> sources = general.Battlepass.Seasons;
        if (sources.Count == 0)
            return;

        int latest = Journey.GetLatest(now).Number;
        general.Battlepass.Seasons =
        [
            .. from number in Enumerable.Range(1, latest + 1)
               let season = Journey.Get(number)
               where season.End > now - DAYS_OF_PAST * DAY
               select MakeSeason(sources[(number - 1) % sources.Count], season, isPast: number < latest),
        ];
        BattlepassSeason running = general.Battlepass.Seasons.Find(season => season.Id == latest)!;
        general.Quests.TimeLimitedList.AddRange(running.FindQuests(DateTime.UnixEpoch.AddSeconds(now)));

        BattlepassSeason MakeSeason(BattlepassSeason source, Occurrence occurrence, bool isPast)
        {
            BattlepassSeason season = Copy(source);
            season.Id = occurrence.Number;
            season.Name = occurrence.Number.ToString(CultureInfo.InvariantCulture);
            (season.StartUnixTime, season.EndUnixTime) = (occurrence.Start, occurrence.End);
            NumberQuests(season, occurrence);
            if (isPast)
            {
                // Only rewards are left of it, and what was done last in the latest.
                season.QuestsSetId = QuestsSet.InvalidId;
                if (occurrence.Number < latest - 1)
                    season.Marathons.Clear();
            }
            else
            {
                QuestsSet? set = MakeSet(sets, source.QuestsSetId, CalendarEvent.GetId(JOURNEY, occurrence, 0));
                season.QuestsSetId = set?.Id ?? QuestsSet.InvalidId;
                if (set != null)
                    general.Quests.QuestsSets.Add(set);
            }

            return season;
        }
    }

    private static void NumberQuests(BattlepassSeason season, Occurrence occurrence)
    {
        int index = 0;
        foreach (BaseQuest quest in season.Quests)
            quest.Id = CalendarEvent.GetId(JOURNEY, occurrence, ++index);
    }
}
