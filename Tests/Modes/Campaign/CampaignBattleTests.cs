/*
 * Checks the campaign's record around a battle: which starts are refused, what each end costs and
 * pays, which windows a victory queues, and what a restart or a new day leaves. Most tests first
 * change the mission's data or mark missions as won, then bring a mission to a chosen end with
 * Fight and read the record, the queue of windows or the events. Others ask Campaign directly for
 * a start, a reward or a lock. Refusals feeds the first test with its cases.
 */
using static Game.Battle.BattleEndType;
using static Tests.Records;

namespace Tests;

public sealed class CampaignBattleTests : ModeTest
{
    /// <summary>
    /// Each row holds the error that must be logged, the mission and difficulty to start, and a
    /// step that causes the refusal. That step runs inside the test, not while the cases are
    /// gathered, because it needs the player and content of the running test. A null message stands
    /// for a refusal that logs no error.
    /// </summary>
    private static IEnumerable<TestCaseData> Refusals()
    {
        static TestCaseData Row(string? message, int missionId, MissionDifficulty difficulty, Action arrange) =>
            new TestCaseData(message, missionId, difficulty, arrange).SetName($"CampaignBattleTests refuses: {message ?? "a low level"}");

        yield return Row("Another mission is already started", 1001, NORMAL, () => Campaign.SetMissionParameters(First, NORMAL));
        yield return Row("Mission is null", 7, NORMAL, () => { });
        // The mission has no description for a difficulty of this value.
        yield return Row("Description is null", 1001, (MissionDifficulty)3, () => { });
        yield return Row("Mission must be unlocked before it can be started", 1002, NORMAL, () => { });
        // 1501 itself is among the missions won, and so are others before it, so that the refusal
        // comes from the repeat and not from a lock.
        yield return Row("Side missions can only be completed once", 1501, NORMAL, () => MarkWon(NORMAL, 1001, 1002, 3569, 1501));
        // 1001 is won, but hard missions now open only with 1002.
        yield return Row("Can't play hard missions until they are unlocked", 1001, HARD, () =>
        {
            MarkWon(NORMAL, 1001);
            Fill(GameParamsStorage.Player, new { m_missionIdForUnlockHardMode = 1002 });
        });
        yield return Row("No retries left for this mission", 1001, NORMAL, () => Stats().Retries = 0);
        yield return Row(null, 1001, NORMAL, () => First.GetDescription(NORMAL).MinPlayerLevel = 2);
        yield return Row("Player doesn't have enough stamina to start mission", 1001, NORMAL,
            () => Inventory.SetResource(CurrencyType.Stamina, 5));
    }

    [TestCaseSource(nameof(Refusals))]
    public void ARefusedStartLeavesTheRecordAlone(string? message, int missionId, MissionDifficulty difficulty, Action arrange)
    {
        arrange();
        // Taken after the arrangement, so that the comparison shows only what the refused start
        // itself has changed.
        byte[] before = Record;

        Assert.That(Campaign.StartMission(MissionData.Get(missionId), difficulty), Is.False);

        // SingleOrDefault throws if there are two errors, so a refusal logs one error at most, and
        // none where the message is null.
        Assert.That(TakeErrors().SingleOrDefault(), Is.EqualTo(message));
        Assert.That(Record, Is.EqualTo(before));
        Assert.That(BattleCore.State, Is.EqualTo(BattleCore.StateType.Idle));
    }

    /// <summary>
    /// With 0 the mission has no armies, with 1 it has an army without units. A mission that stayed
    /// active would have every later start refused as "already started".
    /// </summary>
    [Test]
    public void AMissionWithoutEnemiesDoesNotStayActive([Values(0, 1)] int emptyArmies)
    {
        Fill(First.GetDescription(NORMAL), new { m_armies = Enumerable.Repeat(new ArmyInfo(), emptyArmies) });
        Assert.That(Campaign.StartMission(First, NORMAL), Is.False);
        Assert.That(Campaign.ActiveMission, Is.Null);
    }

    /// <summary>
    /// The numbers are stamina spent, silver gained, victories, defeats and tries left. A victory
    /// takes the full cost and one of three tries, a defeat takes one stamina but no try, and
    /// leaving takes nothing.
    /// </summary>
    [TestCase(Victory, COST, SILVER, 1, 0, 2)]
    [TestCase(Defeat, 1, 0, 0, 1, 3)]
    [TestCase(Quit, 0, 0, 0, 0, 3)]
    public void EachEndHasItsPrice(BattleEndType end, int stamina, int silver, int wins, int losses, int retries)
    {
        // Hard mode is refused until it has been unlocked by a victory in normal mode.
        MarkWon(NORMAL, First.Id);

        Fight(end, First, HARD);

        Assert.That((STAMINA - Stamina, Inventory.GetCount(TestItems.SILVER)), Is.EqualTo((stamina, silver)));
        Assert.That((Stats(HARD).CompleteTimes, Stats(HARD).LostTimes, Stats(HARD).Retries), Is.EqualTo((wins, losses, retries)));
        Assert.That((Campaign.ActiveMission, Campaign.LastActiveMission, Campaign.ActiveDifficulty),
            Is.EqualTo(((MissionData?)null, First, HARD)));
    }

    [Test]
    public void OnlyTheFirstVictoryPaysItsExtrasAndTellsItsStory()
    {
        TestData.Add(DialogStorage.Instance, Make<DialogData>(new { m_id = 1001 }));
        MissionRewardData reward = Fill(First, new { m_dialogOnVictory = 1001 }).GetDescription(NORMAL).Reward;
        reward.FirstTimeTrophyItems = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.PLATE));
        reward.RadarRewardData = new RadarRewardData { Enabled = true, RewardId = TestItems.VALVE };

        Fight(Victory);
        // The first-time trophy takes the place of the usual one: PLATE is here and ORE is not.
        // The second victory below pays ORE alone, without gold or the radar's reward.
        Assert.That(Me.Trophies.AddAllItemsToInventory().Select(pack => pack.Id),
            Is.EqualTo(new[] { TestItems.GOLD, TestItems.VALVE, TestItems.PLATE }));
        Assert.That(ModalWindowManager.Instance.HasTask(task => task is StoryWindowTask), Is.True);
        Assert.That((Me.CurrentMainMissionIndex, Campaign.NextMission!.Id, Campaign.LastUnlockedMainMission!.Id),
            Is.EqualTo((2, 1002, 1002)));
        Assert.That((Me.Experience, Windlass.Experience), Is.EqualTo((6, 30)));

        // The story of the first victory is still queued. Without this, the check that the second
        // queues nothing would fail.
        ModalWindowManager.Instance.RemoveAllTasks();
        Fight(Victory);
        Assert.That(Me.Trophies.AddAllItemsToInventory().Select(pack => pack.Id), Is.EqualTo(new[] { TestItems.ORE }));
        Assert.That(ModalWindowManager.Instance.AnyTask(), Is.False);
        // The event carries the stars held before the victory: none the first time, three the
        // second.
        Assert.That(Events.OfType<MissionCompletedEvent>().Select(e => e.PrevStars), Is.EqualTo(new[] { 0, 3 }));
    }

    [Test]
    public void TheStoryComesBeforeANewLevelThatMayLeadOffTheMap()
    {
        UIHandlers.Init();
        TestData.Add(DialogStorage.Instance, Make<DialogData>(new { m_id = 1001 }));
        Fill(First, new { m_dialogOnVictory = 1001 }).GetDescription(NORMAL).Reward.PlayerExperience = 100;

        Fight(Victory);

        // Only the first two windows are compared, so that others may follow them. The 100
        // experience lifts the player to level 2, which queues the second one.
        Assert.That(ModalWindowManager.Instance.Tasks.OfType<WindowTask>().Select(task => task.WindowType).Take(2),
            Is.EqualTo(new[] { typeof(StoryWindow), typeof(LevelUpNotificationWindow) }));
    }

    [TestCase(1009, false)]
    [TestCase(8496, true)]
    [TestCase(2003, true)]
    [TestCase(3569, false)]
    public void TheEndOfAnEpisodeIsAnnounced(int missionId, bool isAnnounced)
    {
        MissionData mission = MissionData.Get(missionId)!;
        MissionCommands.Reach(mission, NORMAL);
        // Reaching the mission may send events of its own, and these must not count towards the
        // single completion expected below.
        Events.Clear();

        Fight(Victory, mission);

        Assert.That(ModalWindowManager.Instance.HasTask(task => task is WindowTask<MilestoneWindow>), Is.EqualTo(isAnnounced));
        Assert.That(Events.OfType<MissionCompletedEvent>().Count(), Is.EqualTo(1), "each victory counts for quests");
    }

    [Test]
    public void ThePlayersNewLevelLetsTheShipsRiseInTheSameVictory()
    {
        MissionRewardData reward = First.GetDescription(NORMAL).Reward;
        reward.PlayerExperience = 100;
        reward.Experience = 100_000;
        Fight(Victory);
        // The player reaches level 2 first, and only then can the ship follow. Its 100,000
        // experience would carry it further, but the player's level holds it at 2; in the opposite
        // order it would stay at 1. The values kept from before the battle still show level 1.
        Assert.That((Windlass.Level, Campaign.PlayerUnitsBeforeBattle[0].Level, Campaign.LevelBeforeBattle), Is.EqualTo((2, 1, 1)));
    }

    [Test]
    public void AListenerThatThrowsOnEveryEventCostsNothing()
    {
        static void Throw(GameEventBase e) => throw new InvalidOperationException("a broken quest");
        First.GetDescription(NORMAL).Reward.PlayerExperience = 100;
        GameEventManager.AddHandler(Throw);
        try
        {
            Fight(Victory);
            Me.Trophies.AddAllItemsToInventory();
            Assert.That(Campaign.StartMission(MissionData.Get(1002), NORMAL), Is.True);
            // Sending an event directly still throws, which proves that the handler was attached
            // all along and that the campaign itself has caught its exceptions.
            Assert.That(() => GameEventManager.SendEvent(Events[0]), Throws.InvalidOperationException);
        }
        finally
        {
            // The handler goes even if an assertion fails, so that it can't break events sent
            // later.
            GameEventManager.RemoveHandler(Throw);
        }

        Assert.That((Inventory.GetCount(TestItems.SILVER), Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((SILVER, 10)));
        Assert.That((Me.Level, Stats().Stars, Windlass.Experience), Is.EqualTo((2, 3, 30)));
        Assert.That(TakeLogged(LogKind.Error), Has.Some.Contains("a broken quest"));
    }

    [Test]
    public void AGameKilledAfterTheVictoryHasPaidExactlyOnce([Values] bool wasWindowOpen)
    {
        Fight(Victory);
        // Opening the trophies moves them to the inventory. In the other case they are still
        // waiting when the game ends, and the restart has to hand them over.
        if (wasWindowOpen)
            Me.Trophies.AddAllItemsToInventory();

        // The first start would show a payment that was lost, the second one that was made again.
        for (int start = 0; start < 2; start++)
        {
            DataSync.Shutdown();
            Restart();
            int[] counts =
                [Inventory.GetCount(TestItems.SILVER), Inventory.GetCount(TestItems.GOLD), Inventory.GetCount(TestItems.ORE), Stamina];
            Assert.That(counts, Is.EqualTo(new[] { SILVER, 10, 1, STAMINA - COST }));
        }
    }

    [Test]
    public void TriesReturnWithTheNextDay([Values] bool isGameClosed)
    {
        Campaign.UpdateTimer();
        MarkWon(NORMAL, First.Id);
        for (int day = 0; day < 2; day++)
        {
            // Three victories use up the three tries of the day.
            MarkWon(HARD, First.Id, First.Id, First.Id);
            // Timers are made to report before the refusal too, which shows that they return no
            // tries while the day lasts. The second round shows that the return is not a single
            // event.
            TimerManager.ForceNotifications();
            Assert.That(Campaign.StartMission(First, HARD), Is.False);

            // Three days away give no more than one does: the tries return to 3 and do not add up.
            if (isGameClosed)
                Restart(secondsLater: 3 * DAY);
            else
                PassTime(DAY);
            TimerManager.ForceNotifications();
            Assert.That(Stats(HARD).Retries, Is.EqualTo(3));
        }

        Assert.That(Campaign.StartMission(First, HARD), Is.True);
    }

    [Test]
    public void AClanRaisesTheSilverAndALateSeasonCompensatesOnce()
    {
        First.GetDescription(NORMAL).Reward.CompensateBattlepass = true;
        // Half of seven days is 3.5, so the season is under way and has a day left. The
        // compensation expected below counts three whole days at 48 each.
        GeneralData.Current.Battlepass.Seasons = [new() { StartUnixTime = START_TIME - 7 * DAY / 2, EndUnixTime = START_TIME + DAY }];
        int[] Counts() => [.. Campaign.GetReward(First, NORMAL, raid: false)!.Items.Select(pack => pack.Count)];
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 5 };
        // Read before the mission is marked as won, as the compensation goes with the first
        // victory only. The later reading has neither clan nor first victory, and just the plain
        // silver is left.
        int[] first = Counts();
        ClanDescriptionObserverTask.Data = null;
        MarkWon(NORMAL, First.Id);

        Assert.That(first, Is.EqualTo(new[] { 35, 50 + 3 * 48 }));
        Assert.That(Counts(), Is.EqualTo(new[] { SILVER }));
    }

    /// <summary>
    /// A lock season of -1 means no lock. Otherwise the episode opens once that season is over:
    /// with 7 it stays shut in season 6 and while 7 is active, and opens when 7 has become inactive
    /// or 8 has come.
    /// </summary>
    [TestCase(-1, 0, ServiceState.Active, ExpectedResult = true)]
    [TestCase(7, 6, ServiceState.Inactive, ExpectedResult = false)]
    [TestCase(7, 7, ServiceState.Active, ExpectedResult = false)]
    [TestCase(7, 7, ServiceState.Inactive, ExpectedResult = true)]
    [TestCase(7, 8, ServiceState.Active, ExpectedResult = true)]
    public bool TheFifthEpisodeWaitsForItsTitanSeason(int lockSeason, int season, ServiceState state)
    {
        // The second test episode is put in fifth place, where the lock applies. The episode of
        // First stays in first place and must be open in each case.
        Fill(EpisodeStorage.Instance, new { m_orderedEpisodes = new[] { TestData.EPISODE_1, 2, 3, 4, TestData.EPISODE_2 } });
        GeneralData.Current.CampaignConfig.Episode5LockTitanSeason = lockSeason;
        TitanStateObserverTask.TitanInfo = new TitanBattleInfo { Season = season, State = state };

        Assert.That(Campaign.IsEpisodeLockDisabled(First.Episode), Is.True);
        return Campaign.IsEpisodeLockDisabled(EpisodeData.Get(TestData.EPISODE_2));
    }

    [Test]
    public void ProgressIsReadFromTheStars()
    {
        // A local function, so that each call reads the record anew. The first number joins
        // episode and place: 102 is the second mission of episode 1, 110 the tenth.
        int[] Ids() => [Me.GetLastMissionEMM(NORMAL), Me.GetLastUnlockedEpisodeId(), Campaign.NextMission!.Id];
        Assert.That(Ids(), Is.EqualTo(new[] { 0, TestData.EPISODE_1, 1001 }));

        Me.OnMissionComplete(First, NORMAL, 2);
        // A worse result must not lower the stars: 2 remain.
        Me.OnMissionComplete(First, NORMAL, 1);
        // 1004 is won but 1003 is not, so the progress stops at the gap and reads 102.
        MarkWon(NORMAL, 1004, 1002);
        First.Episode!.GetMainMission(2)!.GetDescription(NORMAL).MinPlayerLevel = 9;
        Assert.That(Ids(), Is.EqualTo(new[] { 102, TestData.EPISODE_1, 1001 }));
        Assert.That((Stats().Stars, Stats().TimeWhenComplete), Is.EqualTo((2, START_TIME)));

        MarkWon(NORMAL, [.. First.Episode.MainMissions]);
        Assert.That(Ids(), Is.EqualTo(new[] { 110, TestData.EPISODE_2, 2001 }));
    }

    [TestCase(1001, -1, ExpectedResult = "battle_scene_episode_01-03")]
    [TestCase(2001, -1, ExpectedResult = "battle_scene_02")]
    [TestCase(2001, 1001, ExpectedResult = "caves")]
    [TestCase(1001, 1002, ExpectedResult = "battle_scene_episode_01-03", Description = "the record's type has no name")]
    public string AMissionIsFoughtInTheSceneOfItsRecordOrItsEpisode(int missionId, int sceneId)
    {
        // The list has a single name. Record 1001 keeps the default type and finds "caves", while
        // the type of 1002 lies beyond the list, so the scene of the episode is used. With -1
        // there is no record to ask.
        Make<BattleSceneStorage>(new { m_constants = new { m_battleSceneNames = new[] { new { name = "caves" } } } }).Install(
            Make<BattleSceneData>(new { m_id = 1001 }), Make<BattleSceneData>(new { m_id = 1002, m_type = BattleSceneType.Campaign_02 }));
        // Winning the whole first episode opens 2001, and the scene is only known for a mission
        // that has started.
        MarkWon(NORMAL, [.. First.Episode!.MainMissions]);
        Campaign.StartMission(Fill(MissionData.Get(missionId), new { m_battleSceneId = sceneId }), NORMAL);
        return InitializeGameStateTask.GetBattleSceneName();
    }
}
