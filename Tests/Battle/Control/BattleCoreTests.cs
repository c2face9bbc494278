/*
 * Checks the life of a battle in BattleCore: what may enter, which state accepts which call, and
 * what an end brings in reward, events, stars, streak and window. A test usually puts a
 * RecordingMode in BattleCore.Modes, enters a fleet with its waves, and ends the battle through a
 * driver or End. The recording mode wraps the real one and notes what it is handed, so the flow
 * can be checked apart from what a mode would pay or save. BattleCore and its Modes are static, so
 * a replacement has to be in place before Enter.
 */
using static Game.Battle.BattleEndType;
using static Tests.Records;

namespace Tests;

public sealed class BattleCoreTests : ModeTest
{
    private const string DEFEAT = "DefeatDebriefingWindow";

    /// <summary>
    /// A row holds the type, who pays, and the windows for victory and defeat in the form that
    /// Describe gives. Quitting has no column, since no window is expected for it.
    /// </summary>
    private static readonly object[][] s_ends =
    [
        [BattleType.Custom, Pays.Nothing, "VictoryDebriefingWindow", DEFEAT],
        [BattleType.Campaign_Mission, Pays.Mode, "CampaignVictoryDebriefingWindow", DEFEAT],
        [BattleType.Mine, Pays.Error, "MineDebriefingWindow", DEFEAT],
        [BattleType.Space, Pays.Mode, "VictoryDebriefingWindow_Default", DEFEAT],
        [BattleType.Inferno, Pays.Mode, "InfernoVictoryDebriefingWindow", DEFEAT],
        [BattleType.Dreadnought, Pays.Mode, "VictoryDebriefingWindow_Default", DEFEAT],
        [BattleType.Crusade, Pays.Mode, "CrusadeDebriefingWindow", DEFEAT],
        [BattleType.Challenge, Pays.Mode, "VictoryDebriefingWindow_Default", DEFEAT],
        [BattleType.Arena, Pays.Mode, "ArenaDebriefingWindow", DEFEAT],
        [BattleType.Titan, Pays.Nothing, "DebriefingWindow_Titan 7 s Battle_Victory", "DebriefingWindow_Titan"],
        [BattleType.GrandArena, Pays.Empty, "GrandArenaDebriefingWindow", "GrandArenaDebriefingWindow"],
        [BattleType.ClanBoss, Pays.Empty, "DebriefingWindow_ClanBoss", "DebriefingWindow_ClanBoss"],
        [BattleType.ClanWar, Pays.Empty, "ClanWarDebriefingWindow", DEFEAT],
        [BattleType.Destroyer, Pays.Always, "DestroyerDebriefingWindow", "DestroyerDebriefingWindow 2 s Battle_Defeat"],
        [BattleType.ImmortalBoss, Pays.Error, "DebriefingWindow_ImmortalBoss", "DebriefingWindow_ImmortalBoss"],
        [BattleType.ProfileDefense, Pays.Nothing, "DebriefingWindow_ProfileBattle", "DebriefingWindow_ProfileBattle"],
    ];

    /// <summary>
    /// Nothing means no reward and no error, Error no reward and one logged error on victory. Empty
    /// is a reward on victory that the test did not supply, Mode the very object the mode returned
    /// on victory, and Always that object on defeat and quitting as well.
    /// </summary>
    public enum Pays { Nothing, Error, Empty, Mode, Always }

    /// <summary>
    /// Built anew from the campaign deck on each access, so two uses give two players, and reading
    /// it can fill an empty deck.
    /// </summary>
    private static Player Fleet => BattleCore.CreateAgressor(HeroDeckType.Campaign);
    private static Player Nobody => new("nobody", BattleSide.Defender);

    [Test, Category("Guard")]
    public void EveryTypeOfBattleHasItsMode() =>
        Assert.That(Enum.GetValues<BattleType>().Where(type => type > BattleType.Custom).Except(BattleCore.Modes.Keys), Is.Empty,
            "These battles are refused. Let a mode's Init put its rules into BattleCore.Modes, and GameCore.InitStates call it");

    [TestCaseSource(nameof(s_ends))]
    public void EveryEndHasItsRewardHandOverAndWindow(BattleType type, Pays pays, string victoryWindow, string defeatWindow)
    {
        // Fetched before the loop, because the loop replaces the entry in Modes; a later pass
        // would otherwise wrap the wrapper of the pass before.
        IBattleMode real = BattleCore.GetMode(type);
        foreach ((BattleEndType end, string? window) in new[] { (Victory, victoryWindow), (Defeat, defeatWindow), (Quit, (string?)null) })
        {
            var mode = new RecordingMode(real) { Reward = pays is Pays.Mode or Pays.Always ? new BattleReward() : null };
            // These two keep their entry, or lack of one. The mode still goes to Enter as the
            // callback, which is how an ImmortalBoss battle gets recorded, while Custom is
            // expected to call nothing.
            if (type is not (BattleType.Custom or BattleType.ImmortalBoss))
                BattleCore.Modes[type] = mode;
            Assert.That(BattleCore.Enter([Fleet], Waves(), type, battleActions: mode), Is.True);

            BattleResult result = End(end);

            // The "or" belongs to the pattern, so this reads as Always, or a victory with Mode or
            // Empty. A defeat in Arena is unpaid, a defeat in Destroyer is paid.
            bool isPaid = pays == Pays.Always || (end == Victory && pays is Pays.Mode or Pays.Empty);
            Assert.That(result.EndType, Is.EqualTo(end));
            Assert.That(result.Reward, !isPaid ? Is.Null : pays == Pays.Empty ? Is.Not.Null : Is.SameAs(mode.Reward));
            // The exact list also proves the order, instance before result, and that neither
            // arrives twice although the mode may be registered both in Modes and as the callback.
            Assert.That(mode.Calls, type == BattleType.Custom ? Is.Empty : Is.EqualTo(new object[] { result.BattleInstance!, result }));
            Assert.That(Describe(ResultWindow.For(result)), Is.EqualTo(window));
            Assert.That(
                TakeErrors(), pays == Pays.Error && end == Victory ? Is.EqualTo(new[] { $"Case for {type} not implemented" }) : Is.Empty);
            // Clears the finished battle so that the next end starts from a fresh one.
            BattleCore.Shutdown();
        }
    }

    [Test]
    public void ABossThatDiesLikeATitanIsWaitedForButNotBeyondTheBattle([Values(BattleType.Space, BattleType.ClanBoss)] BattleType type)
    {
        // The tag is added to the shared data of the boss, and has to be there before the battle
        // builds its units from it.
        MobData.Get(TestData.BOSS)!.TagsEnum.Values.Add(UnitTags.Type.TitanDeathAnim);
        BattleCore.Modes[type] = new RecordingMode(BattleCore.Modes[type]);
        BattleCore.Enter(Fleet, Waves(TestData.BOSS), type);

        Assert.That(Describe(ResultWindow.For(End(Victory))), Does.EndWith(" 7 s Battle_Victory"));
        Frames();
        Assert.That(KzTween.IsPlaying(6600), Is.True);
        // The window is still waiting at this point. Leaving the battle has to stop that wait, or
        // the window would open over whatever comes next.
        BattleCore.Shutdown();
        Frames();
        Assert.That(KzTween.IsPlaying(6600), Is.False);
    }

    [Test]
    public void WhatCannotBeFoughtIsRefusedBeforeEventAndCounter()
    {
        Assert.That(BattleCore.Enter(Fleet, Waves(), BattleType.Unknown), Is.False);
        Assert.That(BattleCore.Enter(Fleet, null, BattleType.Custom), Is.False);
        // Without its entry a known type is refused as well, so the missing key has to be handled
        // and not just the Unknown value.
        BattleCore.Modes.Remove(BattleType.Arena);
        Assert.That(BattleCore.Enter(Fleet, Waves(), BattleType.Arena), Is.False);
        Assert.That(BattleCore.Enter(Fleet, Waves(), BattleType.ImmortalBoss, battleActions: new ImmortalEventBossState()), Is.False);
        Assert.That(BattleCore.Enter(Nobody, Waves(), BattleType.Custom), Is.False);
        Assert.That(BattleCore.Enter(Fleet, [Nobody], BattleType.Custom), Is.False);

        // Six refusals leave five errors, so do not count on one error for each. A refusal must
        // come before any side effect: no state change, no event and no count of battles begun.
        Assert.That(TakeErrors(), Has.Count.EqualTo(5).And.Contains("Invalid battle type: Unknown"));
        Assert.That((BattleCore.State, Events.Count, Me.InitiatedBattlesMap.Count), Is.EqualTo((BattleCore.StateType.Idle, 0, 0)));
    }

    [Test]
    public void WavesMayFollowTheEntryAndEmptyTeamsAreLeftOut()
    {
        List<Player> waves = [];
        BattleCore.Enter(Fleet, Waves(), BattleType.Custom);
        // A second entry is accepted while the first still waits for its start, and an empty list
        // passes where null does not. The list is filled only afterwards, so BattleCore has to
        // keep this very list and read it at the start.
        Assert.That(BattleCore.Enter([Nobody, Fleet], waves, BattleType.Custom), Is.True);
        waves.AddRange([Nobody, .. Waves()]);

        BattleInstance battle = End(Victory).BattleInstance!;

        // Nobody is dropped from both sides, which leaves one team each. The counter is 2 because
        // both entries were accepted.
        Assert.That((battle.AgressorCount, battle.DefenderCount, Me.InitiatedBattlesMap[BattleType.Custom]), Is.EqualTo((1, 1, 2)));
    }

    [Test]
    public void CallsOutOfOrderWarnAndABattleIsHandedOverOnce()
    {
        var mode = new RecordingMode(BattleCore.Modes[BattleType.GrandArena]);
        BattleCore.Modes[BattleType.GrandArena] = mode;
        BattleCore.Enter(Fleet, Waves(), BattleType.GrandArena);
        HeadlessBattleDriver driver = HeadlessBattleDriver.Start()!;
        Assert.That(HeadlessBattleDriver.Start(), Is.Null);
        // Refused while the battle runs, but without a warning: the list below has none for it.
        Assert.That(BattleCore.EnterNextBattle(Fleet, Waves()[0]), Is.False);
        driver.Restart();
        driver.Finish();
        // The battle has already finished, so this extra call may only warn. Handing over again
        // would put a second result into the calls and could pay twice.
        BattleCore.OnFinish();

        Assert.That(mode.Calls.OfType<BattleResult>().Count(), Is.EqualTo(1));
        Assert.That(TakeLogged(LogKind.Warning), Is.EqualTo(new[]
        {
            "Start Battle failed. State: actual = Run, expected = WaitForStart",
            "Restart Battle failed. State: actual = Run, expected = WaitForEnd",
            "OnFinish battle state: actual = WaitForEnd, expected = Run",
        }));

        // Only now, with the state at WaitForEnd, may the next wave enter, and Restart then runs
        // it.
        Assert.That(BattleCore.EnterNextBattle(Fleet, Waves(TestData.BOSS)[0]), Is.True);
        driver.Restart();
        Assert.That(BattleCore.BattleInstance!.GetBossUnit(), Is.Not.Null);
    }

    [Test]
    public void AModeThatThrowsCostsNeitherTheSaveNorTheWindow()
    {
        // Destroyer pays on defeat too, so GetReward is reached as well as ProcessResult. Both
        // throw, which explains the two errors below.
        BattleCore.Modes[BattleType.Destroyer] = new RecordingMode(BattleCore.Modes[BattleType.Destroyer]) { Fails = true };
        BattleCore.Enter(Fleet, Waves(), BattleType.Destroyer);

        Assert.That(End(Defeat).Reward, Is.Null);

        Assert.That(TakeErrors(), Has.Count.EqualTo(2));
        Assert.That(KzTween.IsPlaying(6600), Is.True);
        // Starting the player again loads what was saved. The -1 is the streak after one defeat,
        // so the save was made in spite of the exceptions.
        DataSync.Shutdown();
        PlayerStart.Begin();
        Assert.That(Me.VictoryCount, Is.EqualTo(-1));
    }

    /// <summary>
    /// Wins count upwards and defeats downwards. A change of direction starts again at 1 or -1, so
    /// 3 becomes -1 and not 2, and quitting leaves the number alone.
    /// </summary>
    [TestCase(3, Defeat, ExpectedResult = -1)]
    [TestCase(-1, Defeat, ExpectedResult = -2)]
    [TestCase(-2, Victory, ExpectedResult = 1)]
    [TestCase(1, Victory, ExpectedResult = 2)]
    [TestCase(-2, Quit, ExpectedResult = -2)]
    public int TheStreakIsSigned(int streak, BattleEndType end)
    {
        Me.VictoryCount = streak;
        BattleCore.ProcessResult(new BattleResult(BattleType.Custom, end));
        return Me.VictoryCount;
    }

    [TestCase(BattleType.Arena, ExpectedResult = "BeginBattleEvent ToDamageInBattleEvent KillUnitsEvent CompleteBattleEvent")]
    [TestCase(BattleType.ProfileDefense, ExpectedResult = "BeginBattleEvent CompleteBattleEvent")]
    public string EventsComeInOrder(BattleType type)
    {
        BattleCore.Modes[type] = new RecordingMode(BattleCore.Modes[type]);
        BattleCore.Enter(Fleet, Waves(), type);
        End(Quit);
        return string.Join(' ', Events.Select(e => e.GetType().Name));
    }

    [TestCase(0, false, ExpectedResult = 3)]
    [TestCase(1, false, ExpectedResult = 2)]
    [TestCase(3, false, ExpectedResult = 1)]
    [TestCase(0, true, ExpectedResult = 3)]
    [TestCase(1, true, ExpectedResult = 2)]
    [TestCase(2, true, ExpectedResult = 2)]
    [TestCase(3, true, ExpectedResult = 1)]
    public int StarsFallWithTheLossesOfFourShips(int losses, bool hasRules)
    {
        var fleet = new Player("four", BattleSide.Agressor);
        foreach (BattlePos place in Player.Positions)
            fleet.AddUnit(Windlass.Clone(), place);
        BattleCore.Enter(fleet, Waves(), BattleType.Custom, starsCondition: hasRules ? First.GetStarsConditionData(NORMAL) : null);

        return HeadlessBattleDriver.Start()!.Finish(battle =>
        {
            // Where is lazy, so both checks run right before each blow: a ship already dead is
            // skipped, and nothing is hit once the round has stopped running.
            foreach (Unit ship in battle.Agressor.Units.Take(losses).Where(ship => !ship.IsDead && battle.Round.State == RoundState.Run))
                ship.DecreaseHealth(new DecreaseHealthIn(null, ship, default, AbilityType.Auto, 0) { Value = 1e6f });
            BattleEndCommands.SinkWave(battle, BattleSide.Defender);
        }).Stars;
    }

    [Test]
    public void ANewDeckIsFilledAndAStartedOneIsKept()
    {
        Ships.CampaignDeck = new HeroDeck();
        // Creating the fleet has the side effect of filling the new deck, which the next line
        // relies on.
        Assert.That(Fleet.Units, Has.Count.EqualTo(2));
        Assert.That(Ships.CampaignDeck.Count, Is.EqualTo(2));

        // The other ship stays at index 1 and the gap at 0 is not filled again, so a deck that the
        // player has changed is left as it is.
        Ships.CampaignDeck.RemoveByIndex(0);
        Assert.That(Fleet.Units.Single(), Is.Not.Null.And.Property(nameof(Unit.Instance)).SameAs(Ships.TryGet(Ships.CampaignDeck[1])));
    }

    [TestCase(0, ExpectedResult = null)]
    [TestCase(2, ExpectedResult = 20)]
    [TestCase(9, ExpectedResult = 40)]
    public int? TheTitanBuffIsThatOfTheBoughtLevel(int level)
    {
        Me.TitanState.BuffLevel = level;
        return BattleCore.CreateAgressor(HeroDeckType.Titan).Buff?.Percent;
    }

    [Test]
    public void OtherBuffsComeFromTheirModes()
    {
        Me.ArenaState.ArenaBuff = new PlayerBuff();
        var config = new Mine { Id = 7, ArmyBuff = { LtfValue = Table((1, 1.25f), (2, 0.9f)) } };
        // The state carries only the id, so the config has to be registered before the fleet for
        // the mine is created.
        GeneralData.Current.Mines.Configs.Add(config);
        var mine = new MineState(episodeId: 1, config.Id, eventId: 1) { ArmyBuff = 2 };

        Assert.That(BattleCore.CreateAgressor(HeroDeckType.Arena).Buff, Is.SameAs(Me.ArenaState.ArenaBuff));
        Assert.That(Fleet.Buff, Is.Null);
        // The table holds factors and the buff holds percent: level 2 gives 0.9, which is 10
        // percent less.
        Assert.That(BattleCore.CreateMineAgressor(mine).Buff!.Percent, Is.EqualTo(-10));
        Assert.That(() => BattleCore.CreateAgressor(HeroDeckType.ImmortalEventBoss), Throws.ArgumentException);
    }

    private static List<Player> Waves(int shipId = TestData.SNAG) => UnitHelper.CreatePlayers([TestData.Wave(shipId)]);

    /// <summary>
    /// The seconds and music appear only for a window that waits, so a bare name in the table also
    /// states that it opens at once. No window gives null.
    /// </summary>
    private static string? Describe(ResultWindow? window) =>
        window is { Wait: > 0 } ? $"{window.WindowType.Name} {window.Wait} s {window.Music}" : window?.WindowType.Name;

    /// <summary>
    /// Naming IBattleMode again maps the interface anew to the public members here, so calls
    /// through it reach them and not only the inherited ones. Both ProcessResult and
    /// ProcessBattleResult end in the same list, so a double hand-over shows as two entries.
    /// </summary>
    private sealed class RecordingMode(IBattleMode real) : UnpaidMode(real), IBattleMode, BattleCore.IBattleActionsCallback
    {
        private readonly IBattleMode m_real = real;

        /// <summary>In place of what the mode would pay.</summary>
        public BattleReward? Reward { get; init; }

        public List<object> Calls { get; } = [];
        public bool Fails { get; init; }

        public void OnInstanceCreated(BattleInstance battle) => Calls.Add(battle);

        /// <summary>
        /// Without a prepared reward the wrapped mode decides, which is how the errors and rewards
        /// of the real modes come through.
        /// </summary>
        public override BattleReward? GetReward(BattleResult result) =>
            Fails ? throw new InvalidOperationException() : Reward ?? m_real.GetReward(result);

        /// <summary>
        /// The throw happens before Add runs, so a failing mode records no result.
        /// </summary>
        public override void ProcessResult(BattleResult result) => Calls.Add(Fails ? throw new InvalidOperationException() : result);

        public void ProcessBattleResult(BattleResult result) => ProcessResult(result);
    }
}
