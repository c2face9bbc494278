/*
 * Follows the player's destroyer through its upgrade tracks, a table that no longer knows it, and
 * the abilities picked during a run. The table override at the end supplies the small numbers on
 * which the upgrade sums rest.
 */
namespace Tests;

public sealed class DestroyerTests : PlayerTest
{
    private static DestroyerInstance Longwick => Me.DestroyerCollection.Default!;

    [Test]
    public void TracksAddPointsOrSharesAndSurviveARestart()
    {
        float critDamage = Longwick.GetParam(UnitParam.CritDamage);
        float power = Longwick.Power;
        Give(TestItems.ORE, 20);

        (UnitParam, int)[] asked = [(UnitParam.MaxHealth, 0), (UnitParam.Health, 0), (UnitParam.Health, 0), (UnitParam.CritDamage, 0),
            (UnitParam.ActiveAttack, 4)];
        // The purchases happen while the assertion enumerates this lazy query. MaxHealth and
        // Health share one track, so two steps fill it and the third request fails; ActiveAttack
        // has no track here.
        Assert.That(asked.Select(track => Longwick.PayAndUpgradeParam(Inventory, track.Item1, track.Item2)),
            Is.EqualTo(new[] { true, true, false, true, false }));
        Restart();

        DestroyerInstance clone = Longwick.Clone();
        // Two of two health steps give the full 10% share, 9000 to 9900. One of two crit steps
        // adds 5 points. Power gains 4% + 2%, and the ore pays 3 + 7 + 3 = 13 of 20.
        Assert.That((clone.GetParam(UnitParam.Health), clone.GetParam(UnitParam.CritDamage)), Is.EqualTo((9900f, critDamage + 5)));
        Assert.That(clone.Power, Is.EqualTo(power * 1.06f).Within(0.1));
        Assert.That(Inventory.GetCount(TestItems.ORE), Is.EqualTo(7));
    }

    [Test]
    public void ADestroyerThatLeftTheTableMakesWayForTheInitialOne()
    {
        Records.Fill(Longwick, new { m_id = 18999 });

        Restart();

        Assert.That(Me.DestroyerCollection.Destroyers.Select(destroyer => destroyer.Id), Is.EqualTo(new[] { TestData.LONGWICK }));
    }

    [Test]
    public void ItFightsWithThePicksOfTheRun()
    {
        var laser = new AbilityModifiersHandle { AbilityData = AbilityData.Get(TestData.LASER) };
        var cannon = new AbilityModifiersHandle { AbilityData = AbilityData.Get(TestData.CANNON) };
        Assert.That(Longwick.GetActiveAbility(), Is.Null);

        Me.Destroyer.ActivePassiveAbilities.Add(cannon);
        Me.Destroyer.ActiveAbilities.Add(laser);
        Me.Destroyer.PassiveAbilities.AddRange([laser, new() { AbilityData = PassiveAbilityData.Get(TestData.SHIELD_PASSIVE) }]);

        // Active picks come before active-passive ones, although the cannon was added first.
        Assert.That(Longwick.GetActiveAbilities().Select(ability => (ability.Id, ability.Index)),
            Is.EqualTo(new[] { (TestData.LASER, 0), (TestData.CANNON, 1) }));
        // The laser is no passive ability and is left out, yet the shield keeps index 1, its place
        // in the unfiltered list.
        Assert.That(Longwick.GetPassiveAbilities().Select(ability => (ability.Id, ability.Index)),
            Is.EqualTo(new[] { (TestData.SHIELD_PASSIVE, 1) }));
    }

    protected override void InstallTables()
    {
        base.InstallTables();
        var bonus = new { MaxParamPercent = 10, MaxPowerPercent = 4 };
        Records.Fill(GameParamsStorage.Destroyer.DestroyerUpgradeData,
            new { m_maxLevel = 2, m_maxHealth = bonus, m_maxCritDamage = bonus, m_costs = new[] { 3, 7 } });
        Records.Fill(DestroyerStorage.Const, new { m_destroyerExpCurrencyId = TestItems.ORE, m_powerCoeff = 2 });
    }
}
