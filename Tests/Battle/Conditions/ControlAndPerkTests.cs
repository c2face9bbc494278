/*
 * Tests conditions that steal, capture, cleanse, freeze or revive, and perks whose strength
 * follows the damage taken. A test stages two fleets, offers conditions to Own or Foe, then hits,
 * kills or ticks and reads what is held or what a hit costs. Tick moves the conditions of one unit
 * in whole seconds, so the other ships stand still meanwhile. The expected numbers rest on the
 * Dummy's 1000 health and 500 shield, a pool of 1500.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Tests;

public sealed class ControlAndPerkTests : ConditionTest
{
    [Test]
    public void TheBuffWithTheMostTimeLeftReachesTheThief([Values] bool thiefDefends)
    {
        Stage("Dummy", "Dummy");
        (Unit thief, Unit victim) = thiefDefends ? (Foe, Own) : (Own, Foe);
        // Might is offered last and has more time left, 6 s against 4 s, so it is the one to be
        // taken.
        Offer(victim, victim, Kind.CritBuff, 4, 10);
        Offer(victim, victim, Kind.Might, 6, 25);

        Cast(thief, Fleets.OnEnemy(Fleets.Condition(Kind.Stealing, 3)));
        Give(thief, Kind.StealingTrigger);
        Pass(0.1);

        Assert.That(Held(victim), Is.EqualTo(new[] { Kind.CritBuff }));
        Assert.That(Held(thief), Is.EqualTo(new[] { Kind.Might }));
        // The stolen buff keeps its value and its remaining time. A restart with the 3 s of the
        // theft would fall outside the range.
        Assert.That(thief.Conditions.Get<Might>(Kind.Might), Has.Property("Value").EqualTo(25).And.Property("TimeLeft").InRange(5.5, 6));
    }

    /// <summary>
    /// The captor's pool is health plus half as much shield. For 1000 that is 1500, and 19 percent
    /// of it is 285: a first hit of 200 stays below, 400 in total does not. The boss has a pool of
    /// 3,000,000,000, more than an int can hold, and a share of 570,000,000 between 400,000,000 and
    /// 600,000,000.
    /// </summary>
    [TestCase(1000, 200, 200)]
    [TestCase(2_000_000_000, 400_000_000, 200_000_000, TestName = "the pool of a boss does not wrap")]
    public void ACaptureBreaksWhenTheCaptorHasTakenItsShare(int health, int firstHit, int secondHit)
    {
        Fleets.AddShip("Captor", new { m_healthBase = health, m_shieldBase = health / 2 });
        Stage("Captor", "Dummy");
        Offer(Own, Foe, Kind.Capture, 19);
        // A hundred seconds do not end the capture, which shows that the 19 is a share and not a
        // time.
        Tick(Foe, 100);

        Hit(Own, firstHit, Foe);
        Assert.That(Held(Foe), Is.EqualTo(new[] { Kind.Capture }));

        Hit(Own, secondHit, Foe);
        Assert.That(Held(Foe), Is.Empty);
    }

    /// <summary>
    /// With Curse named as blocked, only Stun is taken. IgnoreZealot keeps all the debuffs. In both
    /// cases IgniteAndBlockPassive stays held, yet the passives work again.
    /// </summary>
    [TestCase(Kind.BlockConditionRemove, "IgniteAndBlockPassive Curse BlockConditionRemove")]
    [TestCase(Kind.IgnoreZealot, "IgniteAndBlockPassive Stun Curse IgnoreZealot")]
    public void ACleanseTakesWhatIsNotProtectedAndAlwaysFreesThePassives(Kind guard, string left)
    {
        Stage("Dummy", "Dummy");
        foreach (Kind kind in (Kind[])[Kind.IgniteAndBlockPassive, Kind.Stun, Kind.Curse, guard])
            Offer(Foe, Own, kind, 10, 0, (Key.BlockedCondition, (int)Kind.Curse));
        Offer(Own, Own, Kind.ZealotNoDebuff, 10);

        Tick(Own);

        Assert.That((string.Join(' ', Held(Own)), Own.CanUsePassiveAbility), Is.EqualTo((left, true)));
    }

    [TestCase("Snow", 8)]
    [TestCase("Dummy", 5)]
    public void NyxLengthensTheFreezeOfOtherSnowShips(string freezer, int seconds)
    {
        AddTagged("Snow", UnitTags.Type.Snow);
        Stage($"Snow,{freezer}", "Dummy");
        // A stun chance of 1 makes the outcome certain. The freeze bonus of 3 s turns the 5 s of
        // the ally's debuff into 8 s, if that ally is tagged Snow too.
        Offer(Own, Foe, Kind.NyxDebuff, 60, 0, (Key.NyxDebuffFreezeDuration, 3), (Key.NyxDebuffStunChance, 1),
            (Key.NyxDebuffStunDuration, 1));

        Offer(Ally(BattlePos.Left), Foe, Kind.DamageDebuff, 5, 30);

        Assert.That(Foe.Conditions.Has(Kind.Stun) && Foe.Conditions.Has(Kind.StunEnergy), Is.EqualTo(seconds == 8));
        Assert.That(StepUntil(() => !Foe.Conditions.Has(Kind.DamageDebuff)), Is.EqualTo(seconds).Within(0.05));
    }

    /// <summary>
    /// Each life is read twice, right after the kill and 2 s later. The rises fit heals of 1000,
    /// 500 and 250 on top of 1 health, the first capped at 1000. The fourth kill is final, and the
    /// sign of the capacity makes no difference.
    /// </summary>
    [Test]
    public void APhoenixRisesThreeTimesEvenWhereItsRemovalIsBlocked([Values(50, -50)] int capacity)
    {
        Stage("Dummy,Dummy", "Dummy");
        Offer(Own, Own, Kind.PhoenixPerk, 2, capacity);
        Offer(Foe, Own, Kind.BlockConditionRemove, 60, 0, (Key.BlockedCondition, (int)Kind.PhoenixPerk));

        List<long> healths = [];
        for (int life = 0; life < 4; life++)
        {
            Kill(Own, Foe);
            healths.Add(Own.Health);
            Tick(Own, 2);
            healths.Add(Own.Health);
        }

        Assert.That(healths, Is.EqualTo(new[] { 1, 1000, 1, 501, 1, 251, 0, 0 }));
    }

    [Test]
    public void ATemplarFightsOnAtOneHealthAndThenFalls()
    {
        Stage("Dummy,Dummy", "Dummy");
        Offer(Own, Own, Kind.TemplarPerk, 600, 0.5, (Key.TemplarAliveTime, 2));
        // 600 of 1500 is 40 percent lost, and 0.5 for each percent gives 20, cut to 19 as a whole
        // number.
        Hit(Own, 600, Foe);
        Assert.That(Own.Conditions.GetParameter(UnitParam.AutoAttack), Is.EqualTo(19), "single precision stays just below 20");
        Assert.That(Own.Conditions.GetParameter(UnitParam.ActiveAttack), Is.Zero);

        Kill(Own, Foe);
        Offer(Own, Own, Kind.Invulnerability, 10);
        // One of the two seconds has passed, so a second kill still leaves 1 health. The single
        // condition held shows that Invulnerability did not stay beside the perk.
        Tick(Own);
        Kill(Own, Foe);
        Assert.That((Own.Health, Held(Own).Length), Is.EqualTo((1, 1)));

        Tick(Own);
        Assert.That(Own.IsDead);
    }

    [Test]
    public void ARemovalBlockDoesNotKeepATemplarAlive()
    {
        Stage("Dummy,Dummy", "Dummy");
        Offer(Own, Own, Kind.BlockConditionRemove, 600, 0, (Key.BlockedCondition, (int)Kind.TemplarPerk));
        Offer(Own, Own, Kind.TemplarPerk, 600, 0.5, (Key.TemplarAliveTime, 2));
        Kill(Own, Foe);
        Assert.That(Own.Health, Is.EqualTo(1));

        // The block names the perk, but the two seconds run out all the same and the ship falls.
        Tick(Own, 2);
        Assert.That(Own.IsDead);
    }

    /// <summary>
    /// Each step adds 5: no loss gives one step, half of the 1500 gives four, and 1499, which
    /// leaves 1 health, gives seven.
    /// </summary>
    [TestCase(0, 5)]
    [TestCase(750, 20)]
    [TestCase(1499, 35)]
    public void RageGrowsInSteps(int lost, int bonus)
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.Rage, 10, 5);
        Hit(Own, lost, Foe);

        Assert.That(Cost(Foe, () => Cast(Own, Fleets.OnEnemy(Fleets.Damage("100")))), Is.EqualTo(100 + bonus));
    }

    [Test]
    public void AGrizzlyChargeServesOneActive()
    {
        Stage("Dummy", "Dummy");
        void Load(int damage) => Offer(Own, Own, Kind.GrizzlyBuff, 0, damage, (Key.GrizzlyExtraRepeatCount, 2));
        (int, int, int) Fire()
        {
            // The buff is still found after its charge is spent, but then yields zeros.
            GrizzlyBuff buff = Own.Conditions.Get<GrizzlyBuff>(Kind.GrizzlyBuff)!;
            buff.TryUseCharge();
            return (buff.ExtraDamage, buff.GetExtraRepeat(0), buff.GetExtraRepeat(1));
        }

        Load(40);
        // A second load is ignored while the first is unused, so 40 is fired and not 99. Once it
        // is spent, a new load of 70 counts.
        Load(99);
        Assert.That(new[] { Fire(), Fire() }, Is.EqualTo(new[] { (40, 2, 0), (0, 0, 0) }));

        Load(70);
        Assert.That(Fire(), Is.EqualTo((70, 2, 0)));
    }

    /// <summary>
    /// The ship has 1001, 1000 or 500 of 1500 left. Exactly two thirds and exactly one third
    /// already belong to the next stage, with fewer shots and more resist.
    /// </summary>
    [TestCase(499, 7, 0)]
    [TestCase(500, 5, 3, TestName = "exactly two thirds left is the second stage")]
    [TestCase(1000, 3, 9)]
    public void AnEnergyRechargeFollowsWhatIsLeftOfTheShip(int lost, int shots, int resist)
    {
        Records.Fill(AbilityStorage.Const, new { m_energyRechargeData = new[] { new EnergyRechargeData(4) } });
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.EnergyRecharge, 600, 4);

        Hit(Own, lost, Foe);
        // The stage is read after a tick that follows the hit.
        Tick(Own);

        Assert.That((Own.Conditions.Get<EnergyRecharge>(Kind.EnergyRecharge)!.ShotsCount, Own.DamageResist), Is.EqualTo((shots, resist)));
    }

    [Test]
    public void CritDamageAddsUpFiveTimes()
    {
        Stage("Dummy", "Dummy");
        // Seven offers of 10 give 50, so the last two add nothing.
        for (int i = 0; i < 7; i++)
            Offer(Own, Own, Kind.CritDamageBuff, 10, 10);

        Assert.That(Own.Conditions.GetParameter(UnitParam.CritDamage), Is.EqualTo(50));
    }
}
