/*
 * Checks a crusade run: the wounds it keeps between battles, the drawn bans, the raid offer, the
 * choice of variant, the move of older records and the stage rewards. The setup installs two
 * variants, a regular one with 12 stages and an event one with 7, and Meet gives the regular run
 * an opponent with one ship. Battle tests call Run.Start, let the headless driver finish the
 * fight, and read the run's saved units. The other tests set the run's fields directly.
 * Configuration and run are shared through GeneralData.Current and Me, so Configure has to come
 * first.
 */
using static Tests.Records;

namespace Tests;

public sealed class CrusadeTests : ModeTest
{
    private const int REGULAR = 1, EVENT = 2;

    private static CrusadeService Service => Me.CrusadeService;
    /// <summary>
    /// Asks the service at each use, so it stays right after the service's list of runs was cleared
    /// and filled again.
    /// </summary>
    private static CrusadeBase Run => Service.GetInstance<RegularCrusade>();
    private static CrusadeConfig Regular => GeneralData.Current.Crusade.GetConfig(REGULAR)!;

    [SetUp]
    public void Configure()
    {
        // The lengths differ on purpose: NumberOfStages alone tells which variant a run has taken.
        GeneralData.Current.Crusade = new CrusadeData
            { Configs = [Config(REGULAR, stages: 12), Config(EVENT, stages: 7)], ActiveEventConfigId = EVENT };
        GeneralData.Current.Misc.VipToCrusadeSilverCoeff.SetList([new(0, 1), new(15, 2)]);
        Meet(Run);
        // What a won battle gives back to this ship: 0.2 of its health and 0.3 of its shield.
        Fill(HeroData.Get(TestData.WINDLASS)!, new { m_healthOnCrusadeWin = 0.2f, m_shieldOnCrusadeWin = 0.3f });
    }

    /// <summary>
    /// The result reads stage, health, shield. The ship ends the battle with half its health and no
    /// shield, so a victory saves 0.5 + 0.2 = 0.7 and 0 + 0.3 = 0.3. After a quit the wounds of the
    /// battle are dropped and the saved 1 and 1 stay.
    /// </summary>
    [TestCase(BattleEndType.Victory, ExpectedResult = "1 0.7 0.3")]
    [TestCase(BattleEndType.Victory, true, ExpectedResult = "1 0.5 0", TestName = "nothing comes back where a variant forbids it")]
    [TestCase(BattleEndType.Defeat, ExpectedResult = "0 0 0", TestName = "a lost battle costs all ships and the stage")]
    [TestCase(BattleEndType.Quit, ExpectedResult = "0 1 1", TestName = "a quit leaves them as they were")]
    public string ABattleLeavesTheShips(BattleEndType end, bool isWithoutRegeneration = false)
    {
        Regular.RegenInBattleEnabled = !isWithoutRegeneration;
        Assert.That(Run.Start(), Is.True);
        HeadlessBattleDriver.Start()!.Finish(battle =>
        {
            battle.Agressor.Units[0].SetHealth01(0.5f);
            battle.Agressor.Units[0].SetShield01(0);
            if (end == BattleEndType.Quit)
                battle.QuitBattle();
            else
                BattleEndCommands.SinkWave(battle, end == BattleEndType.Victory ? BattleSide.Defender : BattleSide.Agressor);
        });

        UnitInfo ship = Run.GetPlayerUnit(TestData.WINDLASS)!;
        // Only a defeat empties the deck, and only a victory uses up the opponent. After a defeat
        // or a quit the same one waits.
        Assert.That(Ships.CrusadeDeck.IsEmpty(), Is.EqualTo(end == BattleEndType.Defeat));
        Assert.That(Run.HasEnemy, Is.EqualTo(end != BattleEndType.Victory));
        return FormattableString.Invariant($"{Run.CurrentStage} {ship.Health01:0.##} {ship.Shield01:0.##}");
    }

    [Test]
    public void TheNextBattleBeginsWithTheSavedWoundsAlsoAfterARestart()
    {
        UnitInfo own = Run.GetPlayerUnit(TestData.WINDLASS)!, enemy = Run.EnemyUnits[0];
        own.Health01 = 0.5f;
        own.Shield01 = 0.25f;
        own.Charge = 0.4f;
        enemy.Health01 = 0;
        Run.Start();
        HeadlessBattleDriver driver = HeadlessBattleDriver.Start()!;
        Check();
        driver.Finish(battle => battle.QuitBattle());
        // The quit before this must not have written anything back, so the second check finds the
        // same wounds in a new battle.
        driver.Restart();
        Check();

        void Check()
        {
            Unit ship = driver.Instance!.Agressor.Units[0];
            Assert.That(ship.NormalizedHealth, Is.EqualTo(0.5f).Within(0.01f));
            Assert.That(ship.NormalizedShield, Is.EqualTo(0.25f).Within(0.01f));
            Assert.That(ship.GetCharge(AbilityType.Active, 0)!.Progress01, Is.EqualTo(0.4f).Within(0.05f));

            // The only enemy is lost already, and defends his stage with his last two points.
            Assert.That(driver.Instance.Defender.Units[0].Health, Is.EqualTo(2));
        }
    }

    /// <summary>
    /// The opponent's ship is halved before the player loses. The run is then read from a
    /// serialized copy of the player's data, which shows that the wound is in the record and not
    /// only in memory.
    /// </summary>
    [Test]
    public void ALostStagesOpponentWaitsWithHisWoundsAlsoInTheSavedRecord()
    {
        Run.Start();
        HeadlessBattleDriver.Start()!.Finish(battle =>
        {
            battle.Defender.Units[0].SetHealth01(0.5f);
            BattleEndCommands.SinkWave(battle, BattleSide.Agressor);
        });

        CrusadeBase saved =
            Rududa.Deserialize<PlayerData>(Rududa.Serialize(Me))!.CrusadeService.CrusadeStates.OfType<RegularCrusade>().Single();
        Assert.That(saved.GetEnemyUnit(TestData.PLUMBLINE)!.Health01, Is.EqualTo(0.5f).Within(0.01f));
        Assert.That(saved.CurrentStageDefenders.Select(ship => ship.Id), Is.EqualTo(new[] { TestData.PLUMBLINE }));
    }

    /// <summary>
    /// The same share of 0.0001 is treated in two ways. As a saved wound it is raised to 2 points
    /// when the battle begins, but when set during the battle it rounds to nothing and the ship is
    /// dead with exactly 0.
    /// </summary>
    [Test]
    public void LessThanHalfAPointOfHealthIsNoneAndStillLetsAShipFight()
    {
        Run.GetPlayerUnit(TestData.WINDLASS)!.Health01 = 0.0001f;
        Run.Start();
        Unit ship = HeadlessBattleDriver.Start()!.Instance!.Agressor.Units[0];
        Assert.That(ship.Health, Is.EqualTo(2));
        ship.SetHealth01(0.0001f);
        Assert.That((ship.IsDead, ship.NormalizedHealth), Is.EqualTo((true, 0f)));
    }

    [Test]
    public void DuringTheEventWithoutChargeShipsBeginEmpty()
    {
        SampleEvents.Run(EventActivity.CrusadeNoCharge);
        Run.Start();
        End(BattleEndType.Victory);
        Assert.That(Run.PlayerUnits, Has.All.Property("Charge").Zero);
    }

    /// <summary>
    /// Bans due are the stage divided by the step, less those made before: stage 4 with step 2
    /// gives 2, or 1 if one ship is banned already. Stage 1 has not reached the first step. A step
    /// of 0 must give none and not a division by zero.
    /// </summary>
    [TestCase(1, 2, 0, ExpectedResult = 0)]
    [TestCase(2, 2, 0, ExpectedResult = 1)]
    [TestCase(4, 2, 1, ExpectedResult = 1, TestName = "a ban is not repeated")]
    [TestCase(4, 2, 0, ExpectedResult = 2)]
    [TestCase(9, 0, 0, ExpectedResult = 0, TestName = "without a step nobody is banned")]
    public int BansThatAreDue(int stage, int step, int before)
    {
        Regular.RandomShipBanEnabled = true;
        Regular.RandomShipBanStageStep = step;
        Run.CurrentStage = stage;
        Run.BannedUnitsCount = before;
        List<int> drawn = Run.PickRandomShipsToBan();
        // A draw is kept until it is carried out, so asking twice must not change the ships that
        // the player has been shown.
        Assert.That(Run.PickRandomShipsToBan(), Is.EqualTo(drawn));
        Assert.That(Run.BanPickedShips(), Is.EqualTo(drawn.Count > 0));
        // A ban shows in the saved units as zero health.
        Assert.That(drawn.TrueForAll(id => Run.GetPlayerUnit(id)!.Health01 == 0), Is.True);
        return drawn.Count;
    }

    [Test]
    public void OnlyAnEventLetsOneDrawAgainAndOnlyWhileOthersAreLeft()
    {
        BeginEvent();
        Service.CurrentMode = CrusadeService.Mode.Event;
        CrusadeBase run = Service.GetCurrentInstance()!;
        Assert.That(run.NumberOfStages, Is.EqualTo(7));
        // Five ships with two drawn leave three others, enough for another draw. The price rises
        // from 10 to 25 after the first one.
        run.PlayerUnits = [.. Enumerable.Range(1, 5).Select(id => new UnitInfo { Id = id })];
        run.CurrentStage = 1;

        List<int> first = run.PickRandomShipsToBan();
        Assert.That((first.Count, run.GetBanRepickPrice().Count), Is.EqualTo((2, 10)));
        Assert.That(run.RepickShipsToBan(), Has.Count.EqualTo(2).And.Not.EquivalentTo(first));
        Assert.That(run.GetBanRepickPrice().Count, Is.EqualTo(25));

        // Only the two drawn ships remain, so there is nobody to exchange them for and the draw is
        // refused with null.
        run.PlayerUnits.RemoveAll(unit => !run.ShipsToBan.Contains(unit.Id));
        Assert.That(run.RepickShipsToBan(), Is.Null);
        run.BanPickedShips();
        // Carrying out the ban sets the count of redraws back to 0, and both ships count as
        // banned.
        Assert.That((run.BanRepickCount, run.BannedUnitsCount), Is.EqualTo((0, 2)));
        Assert.That(Run.RepickShipsToBan(), Is.Null);
    }

    [Test]
    public void ARaidIsOfferedOnTheTwoDaysAfterAVictory()
    {
        Run.Start();
        End(BattleEndType.Victory);
        List<(bool, int)> offers = [];
        for (int day = 0; day < 4; day++)
        {
            // The offer is read before the day passes, so the first entry belongs to the day of
            // the victory itself. On the last day the raid is over, though RaidStages still says
            // 1.
            offers.Add((Run.RaidAvailableToday, Run.RaidStages));
            PassTime(DAY);
            TimerManager.ForceNotifications();
        }

        Assert.That(offers, Is.EqualTo(new[] { (false, 0), (true, 1), (true, 1), (false, 1) }));
    }

    /// <summary>
    /// Reading NumberOfStages after a Restart is what fixes the variant. The regular run, first
    /// asked in event mode, takes the 7 stages and keeps them when the mode changes back. Only
    /// another Restart lets it choose again and take the 12.
    /// </summary>
    [Test]
    public void ARunTakesItsVariantFromTheModeInWhichItIsFirstAsked()
    {
        Run.Restart();
        Service.CurrentMode = CrusadeService.Mode.Event;
        Assert.That(Run.NumberOfStages, Is.EqualTo(7));
        Service.CurrentMode = CrusadeService.Mode.Normal;
        Assert.That(Run.NumberOfStages, Is.EqualTo(7));
        Run.Restart();
        Assert.That(Run.NumberOfStages, Is.EqualTo(12));
    }

    /// <summary>
    /// An empty list and a cleared flag make the player look like one with the older record. Stage
    /// and event progress move into the event's run or the regular one, while ConfigId starts at 0
    /// and does not keep EVENT.
    /// </summary>
    [TestCase(true)]
    [TestCase(false, TestName = "the run of an event that is over becomes the regular one")]
    public void AnOlderRecordsRunMovesOnce(bool isEventRunning)
    {
        if (isEventRunning)
            BeginEvent();
        Service.CrusadeStates.Clear();
        Service.IsCrusadeTransferredToNewFormat = false;
        Me.Crusade = new Crusade
            { CurrentStage = 5, ConfigId = EVENT, EventData = new CrusadeEventData { EventId = 77, StagesCompleted = 9 } };
        Service.Init();
        // If the second Init moved the record again, the run would stand at stage 6 and not at 5.
        Me.Crusade.CurrentStage = 6;
        Service.Init();

        CrusadeBase run = isEventRunning ? Service.GetInstance<EventCrusade>() : Run;
        Assert.That((run.CurrentStage, run.ConfigId, run.EventData.StagesCompleted), Is.EqualTo((5, 0, 9)));
    }

    /// <summary>
    /// The silver is 100 * 1.5 for the level * 2 for the rank = 300, and the ore 7 * 2 = 14. Two
    /// settings double something at rank 15, but silver is doubled once, otherwise it would be 600.
    /// </summary>
    [Test]
    public void AStagePaysByLevelAndRank()
    {
        Me.VIPLevel = 15;
        GeneralData.Current.Misc.CrusadeDoubleRewardVip = 10;
        Regular.LevelToSilverCoeff.SetList([new(1, 1.5f), new(2, 1.5f)]);
        IReadOnlyList<SecureItemPack> packs = Run.GetStageReward(0).Items;
        Assert.That(packs.Select(pack => (pack.Id, pack.Count)), Is.EqualTo(new[] { (TestItems.SILVER, 300), (TestItems.ORE, 14) }));
    }

    /// <summary>
    /// The text begins with a comma because it is added to fields that the sample event already
    /// has. It also allows the repeated draw of bans.
    /// </summary>
    private static void BeginEvent() =>
        SampleEvents.Run(",\"infinite\":\"1\",\"banRepickEnabled\":\"1\"", EventActivity.Crusade).Type = EventType.Crusade;

    /// <summary>
    /// One league without an upper limit of power takes in any player. All stages pay the same 100
    /// silver and 7 ore, from which AStagePaysByLevelAndRank counts.
    /// </summary>
    private static CrusadeConfig Config(int id, int stages) => new()
    {
        Id = id,
        Leagues =
        [
            new CrusadeLeagueConfig
            {
                Id = 1,
                MaxPower = float.MaxValue,
                Battles = [.. Enumerable.Range(0, stages).Select(_ => new CrusadeBattleConfig
                {
                    Reward = [new SecureItemPack(TestItems.SILVER, 100), new SecureItemPack(TestItems.ORE, 7)],
                })],
            },
        ],
    };

    /// <summary>As if the server had named an opponent with one ship.</summary>
    private static void Meet(CrusadeBase run)
    {
        run.PlayerUnits = [.. Ships.Heroes.Select(ship => UnitInfo.Create(ship.Id, ship.Level))];
        var deck = new HeroInstanceDeck();
        deck.Add(HeroInstance.Create(TestData.PLUMBLINE, 1)!);
        run.Enemy = new PlayerInfo { Deck = deck };
        // The wounds are kept apart from the deck, so both have to name the same ship.
        run.EnemyUnits = [UnitInfo.Create(TestData.PLUMBLINE)];
        Ships.CrusadeDeck.Add(TestData.WINDLASS);
    }
}
