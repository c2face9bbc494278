/*
 * Tests the life of a quest's record: how it counts, completes, is claimed, starts afresh and
 * closes with its hours or its event. Most tests fill a list in Config, spend currency to raise
 * the counts, pass time and compare the state and count that result. Time starts at noon GMT, so
 * half a day reaches midnight. UpdateQuests is called after a jump in time or a change of an
 * event, so that the records catch up before they are read.
 */
using QuestType = Game.Data.ExtendedQuestData.QuestType;
using State = Game.Modes.QuestStates.State;

namespace Tests;

/// <summary>
/// The completed tests share one fixture object, as NUnit does by default, which is why the counter
/// is set back after each.
/// </summary>
public sealed class QuestStatesTests : QuestTest
{
    private int m_completed;

    [SetUp]
    public void ListenForCompletions() => QuestStates.OnCompleted += () => m_completed++;

    [TearDown]
    public void ForgetCompletions() => m_completed = 0;

    [TestCase(0, ExpectedResult = "Active 3", TestName = "stays within its day")]
    [TestCase(DAY, ExpectedResult = "Active 0", TestName = "starts afresh on the next game day")]
    public string ADailyQuest(int secondsLater) => Age(new DailyQuest(), secondsLater);

    // The quest opens at noon GMT and is met in its first hour, which west of GMT has another clock reading.
    [TestCase(-5 * 3600, ExpectedResult = "Claimed 5")]
    [TestCase(0, ExpectedResult = "Claimed 5")]
    [TestCase(3 * 3600, ExpectedResult = "Claimed 5")]
    public string AQuestOfASprintIsPaidOnceWhereverThePlayerLives(int timeZone)
    {
        Me.TimeZone = timeZone;
        List(Config.TimeLimitedList, new TimeLimitedQuest { MinTime = START_TIME, MaxTime = START_TIME + DAY });
        Spend(TARGET);
        // Once claimed, the record must keep its state and its count of 5 when the quests are
        // updated an hour later. Were the opening hour judged by the player's own clock, the quest
        // could start again and pay twice.
        Record(1).Claim();

        PassTime(3600);
        States.UpdateQuests();
        return $"{Record(1).State} {Record(1).CurrentCount}";
    }

    [Test]
    public void AQuestOpensAndClosesByItsHours()
    {
        // The limits are seconds of the day, so the quest opens one minute after the test starts
        // and closes a minute later.
        int noon = DAY / 2;
        List(Config.DailyList, new DailyQuest { TimeLimits = [new DailyTimeLimit { minTime = noon + 60, maxTime = noon + 120 }] });
        QuestStates.Init();
        Assert.That(Record(1).State, Is.EqualTo(State.Waiting));

        // Lands five seconds inside the open minute; the two seconds that follow let the game
        // notice it without a call to UpdateQuests.
        PassTime(65);
        Seconds(2);
        Spend(2);
        Assert.That((Record(1).State, Record(1).CurrentCount), Is.EqualTo((State.Active, 2)));

        // Now at least 125 seconds past noon, beyond the close at 120. The quest waits again and
        // its count of 2 is dropped.
        PassTime(60);
        States.UpdateQuests();
        Assert.That((Record(1).State, Record(1).CurrentCount), Is.EqualTo((State.Waiting, 0)));
    }

    [Test]
    public void AnEventThatCompletesTwoQuestsIsToldOnceAndEachIsPaidOnce()
    {
        List(Config.DailyList, new DailyQuest(), new DailyQuest());
        Spend(TARGET);
        // One spending completes both quests, and the listeners are still told a single time.
        Assert.That(m_completed, Is.EqualTo(1));

        // Quest 1 is claimed twice but pays once: 10 silver each for quests 1 and 2 make 20.
        foreach (int id in new[] { 1, 1, 2 })
            Record(id).Claim();
        Assert.That(Inventory.GetCount(TestItems.SILVER), Is.EqualTo(20));

        // The list is filled again during the restart, and the claim must be found in the saved
        // record.
        Restart(meanwhile: () => List(Config.DailyList, new DailyQuest(), new DailyQuest()));
        Assert.That(Record(1).State, Is.EqualTo(State.Claimed));
    }

    [Test]
    public void ANewTargetCountsAtOnce()
    {
        List(Config.DailyList, new DailyQuest());
        Spend(4);
        // A new revision brings the same quest with a target of 6. The 4 counted so far are kept,
        // so one more gives 5, which would have met the old target, and the next one completes it.
        GeneralData.Current = new GeneralData { Revision = 99 };
        List(Config.DailyList, new DailyQuest());
        Config.DailyList[0].TargetCount = 6;
        Spend(1);
        Assert.That((Record(1).State, Record(1).CurrentCount), Is.EqualTo((State.Active, 5)));
        Spend(1);
        Assert.That(Record(1).State, Is.EqualTo(State.Completed));
    }

    [Test]
    public void AFaultyQuestIsLoggedOnceAndStopsNoOther()
    {
        List(Config.DailyList, new DailyQuest(), new DailyQuest(), new DailyQuest());
        // The first quest has a condition that fails and the second has none at all. The first
        // keeps a record and the second gets none, while the third counts both spendings. Two
        // spendings still leave only one error for each faulty quest.
        Config.DailyList[0].Condition = new Spending { Fails = true };
        Config.DailyList[1].Condition = null;
        Publish();
        Spend(1);
        Spend(1);

        Assert.That(Record(3).CurrentCount, Is.EqualTo(2));
        Assert.That(States.Quests.ConvertAll(quest => quest.QuestId), Is.EquivalentTo(new[] { 1, 3 }));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(2).And.One.Contains("baseQuest_1").And.One.Contains("baseQuest_2"));
    }

    [Test]
    public void ADailyListIsPaidOnceEachDayAlsoWhenItsExperienceRefreshesIt()
    {
        var quest = new Quest { Id = 7, Condition = new Spending(), TargetCount = TARGET, RewardExp = 1, ActivityPoints = 10 };
        Config.ExtendedQuests = [new ExtendedQuestData { Type = QuestType.DailyQuests, QuestList = [quest] }];
        Publish();
        // Spends one more than the target to show that the count stops there.
        Spend(TARGET + 1);
        ExtendedQuestState record = States.GetExtendedQuestState(QuestType.DailyQuests, 7)!;
        Assert.That((record.State, record.CurrentCount), Is.EqualTo((State.Completed, TARGET)));

        // From noon to one second past midnight. The claim pays for yesterday's quest, and its
        // experience refreshes the list, so the record is already active for the new day when
        // Claim returns. The second claim must therefore find nothing, and the 10 points count
        // once.
        PassTime(DAY / 2 + 1);
        Assert.That((record.Claim() != null, record.State), Is.EqualTo((true, State.Active)), "claimed just after midnight");
        Assert.That((Me.QuestsDailyActivityState.ActivityPoints, Me.QuestsWeeklyActivityState.ActivityPoints), Is.EqualTo((10, 10)));
        Assert.That(record.Claim(), Is.Null);
    }

    [Test]
    public void AListFollowsItsEventAndGainsItsNewQuests()
    {
        var data = new ExtendedQuestData() { Type = QuestType.TotalRecharge, ActivityDependent = EventActivity.TotalRecharge };
        Config.ExtendedQuests = [data];
        GameplayEvent e = SampleEvents.Run(EventActivity.TotalRecharge);
        Add(1);
        Spend(3);
        // The second quest joins the published list late: it starts at 0, and the first keeps its
        // 3.
        Add(2);
        Assert.That(States.ExtendedQuests[0].Quests.ConvertAll(quest => (quest.State, quest.CurrentCount)),
            Is.EqualTo(new[] { (State.Active, 3L), (State.Active, 0L) }));

        // The list depends on the event, so its counts are gone after the first update without it.
        e.Enabled = false;
        States.UpdateQuests();
        Assert.That(States.ExtendedQuests[0].Quests.Sum(quest => quest.CurrentCount), Is.Zero);

        void Add(int id)
        {
            data.QuestList.Add(new Quest { Id = id, Condition = new Spending(), TargetCount = TARGET });
            Publish();
        }
    }

    [Test]
    public void WhatWasDoneInTimeButNotClaimedWaitsInOneLetter()
    {
        var gift = new DailyQuest();
        List(Config.DailyList, new DailyQuest(), new DailyQuest(), gift);
        // With no condition to meet and a target of 0 the gift is complete from the start, though
        // nobody has earned it. It must not turn up in the letter.
        gift.Condition = new EmptyCondition();
        gift.TargetCount = 0;
        Config.ExtendedQuests = [TenSilver(QuestType.DailyQuests, 4), TenSilver(QuestType.TotalRecharge, 5)];
        Config.ExtendedQuests[1].ActivityDependent = EventActivity.TotalRecharge;
        GameplayEvent e = SampleEvents.Run(EventActivity.TotalRecharge);
        Publish();
        Spend(TARGET);
        // Paid by hand, so its 10 silver must be missing from the letter later.
        Record(1).Claim();
        Me.QuestsDailyActivityState.AddActivityPoints(50);
        Assert.That((Record(3).State, Letters()), Is.EqualTo((State.Completed, "")), "the gift of fuel only waits");

        // Goes a full day past the event's end, so that both the daily quests and those of the
        // event have run out.
        PassTime((int)(e.EndUnixTime - TimeManager.CurrentTimeGMT0) + DAY);
        int experience = Me.Experience;
        // The second round shows that a further update sends nothing again, and that what is
        // completed on the new day isn't posted yet.
        for (int i = 0; i < 2; i++)
        {
            Spend(TARGET);
            Me.QuestsDailyActivityState.UpdateState();
            States.UpdateQuests();
        }

        // The 30 silver are 10 each from daily quest 2 and the extended quests 4 and 5. The gold
        // is the first daily activity reward, reached with the 50 points. The experience goes to
        // the player directly, 7 for each extended quest, which makes 14.
        int gold = Me.QuestsDailyActivityState.Rewards[0].Item.Count;
        Assert.That((Letters(), Me.Experience - experience), Is.EqualTo(($"{TestItems.GOLD} {gold}, {TestItems.SILVER} 30", 14)));

        static ExtendedQuestData TenSilver(QuestType type, int id)
        {
            var quest = new Quest { Id = id, Condition = new Spending(), TargetCount = TARGET, RewardExp = 7 };
            quest.Reward.Add(new(TestItems.SILVER, 10));
            return new ExtendedQuestData { Type = type, QuestList = [quest] };
        }
    }

    [Test]
    public void TheFreeRewardComesOnceInAGmtDay()
    {
        Config.ExtendedQuests =
            [new ExtendedQuestData { Type = QuestType.LevelUp, FreeRewardAvailable = true, FreeRewardItem = new(TestItems.SILVER, 5) }];
        Publish();
        Assert.That(States.ClaimFreeReward(QuestType.LevelUp), Has.Count.EqualTo(1));
        Assert.That(States.ClaimFreeReward(QuestType.LevelUp), Is.Null);

        // Twelve hours from noon reach midnight GMT, when the next free reward is due.
        PassTime(DAY / 2);
        Assert.That(States.ClaimFreeReward(QuestType.LevelUp), Has.Count.EqualTo(1));
    }

    [Test]
    public void AnEventThatEndsDoesNotGiveItsFreeRewardAgain()
    {
        Config.ExtendedQuests =
        [
            new ExtendedQuestData
            {
                Type = QuestType.TotalRecharge,
                ActivityDependent = EventActivity.TotalRecharge,
                FreeRewardAvailable = true,
                FreeRewardItem = new(TestItems.SILVER, 5),
            },
        ];
        GameplayEvent e = SampleEvents.Run(EventActivity.TotalRecharge);
        Publish();
        Assert.That(States.ClaimFreeReward(QuestType.TotalRecharge), Has.Count.EqualTo(1));

        // With the event off, the update must not make the claimed reward available again. Only
        // when the event runs on a later day is there another.
        e.Enabled = false;
        States.UpdateQuests();
        Assert.That(States.ClaimFreeReward(QuestType.TotalRecharge), Is.Null);

        PassTime(DAY);
        e.Enabled = true;
        States.UpdateQuests();
        Assert.That(States.ClaimFreeReward(QuestType.TotalRecharge), Has.Count.EqualTo(1));
    }

    /// <summary>What the player's letters hold.</summary>
    private static string Letters() =>
        string.Join("; ", Me.Mail.Select(mail => string.Join(", ", mail.Rewards!.Select(pack => $"{pack.Id} {pack.Count}"))));

    private static string Age(BaseQuest quest, int secondsLater)
    {
        // The quest gets id 1 as the only one in the list, and 3 stays below the target, so the
        // result shows whether the count outlived the passed time.
        List(Config.DailyList, quest);
        Spend(3);
        PassTime(secondsLater);
        States.UpdateQuests();
        return $"{Record(1).State} {Record(1).CurrentCount}";
    }
}
