/*
 * Checks how auras change the ships they cover, how long they last, and how they count damage or
 * answer it with another ability. A test stages a battle, casts an ability on a ship that carries
 * the aura, and then reads the parameters of the ships or the health they lost. Cast runs the
 * battle until the ability is done, so the aura is in place when it returns, and some of its time
 * may already have passed.
 */
using static Tests.Fleets;
using static Tests.Records;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class AuraTests : BattleTest
{
    /// <summary>
    /// The amount is rounded by adding a half and cutting off the fraction. So 2.5 becomes 3, while
    /// -2.3 becomes -1.8 and then -1, which gives 99 and not 98.
    /// </summary>
    [TestCase(AuraType.IncreaseParam, "2.5", 103)]
    [TestCase(AuraType.DecreaseParam, "2.3", 99)]
    [TestCase(AuraType.DecreaseParam, "500", 1, TestName = "an attack never falls below 1")]
    public void ABonusCountsOnceForEachCaster(AuraType type, string value, int attack)
    {
        Stage("Dummy,Dummy", "Dummy");
        AbilityActionSequence aura = OnSelf(Aura(type, AuraParam.AllAttack, value));

        // The same aura is cast twice by one ship. If both counted, the first case would give more
        // than 103.
        Cast(Own, aura, aura);

        Assert.That((Ally(BattlePos.Left).AutoAttack, Foe.AutoAttack), Is.EqualTo(((double)attack, 100.0)));
    }

    [Test]
    public void ShipsWithNeighbouringIdsDoNotSwallowEachOthersBonus()
    {
        AddShip("Lower");
        AddShip("Upper");
        Stage("Lower", "Upper");

        // No dodge happens, so this aura adds nothing yet. It must not hide the 20 from the foe's
        // aura, whose caster has the neighbouring id.
        Cast(Own, OnSelf(Aura(AuraType.OnDodgeIncreaseParam, AuraParam.AllAttack, "5")));
        Cast(Foe, OnSelf(Aura(AuraType.IncreaseParam, AuraParam.AllAttack, "20", ActionSide.Enemy)));

        Assert.That(Own.AutoAttack, Is.EqualTo(120));
    }

    [Test]
    public void TheRadiusIsMeasuredFromTheMiddleOfTheFleet()
    {
        Stage("Dummy,Dummy,Dummy,Dummy", "Dummy");
        Cast(Ally(BattlePos.Left), OnSelf(Aura(AuraType.IncreaseParam, AuraParam.CritChance, "10").With(SequenceParam.Radius, "4.5")));
        // The caster on the left stays at 0 itself: a radius around the caster would have to
        // include it.
        Assert.That(Fight.Agressor.Units.Select(unit => unit.CritChance), Is.EqualTo(new[] { 10, 0, 0, 10 }));
    }

    [Test]
    public void AnAuraEndsWithItsTimeOrWithItsHost()
    {
        Stage("Dummy,Dummy", "Dummy");
        Unit ally = Ally(BattlePos.Left);
        Cast(Own, OnSelf(
            Aura(AuraType.IncreaseParam, AuraParam.CritChance, "10").With(SequenceParam.LifeTime, "5"),
            Aura(AuraType.IncreaseParam, AuraParam.DamageResist, "150")));

        // Below 5 because the cast itself has used up a little of the lifetime.
        Assert.That(StepUntil(() => ally.CritChance == 0), Is.InRange(4.8, 5));
        // The resistance of 150 is capped at 100. This aura has no lifetime and outlasts the other
        // until its host dies.
        Assert.That(ally.DamageResist, Is.EqualTo(100));
        Kill(Own);
        Assert.That(ally.DamageResist, Is.Zero);
    }

    [Test]
    public void AnAuraOnEnemiesCoversTheNextWave()
    {
        Stage("Dummy", "Dummy/Dummy");
        Cast(Own, OnSelf(Aura(AuraType.DecreaseParam, AuraParam.AutoAttack, "30.5", ActionSide.Enemy)));

        Kill(Foe);
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });

        // Foe looks up the cell anew, so this is the second wave's ship. The change of -30.5
        // rounds to -30 and leaves 70.
        Assert.That(Foe.AutoAttack, Is.EqualTo(70));
    }

    [Test]
    public void DamageFeedsAGrowingAura()
    {
        Stage("Dummy", "Dummy");
        Cast(Own, OnSelf(Fill(Aura(AuraType.OnDamageIncreaseParam, AuraParam.AllAttack, "5"), new { m_counterExpression = "100" })));

        Hit(Own, 250);

        OnDamageIncreaseParam aura = Own.Auras.GetAuraByType<OnDamageIncreaseParam>()!;
        // 250 damage at 100 a level gives two levels of 5 attack each and leaves 50 in the
        // counter.
        Assert.That((Own.AutoAttack, aura.AuraLevel, aura.DamageCounter), Is.EqualTo((110.0, 2f, 50.0)));
    }

    [Test]
    public void AnAnswerThatTheEndOfTheWaveCutsOffGivesItsCooldownBack()
    {
        Stage("Dummy", "Dummy/Dummy");
        Cast(Own, OnSelf(Fill(Aura(AuraType.OnActionAdd, default, "0"), new
        {
            m_triggerActionTypes = new[] { ActionType.AccumulatedDamage }, m_additionalAbility = AddLentAbility(3, OnEnemy(Damage("7"))).Id,
        })));

        Hit(Own, 1);
        // No step is run between the hit and the kill, so the answer has no time to land in the
        // first wave. The 7 read at the end is exactly one answer, on the new ship.
        Kill(Foe);
        StepUntil(() => Fight.Round is { Number: 2, State: RoundState.Run });
        Hit(Own, 1);
        Pass(0.5);

        Assert.That(Lost(Foe), Is.EqualTo(7));
    }

    [Test]
    public void AnAnsweringAuraKeepsToItsCooldownAndItsLimit()
    {
        Stage("Dummy,Dummy", "Dummy");
        Cast(Own, OnSelf(Fill(Aura(AuraType.OnActionAdd, default, "0"), new
        {
            m_triggerActionTypes = new[] { ActionType.AccumulatedDamage }, m_counterExpression = "20",
            m_additionalAbility = AddLentAbility(3, OnEnemy(Damage("1"))).Id, m_additionalAbilityLimit = 2,
        })));

        long AnswersAfter(double damage, double seconds)
        {
            Hit(Ally(BattlePos.Left), damage);
            Pass(seconds);
            return Lost(Foe);
        }

        // The sums build up from left to right. 15 is short of 20; 30 brings the first answer; the
        // third hit falls into the cooldown of 3 s. The fourth brings only 1 damage but fires on
        // what was counted meanwhile, and the fifth meets the limit of 2.
        long[] answers = [AnswersAfter(15, 1), AnswersAfter(15, 1), AnswersAfter(30, 3), AnswersAfter(1, 4), AnswersAfter(30, 1)];
        Assert.That(answers, Is.EqualTo(new[] { 0, 1, 1, 2, 2 }));
    }
}
