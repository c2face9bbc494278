/*
 * Checks how a repeating calendar entry becomes dated events, and how the quests, store,
 * challenge, currency and journey seasons around it get matching dates. Most tests build a small
 * RemoteContent in MakeContent, call Date for one moment and read the General data that results;
 * two use RemoteContent.Load instead. Date changes the content it is called on, so tests that
 * compare several moments make new content for each, and edits to the templates come before the
 * call. Times are seconds, mostly written as a number of days after CalendarEntry.FIRST_DAY.
 */
namespace Tests;

[Category("Content")]
public sealed class CalendarTests : PlayerTest
{
    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;

    /// <summary>Day 100 of the calendar, in its morning.</summary>
    private const int NOW = CalendarEntry.FIRST_DAY + 100 * DAY + 9 * 3600;

    /// <summary>
    /// Occurrence n starts on day 2 + 10 * (n - 1) and lasts 3 days: number 1 covers days 2 to 4,
    /// number 11 days 102 to 104. MakeContent enters the same numbers for event 7, which is why the
    /// later tests look around day 102.
    /// </summary>
    private static readonly CalendarEvent s_fair = new() { Name = "Fair", Event = 7, Cycle = 10, Offset = 2, Length = 3 };

    /// <summary>
    /// The start is inclusive and the end exclusive, so number 1 runs from second 2 * DAY to 5 *
    /// DAY - 1. Before the first start GetLatest still answers, with a number 0 that isn't running.
    /// On day 3660, 365 full cycles have passed since day 2, so the latest is number 366, which
    /// ended with day 3654.
    /// </summary>
    [TestCase(2 * DAY - 1, ExpectedResult = "0, next 1")]
    [TestCase(2 * DAY, ExpectedResult = "1 runs")]
    [TestCase(5 * DAY - 1, ExpectedResult = "1 runs")]
    [TestCase(5 * DAY, ExpectedResult = "1, next 2")]
    [TestCase(3660 * DAY, ExpectedResult = "366, next 367", TestName = "ten years later it still counts on")]
    public string AnEntryComesAgainAndAgain(int second)
    {
        int time = CalendarEntry.FIRST_DAY + second;
        Occurrence latest = s_fair.GetLatest(time);
        return latest.IsRunning(time) ? $"{latest.Number} runs" : $"{latest.Number}, next {s_fair.GetCurrent(time).Number}";
    }

    /// <summary>
    /// An id is the occurrence's number times 100 plus the entry's event, so number 11 of event 7
    /// is 1107. A running occurrence is listed with its neighbours; between two, only the last and
    /// the next are.
    /// </summary>
    [TestCase(100, ExpectedResult = "1007 from 92, 1107 from 102", TestName = "between two events both are listed")]
    [TestCase(103, ExpectedResult = "1007 from 92, 1107 from 102, 1207 from 112")]
    [TestCase(2, ExpectedResult = "107 from 2, 207 from 12", TestName = "nothing comes before the first")]
    public string EachOccurrenceHasItsOwnId(int day)
    {
        RemoteContent content = MakeContent();
        content.Date(CalendarEntry.FIRST_DAY + day * DAY);
        // The bound of 99 leaves out the plain event 40, which has no calendar entry. The smallest
        // id made from an occurrence of event 7 is 107.
        return string.Join(", ", content.General.GameplayEventsData.Events.Where(live => live.ServerId > 99)
            .Select(live => $"{live.ServerId} from {(live.StartUnixTime - CalendarEntry.FIRST_DAY) / DAY}"));
    }

    [Test]
    public void WhatBelongsToAnEventIsDatedWithIt()
    {
        // Day 103 is the second day of occurrence 11, so 1107 is running.
        GeneralData general = MakeContent().Date(NOW + 3 * DAY).General;

        GameplayEvent running = general.GameplayEventsData.Events.Find(live => live.ServerId == 1107)!;
        int start = (int)running.StartUnixTime;
        int end = start + 3 * DAY;
        // The template's condition names event 7. After dating it has to name 1107, while the goal
        // inside the same quest keeps its id 5.
        QuestsSet set = general.Quests.QuestsSets.Find(set => set.Id == running.QuestSetIndex)!;
        Assert.That(((ReachRatingPlaceCondition)set.Quests[0].Condition!).EventId, Is.EqualTo(running.ServerId));
        Assert.That(set.Quests[0].Goals[0].Id, Is.EqualTo(5), "claims are kept by the goal's id");

        var quests = general.Quests.TimeLimitedList.OfType<TimeLimitedQuest>().ToList();
        Assert.That(quests.Select(quest => (quest.MinTime, quest.MaxTime)), Is.All.EqualTo((start, end)));
        // Template 22 follows template 21, and the link must still point to the first quest
        // whatever ids the dated quests have.
        Assert.That(quests[1].PreviousQuestId, Is.EqualTo(quests[0].Id));

        // The store closes with the event, and its button leads to the dated id instead of the
        // template's 7.
        Assert.That((general.EventStore.EndUnixTime, general.EventStore.ButtonNameEventLink), Is.EqualTo((end, 1107)));
        Assert.That(general.Crusade.ActiveEventConfigId, Is.EqualTo(2));
        Assert.That(general.DynamicCurrencyConfig.GetCurrentSchedule(NOW + 3 * DAY)!.StartTime, Is.EqualTo(start));
    }

    /// <summary>The fair's three days, from eight to eight by the player's clock. A day's configuration is that of UTC's date.</summary>
    [TestCase(-11, 0, ExpectedResult = "102 08:00 to 105 07:59")]
    [TestCase(14, 0, ExpectedResult = "102 08:00 to 105 07:59")]
    [TestCase(1, 1, ExpectedResult = "103 08:00 to 105 07:59", TestName = "a challenge that is announced for a day")]
    public string AChallengeIsOpenFromMorningToMorningInEveryTimeZone(int zone, int notice)
    {
        // Open minutes on the player's clock, counted from FIRST_DAY. Eight o'clock on day 102 is
        // 18:00 UTC of day 101 in zone 14, but 19:00 UTC of day 102 in zone -11, so a
        // configuration from before the event's first day must already open the challenge.
        List<int> open = [];
        double end = 0;
        for (int day = 100; day < 108; day++)
        {
            // New content for each UTC day is asked only about that day's 1440 minutes, so a
            // window that crosses midnight has to fit together from several configurations.
            RemoteContent content = MakeContent();
            content.Calendar.Events[0].Notice = notice;
            int midnight = CalendarEntry.FIRST_DAY + day * DAY;
            GeneralData general = content.Date(midnight).General;
            ChallengeData challenge = general.ChallengeStorage.Get(1)!;
            // On a day whose list lacks 1107 the end found earlier is kept.
            end = general.GameplayEventsData.Events.Find(live => live.ServerId == 1107)?.EndUnixTime ?? end;
            // IsSuitable is asked with the player's local time, and the stored minute is shifted
            // by the same zone.
            open.AddRange(
                from minute in Enumerable.Range(0, 1440)
                where !challenge.IsHidden && challenge.TimeLimit.IsSuitable(midnight + minute * 60 + zone * 3600)
                select day * 1440 + minute + zone * 60);
        }

        // Minutes are added in rising order, so the count equals last minus first plus 1 only if
        // none is missing. From 102 08:00 to 105 07:59 that makes 4320.
        Assert.That(open, Has.Count.EqualTo(open[^1] - open[0] + 1), "without a gap");
        // Both sides are minutes on the player's clock. The last open minute plus 1 is the moment
        // of closing.
        double named = (end - CalendarEntry.FIRST_DAY) / 60 + zone * 60;
        Assert.That(named, Is.LessThanOrEqualTo(open[^1] + 1), "at least for as long as the event's page says");
        return $"{Tell(open[0])} to {Tell(open[^1])}";

        static string Tell(int minute) => $"{minute / 1440} {minute / 60 % 24:00}:{minute % 60:00}";
    }

    /// <summary>
    /// A payment counts if it is later than the first bound and not later than the second. The
    /// midnight of day 104 therefore belongs to the first case and not to the second, and
    /// consecutive calls neither skip nor repeat one.
    /// </summary>
    [TestCase(100, 104, ExpectedResult = "103 Cyberpunk, 104 Cyberpunk")]
    [TestCase(104, 112, ExpectedResult = "105 Cyberpunk, 105 Flappy", TestName = "the last day and the end, although the server was off")]
    [TestCase(105, 112, ExpectedResult = "", TestName = "nothing is paid twice")]
    public string BoardsAreDueEachMidnightAndAtTheEnd(int after, int until)
    {
        RemoteContent content = MakeContent();
        GameplayEvent fair = content.General.GameplayEventsData.Events[0];
        // The template gets its boards before Date makes the occurrences from it. The daily board
        // is due at the midnights of days 103, 104 and 105, the other one at the end on day 105.
        fair.Type = EventType.FlappyCrusade;
        fair.JsonData = """
            {"activities":["FlappyCrusade"],"lb_reward":"3","dailyRating_list":[{"lbType":"Cyberpunk","lb_id":"4","daysToTrigger":"1"}]}
            """;
        content.Date(NOW);
        return string.Join(", ", content.Calendar
            .GetDuePayments(CalendarEntry.FIRST_DAY + after * DAY, CalendarEntry.FIRST_DAY + until * DAY)
            .Select(due => $"{(due.Time - CalendarEntry.FIRST_DAY) / DAY} {due.Board}"));
    }

    /// <summary>Letters with a reward name their event by its id, and wait until the player comes back.</summary>
    [Test]
    public void TheEventsOfHalfAYearOfLettersHaveTheirNames()
    {
        const int LATER = NOW + 200 * DAY;
        RemoteContent content = RemoteContent.Load().Date(LATER);
        List<GameplayEvent> served = content.General.GameplayEventsData.AllEventsList;
        // ToDictionary throws on a repeated key, so this also fails if two served events share an
        // id.
        Dictionary<int, string> names = served.ToDictionary(live => live.ServerId, live => live.Name[Language.English]);
        int[] paid = [.. content.Calendar.GetDuePayments(LATER - 180 * DAY, LATER).Select(due => due.EventId).Distinct()];

        // Without this bound the next assertion would pass on an empty list.
        Assert.That(paid, Has.Length.GreaterThan(50));
        Assert.That(paid.Where(id => !names.TryGetValue(id, out string? name) || name.Length == 0), Is.Empty);
        Assert.That(served.Where(live => live.EndUnixTime < LATER - 100 * DAY && live.Enabled), Is.Empty, "nothing else is left of them");
    }

    [Test]
    public void SeasonsOfTheJourneyFollowWithoutAGapAndBringTheirQuests()
    {
        // A season has 10 sprints of 3 days, so day 403 lies one sprint after day 400, and day 430
        // at the same place in the next season. The set is shared by the three rounds, and Add
        // returns false for a quest id that comes back.
        HashSet<int> ids = [];
        foreach (int day in new[] { 400, 403, 430 })
        {
            int time = CalendarEntry.FIRST_DAY + day * DAY;
            GeneralData general = MakeContent().Date(time).General;
            List<BattlepassSeason> seasons = general.Battlepass.Seasons;

            // Zip pairs each season from the second on with the one before it.
            Assert.That(seasons.Skip(1).Zip(seasons, (next, season) => next.StartUnixTime - season.EndUnixTime), Is.All.Zero);
            Assert.That(seasons[0].EndUnixTime, Is.LessThan(time - 150 * DAY), "a returning player's rewards are still listed");
            Assert.That(seasons[^1].StartUnixTime, Is.GreaterThan(time));
            List<BaseQuest> quests = general.Quests.TimeLimitedList.FindAll(quest => quest is BattlepassDailyQuest);
            Assert.That(quests, Has.Count.EqualTo(1));
            Assert.That(ids.Add(quests[0].Id), "each sprint has new quests");
        }
    }

    [Test]
    public void OneDayGivesTheSameBytesAndTheNextDayOthers()
    {
        const int EVE = NOW + DAY; // An event begins on the day after it.
        byte[] morning = Read(EVE), evening = Read(EVE + 10 * 3600), tomorrow = Read(EVE + DAY);
        Assert.That(evening, Is.EqualTo(morning));
        Assert.That(tomorrow, Is.Not.EqualTo(morning));

        // Each reading loads its content anew, so equal bytes show that the hour doesn't influence
        // the result. Comparing bytes also makes the order of lists count.
        static byte[] Read(int time) => Rududa.Serialize(RemoteContent.Load().Date(time).General);
    }

    private static RemoteContent MakeContent()
    {
        var content = new RemoteContent();
        GeneralData general = content.General;
        // These numbers point to the templates below: 4 is the quest set, 21 and 22 the timed
        // quests, 1 the challenge. Change an id in both places.
        content.Calendar.Events.Add(new()
        {
            Event = 7, Cycle = 10, Offset = 2, Length = 3,
            QuestSets = [4], Quests = [21, 22], Stores = ["EventStore"], Challenges = [1], Notice = 1,
            Currency = CurrencyType.Ambrosia, CrusadeConfig = 2,
        });
        general.GameplayEventsData.Events =
        [
            new() { ServerId = 7, JsonData = """{"questSetSettings":{"quest_set_id":"set 4","actionType":"CurrencyGain"}}""" },
            new() { ServerId = 40, StartUnixTime = CalendarEntry.FIRST_DAY },
        ];
        var chain = new QuestChain { Condition = new ReachRatingPlaceCondition { EventId = 7 }, Goals = [new() { Id = 5 }] };
        general.Quests.QuestsSets = [new() { Id = 4, Quests = [chain] }];
        general.Quests.TimeLimitedList = [new TimeLimitedQuest { Id = 21 }, new TimeLimitedQuest { Id = 22, PreviousQuestId = 21 }];
        general.ChallengeStorage.List = [new() { Id = 1 }];
        general.DynamicCurrencyConfig.Schedule = [new() { Currency = CurrencyType.Ambrosia }];
        general.Battlepass.Seasons =
        [
            new()
            {
                // The duration is in minutes, here three days.
                SprintDuration = 3 * 1440,
                Marathons = [new() { Sprints = [.. Enumerable.Range(0, 10).Select(_ => MakeSprint())] }],
            },
        ];
        return content;
    }

    private static BattlepassSprint MakeSprint() => new() { Quests = [new BattlepassDailyQuest()] };
}
