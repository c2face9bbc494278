/*
 * Checks conditions that cost health over time: ignites with the buffs and debuffs that raise or
 * lengthen them, and rays that tie a caster to a target. A test offers conditions to ships in a
 * set order, then lets time pass for one ship and compares what each tick cost it. The order of
 * the offers matters, because an ignite or a ray is shaped by what its caster or target already
 * holds. TickCosts moves the ship's time on, so a second call continues where the first one ended.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Tests;

public sealed class BurnAndRayTests : ConditionTest
{
    /// <summary>
    /// A ray that fires each second, gains 5 with each tick and stops growing at 30. The drains
    /// take the same list.
    /// </summary>
    private static readonly (Key, double)[] s_ray = [Every(1), (Key.VoidRayMaxDamage, 30), (Key.VoidRayDamagePerTick, 5)];

    [Test]
    public void AnIgniteBurnsInStepsButNotThroughInvulnerability()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Foe, Kind.Ignite, 5, 50, Every(1));
        Offer(Foe, Foe, Kind.Invulnerability, 2);

        // 50 over 5 s is 10 a tick. The two ticks under invulnerability are lost and not made up
        // later, and the sixth comes after the end.
        Assert.That(TickCosts(Foe, 6), Is.EqualTo(new[] { 0, 0, 10, 10, 10, 0 }));
    }

    [TestCase(Kind.Ignite, false, 18)]
    [TestCase(Kind.IgniteAndBlockPassive, true, 18, TestName = "the blocking ignite never has a group")]
    [TestCase(Kind.Ignite, true, 10, TestName = "an ignite of a group is not raised")]
    [TestCase(Kind.GraniteIgnite, false, 10)]
    public void AnIncreaseDebuffRaisesMatchingIgnites(Kind kind, bool inGroup, int perTick)
    {
        Stage("Dummy", "Dummy");
        // Makes group 7 known, so that the ignite below can belong to it.
        Records.Fill(AbilityStorage.Const, new { m_actionGroups = new { m_list = new[] { new { m_id = 7 } } } });
        Offer(Own, Foe, Kind.IgniteIncreaseDebuff, 10, 50, (Key.ConditionAbsoluteValue, 3));
        Offer(Own, Foe, Records.Fill(Adding(kind, 10, 100, Every(1)), new { m_actionGroupId = 7, m_isActionGroupApplied = inGroup }));

        // 100 over 10 s is 10 a tick; 50 percent more makes 15, and the absolute 3 makes 18. A
        // kind that does not match stays at 10.
        Assert.That(TickCosts(Foe, 1), Is.EqualTo(new[] { perTick }));
    }

    [Test]
    public void ADurationDebuffLengthensOnlyTheFirstIgnite()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Foe, Kind.IgniteIncreaseDurationDebuff, 60, 4);
        Offer(Own, Foe, Kind.Ignite, 10, 100, Every(1));
        Offer(Own, Foe, Kind.IgniteSupportMultiple, 10, 100, Every(1));

        // The first ignite keeps its 10 a tick for 14 s and costs 140; the second is not
        // lengthened and costs 100.
        Assert.That(TickCosts(Foe, 20).Sum(), Is.EqualTo(240));
    }

    [Test]
    public void BuffsOnTheIgniterLengthenAndRaiseItsIgnitesUntilTheirGiverDies()
    {
        Stage("Dummy,Dummy", "Dummy");
        Offer(Ally(BattlePos.Left), Own, Kind.IgniteBuff, 60, 100);
        Offer(Ally(BattlePos.Left), Own, Kind.IgniteIncreaseDurationBuff, 60, 2);
        Offer(Own, Foe, Kind.Ignite, 2, 40, Every(1));
        // 40 raised by 100 percent is 80, and spread over 2 + 2 s that is 20 a tick. Both buffs
        // have to be there before the ignite is offered.
        Assert.That(TickCosts(Foe, 5), Is.EqualTo(new[] { 20, 20, 20, 20, 0 }));

        Kill(Ally(BattlePos.Left));
        Assert.That(Held(Own), Is.Empty);
    }

    [TestCase(false, 0.2f)]
    [TestCase(true, 0.5f)]
    public void AStackOfIncreasesStartsAnewOnAShipThatDoesNotBurn(bool burns, float expected)
    {
        AddTagged("Stacker", UnitTags.Type.EnableIgniteBuffStack);
        Stage("Stacker", "Dummy");
        if (burns)
            Offer(Own, Foe, Kind.Ignite, 10, 100, Every(1));

        // The flag sits on the first increase. On a burning ship the second adds up with it to
        // 0.5; on one that does not burn the first is dropped and 0.2 remains.
        Offer(Own, Foe, Kind.IgniteIncreaseDebuff, 10, 30, (Key.RemoveStackWithoutEffect, 1));
        Offer(Own, Foe, Kind.IgniteIncreaseDebuff, 10, 20);

        Assert.That(Foe.Conditions.Get<IgniteIncreaseDebuff>(Kind.IgniteIncreaseDebuff)!.Value, Is.EqualTo(expected));
    }

    [TestCase(7, false)]
    [TestCase(8, true)]
    public void AnInquisitorBlocksPassivesFromItsEighthModuleLevel(int level, bool blocks)
    {
        AddTagged("Inquisitor", UnitTags.Type.Inquisitor);
        Stage(BattleSetup.Parse($"Inquisitor@{level}", "Dummy"));

        Offer(Own, Foe, Kind.IgniteAndBlockPassive, 5, 10, Every(1));

        Assert.That(Foe.Conditions.IsBlockedByInquisitor(), Is.EqualTo(blocks));
    }

    [TestCase(false, new[] { 15, 20, 25, 30, 30 })]
    [TestCase(true, new[] { 10, 10, 10, 10, 10 })]
    public void AVoidRayGrowsUnlessItsCastersPassivesAreBlocked(bool blocked, int[] ticks)
    {
        Stage("Dummy", "Dummy");
        // The blocking ignite has the value 0, so it only blocks. It is offered to the caster,
        // since the growth of the ray depends on the caster's passives.
        if (blocked)
            Offer(Foe, Own, Kind.IgniteAndBlockPassive, 60, 0, Every(1));

        Offer(Own, Foe, Kind.VoidRay, 10, 10, s_ray);

        // Growth comes before the damage: a ray of 10 first costs 15 and then rises by 5 up to 30.
        Assert.That(TickCosts(Foe, 5), Is.EqualTo(ticks));
    }

    [Test]
    public void AMovedVoidRayLeavesItsOldTargetAndJoinsTheRayOnTheNewOne()
    {
        Stage("Dummy,Dummy", "Dummy,Dummy");
        Unit second = Enemy(BattlePos.Left);
        Offer(Own, Foe, Kind.VoidRay, 10, 10, s_ray);
        Offer(Ally(BattlePos.Left), second, Kind.VoidRay, 10, 10, s_ray);
        // Only the second ship's time passes. Its ray has cost 15 and 20 and is due to cost 25,
        // while the ray on the front ship has not grown at all.
        Tick(second, 2);

        Offer(Own, second, Kind.VoidRay, 10, 10, s_ray);

        Assert.That(Held(Foe), Is.Empty);
        // The moved ray takes over the growth of the one it joins: alone it would now cost 15, not
        // 25.
        Assert.That(TickCosts(second, 1), Is.EqualTo(new[] { 25 + 25 }));
    }

    [Test]
    public void ARayBreaksWhenItsCasterIsStunnedOrSilenced(
        [Values(Kind.VoidRay, Kind.LifeDrain, Kind.PlagueLifeDrain)] Kind ray, [Values(Kind.Stun, Kind.Silence, Kind.StunEnergy)] Kind blow)
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Foe, ray, 10, 100, s_ray);

        Offer(Foe, Own, blow, 1);

        // NUnit combines each ray with each blow, nine runs in all. StunEnergy is the one blow
        // that leaves the ray standing.
        Assert.That(Foe.Conditions.Has(ray), Is.EqualTo(blow == Kind.StunEnergy));
    }

    [Test]
    public void ADrainFillsHealthThenShieldAndEndsAfterItsCaster()
    {
        Stage("Dummy,Dummy", "Dummy");
        // 570 damage takes the shield of 500 and 70 health. Each tick below drains 100 and returns
        // half, so two ticks refill the 70 and put 30 into the shield.
        Hit(Own, 570, Foe);
        Offer(Own, Foe, Kind.LifeDrain, 10, 1000, Every(1), (Key.LifeDrainHpPercent, 50));

        Tick(Foe, 2);
        Assert.That((Own.Health, Own.Shield), Is.EqualTo((1000, 30)));

        Kill(Own);
        // The ray costs one more tick after its caster's death and then ends.
        Assert.That(TickCosts(Foe, 2), Is.EqualTo(new[] { 100, 0 }));
    }

    [Test]
    public void APlagueDrainGrowsWithPlaguedNeighboursAndSaturates()
    {
        // The huge health lets the ship outlive the first ticks, which grow fourfold each time.
        Fleets.AddShip("Whale", new { m_healthBase = 1_000_000_000 });
        Stage("Dummy", "Whale,Dummy,Dummy,Dummy");
        foreach (BattlePos position in Player.Positions)
            Offer(Own, Enemy(position), Kind.PlagueVirus, 100, 0, Every(1));
        Offer(Own, Foe, Kind.PlagueLifeDrain, 64, 64, Every(1), (Key.LifeDrainHpPercent, 50));
        Assert.That(TickCosts(Foe, 4), Is.EqualTo(new[] { 1, 4, 16, 64 }));

        // The cost is multiplied by 4 with each tick, so 32 bits are soon exceeded: 4 to the power
        // of 16 is 2 to the power of 32, which would wrap to 0. Refilling the health leaves
        // something to lose, and the check for a positive cost would catch such a wrap.
        for (int second = 4; second < 60; second++)
        {
            Foe.SetHealth01(1);
            Assert.That(TickCosts(Foe, 1)[0], Is.Positive);
        }

        Assert.That(Foe.Conditions.Get<Drain>(Kind.PlagueLifeDrain)!.Value, Is.EqualTo(int.MaxValue));
    }

    /// <summary>
    /// One entry for each tick, taken at once and in order: what the ship lost while that single
    /// tick ran.
    /// </summary>
    private static long[] TickCosts(Unit unit, int ticks) => [.. Enumerable.Range(0, ticks).Select(_ => Cost(unit, () => Tick(unit)))];
}
