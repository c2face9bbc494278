/*
 * Feeds hand-made server replies to the clan war and clan boss states and checks the phase,
 * wounds, kills, tries and damage that follow. Receive builds a war reply and Meet a boss reply. A
 * test then starts a battle through the state, ends it without a screen, and reads the outcome
 * from the state and from the messages in InboxManager.buffer. The state's start has to succeed
 * before a battle can be finished, and a test that fights again calls BattleCore.Shutdown in
 * between. The replies live in static observer fields, so the teardown clears them.
 */
using static Tests.Records;

namespace Tests;

/// <summary>The player's part in the clan's war and in the fight against its boss.</summary>
public sealed class ClanBattleTests : ModeTest
{
    /// <summary>
    /// Ids of the records that Meet adds to the storages. ARMY also tells Meet whether they are
    /// there already.
    /// </summary>
    private const int ARMY = 1101, BOSS = 9201;

    private static ClanWarState War => Me.ClanWar;
    private static ClanBossState Boss => Me.ClanBossState;

    [SetUp]
    public void JoinAClan()
    {
        ClanWarState.Init();
        ClanBossState.Init();
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 3 };
        Ships.ClanWarDeck.Add(TestData.WINDLASS);
        Ships.ClanWarDeck.Add(TestData.PLUMBLINE);
    }

    [TearDown]
    public void LeaveTheClan()
    {
        // These fields are static and outlive the test, so a clan or reply left here would reach
        // the next one.
        ClanDescriptionObserverTask.Data = null;
        ClanWarStateObserverTask.ClanWarInfo = null;
        ClanBossStateObserverTask.Info = null;
    }

    /// <summary>
    /// With time left the state's own phase runs, and from zero on its Post phase follows. Idle has
    /// three outcomes: 5 seconds left is SeasonChange, 0 is WaitingForUpdate, and a change time of
    /// -1 is NotStarted. The cast 7 stands for a state that the enum does not name.
    /// </summary>
    [TestCase(EClanWarState.Preparing, 1, ExpectedResult = ClanWarState.Type.Phase1)]
    [TestCase(EClanWarState.Preparing, 0, ExpectedResult = ClanWarState.Type.PostPhase1, TestName = "a phase is over at its change time")]
    [TestCase(EClanWarState.Battle, 1, ExpectedResult = ClanWarState.Type.Phase2)]
    [TestCase(EClanWarState.Battle, -5, ExpectedResult = ClanWarState.Type.PostPhase2)]
    [TestCase(EClanWarState.Idle, 5, ExpectedResult = ClanWarState.Type.SeasonChange)]
    [TestCase(EClanWarState.Idle, 0, ExpectedResult = ClanWarState.Type.WaitingForUpdate)]
    [TestCase(EClanWarState.Idle, -5_000_000, ExpectedResult = ClanWarState.Type.NotStarted)]
    [TestCase((EClanWarState)7, 5, ExpectedResult = ClanWarState.Type.Invalid)]
    public ClanWarState.Type TheReplyAndTheTimeMakeThePhase(EClanWarState state, int secondsLeft)
    {
        // An offset below minus a million is only a marker for a change time of -1. The case
        // -5_000_000 takes that way, while -5 stays a moment five seconds ago.
        Receive(state, secondsLeft < -1_000_000 ? -1 : TimeManager.CurrentTimeGMT0 + secondsLeft, enemies: 2);
        return War.Current;
    }

    /// <summary>
    /// The reply is changed in place without another OnInfoReceived, so Current has to be worked
    /// out from the live object at each reading. IsSkipping stays true when IsClanAtWar becomes
    /// false, which proves that the clan's skip goes before the player's.
    /// </summary>
    [Test]
    public void WhoeverSitsOutIsToldSoClanFirst()
    {
        ClanWarInfo info = Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 9, enemies: 2);
        info.IsSkipping = true;
        Assert.That(War.Current, Is.EqualTo(ClanWarState.Type.PlayerSkip));
        info.IsClanAtWar = false;
        Assert.That(War.Current, Is.EqualTo(ClanWarState.Type.ClanSkip));
        // The reply now says stage 3 while the state still holds stage 2. This mismatch outranks
        // both skips.
        info.StageNumber++;
        Assert.That(War.Current, Is.EqualTo(ClanWarState.Type.WaitingForUpdate), "a stage that was not taken over yet");
    }

    /// <summary>
    /// The flag is set in both cases, so the time alone decides: one second before the change
    /// supply can be earned, at the change itself it cannot.
    /// </summary>
    [TestCase(1, ExpectedResult = true)]
    [TestCase(0, ExpectedResult = false)]
    public bool SupplyIsEarnedToTheLastSecondOfThePreparation(int secondsLeft)
    {
        ClanWarInfo info = Receive(EClanWarState.Preparing, TimeManager.CurrentTimeGMT0 + secondsLeft, enemies: 2);
        info.CanEarnSupply = true;
        return info.CanEarnSupplyNow(TimeManager.CurrentTimeGMT0);
    }

    /// <summary>
    /// A victory moves EnemyIndex from 0 to 1 and posts one kill. Quitting costs as much as a
    /// defeat: the index stays and the ship is saved with no health.
    /// </summary>
    [TestCase(BattleEndType.Victory, ExpectedResult = "1 of 3, 1 kill, own ships whole")]
    [TestCase(BattleEndType.Defeat, ExpectedResult = "0 of 3, 0 kill, own ships lost")]
    [TestCase(BattleEndType.Quit, ExpectedResult = "0 of 3, 0 kill, own ships lost")]
    public string WoundsAreKeptByTheWayABattleEnds(BattleEndType end)
    {
        Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 900, enemies: 3);
        Assert.That(War.StartBattle(), Is.True);
        End(end);
        // The sum is 0 when no kill message was posted, so the lost battles need no case of their
        // own.
        int kills = InboxManager.buffer.OfType<ClanWarKillMessage>().Sum(message => message.Kills);
        float health = War.GetSavedPlayerUnit(TestData.WINDLASS)!.Health01;
        return $"{War.EnemyIndex} of {War.Enemies!.Count}, {kills} kill, own ships {(health > 0 ? "whole" : "lost")}";
    }

    /// <summary>
    /// The battle begins in stage 2 against enemy 0 and the reply for stage 3 comes while it is
    /// fought. The kill must carry the numbers from the start, (2, 0), and the wounds of the old
    /// stage must not pass into the new one.
    /// </summary>
    [Test]
    public void ABattleCountsForTheStageInWhichItBegan()
    {
        Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 900, enemies: 3);
        Assert.That(War.StartBattle(), Is.True);
        // Has to come between StartBattle and End, since only then do the battle's stage and the
        // latest reply differ.
        War.OnInfoReceived(ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
            { Season = 1, StageNumber = 3, State = EClanWarState.Preparing });
        End(BattleEndType.Victory);

        ClanWarKillMessage kill = InboxManager.buffer.OfType<ClanWarKillMessage>().Single();
        Assert.That((kill.StageNumber, kill.EnemyIndex), Is.EqualTo((2, 0)));
        Assert.That((War.CachedStageNumber, War.PlayerUnits.Count), Is.EqualTo((3, 0)), "the next begins with whole ships");
    }

    /// <summary>
    /// The battle is begun in the state but gets no result. Both ways out have to release it, or
    /// the reply for stage 3 would not be taken over and CachedStageNumber would stay 2.
    /// </summary>
    [TestCase(true, TestName = "a battle that a restart has cut off keeps no news away")]
    [TestCase(false, TestName = "nor does one that was left")]
    public void WithoutAResult(bool restarts)
    {
        Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 900, enemies: 3);
        Assert.That(War.StartBattle(), Is.True);
        if (restarts)
            Me.OnRestart();
        else
            BattleCore.Shutdown();
        War.OnInfoReceived(new ClanWarInfo { Season = 1, StageNumber = 3, State = EClanWarState.Preparing });
        Assert.That(War.CachedStageNumber, Is.EqualTo(3));
    }

    /// <summary>
    /// A share of 1e-6 is less than one point of health, yet the ship may start. The range
    /// afterwards has two purposes: above 1e-5 the ship was given something to fight with, and
    /// below 0.5 it was not taken for a whole one.
    /// </summary>
    [Test]
    public void AShipWithLessThanAPointLeftStillFights()
    {
        Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 900, enemies: 3);
        // The wound is recorded before StartBattle, because the battle takes its ships' health
        // from these records.
        War.PlayerUnits.Add(new UnitInfo { Id = TestData.WINDLASS, Health01 = 1e-6f });
        Assert.That(War.StartBattle(), Is.True);
        End(BattleEndType.Victory);
        Assert.That(War.GetSavedPlayerUnit(TestData.WINDLASS)!.Health01, Is.InRange(1e-5f, 0.5f));
    }

    /// <summary>
    /// Six single kills and a last one that counts 4 make the ten. Only the last message is
    /// checked, with index 6 and 4 kills. An eighth battle has no enemy and is refused.
    /// </summary>
    [Test]
    public void AListOfSevenReportsTenKillsAndANewStageForgetsAll()
    {
        ClanWarInfo info = Receive(EClanWarState.Battle, TimeManager.CurrentTimeGMT0 + 900, enemies: 7);
        for (int battle = 0; battle < 7; battle++)
        {
            Assert.That(War.StartBattle(), Is.True);
            End(BattleEndType.Victory);
            BattleCore.Shutdown();
        }

        Assert.That(InboxManager.buffer.OfType<ClanWarKillMessage>().Select(message => (message.EnemyIndex, message.Kills)).Last(),
            Is.EqualTo((6, 4)));
        Assert.That(War.StartBattle(), Is.False, "nobody is left");

        // The same object is sent again with stage 3 instead of 2, so the number has to show that
        // the stage is new. Wounds and enemy index then start over.
        info.StageNumber++;
        War.OnInfoReceived(info);
        Assert.That((War.PlayerUnits, War.EnemyIndex), Is.EqualTo((new List<UnitInfo>(), 0)));
    }

    /// <summary>
    /// The boss has 1000 health, of which the upper 500 count as shield. With 0.75 left, 750
    /// remain: 500 health and 250 shield. With 0.25 left the shield is gone and 250 health remain.
    /// </summary>
    [TestCase(0.75, ExpectedResult = "500 250")]
    [TestCase(0.25, ExpectedResult = "250 0")]
    [TestCase(1, ExpectedResult = "500 500")]
    public string TheBossLosesItsUpperHalfAsShield(double left)
    {
        Meet(left);
        BattleModifiers modifiers = Boss.GetBossBattleModifiers();
        return $"{modifiers.HealthValueLong} {modifiers.ShieldValueLong}";
    }

    [Test]
    public void ATryIsSpentAndItsDamagePostedForTheBossThatWasFought()
    {
        Meet(1);
        Assert.That(Inventory.GetResource(CurrencyType.ClanBossLife), Is.EqualTo(GeneralData.Current.Clans.MaxBossTryCount));
        Ships.GetClanBossDeck(BOSS, 0).Add(TestData.WINDLASS);
        Assert.That(Boss.Start(), Is.True);
        Assert.That(Boss.Start(), Is.False, "one at a time");

        HeadlessBattleDriver driver = HeadlessBattleDriver.Start()!;
        // A reply naming index 2 and cycle 5 comes in during the battle. Neither number may appear
        // in the damage posted below.
        Boss.ApplyInfo(new ClanBossInfo { Id = BOSS, Index = 2, CycleNumber = 5 });
        driver.Finish(battle => BattleEndCommands.SinkWave(battle, BattleSide.Agressor));
        ClanBossDamageMessage posted = InboxManager.buffer.OfType<ClanBossDamageMessage>().Single();
        Assert.That((posted.BossIndex, posted.CycleNumber, posted.Killed), Is.EqualTo((0, 1, false)));
        // One try is gone after a lost battle, and the refused second Start has cost nothing.
        Assert.That(Inventory.GetResource(CurrencyType.ClanBossLife), Is.EqualTo(GeneralData.Current.Clans.MaxBossTryCount - 1));

        // The old battle must be closed first, otherwise Start could be refused for being the
        // second at a time and not for the dead boss.
        BattleCore.Shutdown();
        Meet(0);
        Assert.That(Boss.Start(), Is.False, "it is dead");
    }

    [Test]
    public void ABoughtBuffStrengthensTheNextFleet()
    {
        Meet(1);
        Ships.GetClanBossDeck(BOSS, 0).Add(TestData.WINDLASS);
        long plain = MeasureHealth();
        Boss.ApplyInfo(new ClanBossInfo { Id = BOSS, HealthNormalized = 1, BuffLevel = 2 });
        float bonus = GeneralData.Current.Clans.BossBuffBonus.Evaluate(2);
        // The bonus is in percent, so 15 would mean a ratio of 1.15. The tolerance allows for
        // health in whole points. The lower bound of 1.01 keeps the test from passing with a bonus
        // of zero.
        Assert.That(MeasureHealth() / (double)plain, Is.EqualTo(1 + bonus / 100).Within(0.002).And.GreaterThan(1.01));

        // Fights a whole battle and loses it, so that the state is free for the next call. Each
        // call spends a try, and the health is read before the fleet is sunk.
        static long MeasureHealth()
        {
            Assert.That(Boss.Start(), Is.True);
            HeadlessBattleDriver driver = HeadlessBattleDriver.Start()!;
            long health = BattleCore.BattleInstance!.Agressor.Units[0].MaxHealth;
            driver.Finish(battle => BattleEndCommands.SinkWave(battle, BattleSide.Agressor));
            BattleCore.Shutdown();
            return health;
        }
    }

    /// <summary>
    /// Sends a reply for season 1, stage 2, in which each enemy has a deck of his own with one
    /// ship. changeTime is a moment, not a duration. The returned object is the one the observer
    /// holds, so tests can alter it afterwards.
    /// </summary>
    private static ClanWarInfo Receive(EClanWarState state, int changeTime, int enemies)
    {
        ClanWarInfo info = ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
        {
            Season = 1, StageNumber = 2, State = state, ChangeTime = changeTime, IsClanAtWar = true,
            Enemies = [.. Enumerable.Range(0, enemies).Select(_ => new PlayerInfo { Deck = new HeroInstanceDeck() })],
        };
        info.Enemies.ForEach(enemy => enemy.Deck!.Add(HeroInstance.Create(UnitInfo.Create(TestData.WINDLASS))!));
        War.OnInfoReceived(info);
        return info;
    }

    /// <summary>
    /// Sends a reply for the boss with the given share of health left, from 0 to 1. The records are
    /// added once, however often a test calls this. Both multipliers are the formula "1", which
    /// keeps the boss at its default health of 1000.
    /// </summary>
    private static void Meet(double left)
    {
        if (!ArmyData.Exist(ARMY))
        {
            TestData.Add(MobStorage.Instance, Make<MobData>(new { m_id = BOSS, m_tagsEnum = Tagged(UnitTags.Type.Boss) }));
            TestData.Add(ArmyStorage.Instance,
                Make<ArmyData>(new { m_id = ARMY, m_armies = new[] { ArmyInfo.Create([UnitInfo.Create(BOSS)]) } }));
            GeneralData.Current.Clans.Bosses =
                [new ClanBossData
                    { Id = BOSS, ArmyId = ARMY, DefaultHealth = 1000, FuncHealthMultiplier = "1", FuncPowerMultiplier = "1" }];
        }

        Boss.ApplyInfo(new ClanBossInfo { Id = BOSS, HealthNormalized = left });
    }
}
