/*
 * Covers what one hit does to a ship: how shield, health, resist, crits and last stands share it
 * out, which events and statistics follow, and how it charges abilities. Most of the last-stand
 * tests get their ship from StageTarget, which builds the defender, starts the fight and lets the
 * ship cast its own protection. The others stage plain ships, sometimes with a design, cell
 * modifiers or a BattleHost set up beforehand, since the fight takes those in when it is staged.
 */
using static Tests.Fleets;
using static Tests.Records;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class HitTests : BattleTest
{
    /// <summary>
    /// StageTarget turns each kind into a resist on the design or a protection cast after staging;
    /// Plain gets neither.
    /// </summary>
    public enum Target { Plain, Absorbing, Untouchable, Resist100, Resist25, Weak30, AuraStand, PhoenixStand, TemplarStand }

    // The target has 1000 health and 500 shield.
    [TestCase(Target.Plain, 300, false, 1000, 200, TestName = "the shield goes first")]
    [TestCase(Target.Plain, 800, false, 700, 0, TestName = "health takes what the shield cannot")]
    [TestCase(Target.Plain, 0.9, false, 1000, 500, TestName = "a hit below 1 is not applied")]
    [TestCase(Target.Absorbing, 300, false, 1000, 470, TestName = "fully absorbed, still a tenth")]
    [TestCase(Target.Untouchable, 5000, false, 1000, 500, TestName = "untouchable, nothing")]
    [TestCase(Target.Resist100, 300, false, 1000, 470, TestName = "resist 100 leaves the tenth")]
    [TestCase(Target.Weak30, 100, false, 1000, 370, TestName = "a negative resist raises the damage")]
    [TestCase(Target.Resist25, 400, true, 1000, 50, TestName = "a crit against resist: 400 x 1.5 x 0.75")]
    [TestCase(Target.AuraStand, 5000, false, 1, 0, TestName = "last stand by aura")]
    [TestCase(Target.PhoenixStand, 5000, false, 1, 0, TestName = "last stand by phoenix perk")]
    [TestCase(Target.TemplarStand, 5000, false, 1, 0, TestName = "last stand by templar perk")]
    [TestCase(Target.AuraStand, 1499.6, false, 1, 0, TestName = "a last stand also answers a hit that kills by rounding")]
    [TestCase(Target.Plain, 1499.6, false, 0, 0, TestName = "health 0.4 is dead")]
    [TestCase(Target.Plain, 1499.5, false, 1, 0, TestName = "health 0.5 lives")]
    public void AHitLeaves(Target kind, double damage, bool crit, int health, int shield)
    {
        // The fight has crits switched on, so a chance of 100 or 0 takes the luck out of the
        // result.
        AddShip("Sniper", new { m_customCritChance = crit ? 100 : 0 });
        Unit target = StageTarget(kind);

        // The hit goes straight to the calculator because damage with a fraction matters here.
        // 1499.6 leaves 0.4 health, which rounds to 0 and counts as dead, while 1499.5 leaves 0.5,
        // which reads as 1 and lives.
        BattleCalculator.ProcessDamage(
            Own.ActiveAbility, new DamageIn(Own, target, UnitActionCause.ActiveAbility, AbilityType.Active, 0) { Damage = damage });

        Assert.That((target.Health, target.Shield, target.IsDead), Is.EqualTo(((long)health, (long)shield, health == 0)));
    }

    [Test]
    public void TheLastStandByAuraHoldsUntilItsShieldFallsAndOnlyOnce()
    {
        AddShip("Sniper");
        Unit target = StageTarget(Target.AuraStand);

        Kill(target);
        Kill(target);
        Assert.That(target.Health, Is.EqualTo(1), "a second hit in the same step finds it protected");

        // The shield has to be seen up before waiting for it to fall. With the second wait alone,
        // the test could go on before the protection had shown in CanReceiveDamage.
        StepUntil(() => !target.CanReceiveDamage);
        StepUntil(() => target.CanReceiveDamage);
        Kill(target);
        Assert.That(target.IsDead);
    }

    [Test]
    public void ALastStandThatTheEndOfTheWaveCutsOffLeavesNobodyImmortal()
    {
        AddShip("Sniper");
        // The slash puts the second Sniper into a wave of its own, so killing the first one ends
        // round 1 while the target's protection is still running. The target carries over into
        // round 2, where the next kill must work.
        Unit target = StageTarget(Target.AuraStand, attackers: "Sniper/Sniper");

        Kill(target);
        Kill(Own);
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });
        Kill(target);

        Assert.That(target.IsDead);
    }

    [Test]
    public void AKillThatALastStandSurvivesDoesNotCostTheLaterSteps()
    {
        AddShip("Sniper");
        Unit target = StageTarget(Target.TemplarStand);
        // A fallen neighbour gives the phantom step something to raise. The target then kills
        // itself and raises the phantom in the same cast, so the phantom appears just when the
        // survived kill has not broken off the sequence.
        Kill(Enemy(BattlePos.Left));

        Cast(target, OnSelf(Action(ActionType.Kill), Action(ActionType.SpawnExecutorPhantoms)));

        Assert.That((target.Health, Enemy(BattlePos.Left).Instance.IsPhantom), Is.EqualTo((1L, true)));
        Assert.That(target.Heal(new HealIn(null, target, UnitActionCause.Buff) { Value = 100 }).Value, Is.Zero, "it cannot be repaired");
    }

    [Test]
    public void ALastStandAtAFractionOfAPointIsNoNegativeDamage()
    {
        Unit target = StageTarget(Target.TemplarStand, "Dummy");
        // 1499.25 of 1500 points are taken, which leaves 0.75 health. A last stand that holds the
        // ship at 1 from there would make the loss 0.75 - 1 = -0.25, and the hit must report 0
        // instead.
        Hit(target, target.MaxShield + target.MaxHealth - 0.75);
        Assert.That((Hit(target, 9000).Health, target.Health), Is.EqualTo((0, 1)));
    }

    [Test]
    public void EventsComeInOrderAndTheKillIsCountedOnce()
    {
        Stage("Dummy", "Dummy,Dummy");
        Unit foe = Foe;
        List<string> seen = [];
        foe.Damaged += (_, hit) => seen.Add($"damaged {hit.ShieldInt}+{hit.HealthInt}");
        foe.Wounded += (_, _) => seen.Add("wounded");
        foe.Killed += (_, _) => seen.Add("killed");
        foe.PostKilled += (_, _) => seen.Add("after");

        // Health goes 1000, 600, 400, 300 and then to death. The killing hit raises Killed and
        // PostKilled but no Damaged, and Wounded comes once.
        foreach (double damage in (double[])[900, 200, 100, 9000])
            Hit(foe, damage, Own);

        Assert.That(seen, Is.EqualTo(new[] { "damaged 500+400", "wounded", "damaged 0+200", "damaged 0+100", "killed", "after" }));
        // The dealer is credited with what was really taken, 900 + 200 + 100 + 300 = 1500, while
        // the raw sum keeps the full 9000 of the last hit and reaches 10200. A ship already dead
        // refuses further hits with an exception.
        Assert.That((Own.Stats.TotalDamage, Own.Stats.Kills, foe.Stats.RawDamageReceived), Is.EqualTo((1500L, 1, 10200L)));
        Assert.Throws<ArgumentException>(() => Hit(foe, 1));
    }

    [Test]
    public void BonusesReplaceEachOtherAndKeepTheFilledFraction()
    {
        AddShip("Bare", new { m_shieldBase = 0 });
        Stage("Bare", "Dummy");
        Own.SetHealth01(0.5f);

        // Casting twice shows that the second bonus replaces the first: the maximum is 2000 and
        // not 3000. Health stays at the half it was set to, so 500 of 1000 becomes 1000 of 2000.
        for (int i = 0; i < 2; i++)
            Cast(Own, OnSelf(Action(ActionType.HealthBonus, "1000"), Action(ActionType.ShieldBonus, "300")));

        Assert.That((Own.Health, Own.MaxHealth), Is.EqualTo((1000L, 2000L)));
        Assert.That(Own.Shield, Is.EqualTo(300), "a shield that had no room starts full");
    }

    [TestCase(-1, 5_000_000_000L, 100)]
    [TestCase(TestData.SNAG, 1000L, 0, TestName = "overrides for another ship leave this one alone")]
    public void OverridesApplyOnTheCell(int onlyFor, long maxHealth, int resist)
    {
        Stage("Dummy", "Dummy", adjust: battle =>
        {
            // Entry 1 belongs to the defender, which is why Own keeps its 1000. With -1 the
            // override applies to the Dummy: health and maximum both read 5 billion, more than an
            // int can hold, and the resist of 250 is cut to 100.
            battle.Modifiers[1] = new BattleModifiers { OverrideOnlyForId = onlyFor, DamageResist = 250 };
            battle.Modifiers[1].SetHealth(9_000_000_000, 5_000_000_000);
        });

        Assert.That((Foe.Health, Foe.MaxHealth, Foe.DamageResist, Own.MaxHealth), Is.EqualTo((maxHealth, maxHealth, resist, 1000L)));
    }

    [Test]
    public void HitsAndKillsChargeActiveAbilities()
    {
        Stage("Dummy,Dummy", "Dummy,Dummy", RoundFeatures.AgressorChargePerDamage);
        // The ability needs 7 s, so whatever is missing from that in TimeLeft has been gained.
        static float Gained(Unit unit) => 7 - unit.GetCharge(AbilityType.Active, 0)!.TimeLeft;

        // 2 % of a ship: 0.05 s a percent for the dealer, 0.8 s a percent for the target but no more than 0.25 s.
        Cast(Own, OnEnemy(Damage("30")));
        // The target would earn 2 x 0.8 = 1.6 s and is held to 0.25.
        Assert.That(new[] { Gained(Own), Gained(Foe) }, Is.EqualTo(new[] { 0.1f, 0.25f }).Within(0.001));

        Cast(Own, OnEnemy(Damage("9000")));
        // The ship beside the shooter dealt nothing, so its 2 s come from the kill alone.
        Assert.That(Gained(Ally(BattlePos.Left)), Is.EqualTo(2).Within(0.001));
    }

    [TestCase("Dummy", 200)]
    [TestCase("Dummy,Dummy", 100)]
    public void ARoninDoublesItsActiveAgainstTheLastEnemy(string enemies, int lost)
    {
        AddShip("Ronin", new { m_tagsEnum = Tagged(UnitTags.Type.RoninAe) });
        // The doubling depends on how many enemies stand: the same 100 costs a lone Dummy 200 and
        // the first of two Dummies 100.
        Stage("Ronin", enemies);
        Cast(Own, OnEnemy(Damage("100")));
        Assert.That(Lost(Foe), Is.EqualTo(lost));
    }

    [Test]
    public void AWallTakesItsShareOutOfAPiercingShot()
    {
        HeroData wall = AddShip("Wall", new { m_healthBase = 300, m_shieldBase = 0 });
        // The host must be in place before Stage, because it is asked to create the units. A Wall
        // made by the ordinary host would not report itself as one.
        BattleHost.Current = new WallHost(wall.Id);
        Stage("Dummy", "Wall,Dummy");

        // The wall absorbs its 300 health out of the 500, and the ship behind it receives the
        // remaining 200.
        Cast(Own, Sequence(ActionSide.Enemy, ActionTarget.All, Damage("500")).With(SequenceParam.ReduceDamageAfterEachTarget));

        Assert.That(Lost(Enemy(BattlePos.Left)), Is.EqualTo(200));
    }

    [Test]
    public void DodgingFollowsItsChanceUnlessStunned()
    {
        AddShip("Nimble", new { m_dodgeChance = 20 });
        Stage("Nimble", "Dummy", RoundFeatures.Dodge);
        int CountDodges() => Enumerable.Range(0, 2000).Count(_ => Own.TryDodge());

        // 20 % of 2000 tries is 400, with a standard deviation of about 18. The range allows 60
        // either way, more than three deviations, so a chance failure is rare.
        Assert.That(CountDodges(), Is.InRange(340, 460));
        Give(Own, ConditionType.Stun);
        Assert.That(CountDodges(), Is.Zero);
    }

    /// <summary>
    /// Puts the chosen target in front with two Dummies beside it, so its death does not end the
    /// wave. The attacker's design must be registered before the call. Returns the target once its
    /// protection has been cast.
    /// </summary>
    private Unit StageTarget(Target kind, string attackers = "Sniper")
    {
        int resist = kind switch { Target.Resist100 => 100, Target.Resist25 => 25, Target.Weak30 => -30, _ => 0 };
        AddShip("Target", new { m_damageResist = resist, m_tagsEnum = Tagged(UnitTags.Type.CanSurviveDeadlyDamage) });
        Stage(attackers, "Target,Dummy,Dummy", RoundFeatures.Crit);

        // The last stands differ in how they start. Phoenix and templar are conditions on the
        // ship, while the aura waits for deadly damage and then lends an ability that gives a
        // shield for 3 s, at most once. Kinds without protection cast a mere effect, so that every
        // target goes through the same steps.
        AbilityAction protection = kind switch
        {
            Target.Absorbing => Aura(AuraType.IncreaseParam, AuraParam.DamageResistAbsolute, "1000"),
            Target.Untouchable => Condition(ConditionType.Invulnerability, 60),
            Target.PhoenixStand => Condition(ConditionType.PhoenixPerk, 5, "100"),
            Target.TemplarStand => Fill(Condition(ConditionType.TemplarPerk, 200), new
            {
                m_params = new
                {
                    m_keys = new[] { AbilityAction.Params.Type.ConditionDuration, AbilityAction.Params.Type.TemplarAliveTime },
                    m_values = new[] { "200", "10" },
                },
            }),
            Target.AuraStand => Fill(Aura(AuraType.OnActionAdd, default, "0", ActionSide.Self), new
            {
                m_triggerActionTypes = new[] { ActionType.DeadlyDamage },
                m_additionalAbility = AddLentAbility(0, OnSelf(Condition(ConditionType.TeutonicShield, 3))).Id,
                m_additionalAbilityLimit = 1,
            }),
            _ => Action(ActionType.CreateEffect),
        };
        Cast(Foe, OnSelf(protection));
        return Foe;
    }

    /// <summary>
    /// Swaps in a Wall for the one design id and leaves other units to the base host.
    /// </summary>
    private sealed class WallHost(int wallId) : BattleHost
    {
        public override Unit CreateUnit(IUnitInstance instance) => instance.Id == wallId ? new Wall(instance) : base.CreateUnit(instance);

        private sealed class Wall(IUnitInstance instance) : HeadlessUnit(instance)
        {
            public override bool IsWall => true;
        }
    }
}
