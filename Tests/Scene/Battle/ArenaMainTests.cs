/*
 * Drives whole battles through the arena, from the intro over the waves to the end, a restart or a
 * shutdown. Enter and Stage set a battle up from ship names, in which commas part ships and
 * slashes part waves. The tests then advance frames until Fight or Driver reaches a state, and
 * look at time, positions, logs and allocations. Driver belongs to the arena and outlives a
 * restart, whereas Fight is a new battle afterwards.
 */
namespace Tests;

public sealed class ArenaMainTests : SceneTest
{
    [Test]
    public void TheRulesWaitForTheIntroAndEveryWaveFliesIn()
    {
        Enter("Windlass@60", "Snag/Shears/Slubber");
        Assert.That(SecondsUntil(() => Fight.State != BattleInstanceState.IdleBegin), Is.EqualTo(3.9).Within(0.05));

        // Three waves have two transitions between them, so the loop kills the first two waves and
        // the last one falls after it.
        foreach (string transition in (string[])["transition_default1", "transition_default2"])
        {
            SecondsUntil(() => Fight.Round.State == RoundState.Run);
            Kill(Foe());
            SecondsUntil(() => Fight.State == BattleInstanceState.RoundPreload);
            Frames();
            Assert.That(Rig.InChildren<Animator>()!.state.name, Is.EqualTo(transition));

            double seconds = SecondsUntil(() => Foe().View);
            // The visible width runs from 0 to 1, so 1.2 lies well beyond the right edge.
            Assert.That(Rig.Main.WorldToViewport(Foe().GetWorldPosition()).x, Is.GreaterThan(1.2), "a wave appears out of sight");
            Assert.That(Foe().View!.BoostsActive, Is.True);
            seconds += SecondsUntil(() => Fight.State == BattleInstanceState.RoundActive);
            // The sum covers the wait for the ship to appear and its flight into place.
            Assert.That(seconds, Is.GreaterThan(3));
            // The place is compared exactly: the flight must end on 4.6 and not merely near it,
            // with the boosts already off.
            Assert.That((Foe().GetWorldPosition().z, Foe().View!.BoostsActive), Is.EqualTo((4.6f, false)));
        }

        SecondsUntil(() => Fight.Round.State == RoundState.Run);
        Kill(Foe());
        SecondsUntil(() => Fight.State == BattleInstanceState.IdleEnd);
        Assert.That(Rig.Main.WorldToViewport(Own().GetWorldPosition()).x, Is.GreaterThan(1), "the victors have flown on");
    }

    [Test]
    public void ATeamOrWaveWithoutShipsIsLeftOut()
    {
        var teams = BattleSetup.Parse("Windlass", "Snag/Fray");
        // One empty team stands before the only real one and another between the two waves, so
        // leaving them out is tried at the start and in the middle of a list.
        teams.Aggressors.Insert(0, new Player("Nobody", BattleSide.Agressor));
        teams.Defenders.Insert(1, new Player("Nobody", BattleSide.Defender));
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        BattleCore.Start();
        Until(() => Driver.StartTransitionState == ArenaMain.StartState.Started);

        // One fleet against the waves Snag and Fray; the players without ships are not counted.
        Assert.That((Fight.AgressorCount, Fight.DefenderCount), Is.EqualTo((1, 2)));
    }

    [Test]
    public void AFaultInTheRulesIsReportedWithTheShipsAndTheAbility()
    {
        Stage("Windlass", "Snag");
        GameCore.Create();
        EventManager.Instance.Init();
        // The negative value makes the rules throw, and the same fault must also turn up among the
        // events below with caster and target.
        Assert.Throws<ArgumentException>(() =>
            Foe().RecoverShield(new RecoverShieldIn(Own(), Foe(), UnitActionCause.Buff) { Value = -1 }));
        BattleHost.Current.SendExceptionInUseActionSequence(new InvalidOperationException("planted"), Fight.Round, Own(), 1112);
        // Events are read back from local data, so they have to be saved before the load.
        EventManager.Instance.Save();

        List<string> sent = LocalData.Load<EventManager.PersistentData>(LocalData.TAnalyticsDataFile)!.Events.ConvertAll(
            report => report.Json);
        Assert.That(sent, Has.One.Contains("\"caster\":\"Agressor.Front - windlass").And.Contains("\"target\":\"Defender.Front - snag"));
        // This report names the ship and the ability that were handed over, not the cell as the
        // one above does.
        Assert.That(sent, Has.One.Contains("planted").And.Contains("\"caster\":\"Windlass\",\"abilityId\":1112"));
    }

    [Test]
    public void AnchorsStandWhereTheBareRulesAssumeThem()
    {
        Stage("Windlass", "Snag");
        foreach (Cell cell in Fight.Battlefield.GetAllCells())
        {
            // The drawn battlefield and the headless one keep their anchors separately, so moving
            // one without the other fails here and names the cell.
            Vector3 place = Fight.Battlefield.View.GetPosition(cell.Side, cell.Position);
            Assert.That(Vector3.Distance(place, HeadlessBattlefieldView.GetAnchor(cell.Side, cell.Position)), Is.LessThan(1e-4), $"{cell}");
        }
    }

    [Test]
    public void RestartsLeaveNothingBehindAlsoInTheMiddleOfACast()
    {
        Stage("Windlass,Plumbline", "Snag,Fray");
        List<string> scenes = [];
        for (int restart = 0; restart < 10; restart++)
        {
            // The first and the sixth restart interrupt a cast, and the scale below 1 proves that
            // the cast is slowing time at that moment.
            if (restart is 0 or 5)
            {
                Cast(Own());
                Frames(10);
                Assert.That(Time.scale, Is.LessThan(1));
            }

            BattleInstance old = Fight;
            SceneCommands.Restart();
            // The old battle has already reached Started, so the wait must also see that the
            // instance has changed or it would end at once.
            Until(() => Driver.Instance != old && Driver.StartTransitionState == ArenaMain.StartState.Started);
            Seconds(0.3f);
            scenes.Add(SceneCommands.Scene());
        }

        // Ten equal reports leave a single distinct one. The comma after the 1 keeps a scale such
        // as 1.5 from matching.
        Assert.That(scenes.Distinct(), Has.One.Items.And.All.Contains("time scale 1,"));
    }

    [Test]
    public void FastBattleSkipsTheIntroDoublesTheSpeedAndIsKept()
    {
        Stage("Windlass", "Snag");
        Driver.FastBattleEnabled = true;
        // Two seconds of battle pass in one second of play.
        Assert.That(SecondsUntil(() => Fight.Round.Duration >= 2), Is.EqualTo(1).Within(0.05));

        BattleCore.Shutdown();
        Frames();
        Assert.That(Time.scale, Is.EqualTo(1));
        Enter("Windlass", "Snag");
        // Nothing switches the fast battle on again, so the scale of 2 comes from the kept
        // setting, and IsInit is true without waiting for an intro.
        Assert.That((Driver.IsInit, Time.scale), Is.EqualTo((true, 2f)));
    }

    [Test]
    public void FramesInWhichNothingAppearsAllocateNothing()
    {
        Stage("Windlass,Plumbline,Sleetfox,Hoarstoat", "Snag,Shears,Slubber,Fray");
        // What the start of the battle allocates falls into this second and is not counted.
        Seconds(1);
        Assert.That(Allocation.Of(() => Seconds(0.7f)), Is.Zero);
    }

    [Test]
    public void AMissingModelIsNamedOnceAndAnotherStandsIn()
    {
        Assert.That(BattleObjects.Instance.InstantiateUnit("no_such_ship")!.name, Does.StartWith(BattleObjects.FALLBACK_SHIP));
        BattleObjects.Instance.InstantiateUnit("no_such_ship");
        // Two requests for the same name may log only one error.
        Assert.That(TakeLogged(LogKind.Error), Has.One.Items.And.All.Contains("no_such_ship"));
    }

    [Test]
    public void ABattleWithoutEnemiesUncoversTheScreenInsteadOfHanging()
    {
        BattleCore.Enter(BattleSetup.Parse("Windlass").Aggressors, [], BattleType.Custom);
        BattleCore.Start();
        Until(() => Driver.StartTransitionState == ArenaMain.StartState.Started);
        // The start counts as finished although no battle was made, which is what lets the screen
        // uncover.
        Assert.That((Driver.Instance, Driver.IsInit), Is.EqualTo(((BattleInstance?)null, false)));
        Assert.That(TakeLogged(LogKind.Error), Has.Some.Contains("cannot start"));
    }
}
