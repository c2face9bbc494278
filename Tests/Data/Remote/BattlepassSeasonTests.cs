/*
 * Checks how a battlepass season answers for a given moment: the marathon and sprint that run, the
 * quests on offer, the compensation for latecomers and the season that is current. MakeSeason lays
 * out seasons from s_start, and the cases give times as days or seconds after it. FindMarathon,
 * FindSprint and FindQuests take the moment as an argument, while compensation and CurrentSeason
 * follow the clock that TimeManager.SetTime sets.
 */
namespace Tests;

public sealed class BattlepassSeasonTests : PlayerTest
{
    private static readonly DateTime s_start = DateTime.UnixEpoch.AddDays(20_000);

    /// <summary>
    /// Marathons of 7, 7 and 14 one-day sprints cover days 0 to 28 of 30. Day 10.5 falls into the
    /// second, from 7 to 14, and into sprint s10. Quests of earlier marathons stay on offer, and
    /// after day 28 only the marathon quests remain.
    /// </summary>
    [TestCase(10.5, ExpectedResult = "marathon 2 from 7 to 14, sprint from 10 to 11, quests s10 m1 m2")]
    [TestCase(10, ExpectedResult = "marathon 2 from 7 to 14, no sprint, quests m1 m2",
        TestName = "a limit between two sprints belongs to neither")]
    [TestCase(28.5, ExpectedResult = "no marathon, no sprint, quests m1 m2 m3", TestName = "the marathons are over before the season")]
    public string MarathonsFollowEachOther(double day)
    {
        BattlepassSeason season = MakeSeason(30, 7, 7, 14);
        DateTime now = s_start.AddDays(day);
        (BattlepassMarathon? Marathon, DateTime Start, DateTime End) marathon = season.FindMarathon(now);
        // IndexOf gives -1 when no marathon was found, so the number becomes 0 and selects the "no
        // marathon" text.
        int number = season.Marathons.IndexOf(marathon.Marathon!) + 1;
        (BattlepassSprint? Sprint, DateTime Start, DateTime End) sprint = season.FindSprint(now);
        return string.Join(", ",
            number == 0 ? "no marathon" : $"marathon {number} {Span(marathon.Start, marathon.End)}",
            sprint.Sprint == null ? "no sprint" : $"sprint {Span(sprint.Start, sprint.End)}",
            $"quests {string.Join(' ', season.FindQuests(now).Select(quest => quest.Icon))}");
    }

    /// <summary>
    /// Only full days count. The second number is 100 for each day and stops at day 24, four fifths
    /// of 30, hence 2400 on day 27. The first fits 50 plus 48 for each day and goes on: 50 + 27 ×
    /// 48 = 1346.
    /// </summary>
    [TestCase(0.9, ExpectedResult = "50 0")]
    [TestCase(3.5, ExpectedResult = "194 300")]
    [TestCase(10, ExpectedResult = "530 1000")]
    [TestCase(27, ExpectedResult = "1346 2400", TestName = "the catch-up ends after four fifths of the season")]
    public string LatecomersCatchUp(double day)
    {
        BattlepassSeason season = MakeSeason(30);
        TimeManager.SetTime(TimeConverter.ConvertDateTimeToUnixTime(s_start.AddDays(day)));
        return $"{season.Compensation} {season.OneTimeCompensation}";
    }

    /// <summary>
    /// Both ends are excluded: nothing runs at second 0 or at exactly five days, but one second
    /// inside either end does.
    /// </summary>
    [TestCase(0, 1, 1, ExpectedResult = null, TestName = "a season doesn't run at its very start")]
    [TestCase(1, 1, 1, ExpectedResult = 1)]
    [TestCase(1, 200, 1, ExpectedResult = null, TestName = "a season for higher levels hides those behind it")]
    [TestCase(5 * 86400 - 1, 1, 1, ExpectedResult = 1)]
    [TestCase(5 * 86400, 1, 1, ExpectedResult = null)]
    public int? TheSearchForTheSeason(int second, int firstLevel, int secondLevel)
    {
        TimeManager.SetTime(TimeConverter.ConvertDateTimeToUnixTime(s_start.AddSeconds(second)));
        // Starts and ends at the same moment, so it never runs. It still hides the season behind
        // it when it asks for level 200.
        BattlepassSeason past = MakeSeason(0);
        BattlepassSeason running = MakeSeason(5);
        past.MinPlayerLevel = firstLevel;
        running.MinPlayerLevel = secondLevel;
        running.Id = 1;
        return new BattlepassData { Seasons = [past, running] }.CurrentSeason?.Id;
    }

    private static string Span(DateTime start, DateTime end) => $"from {(start - s_start).TotalDays} to {(end - s_start).TotalDays}";

    private static BattlepassSprint MakeSprint(int day) => new() { Quests = [new BattlepassDailyQuest { Icon = $"s{day}" }] };

    private static BattlepassSeason MakeSeason(int days, params int[] sprints)
    {
        // Counts on across all marathons, so with 7, 7 and 14 sprints the second marathon starts
        // at s7 and the third at s14. A sprint's icon thus names its day in the season.
        int day = 0;
        return new BattlepassSeason
        {
            LevelExp = 1000,
            SprintDuration = 1440,
            StartUnixTime = TimeConverter.ConvertDateTimeToUnixTime(s_start),
            EndUnixTime = TimeConverter.ConvertDateTimeToUnixTime(s_start.AddDays(days)),
            Marathons = [.. sprints.Select((count, i) => new BattlepassMarathon
            {
                Quests = [new BattlepassWeeklyQuest { Icon = $"m{i + 1}" }],
                Sprints = [.. Enumerable.Range(0, count).Select(_ => MakeSprint(day++))],
            })],
        };
    }
}
