/*
 * Drives whole battles through the harness of BattleTest and checks what passes from one round to
 * the next: damage, shields, charge, clocks, pending abilities and the final result. A test stages
 * fleets written as text, where a comma parts ships and a slash parts the teams that fight one
 * after another. It then changes ships with Hit or Kill and moves simulated time on with Pass,
 * StepUntil or Runner.Finish before it reads the outcome. Own and Foe are read anew after a round
 * change, since they can then name other ships.
 */
using static Tests.Fleets;
using static Tests.Records;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class BattleFlowTests : BattleTest
{
    [Test]
    public void SurvivorsKeepTheirDamageAndRegainSomeShieldAndCharge()
    {
        AddShip("Roleless", new { m_roleId = -1, m_rankToChargePerRound = Table((1, 0.5f)) });
        BattleSetup teams = Teams("Striker,Roleless", "Dummy/Dummy");
        teams.Aggressors[0].Units[0].Instance.Rank = 3;
        Stage(teams);
        // Damage of the full shield plus 100 empties the shield and takes exactly 100 health, so
        // the checks below show that health is not repaired between rounds while 0.15 of the
        // shield comes back.
        foreach (Unit unit in Fight.Agressor.Units)
            Hit(unit, unit.MaxShield + 100);

        Kill(Foe);
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });

        Assert.That(Own.MaxHealth - Own.Health, Is.EqualTo(100));
        Assert.That(Fight.Agressor.Units.Select(unit => unit.NormalizedShield), Is.All.EqualTo(0.15).Within(0.001));
        // The Striker of rank 3 starts the round with 0.4 of its charge; the ship with role -1
        // gets 0, although its own table has an entry of 0.5.
        Assert.That(Fight.Agressor.Units.Select(unit => unit.GetCharge(AbilityType.Active, 0)!.Progress01),
            Is.EqualTo(new[] { 0.4, 0 }).Within(0.001));
        Assert.That(teams.Aggressors[0].Units[0].NormalizedHealth, Is.EqualTo(1), "the battle fights with copies");
    }

    [Test]
    public void TheNextTeamMeetsTheSameWaveWithItsDamage()
    {
        Stage("Dummy/Striker", "Dummy");
        Hit(Foe, 700);
        Kill(Own);
        // A fallen attacking team ends the round just as a beaten wave does, so the number rises
        // to 2 while the defenders stay the same.
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });
        Assert.That((Own.Data.InternalName, Foe.Health), Is.EqualTo(("Striker", 800L)));

        Kill(Own);
        Assert.That(Runner.Finish().EndType, Is.EqualTo(BattleEndType.Defeat));
    }

    [Test]
    public void TimeRunsOutOnlyWithTheTimerOn()
    {
        Stage("Dummy", "Dummy");
        // One second past the limit would end the round if the timer were on by default in a
        // staged battle.
        Pass(BattleRunner.ROUND_DURATION + 1);
        Assert.That(Fight.Round.IsOver(), Is.False);

        Fight.Round.SetEnabled(RoundFeatures.Timer, true);
        Assert.That(Runner.Finish(), Has.Property(nameof(BattleResult.Timeout)).True);
    }

    [Test]
    public void TheClockGoesOnFromWhereALessonStoppedIt()
    {
        Stage("Dummy", "Dummy");
        Fight.Round.SetEnabled(RoundFeatures.Timer, true);
        Pass(10);
        float before = Fight.Round.Duration;
        Fight.Round.SetEnabled(RoundFeatures.AutoAttacks | RoundFeatures.Timer, false);
        // A whole round's length passes while the timer is off; had the clock kept running,
        // Duration would have moved on from its earlier value and the round would be over.
        Pass(BattleRunner.ROUND_DURATION);
        Fight.Round.SetEnabled(RoundFeatures.AutoAttacks | RoundFeatures.Timer, true);
        Assert.That((Fight.Round.Duration, Fight.Round.IsOver()), Is.EqualTo((before, false)));
    }

    [Test]
    public void AResultKnowsTheLastWavesTimeAndThatOfAll()
    {
        Stage("Dummy", "Dummy/Dummy");
        Pass(5);
        Kill(Foe);
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });
        Pass(2);
        Kill(Foe);

        BattleResult result = Runner.Finish();
        // The waves last about 5 and 2 seconds, so Duration is 2 and TotalDuration is 5 + 2 = 7.
        // Time spent between the waves may not push either beyond the tolerance of 0.2.
        Assert.That(new[] { result.Duration, result.TotalDuration }, Is.EqualTo(new[] { 2, 7 }).Within(0.2));
    }

    [Test]
    public void QuittingSkipsTheRemainingWaves()
    {
        Stage("Dummy", "Dummy/Dummy");
        Fight.QuitBattle();
        // An index still at 0 shows that the second wave was not brought on.
        Assert.That((Runner.Finish().EndType, Fight.DefenderIndex), Is.EqualTo((BattleEndType.Quit, 0)));
    }

    [Test]
    public void NobodyLeftIsADefeat()
    {
        Stage("Dummy", "Dummy");
        // Both ships are emptied before another step runs, so the battle finds the two sides gone
        // together.
        Own.SetHealth(0);
        Foe.SetHealth(0);
        Assert.That(Runner.Finish().EndType, Is.EqualTo(BattleEndType.Defeat));
    }

    [Test]
    public void ASideWithoutShipsGivesNoBattle()
    {
        Player attacker = Teams("Dummy", "Dummy").Aggressors[0];
        Assert.That(BattleInstance.Create(attacker, [new Player("Nobody", BattleSide.Defender)], BattleType.Custom, 60), Is.Null);
        Assert.That(TakeLogged(LogKind.Warning), Has.Some.Contains("Defender"));
    }

    /// <summary>
    /// The damage falls 1 second after the cast. When the foe dies at 0.5 the cast is still
    /// pending: with the tag it goes on and costs the next foe 50, without the tag it is dropped
    /// and the charge stays spent.
    /// </summary>
    [TestCase(AbilityTags.Type.EnableSurviveThruRounds, 0.5, 50, AbilityChargeState.NotAvailable)]
    [TestCase(AbilityTags.Type.EnableSurviveThruRounds, 0, 0, AbilityChargeState.Available, TestName = "one just asked for is refunded")]
    [TestCase(AbilityTags.Type.None, 0.5, 0, AbilityChargeState.NotAvailable)]
    public void OnlyAMarkedAbilityThatHasNotFiredGoesOnInTheNextWave(AbilityTags.Type tag, double age, int lost, AbilityChargeState charge)
    {
        AbilityData ability = Fill(AddAbility(0, 5, OnEnemy(Damage("50")).With(SequenceParam.Delay, "1")), new { m_tags = Tagged(tag) });
        AddShip("Patient", new { m_activeAbilities = new[] { ability.Id } });
        Stage("Patient", "Dummy/Dummy");
        Fight.Agressor.UseAbility(BattlePos.Front, false, 0);
        Pass(age);

        Kill(Foe);
        // Three seconds leave room for the next wave's entrance and the rest of the delay.
        Pass(3);

        Assert.That((Lost(Foe), Own.GetCharge(AbilityType.Active, 0)!.State), Is.EqualTo(((long)lost, charge)));
    }

    [Test]
    public void AViewHoldsTheBattleUntilItConfirms()
    {
        var host = new HoldingHost();
        // The host has to be in place before Stage, which creates the battle and with it the view.
        BattleHost.Current = host;
        Stage("Dummy", "Dummy/Dummy");
        Kill(Foe);
        Pass(5);
        Assert.That((Fight.State, Fight.Defender.InBattle), Is.EqualTo((BattleInstanceState.RoundPreload, false)));

        host.IsLoaded = true;
        Pass(0.5);
        Assert.That(Fight.State, Is.EqualTo(BattleInstanceState.RoundActive));
    }

    [Test]
    public void QuietStepsAllocateNothing()
    {
        Stage("Herald,Striker,Healer,Bomber", "Tank,Chainer,Stunner,Executor", RoundFeatures.AllEnabled);
        Pass(10);

        int quiet = 0;
        long allocated = 0;
        for (int i = 0; i < 600; i++)
        {
            int running = Fight.ActionCount;
            long before = GC.GetAllocatedBytesForCurrentThread();
            Runner.Step();
            // A step that begins or ends with actions running is left out; the rule covers only
            // steps in which no ability is under way.
            if (running > 0 || Fight.ActionCount > 0)
                continue;

            quiet++;
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // The count of quiet steps keeps the test from passing when there was nothing to measure.
        Assert.That((quiet > 10, allocated), Is.EqualTo((true, 0L)));
    }

    /// <summary>
    /// One object serves as host and view, so setting IsLoaded releases the preload; in the other
    /// states Update answers Done at once.
    /// </summary>
    private sealed class HoldingHost : BattleHost, IBattleInstanceView
    {
        public bool IsLoaded { get; set; }

        public override IBattleInstanceView CreateView(BattleInstance battle) => this;

        public TransitionStatus Update(BattleInstanceState state, float deltaTime) =>
            state == BattleInstanceState.RoundPreload && !IsLoaded ? TransitionStatus.InProgress : TransitionStatus.Done;

        public void OnLogicInitialized() { }

        public void OnPlayerEnterBattle(Player player) { }
    }
}
