/*
 * Checks conditions that answer a hit: turning damage into repair, striking back at whoever
 * freezes a ship, and multiplying damage while the charge stays that of the plain hit. Each test
 * stages Own against Foe, places the condition with Offer or adds it to the cast, casts at the
 * enemy and then compares health, shield, statistics or charge.
 */
using static Tests.Fleets;
using Key = Game.Data.AbilityAction.Params.Type;

namespace Tests;

/// <summary>Conditions that turn a hit into something else. Every ship has 1000 health and 500 shield.</summary>
public sealed class AnsweredHitTests : ConditionTest
{
    [TestCase(ConditionType.DamageToHeal, ActionType.Damage, 50, 800, 0)]
    [TestCase(ConditionType.DamageToHeal, ActionType.TrueDamage, 50, 800, 0)]
    [TestCase(ConditionType.DamageToHeal, ActionType.Damage, 300, 1000, 0, TestName = "a surplus of inverted damage is lost")]
    [TestCase(ConditionType.DamageToHeal, ActionType.DecreaseHealth, 50, 500, 0, TestName = "a loss of health is not inverted")]
    [TestCase(ConditionType.HonorDamageToHeal, ActionType.Damage, 50, 600, 0, TestName = "honour repairs after the damage")]
    [TestCase(ConditionType.HonorDamageToHeal, ActionType.Damage, 300, 1000, 100, TestName = "and puts the surplus into the shield")]
    public void AHitOf200OnAShipAt700Leaves(ConditionType kind, ActionType hit, int percent, long health, long shield)
    {
        Stage("Dummy", "Dummy");
        // 800 takes the whole shield and 300 health, which leaves 700. From there 50 % of an
        // inverted 200 repairs 100 and gives 800, while the honour kind loses 200 first and
        // regains 100, ending at 600. At 300 % honour reaches 700 - 200 + 600 = 1100, so 1000
        // health and 100 shield.
        Hit(Foe, 800);
        Offer(Foe, Foe, kind, 60, percent, (Key.HonorShieldTimeLeft, 30));

        Cast(Own, OnEnemy(Action(hit, "200")));

        Assert.That((Foe.Health, Foe.Shield), Is.EqualTo((health, shield)));
    }

    [TestCase(UnitTags.Type.Snow, ConditionType.DamageDebuff, true, 70)]
    [TestCase(UnitTags.Type.Snow, ConditionType.DamageDebuff, false, 0, TestName = "not after the giver's death")]
    [TestCase(UnitTags.Type.Snow, ConditionType.Weakness, true, 0, TestName = "not for another debuff")]
    [TestCase(UnitTags.Type.Boss, ConditionType.DamageDebuff, true, 0, TestName = "not against a ship without snow")]
    public void AFreezeIsAnsweredWithFire(UnitTags.Type attacker, ConditionType debuff, bool giverLives, int lost)
    {
        AddTagged("Attacker", attacker);
        Stage("Attacker", "Dummy,Dummy");
        Unit giver = Enemy(BattlePos.Left);
        // The giver is a different ship from the carrier, so its death can be tested while the
        // carrier is still there to be frozen.
        Offer(giver, Foe, ConditionType.ReturnDamageOnFreeze, 60, 0, (Key.OnFreezeDamage, 70));
        if (!giverLives)
            Kill(giver);

        Cast(Own, OnEnemy(Condition(debuff, 5, "0.2")));

        // The debuff lands in each case, answered or not, and the answer is booked as passive
        // damage of the frozen ship.
        Assert.That((Lost(Own), Foe.Stats.PassiveAbility.Damage, Foe.Conditions.Has(debuff)), Is.EqualTo(((long)lost, (long)lost, true)));
    }

    // 30 is 2 % of a ship, at 0.05 s a percent, and a kill brings 2 s.
    [TestCase(0, 90, 0.1)]
    [TestCase(60, 60, 2.1, TestName = "a killing blow charges for what the plain hit would have taken")]
    [TestCase(15, 15, 2.05, TestName = "but not for more than the ship had left")]
    public void ADamageCoefficientRaisesTheHitButNotItsCharge(int healthLeft, int lost, double charged)
    {
        Stage("Dummy", "Dummy", RoundFeatures.AgressorChargePerDamage);
        if (healthLeft > 0)
        {
            Foe.SetShield01(0);
            Foe.SetHealth(healthLeft);
        }

        AbilityCharge charge = Own.GetCharge(AbilityType.Active, 0)!;
        // The coefficient turns 30 into 90, but the charge is counted on 30. With 15 left it is
        // counted on 15, which is 1 % or 0.05 s, plus 2 s for the kill.
        AbilityAction triple = Adding(ConditionType.IncreaseDamageWithoutChangeChargeEffect, 1, 0, (Key.IncreaseDamageCoefficient, 3));

        Cast(Own, OnEnemy(Damage("30"), triple));

        Assert.That(Lost(Foe), Is.EqualTo(lost));
        Assert.That(charge.Time - charge.TimeLeft, Is.EqualTo(charged).Within(0.001));
    }
}
