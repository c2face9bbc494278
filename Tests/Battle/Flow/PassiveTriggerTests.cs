/*
 * Checks which events set off a passive ability, whom its answer strikes and when it is carried
 * out. StageListener gives a ship one passive and places it at the attacker's back; a test then
 * causes an event with Cast, Give or Kill, lets some time pass, and reads either the listener's
 * UseCount or the health lost. Rounds are staged with passive abilities alone, so the harness's
 * own casts are what sets things in motion.
 */
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

public sealed class PassiveTriggerTests : BattleTest
{
    // The listener stands at the attacker's back; the answer lists whose events it has heard: its own, an ally's, an enemy's.
    [TestCase(UnitEventSide.Self, "own")]
    [TestCase(UnitEventSide.Ally, "ally")]
    [TestCase(UnitEventSide.Enemy, "enemy")]
    [TestCase(UnitEventSide.SelfOrAlly, "own ally")]
    [TestCase(UnitEventSide.AllyOrEnemy, "ally enemy")]
    public void APassiveHearsTheCastsOf(UnitEventSide side, string expected)
    {
        Unit listener = StageListener(UnitEventType.ActiveAbility, side);
        (string Name, Unit Caster)[] casts = [("own", listener), ("ally", Own), ("enemy", Foe)];

        bool IsHeard(Unit caster)
        {
            // The count is compared around each cast, so uses from an earlier cast do not matter.
            // Join runs through the query once, which makes each ship cast once, in the order own,
            // ally, enemy.
            int before = listener.Stats.PassiveAbility.UseCount;
            Cast(caster, OnSelf());
            Pass(0.2);
            return listener.Stats.PassiveAbility.UseCount > before;
        }

        Assert.That(string.Join(' ', casts.Where(cast => IsHeard(cast.Caster)).Select(cast => cast.Name)), Is.EqualTo(expected));
    }

    [Test]
    public void TheShipThatCausedTheEventIsThePredefinedTarget()
    {
        StageListener(UnitEventType.ActiveAbility, UnitEventSide.Enemy, Sequence(ActionSide.Enemy, ActionTarget.Predefined, Damage("40")));
        Cast(Enemy(BattlePos.Left), OnSelf());
        Pass(0.5);
        // The caster stood on the left, so the 40 falls on the second ship and the front one stays
        // whole.
        Assert.That(Fight.Defender.Units.Select(Lost), Is.EqualTo(new[] { 0, 40 }));
    }

    [Test]
    public void AThiefWaitsForAnEnemyWithABuffAndTakesIt()
    {
        Unit thief = StageListener(
            UnitEventType.CanStealBuff, UnitEventSide.Enemy,
            Sequence(ActionSide.Enemy, ActionTarget.Predefined, Condition(ConditionType.Stealing, 5)), charge: 5);
        Unit victim = Enemy(BattlePos.Left);
        Give(Own, ConditionType.Might, value: "10");
        Give(Foe, ConditionType.Provocation);
        // Six seconds outlast the charge of 5, so the passive is ready and holds back only for
        // want of a fitting buff.
        Pass(6);
        Assert.That(thief.Stats.PassiveAbility.UseCount, Is.Zero, "an ally's buff and one that cannot be stolen tempt nobody");

        Give(victim, ConditionType.Might, value: "25");
        Pass(0.5);
        // The passive has put Stealing on the victim; the theft itself happens when the thief
        // receives the trigger.
        Cast(thief, OnSelf(Condition(ConditionType.StealingTrigger, 0)));
        Pass(0.1);

        // The ally's buff is worth 10 and the victim's 25, so the value tells from whom it was
        // taken.
        Assert.That(thief.Conditions.Get<Might>(ConditionType.Might)?.Value, Is.EqualTo(25));
        Assert.That(victim.Conditions.Has(ConditionType.Might), Is.False);
    }

    /// <summary>
    /// The foe's debuff lands on the ship in front of the listener. Of these cases only
    /// DamageDebuff with the side Ally counts as a freeze; the wider SelfOrAlly does not hear it.
    /// </summary>
    [TestCase(UnitEventSide.Ally, ConditionType.DamageDebuff, 1)]
    [TestCase(UnitEventSide.Ally, ConditionType.Weakness, 0)]
    [TestCase(UnitEventSide.SelfOrAlly, ConditionType.DamageDebuff, 0)]
    public void APassiveHearsTheFreezeOfAnAlly(UnitEventSide side, ConditionType debuff, int uses)
    {
        Unit listener = StageListener(UnitEventType.Freeze, side);
        Cast(Foe, OnEnemy(Condition(debuff, 5, "0.2")));
        Pass(0.5);
        Assert.That(listener.Stats.PassiveAbility.UseCount, Is.EqualTo(uses));
    }

    [Test]
    public void AWreckStillFiresItsDeathPassive()
    {
        Kill(StageListener(UnitEventType.Death, UnitEventSide.Self, OnEnemy(Damage("40"))));
        Pass(0.5);
        Assert.That(Lost(Foe), Is.EqualTo(40));
    }

    [Test]
    public void TheLastKillOfAWaveTriggersNothing()
    {
        Unit killer = StageListener(UnitEventType.Kill, UnitEventSide.Enemy);
        // Two ships die by the same hand. The first death leaves the wave running and is answered;
        // the second ends it, so the count stays at 1.
        foreach (Unit victim in Fight.Defender.Units)
        {
            Kill(victim, killer);
            Pass(0.5);
        }

        Assert.That(killer.Stats.PassiveAbility.UseCount, Is.EqualTo(1));
    }

    [TestCase("", 0.001f, 40, TestName = "a swarm answers within the hit")]
    [TestCase("", 5f, 40, TestName = "also with a charge that takes time")]
    [TestCase("bolt", 0.001f, 0, TestName = "a projectile goes on in the queue")]
    public void ASwarmPassiveRunsAtOnce(string effect, float charge, int lostAtOnce)
    {
        int passive = AddPassive(
            new { m_eventType = UnitEventType.Death, m_eventSide = UnitEventSide.Ally, m_chargeTime = charge },
            Fill(OnEnemy(Damage("40")), new { m_effect = effect }));
        AddShip("Swarm", new { m_passiveAbilities = new[] { passive }, m_tagsEnum = Tagged(UnitTags.Type.BlackSwarm) });
        Stage("Dummy,Swarm", "Dummy", RoundFeatures.PassiveAbilities);
        // Six seconds fill even the charge of 5 before the ally dies.
        Pass(6);

        Kill(Own);
        // No step runs between the kill and this check, so 40 here means that the answer was dealt
        // inside Kill itself; with "bolt" it arrives only in the second that follows.
        Assert.That(Lost(Foe), Is.EqualTo(lostAtOnce));
        Pass(1);
        Assert.That(Lost(Foe), Is.EqualTo(40));
    }

    [Test]
    public void APassiveBehindALockedOneUsesItsOwnCharge()
    {
        int locked = AddPassive(new { m_persistent = false, m_chargeTime = 1 }, OnEnemy(Damage("1")));
        int limited = AddPassive(new { m_chargeTime = 1, m_maxCharges = 2 }, OnEnemy(Damage("10")));
        AddShip("Novice", new { m_passiveAbilities = new[] { locked, limited } });
        Stage("Novice", "Dummy", RoundFeatures.PassiveAbilities);
        Pass(10);
        // The limit of 2 charges stops the second passive at 2 * 10 = 20, though 10 seconds would
        // fill its charge more often. A use of the locked one would add 1 to the sum.
        Assert.That(Lost(Foe), Is.EqualTo(20));
    }

    /// <summary>
    /// Without an answer the passive acts on its own ship and only its use is counted. The tiny
    /// default charge makes it ready almost at once, and the second defender keeps the wave going
    /// when one is killed.
    /// </summary>
    private Unit StageListener(UnitEventType type, UnitEventSide side, AbilityActionSequence? answer = null, float charge = 0.001f)
    {
        int passive = AddPassive(new { m_eventType = type, m_eventSide = side, m_chargeTime = charge }, answer ?? OnSelf());
        AddShip("Listener", new { m_passiveAbilities = new[] { passive } });
        Stage("Dummy,,,Listener", "Dummy,Dummy", RoundFeatures.PassiveAbilities);
        return Ally(BattlePos.Back);
    }
}
