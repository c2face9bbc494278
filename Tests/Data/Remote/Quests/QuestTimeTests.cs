/*
 * Checks when quests open and close, and what validation does to quest lists. The time tests move
 * the server clock, then turn a quest into text with Describe, which asks for the seconds only
 * when the quest isn't available. The validation tests change a QuestsData in place through
 * Validate and read its lists afterwards.
 */
using static Tests.Records;

namespace Tests;

/// <summary>When the kinds of quest are open, and in how many seconds they will be.</summary>
public sealed class QuestTimeTests : PlayerTest
{
    private const int HOUR = 3600, DAY = DailyTimeLimit.SECONDS_IN_DAY;

    /// <summary>
    /// Both ends of the hours are open. One second past them the wait runs through midnight: 86400
    /// - 43201 + 36000 = 79199.
    /// </summary>
    [TestCase(30000, ExpectedResult = "in 6000")]
    [TestCase(36000, ExpectedResult = "open")]
    [TestCase(43200, ExpectedResult = "open")]
    [TestCase(43201, ExpectedResult = "in 79199", TestName = "a second too late, it opens tomorrow")]
    [TestCase(50000, ExpectedResult = "in 72400")]
    public string ADailyQuestHasHours(int secondOfTheDay)
    {
        // The integer division cuts START_TIME down to midnight, so the argument is the second of
        // the day.
        TimeManager.SetTime(START_TIME / DAY * DAY + secondOfTheDay);
        return Describe(new DailyQuest { TimeLimits = [new DailyTimeLimit { minTime = 36000, maxTime = 43200 }] });
    }

    /// <summary>
    /// An answer of -1 means that the quest won't open again.
    /// </summary>
    [TestCase(-1, ExpectedResult = "in 1")]
    [TestCase(0, ExpectedResult = "open")]
    [TestCase(60, ExpectedResult = "open")]
    [TestCase(61, ExpectedResult = "in -1")]
    public string ATimeLimitedQuestIncludesBothEnds(int seconds)
    {
        var quest = new TimeLimitedQuest { MinTime = START_TIME, MaxTime = START_TIME + 60 };
        PassTime(seconds);
        return Describe(quest);
    }

    /// <summary>
    /// Day 0 starts with the victory, and negative days count as 0. Day 1 opens 86400 seconds
    /// later, so after 10 hours 50400 remain; it closes 72000 seconds after opening, with that last
    /// second included.
    /// </summary>
    [TestCase(1, 10 * HOUR, ExpectedResult = "in 50400")]
    [TestCase(-3, 10 * HOUR, ExpectedResult = "open", TestName = "a day before the first is the first")]
    [TestCase(1, DAY + 72000, ExpectedResult = "open")]
    [TestCase(1, DAY + 72001, ExpectedResult = "in -1")]
    public string ANewcomersQuestCountsFromTheFirstOwnVictory(int day, int secondsLater)
    {
        // The registration lies far from the victory, so a count from the wrong one would change
        // the results.
        Me.RegTimestamp = START_TIME - 5 * DAY;
        MissionData first = MissionData.Get(NewPlayerQuest.START_MISSION_ID)!;
        Fill(Me.GetMissionStats(first).GetStats(MissionDifficulty.Normal), new { TimeWhenComplete = START_TIME });
        PassTime(secondsLater);
        return Describe(new NewPlayerQuest { DayNumber = day });
    }

    [Test]
    public void BeforeThatVictoryTheRegistrationCounts()
    {
        // One hour of the first day has passed, which leaves 86400 - 3600 = 82800 seconds.
        Me.RegTimestamp = START_TIME - HOUR;
        Assert.That((Describe(new NewPlayerQuest { DayNumber = 1 }), Describe(new NewPlayerQuest())), Is.EqualTo(("in 82800", "in -1")));
    }

    [Test]
    public void AnUnreadableQuestLeavesItsNeighboursAlone()
    {
        // Validate removes the null and the quest without a condition, and logs one error for
        // each.
        var quests = new QuestsData { DailyList = [new DailyQuest { Id = 1 }, null!, new DailyQuest { Id = 3, Condition = null }] };

        quests.Validate();

        Assert.That(quests.DailyList.Select(quest => quest.Id), Is.EqualTo(new[] { 1 }));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(2).And.Some.Contains("Quest 3"));
    }

    [Test]
    public void EveryEpisodeHasAProgressSet()
    {
        var quests = new QuestsData
        {
            CampaignProgressQuestsSets =
                [new() { CampaignId = 7 }, new() { CampaignId = 8 }, new() { CampaignId = TestData.EPISODE_2, ResetUnixTime = 5 }],
        };

        quests.Validate();

        // Sets for 7 and 8 are dropped, the set for EPISODE_2 keeps its reset time, and the
        // missing one for EPISODE_1 is added behind it, enabled and with 0.
        Assert.That(quests.CampaignProgressQuestsSets.Select(set => (set.CampaignId, set.Enabled, set.ResetUnixTime)),
            Is.EqualTo(new[] { (TestData.EPISODE_2, true, 5), (TestData.EPISODE_1, true, 0L) }));
        Assert.That(quests.ExtendedQuests[0].QuestList.Select(quest => quest.Id), Is.EqualTo(new[] { 900, 901 }));
    }

    /// <summary>
    /// The number is negative when no opening lies ahead.
    /// </summary>
    private static string Describe(BaseQuest quest) => quest.IsAvailable ? "open" : $"in {quest.GetSecondsTillActive()}";
}
