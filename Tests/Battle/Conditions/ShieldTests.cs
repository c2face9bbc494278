/*
 * Tests how shields cut a hit and what follows from it: sharing among allies, reflection, stored
 * damage and regeneration. The first test calls the absorption directly and checks the absorbed
 * amount, the invulnerable flag and the shields left. The others send hits through a staged battle
 * and compare losses, conditions and pools. Time passes just where a test ticks a unit, so
 * conditions expire or heal in the order written.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Tests;

public sealed class ShieldTests : ConditionTest
{
    // The holder has 1000 health and 500 shield, and two allies.
    [TestCase("AbsorbShield 10", 4, 4, "AbsorbShield")]
    [TestCase("AbsorbShield 10", 9.4, 9.4, "AbsorbShield", TestName = "0.6 left keeps a shield")]
    [TestCase("AbsorbShield 6", 7, 6, "")]
    [TestCase("ObjectNY18Shield 30", 100, 30, "")]
    [TestCase("HellkernShield 30", 100, 30, "HellkernShield", TestName = "an empty Hellkern shield waits for its tick")]
    [TestCase("AbsorbShield 30, ShieldDebuff 50", 100, 15, "ShieldDebuff")]
    [TestCase("AbsorbShield 30, ShieldDebuff 150", 100, 0, "ShieldDebuff", TestName = "a shield is used up although nothing counts")]
    [TestCase("BearShield 30", 100, 30, "BearShield")]
    [TestCase("BearShield 30", 2000, 600, "", TestName = "the bear takes its full share beyond its pool of 450")]
    [TestCase("RaptorShield 70", 400, 100, "RaptorShield")]
    [TestCase("RaptorShield 70", 250, 0, "RaptorShield")]
    [TestCase("ZealotShield 40", 300, 240, "ZealotShield")]
    [TestCase("ZealotShield 150", 300, 300, "ZealotShield", TestName = "a zealot shield absorbs no more than the hit")]
    [TestCase("ZealotNoEnergyDebuff 150, AbsorbShield 10", 100, 100, "ZealotNoEnergyDebuff AbsorbShield")]
    [TestCase("ZealotNoEnergyDebuff -20", 100, -20, "ZealotNoEnergyDebuff", TestName = "a negative ward makes a hit stronger")]
    [TestCase("AbsorbShield 20, BearShield 50, ZealotNoEnergyDebuff 20", 100, 80, "BearShield ZealotNoEnergyDebuff")]
    [TestCase("Phoenix 100, ShieldDebuff 50", 100, 100, "Phoenix ShieldDebuff", true)]
    [TestCase("Phoenix 60, ShieldDebuff 50", 100, 30, "Phoenix ShieldDebuff")]
    [TestCase("Phoenix 0, AbsorbShield 200", 100, 100, "Phoenix AbsorbShield", true, TestName = "an empty phoenix takes all of nothing")]
    public void AHitIsAbsorbed(string held, double hit, double expected, string left, bool isInvulnerable = false)
    {
        // In the case with three shields, the ward of 20 percent leaves 80 of the 100, BearShield
        // takes half of that, 40, and AbsorbShield gives its pool of 20, which makes 80 and uses
        // it up. BearShield 30 has a pool of 30 percent of 1500, 450, but still takes 600 of a hit
        // of 2000 before it goes.
        Stage("Dummy,Dummy,Dummy", "Dummy");
        // Each entry is a kind and its value. They are offered in the order written, which is also
        // the order in which the remaining ones are compared.
        foreach (string[] words in held.Split(", ").Select(entry => entry.Split(' ')))
            Offer(Own, Own, Enum.Parse<Kind>(words[0]), 10, double.Parse(words[1]));

        Own.Conditions.ProcessAbsorb(hit, out double absorbed, out bool invulnerable, UnitActionCause.AutoAbility);

        Assert.That(absorbed, Is.EqualTo(expected).Within(1e-3));
        Assert.That((string.Join(' ', Held(Own)), invulnerable), Is.EqualTo((left, isInvulnerable)));
    }

    [Test]
    public void OneHellkernShieldCoversItsNeighboursUntilItsPoolIsEmpty()
    {
        Stage(FOUR, "Dummy");
        Offer(Own, Own, Kind.HellkernShield, 60, 250);

        // The hits land one after another while the array is filled, and all draw on the same pool
        // of 250: 100, 100, 50 and then nothing.
        double[] absorbed = [.. Player.Positions.Reverse().Select(position => Hit(Ally(position), 100, Foe).Absorbed)];
        // The empty shield goes with the holder's next tick, not with the hit that drained it.
        Tick(Own);

        Assert.That(absorbed, Is.EqualTo(new[] { 100, 100, 50, 0 }));
        // The holder is credited with all 250, including what it absorbed for other ships.
        Assert.That((Own.Stats.DamageAbsorbed, Own.Conditions.Has(Kind.HellkernShield)), Is.EqualTo((250, false)));
    }

    [Test]
    public void AZealotsAlliesTakeTheirSharesOnceAndByTheirOwnResist()
    {
        Stage("Dummy,Dummy,Dummy", "Dummy");
        (Unit left, Unit right) = (Ally(BattlePos.Left), Ally(BattlePos.Right));
        Offer(Own, Own, Kind.ZealotShield, 10, 40);
        // This ally has a shield of its own, which must not pass its share on again.
        Offer(Own, left, Kind.ZealotShield, 10, 40);
        Offer(Own, right, Kind.DamageResistBuff, 10, 50);

        Hit(Own, 300, Foe);

        // The holder keeps 60 of the 300, as 240 are absorbed. An ally's share is 60: the left one
        // loses it in full, and the right one halves it to 30 by its resist of 50.
        Assert.That(new[] { Own, left, right }.Select(Lost), Is.EqualTo(new[] { 60, 60, 30 }));
    }

    [Test]
    public void ReflectedDamageComesBackWithTheNextActiveOnly()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.ReflectionShield, 10, 150);
        // The shield takes its 150 out of 400 and is gone.
        Assert.That(Cost(Own, () => Hit(Own, 400, Foe)), Is.EqualTo(250));
        Assert.That(Held(Own), Is.Empty);

        long Strike() => Cost(Foe, () => Cast(Own, Fleets.OnEnemy(Fleets.Damage("100"))));
        // Half of the absorbed 150 comes back on top of the first 100, which makes 175. The second
        // strike finds nothing stored.
        Assert.That(new[] { Strike(), Strike() }, Is.EqualTo(new[] { 175, 100 }));
    }

    [Test]
    public void ABearShieldCursesItsEnemiesOnlyWhenItComesUp()
    {
        Stage("Dummy", "Dummy,Dummy");
        void Raise() => Offer(Own, Own, Kind.BearShield, 10, 30, (Key.BearCritDebuff, 15), (Key.BearCritDebuffDuration, 1));

        Raise();
        Assert.That(Enemy(BattlePos.Left).Conditions.GetParameter(UnitParam.CritChance), Is.EqualTo(-15));

        // One second ends the curse on Foe, so a new one would show up below.
        Tick(Foe);
        // The hit takes 30 percent of 500, 150, out of the pool of 450. Raising the shield while
        // it is still up fills the pool again but lays no second curse.
        Hit(Own, 500, Foe);
        Raise();
        Assert.That((Held(Foe).Length, Own.Conditions.Get<BearShield>(Kind.BearShield)!.Health), Is.EqualTo((0, 450)));
    }

    [Test]
    public void AScimitarShieldStoresWhatItCutAndSuffersUnderAShieldDebuff()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.ScimitarShield, 10, 40, (Key.ScimitarShieldDamage, 50), (Key.ScimitarBossCoeff, 0.5));
        // The reference is taken before the debuff is offered, so the values read at the end show
        // that a shield already up is weakened too.
        ScimitarShield shield = Own.Conditions.Get<ScimitarShield>(Kind.ScimitarShield)!;

        // The cuts are reported by hand, without a hit. The first comes with false and before the
        // wall hits are set, the other two with true and after it.
        shield.OnReduceDamage(50, false);
        shield.TitanWallHits = 3;
        shield.OnReduceDamage(100, true);
        shield.OnReduceDamage(100, true);
        Offer(Foe, Own, Kind.ShieldDebuff, 10, 25);

        Assert.That((shield.DamageOnDestroy, shield.DamageReduction01), Is.EqualTo((100, 0.1f)));
    }

    /// <summary>
    /// 500 over five ticks is 100 a tick. If the regeneration ends with its giver, just the tick
    /// before the kill counts.
    /// </summary>
    [TestCase(1, 100)]
    [TestCase(0, 500)]
    public void ARegenerationMayEndWithItsGiver(int endsWithGiver, int healed)
    {
        Stage("Dummy,Dummy", "Dummy");
        // Leaves room for the full 500, so the cap at 1000 does not hide a heal.
        Own.SetHealth(100);
        Offer(Ally(BattlePos.Left), Own, Kind.HealthRegen, 5, 500, Every(1), (Key.RemoveConditionOnDeath, endsWithGiver));

        Tick(Own);
        Kill(Ally(BattlePos.Left));
        Tick(Own, 10);

        Assert.That(Own.Health, Is.EqualTo(100 + healed));
    }

    [Test]
    public void WhatTheHullCannotTakeGoesIntoTheShield()
    {
        Stage("Dummy", "Dummy");
        // 530 empties the shield and takes 30 off the health. The first heal of 100 then gives 30
        // to the health and 70 to the shield, the second all 100 to the shield, hence 170.
        Hit(Own, 530, Foe);
        Offer(Own, Own, Kind.HealthShieldRegen, 2, 200, Every(1));

        Tick(Own, 2);

        Assert.That((Own.Health, Own.Shield), Is.EqualTo((1000, 170)));
    }

    [Test]
    public void HonorCountsDownFromTheFirstHitThatIsNoAutoAttack()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.HonorDamageToHeal, 60, 50, (Key.HonorShieldTimeLeft, 2));
        // The damage is built by hand to carry the cause of an auto attack. Five seconds, more
        // than the 2 s allowed, then pass without ending the shield.
        Own.Damage(new DamageIn(Foe, Own, UnitActionCause.AutoAbility, AbilityType.Auto, 0) { Damage = 10 });
        Tick(Own, 5);

        Hit(Own, 10, Foe);
        Tick(Own);
        // Offering it again after one of the two seconds must not restart the countdown, so the
        // next tick still ends it.
        Offer(Own, Own, Kind.HonorDamageToHeal, 60, 50, (Key.HonorShieldTimeLeft, 2));
        Assert.That(Held(Own), Is.Not.Empty);

        Tick(Own);
        Assert.That(Held(Own), Is.Empty);
    }
}
