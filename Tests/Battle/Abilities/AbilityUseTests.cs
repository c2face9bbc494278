/*
 * Tests how a cast runs: its timing, repeats, chances, targets and modifiers, and what stuns,
 * silence and errors do to it. A test stages a few ships, usually builds an ability from small
 * actions, casts it and lets time pass, then compares the health lost, the charges or the log with
 * exact figures. Two tests put a SlowHost in place, whose ships hand their callbacks to the test
 * instead of getting ready by themselves. It must be the current host before Stage, which creates
 * the ships.
 */
using static Tests.Fleets;
using static Tests.Records;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class AbilityUseTests : BattleTest
{
    [Test]
    public void WaitSeparatesTwoHitsByHalfASecond()
    {
        Stage("Dummy", "Dummy");
        Begin(Own, OnEnemy(Damage("10"), Action(ActionType.Wait, "0.5"), Damage("20")));

        StepUntil(() => Lost(Foe) == 10);
        // Time moves in whole steps, so the second hit may come one step off; the extra hundredth
        // allows for rounding.
        Assert.That(StepUntil(() => Lost(Foe) == 30), Is.EqualTo(0.5).Within(BattleRunner.STEP * 1.01));
    }

    [Test]
    public void RepeatsShareOneHitCounter()
    {
        Stage("Dummy", "Dummy");
        var thirdHit = new
        {
            m_type1 = ActionConditionType1.IfAbility, m_type2 = ActionConditionType2.AbilityHitNumber,
            m_parameters = new[] { (int)ActionConditionCmp.Equal }, m_expression = "3",
        };
        AbilityAction finisher = Fill(Damage("100"), new { m_conditions = new { m_conditions = new[] { thirdHit } } });

        Cast(Own, Shot(Damage("1"), finisher).With(SequenceParam.Repeat, "4").With(SequenceParam.RepeatDelay, "0.2"));

        // Four runs deal 1 each, and the finisher adds 100 in the third alone. If each run counted
        // anew, all would see the same number, and the sum would be 4 or 404.
        Assert.That(Lost(Foe), Is.EqualTo(104));
    }

    [Test]
    public void ADeadShipTakesNoAction()
    {
        Stage("Dummy", "Dummy");
        Kill(Foe);
        var ability = new ActiveAbility(AddAbility(1, 1, OnEnemy(Damage("1"))).Id, null, 0, null);
        var effect = AbilityEffect.Evaluate(Own, HitTargets.Rent(), ability);

        // The refusal shows as false, as no effect entered for the ship, and as one line in the
        // log.
        Assert.That((effect.AddActionForUnit(Foe, Damage("1")), effect.EffectsForUnits.Count), Is.EqualTo((false, 0)));
        Assert.That(TakeLogged(LogKind.Error), Is.EqualTo(new[] { "Unit is dead" }));
    }

    [Test]
    public void AChanceOfZeroNeverHappens()
    {
        Stage("Dummy", "Dummy");
        // Zero is given in both ways: as the damage action's own chance, and as the Random
        // parameter of the stun. The stun is long enough to be seen at the end.
        AbilityActionSequence never = OnEnemy(
            Fill(Damage("1"), new { m_chance = "0" }), Condition(ConditionType.Stun, 60).With(SequenceParam.Random, "0"));

        // So many repeats make even a small chance likely to show.
        Cast(Own, never.With(SequenceParam.Repeat, "1000"));

        Assert.That((Lost(Foe), Foe.IsActive), Is.EqualTo((0L, true)));
    }

    [Test]
    public void AProvokerDrawsSingleShotsButNotAreaAttacks()
    {
        Stage("Dummy", "Dummy,Dummy,,Tank");
        Fight.Defender.UseAbility(BattlePos.Back, false, 0);
        // The provocation needs time to take hold before the shots choose their targets.
        Pass(0.5);

        Cast(Own, Shot(Damage("100")), Sequence(ActionSide.Enemy, ActionTarget.All, Damage("10")));

        // The empty place has no unit, so three figures remain. All lose 10 to the area attack,
        // and the Tank takes the single shot of 100 as well.
        Assert.That(Fight.Defender.Units.Select(Lost), Is.EqualTo(new[] { 10, 10, 110 }));
    }

    [Test]
    public void ModifiersOfTheModeAndReductionsOnTheWayScaleTheDamage()
    {
        Stage("Dummy", "Dummy", adjust: battle => battle.Modifiers[0] = new BattleModifiers { ActiveAttack = 1, RocketDamage = 0.5f });
        UseActionSequence run = Begin(Own, Shot(Fill(Damage("100"), new { m_flags = ActionFlag.RocketDamage }), Damage("50"))).AnySequence!;
        double removed = 0;
        var halving = new DamageReduction(this, 0.5f, (amount, _) => removed += amount);

        // Added while the shot is still on its way. The second try is refused, or the damage would
        // be halved twice.
        Assert.That((run.Modifiers.TryAdd(halving), run.Modifiers.TryAdd(halving)), Is.EqualTo((true, false)));
        Pass(1);

        // The rocket deals 100 × 2 × 1.5 = 300 and the plain hit 50 × 2 = 100. Half of these 400
        // is removed, and half arrives.
        Assert.That((Lost(Foe), removed), Is.EqualTo((200L, 200.0)));
    }

    [Test]
    public void AStunnedShipDropsTheAbilityItWasPreparing()
    {
        var host = new SlowHost();
        BattleHost.Current = host;
        Stage("Dummy,Dummy", "Dummy");
        Fight.Agressor.UseAbility(BattlePos.Front, Player.AbilityUseMode.Click);
        Fight.Agressor.UseAbility(BattlePos.Left, Player.AbilityUseMode.Swipe);

        Give(Own, ConditionType.Stun);
        // The callback comes after the stun, and must not revive the dropped cast.
        host.Ready[0]();
        Pass(1);

        // The charge isn't spent, so the ability can be asked for again.
        Assert.That(Own.GetCharge(AbilityType.Active, 0)!.State, Is.EqualTo(AbilityChargeState.Available));
        Assert.That(Fight.Agressor.Units.Select(unit => unit.Stats.TotalDamage), Is.EqualTo(new[] { 0, 340 }));
    }

    [Test]
    public void AnAbilityAskedForAgainAfterAStunIsCastOnce()
    {
        var host = new SlowHost();
        BattleHost.Current = host;
        Stage("Dummy", "Dummy");
        Fight.Agressor.UseAbility(BattlePos.Front, Player.AbilityUseMode.Click);
        Give(Own, ConditionType.Stun, 0.5);
        Pass(1);

        Fight.Agressor.UseAbility(BattlePos.Front, Player.AbilityUseMode.Click);
        // The first request left its callback at index 0, which is never called; this one belongs
        // to the second request.
        host.Ready[1]();
        Pass(1);

        // One cast takes 340; two would take 680.
        Assert.That(Lost(Foe), Is.EqualTo(340));
    }

    [TestCase(ConditionType.Silence, AbilityType.Active, AbilityType.Auto)]
    [TestCase(ConditionType.Stun, AbilityType.Auto, AbilityType.Active)]
    public void AConditionStopsOneKindOfCharge(ConditionType condition, AbilityType stopped, AbilityType running)
    {
        Stage("Dummy", "Dummy");
        Give(Own, condition);
        // Charging is let loose only after the condition is given, so the stopped charge must
        // stand at exactly zero.
        Fight.Round.SetEnabled(RoundFeatures.AgressorAuto | RoundFeatures.AgressorActive, true);
        Pass(1);

        Assert.That(Own.GetCharge(stopped, 0)!.Progress01, Is.Zero);
        Assert.That(Own.GetCharge(running, 0)!.Progress01, Is.Positive);
    }

    [Test]
    public void ABrokenFormulaAndAThrowingAbilityCostTwoLogLines()
    {
        // An operator without its left operand makes the formula invalid.
        AbilityData broken = AddAbility(0, 1, Shot(Damage("[atk]*/2")));
        AbilityData throwing = AddAbility(1, 2, OnEnemy(Action(ActionType.DeadlyDamage)));
        AddShip("Faulty", new { m_autoAbilities = new[] { broken.Id }, m_activeAbilities = new[] { throwing.Id } });
        BattleSetup teams = Teams("Striker,Faulty,Striker", "Dummy");
        using BattleRunner runner = BattleRunner.Start(teams.Aggressors, teams.Defenders)!;

        Assert.That(runner.Finish().EndType, Is.EqualTo(BattleEndType.Victory));
        // The failures repeat during the battle, yet each faulty ability may leave only one line
        // below, and the fight must still be won.
        Assert.That(runner.Battle.FailureCount, Is.GreaterThan(1));
        Assert.That(TakeLogged(LogKind.Warning).Where(line => line.Contains("not valid")),
            Has.One.Items.And.One.Contains($"ability {broken.Id} of Faulty"));
        Assert.That(TakeLogged(LogKind.Error).Where(line => line.StartsWith("Ability")),
            Has.One.Items.And.One.Contains($"Ability {throwing.Id} of Faulty"));
    }

    /// <summary>Its ships are ready to cast only when the test says so.</summary>
    private sealed class SlowHost : BattleHost
    {
        /// <summary>
        /// In the order of the requests, from all ships of this host.
        /// </summary>
        public List<Action> Ready { get; } = [];

        public override Unit CreateUnit(IUnitInstance instance) => new SlowShip(instance, Ready);

        private sealed class SlowShip(IUnitInstance instance, List<Action> ready) : HeadlessUnit(instance)
        {
            /// <summary>
            /// Keeps the callback without calling it, so the cast hangs until the test does.
            /// </summary>
            public override void PrepareAbility(Action? onPrepare, int abilityIndex) => ready.Add(onPrepare!);
        }
    }
}
