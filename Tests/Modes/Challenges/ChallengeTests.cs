/*
 * Checks challenges from start to reward: tries and stamina, refused starts, battle rules, raids,
 * and the ship graveyard, whose wrecks take turns by game day. Configure adds one army, one prize
 * bundle and one challenge to the shared storages, and School and Progress read that challenge and
 * the player's progress in it. Play runs a whole battle through start, end and shutdown. The
 * graveyard tests call AddWrecks first and then OpenAt, which moves the clock and returns the
 * orders of the open wrecks.
 */
using static Game.Data.ChallengeDifficulty;
using static Tests.Records;

namespace Tests;

public sealed class ChallengeTests : ModeTest
{
    private const int ARMY = 1001, PRIZES = 51009, PRICE = 5;

    private static Challenge Challenges => Me.Challenge;
    /// <summary>
    /// Reads the storage anew on each use, so a test that replaces the storage must keep the
    /// challenge in a local first.
    /// </summary>
    private static ChallengeData School => Challenge.Storage.List[0];
    private static ChallengeProgress Progress => Challenges.GetProgress(1)!;

    [SetUp]
    public void Configure()
    {
        TestData.Add(ArmyStorage.Instance, Make<ArmyData>(new { m_id = ARMY, m_armies = new[] { TestData.Wave(TestData.SNAG) } }));
        int[] items = [TestItems.ORE, TestItems.PLATE, TestItems.VALVE, TestItems.ENGINE];
        // By design this bundle drops one of its four equally likely items. A challenge may draw
        // more from it, but must leave the limit of 1 as it is.
        TestData.Add(ItemBundleStorage.Instance, new ItemBundleData
        {
            Id = PRIZES, DropType = ItemDropType.Weight, Limit = 1, Items = [.. items.Select(id => TestItems.Drop(id, chance: 1))],
        });
        Challenge.Storage.List.Add(new ChallengeData { Id = 1, ArmyOrMissionId = ARMY });
        // A new challenge already has its list of descriptions, so they are changed in place.
        // Equal enemy power keeps the difficulties comparable.
        School.Descriptions.ForEach(description =>
        {
            description.TrophyRewardBundleId = PRIZES;
            description.EnemyPower = 1000;
        });
        Ships.GetChallengeDeck(1).Add(TestData.WINDLASS);
    }

    [Test]
    public void TwoDifficultiesShareTheTriesAndLeaveTheBundleAsDesigned()
    {
        Play(BattleEndType.Victory, Difficulty1);
        Play(BattleEndType.Defeat, Difficulty2);
        Play(BattleEndType.Quit, Difficulty2);
        Play(BattleEndType.Victory, Difficulty5);

        // Only the two victories cost something: 3 tries less 2, and twice 5 stamina. Defeat and
        // quit are free and leave no stars.
        Assert.That((Progress.Retries, Stamina), Is.EqualTo((1, STAMINA - 2 * PRICE)));
        Assert.That(Progress.StarsByDifficulty.Keys, Is.EqualTo(new[] { Difficulty1, Difficulty5 }));
        Assert.That((Inventory.GetCount(TestItems.VALVE), Inventory.GetCount(TestItems.ENGINE)), Is.EqualTo((2, 0)));
        // The ship in the deck earns 10 for each win; the one outside it earns nothing.
        Assert.That((Windlass.Experience, Ships.TryGet(TestData.PLUMBLINE)!.Experience), Is.EqualTo((20, 0)));
        // Rolling the bundle once more still gives a single item, so the battles did not raise its
        // limit.
        Assert.That(ItemBundleData.Get(PRIZES)!.RollDrop(), Has.Count.EqualTo(1));

        PassTime(2 * DAY);
        // The tries return through timers, which are made to report here instead of waiting for
        // the next tick.
        TimerManager.ForceNotifications();
        Assert.That(Progress.Retries, Is.EqualTo(3));
    }

    [Test]
    public void TheGraveyardKeepsBattleOptionsOfItsOwnOverManyStarts()
    {
        School.Mode = ChallengeData.EMode.ShipGraveyard;
        Challenges.SetChallengeParameters(School, Difficulty1);
        LocalSettings options = LocalSettings.Instance;
        // While a graveyard challenge is set, this call reaches options separate from those of
        // ordinary challenges.
        options.GetSettings(BattleType.Challenge).AutoBattle = false;
        for (int start = 0; start < 2; start++)
        {
            // Continues with the copy that was read, so the second pass stores what the first one
            // loaded, as happens over two starts of the game.
            options = Rududa.Deserialize<LocalSettings>(Rududa.Serialize(options))!;
            Assert.That(options.GetSettings(BattleType.Challenge).AutoBattle, Is.False);
        }

        Challenges.CancelChallenge();
        // With the challenge cancelled the same call gives the ordinary options, which the change
        // above has not touched.
        Assert.That(options.GetSettings(BattleType.Challenge).AutoBattle, Is.True);
    }

    /// <summary>
    /// Each case is the exact text that the start must log, and a word in it picks the condition to
    /// break. The stamina case, for example, has 4 where 5 are needed, while level and tries are in
    /// order.
    /// </summary>
    [TestCase("Another challenge is already started")]
    [TestCase("Challenge is null")]
    [TestCase("Mission must be unlocked before it can be started")]
    [TestCase("Run out ot retries for this chalenge")]
    [TestCase("Player doesn't have enough stamina to start mission")]
    public void ARefusedStartLeavesTheRecordAlone(string message)
    {
        if (message.StartsWith("Another", StringComparison.Ordinal))
            Challenges.SetChallengeParameters(School, Difficulty1);
        School.Descriptions[0].RequiredLevel = message.Contains("unlocked") ? 2 : 1;
        Progress.Retries = message.Contains("retries") ? 0 : 1;
        Inventory.SetResource(CurrencyType.Stamina, message.Contains("stamina") ? PRICE - 1 : PRICE);
        byte[] before = Record;

        Assert.That(Challenges.StartChallenge(message.Contains("null") ? null : School, Difficulty1), Is.False);

        // One message and no more: the start stops at the first condition that fails.
        Assert.That(TakeErrors(), Is.EqualTo(new[] { message }));
        Assert.That(Record, Is.EqualTo(before));
    }

    [Test]
    public void TheBattleHasTheChallengesRulesAndOutlivesItsConfiguration()
    {
        // Kept in a local because the storage is replaced further down, while the battle still
        // runs.
        ChallengeData school = School;
        school.Mode = ChallengeData.EMode.ShipGraveyard;
        school.Descriptions[0].StartPlayerCharge = 250;
        Challenges.StartChallenge(school, Difficulty1);
        // The starting charge of 250 must have filled the first unit's active ability before the
        // battle is played.
        Assert.That(BattleCore.Aggressors[0].Units[0].GetCharge(AbilityType.Active, 0)!.Progress01, Is.GreaterThan(0.99f));
        Assert.That(MusicManager.GetMusicType(GameState.Battle), Is.EqualTo(MusicType.Battle_Boss));
        // Price and bundles change during the battle. The player must still pay 5 instead of 50
        // and still get the ore, so both are fixed at the start.
        GeneralData.Current.ChallengeStorage = new ChallengeStorage { StaminaCost = 50 };
        new ItemBundleStorage().Install();

        BattleInstance battle = End(BattleEndType.Victory).BattleInstance!;

        Assert.That(battle.Modifiers, Is.EqualTo(new[] { school.Modifiers, school.EnemyModifiers }));
        Assert.That(battle.ExpressionParamsModes, Is.All.EqualTo(ExpressionParams.Mode.ShipGraveyard));
        Assert.That((Inventory.GetCount(TestItems.ORE), Stamina, Progress.Retries), Is.EqualTo((1, STAMINA - PRICE, 2)));
        Assert.That(Challenges.GetProgress(2), Is.Null);
    }

    [Test]
    public void TheFirstChallengeIsEasierAndOneWithoutArmyIsLocked()
    {
        float Power() => ArmyInfo.GetAveragePower(School.GetEnemy(Difficulty1));
        float first = Power();
        // A quit is enough to end the easier first challenge, though it wins nothing.
        Play(BattleEndType.Quit, Difficulty1);
        Assert.That(first, Is.LessThan(Power()));

        // No army has this id, so the challenge has nobody to fight and counts as locked.
        School.ArmyOrMissionId = 7;
        Assert.That(Challenges.IsUnlocked(1, Difficulty1), Is.False);
    }

    [Test]
    public void OnlyASingleRaidIsAllowed()
    {
        Inventory.AddResource(CurrencyType.RaidTicket, 5);
        Progress.OnDifficultComplete(Difficulty1, 3);
        // Refused at VIP level 0 although the difficulty is won with three stars. After the level
        // is raised, an unwon difficulty and a multiple raid are still refused.
        Assert.That(Challenges.Raid(School, Difficulty1, RaidType.SingleRaid), Is.Null);
        Me.VIPLevel = 3;
        Assert.That(Challenges.Raid(School, Difficulty2, RaidType.SingleRaid), Is.Null);
        Assert.That(Challenges.Raid(School, Difficulty1, RaidType.MultiRaid), Is.Null);

        Assert.That(Challenges.Raid(School, Difficulty1, RaidType.SingleRaid)!.List.Single().MainReward, Has.Count.EqualTo(4));
        // The totals fit one raid, so the refused ones cost nothing. Of three tries, one went to
        // the win set up above and one to the raid.
        Assert.That((Stamina, Inventory.GetResource(CurrencyType.RaidTicket), Progress.Retries), Is.EqualTo((STAMINA - PRICE, 4, 1)));
        Assert.That((Inventory.GetCount(TestItems.ORE), Me.Experience, Windlass.Experience), Is.EqualTo((1, 10, 0)));
    }

    [TestCase(0, 0)]
    [TestCase(9, 4)]
    [TestCase(-8, 4)]
    public void OneWreckIsOpenOnEachGameDayOfAYear(int zoneHours, int dayStartHours)
    {
        // Must come before the day start is set, because AddWrecks puts it back to 0.
        AddWrecks();
        Me.TimeZone = zoneHours * 3600;
        TimeManager.DayStartSeconds = dayStartHours * 3600;
        // Turns the local day start into UTC: 4 o'clock at nine hours east is 5 hours before the
        // start time, at eight hours west 12 hours after it.
        int firstDay = Challenge.Storage.StartTime + (dayStartHours - zoneHours) * 3600;
        for (int day = 0; day < 365; day++)
        {
            // The first and last second of each game day are tried, where a wrong offset would
            // show. Four wrecks in turn give 1, 2, 3, 4 and then 1 again.
            Assert.That(OpenAt(firstDay + day * DAY), Is.EqualTo(new[] { day % 4 + 1 }));
            Assert.That(OpenAt(firstDay + (day + 1) * DAY - 1), Is.EqualTo(new[] { day % 4 + 1 }));
        }
    }

    /// <summary>
    /// The results fit a count of whole days cut toward zero, modulo four: one second early gives
    /// 0, one day -1, four days 0 again, and 0 belongs to the first wreck.
    /// </summary>
    [TestCase(1, ExpectedResult = new[] { 1 })]
    [TestCase(DAY, ExpectedResult = new int[0])]
    [TestCase(4 * DAY, ExpectedResult = new[] { 1 })]
    public int[] BeforeTheStartOnlyTheFirstWreckCanBeOpen(int secondsEarly)
    {
        AddWrecks();
        return OpenAt(Challenge.Storage.StartTime - secondsEarly);
    }

    [Test]
    public void OnlyTodaysWreckDropsItsItems()
    {
        AddWrecks();
        // Id 11 is the wreck of order 1. The prizes lie on its tenth difficulty alone, so the
        // search has to go through the difficulties and not just look at the first.
        Challenge.Storage.Get(11)!.Descriptions[9].RaidRewardBundleId = PRIZES;
        // OpenAt must be called first, as it sets the clock that IsItemDropped goes by.
        bool Drops(int day) => OpenAt(Challenge.Storage.StartTime + day * DAY).Length == 1 &&
            Challenge.IsItemDropped(id => id == TestItems.ORE, ChallengeData.EMode.ShipGraveyard);
        Assert.That((Drops(0), Drops(1)), Is.EqualTo((true, false)));
    }

    [Test]
    public void AChallengeIsReadWithFifteenDifficultiesAndFiltersShips()
    {
        var sent = new ChallengeData { Descriptions = [new() { Difficulty = Difficulty9, ExpReward = 77 }], ShipRoles = [TestData.TANK] };
        ChallengeData read = Rududa.Deserialize<ChallengeData>(Rududa.Serialize(sent))!;

        Assert.That(read.Descriptions.Select(description => description.Difficulty), Is.EqualTo(Challenge.Difficults));
        // The single entry was sent as Difficulty9 but is found under Difficulty1, so its place in
        // the list decides and not the difficulty written in it.
        Assert.That(read.GetDescription(Difficulty1)!.ExpReward, Is.EqualTo(77));
        Assert.That((read.MatchFilter(Windlass.HeroData), read.MatchFilter(HeroData.Get(TestData.PLUMBLINE))), Is.EqualTo((true, false)));
    }

    private static void Play(BattleEndType end, ChallengeDifficulty difficulty)
    {
        Assert.That(Challenges.StartChallenge(School, difficulty), Is.True);
        End(end);
        // Clears the finished battle away so that the next Play can start another.
        BattleCore.Shutdown();
    }

    /// <summary>Four that rotate, one without an army and one without a weekly limit.</summary>
    private static void AddWrecks()
    {
        // With a day start of 0 and no zone offset, the first wreck's day begins at exactly this
        // time.
        Challenge.Storage.StartTime = START_TIME - DAY / 2;
        TimeManager.DayStartSeconds = 0;
        // Order 5 points to an army that doesn't exist and order 6 has plain time limits, so both
        // must be left out of the rotation.
        Challenge.Storage.List.AddRange(Enumerable.Range(1, 6).Select(order => new ChallengeData
        {
            Id = 10 + order, Order = order, Mode = ChallengeData.EMode.ShipGraveyard,
            ArmyOrMissionId = order == 5 ? 7 : ARMY, TimeLimit = order == 6 ? new TimeLimits() : new WeeklyTimeLimits(),
        }));
    }

    private static int[] OpenAt(int time)
    {
        TimeManager.SetTime(time);
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out List<ChallengeData> inactive);
        // Open and closed wrecks together must be the four that rotate, whatever the time; this
        // also guards the callers against a wreck that is missing from both lists.
        Assert.That(active.Count + inactive.Count, Is.EqualTo(4));
        return [.. active.Select(wreck => wreck.Order)];
    }
}
