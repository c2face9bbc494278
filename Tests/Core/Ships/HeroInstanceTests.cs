/*
 * Checks how a ship grows and what its parameters and power are at each stage: experience, rank
 * steps, modules, buffs, crew, skin and destroyer upgrade. Most tests change the player's own
 * Windlass, pay from the player's inventory and then read the parameters, the raised events or a
 * battle unit made from the ship. The base values of 1700 health and 80 power recur in the
 * expected numbers. Tests of creation and cloning build their own instances instead.
 */
using static Tests.TestItems;

namespace Tests;

/// <summary>
/// The ladder cases start at level 5 with 30 experience. A gain of 70 makes 100, just the price of
/// level 6. A gain of 300 makes 330, which pays 100 and 200 and leaves 30 at level 7. At the cap,
/// experience is cut to the price of the next level: 200 at level 6, 300 at level 7.
/// </summary>
public sealed class HeroInstanceTests : PlayerTest
{
    // Level n takes (n - 5) hundred.
    [TestCase(69, 9, 5, 99)]
    [TestCase(70, 9, 6, 0, TestName = "exactly the missing experience gains the level")]
    [TestCase(300, 9, 7, 30, TestName = "one gain passes several levels")]
    [TestCase(300, 6, 6, 200, TestName = "experience is held at the cap")]
    [TestCase(int.MaxValue, 7, 7, 300)]
    public void ExperienceSteps(int gain, int maxLevel, int level, int experience) =>
        Assert.That(ExperienceLadder.Climb(5, 30, gain, maxLevel, next => (next - 5) * 100), Is.EqualTo((level, experience)));

    [Test]
    public void AShipHeldAtTheCapGainsOneLevelWithThePlayer()
    {
        List<(int, int, int)> gains = [];
        Ships.OnLevelUpgrade += (id, before, after) => gains.Add((id, before, after));
        // The ship may not pass its cap, so of the 100000 it keeps 48, the price of one level.
        Windlass.AddExperience(100000);
        Assert.That(Windlass is { Level: 1, Experience: 48, IsMaxExperience: true });

        // The player's gain lifts the cap to 3, but the ship had stored the price of a single
        // level. It therefore rises to 2 with nothing left over, and the event is raised once.
        Me.AddExperience(300);

        Assert.That(Windlass is { Level: 2, Experience: 0, MaxLevel: 3 });
        Assert.That(gains, Is.EqualTo(new[] { (TestData.WINDLASS, 1, 2) }));
    }

    [Test]
    public void APaidRankStepGivesWhatTheDesignSaysInHangarAndBattle()
    {
        // The step costs 5 blueprints, which are items with the ship's own id, and 525 silver. The
        // refused payment must leave both stacks untouched.
        Inventory.AddRange([new ItemPack(TestData.WINDLASS, 5), new ItemPack(SILVER, 524)]);
        Assert.That(Windlass.PayAndUpgradeRank(Inventory), Is.False, "one silver short");
        Assert.That((Inventory.GetCount(TestData.WINDLASS), Inventory.GetCount(SILVER)), Is.EqualTo((5, 524)));
        Assert.That(Dev.Play($"run ship {TestData.WINDLASS}"),
            Does.Contain("AutoAttack 45\n").And.Contain("MaxHealth 1700\n").And.Contain("Power 80"));

        Give(SILVER);
        Assert.That(Windlass.PayAndUpgradeRank(Inventory), Is.True);

        // A quarter of a star raises everything by an eighth, and each of the five power terms by 12.5.
        Assert.That(Inventory.StacksCount, Is.Zero);
        // The numbers are 45 * 1.125 = 50.625, 1700 * 1.125 = 1912.5 and 80 + 5 * 12.5 = 142.5.
        Assert.That(Dev.Play($"run ship {TestData.WINDLASS}"),
            Does.Contain("AutoAttack 50.63").And.Contain("MaxHealth 1912.5").And.Contain("Power 142.5"));
        // The hangar shows 1912.5, while the battle unit holds the whole number 1912.
        Unit unit = new Player("me", BattleSide.Agressor).AddUnit(Windlass, BattlePos.Front);
        Assert.That(unit.MaxHealth, Is.EqualTo(1912));
    }

    [Test]
    public void OnlyTheLastStepOfARankRaisesIt()
    {
        Inventory.AddRange([new ItemPack(TestData.WINDLASS, 29), new ItemPack(SILVER, 100000)]);
        List<float> ranks = [];
        Ships.OnRankUpgrade += (_, _, after) => ranks.Add(after);

        // The loop pays until a step is refused. Rank stays 1 during the first three steps, so no
        // increase event may have come yet; the fourth makes it 2 and brings the first one.
        // OnRankUpgrade, in contrast, reports each quarter.
        while (Windlass.PayAndUpgradeRank(Inventory))
            Assert.That(Events.OfType<HeroRankIncreaseEvent>().Count(), Is.EqualTo(Windlass.Rank - 1));

        Assert.That(ranks, Is.EqualTo(new[] { 1.25f, 1.5f, 1.75f, 2 }));
    }

    [Test]
    public void QuestsHearOfEachStepWhoeverPaysForIt()
    {
        // A module may not pass the level of its ship, so the ship needs level 2 before its module
        // can be raised to 2.
        Windlass.MaxLevel = 2;
        Windlass.Level = 2;
        Windlass.Rank = UnitInstanceBase.MAX_RANK - 1;
        Give(TestData.WINDLASS, 1000);
        Give(SILVER, 1_000_000);
        Give(IdOf(CurrencyType.ModuleUpgradePoints));

        Windlass.ActiveModule.PayAndIncreaseLevel(Inventory);
        // These ranks are raised directly, without payment, whereas the module level and the
        // ship's rank are paid for. The events have to come either way.
        foreach (ModuleBase module in Windlass.Modules)
            module.IncreaseRank();
        while (Windlass.PayAndUpgradeRank(Inventory))
            continue;

        // The order counts as well. The first module to reach rank 2 sets the record and the
        // others merely follow; once the last has arrived, the event for all modules comes. The
        // first three ship steps stay within rank 4, and the fourth reaches 5 and brings the five
        // stars.
        Assert.That(Events.Select(Describe).OfType<string>(), Is.EqualTo(new[]
        {
            "Active level 2, a record", "Auto rank 2, a record", "Protection rank 2", "Active rank 2", "Passive rank 2",
            "all modules rank 2, a record",
            "rank 4, a record", "rank 4, a record", "rank 4, a record", "new rank 5, a record", "five stars",
        }));

        // Events of other kinds or other ships become null, which OfType then drops from the list.
        static string? Describe(GameEventBase e) => e switch
        {
            ModuleLevelReachedEvent { HeroInstance.Id: TestData.WINDLASS } level =>
                $"{level.ModuleType} level {level.Level}{Mark(level.IsMaxUpdated)}",
            ModuleRankReachedEvent { HeroInstance.Id: TestData.WINDLASS } rank =>
                $"{rank.ModuleType} rank {rank.Rank}{Mark(rank.IsMaxUpdated)}",
            HeroRankReachedEvent { HeroInstance.Id: TestData.WINDLASS } all => $"all modules rank {all.Rank}{Mark(all.IsMaxUpdated)}",
            UpgradeShipRankEvent { HeroId: TestData.WINDLASS } step =>
                $"{(step.AlreadyHasRank ? "" : "new ")}rank {step.Rank}{Mark(step.IsMaxUpdated)}",
            FiveStarRankReachedEvent => "five stars",
            _ => null,
        };

        static string Mark(bool isRecord) => isRecord ? ", a record" : "";
    }

    /// <summary>
    /// The asked rank goes to the nearest quarter within 1 to 5. 2.1 becomes 2, and 2.125, midway
    /// between 2 and 2.25, becomes 2.25. 2.99 is nearest to 3 but stops at 2.75 with three steps.
    /// </summary>
    [TestCase(0.2f, 1f, 0)]
    [TestCase(2.1f, 2f, 0)]
    [TestCase(2.125f, 2.25f, 1, TestName = "a tie keeps the upper step")]
    [TestCase(3.5f, 3.5f, 2)]
    [TestCase(2.99f, 2.75f, 3, TestName = "a fraction never reaches the next rank")]
    [TestCase(7f, 5f, 0)]
    public void FractionalRanks(float asked, float rank, int steps)
    {
        // One id is a ship and the other a mob; both kinds have to follow the same rule.
        foreach (int id in new[] { TestData.WINDLASS, TestData.SNAG })
        {
            var unit = (UnitInstanceBase)UnitInstanceBase.Create(new UnitInfo { Id = id, Rank = asked })!;
            Assert.That((unit.RankEx, unit.RankUpgradeCount), Is.EqualTo((rank, steps)));
        }
    }

    [Test]
    public void DescriptionsCountTheStepsOfTheCurrentRankAndShipsThoseOfTheNext()
    {
        // The added entry makes one list of steps five long while the other keeps four. The half
        // rank is first turned into 0.5 * 4 = 2 steps, and then the ship reads 2 of 5 steps as
        // 0.4.
        HeroStorage.Const.AllRankUpgrades[2].Add(10);

        HeroInstance ship = HeroInstance.Create(new UnitInfo { Id = TestData.WINDLASS, Rank = 2.5f })!;

        Assert.That((ship.RankUpgradeCount, ship.RankEx), Is.EqualTo((2, 2.4f)));
    }

    [Test]
    public void TrialLevelsLeaveTheShipAsItWas()
    {
        float health = Windlass.GetParam(UnitParam.MaxHealth);

        // The trial adds a fifth of the full growth: 0.2 * 24.2 * 1700 = 8228. An upgrade level of
        // 99 gives the same share as the 10 used for the power below, so it is cut to the cap.
        Assert.That(Windlass.GetParam(UnitParam.MaxHealth, 0, 99, 0, 0), Is.EqualTo(health + 0.2f * 24.2f * 1700).Within(1));
        Assert.That(Windlass.GetPowerForLevel(1, 10, 1, 0), Is.EqualTo(Windlass.Power + 0.2f * UnitDataBase.MaxPower).Within(0.1));
        // The call that throws must also leave the levels as they were, which is why they are
        // compared after it.
        Assert.Throws<NotImplementedException>(() => Windlass.GetParam(UnitParam.ContextAttack, 0, 5, 5, 5));
        Assert.That(Windlass is { UpgradeLevel: 1, RankUpgradeLevel: 1, ExtraUpgradeLevel: 0 });
    }

    [Test]
    public void BuffsMultiplyBeforeTheSkinAddsAndOnlyTheCrewRaisesAZero()
    {
        Windlass.Buff = new PlayerBuff { HealthBuff = 2, DamageResistBuff = 0.3f, DodgeChanceBuff = 0.3f };
        Windlass.SkinIndex = 1;
        // The buff doubles 1700 to 3400 and the skin adds 60 afterwards. In the other order the
        // result would be 3520.
        Assert.That(Windlass.GetParam(UnitParam.Health), Is.EqualTo(3460));
        Assert.That(Windlass.GetParam(UnitParam.DodgeChance), Is.EqualTo(35).Within(0.001));
        // The buff multiplies, so a resistance of zero stays zero. The crew's bonus is added, so
        // it can raise it.
        Assert.That(Windlass.GetParam(UnitParam.DamageResist), Is.Zero);

        Windlass.Buff = null;
        Me.Crew.GetMemberWithId(PURSER)!.Level = 20;
        Me.Crew.UpdateCrewBuff();
        Assert.That(Windlass.GetParam(UnitParam.DamageResist), Is.EqualTo(5).Within(0.001));
    }

    [Test]
    public void AWholeCrewBonusArrivesWhole()
    {
        int[] points = [1, 2, 3, 4, 5];
        Assert.That(points.Select(ResistWith), Is.EqualTo(points));

        int ResistWith(int bonus)
        {
            // The purser gives one point for four levels. The battle value is compared without
            // tolerance, so a bonus that arrives as slightly less than a whole number and is cut
            // down would show here.
            Me.Crew.GetMemberWithId(PURSER)!.Level = bonus * 4;
            Me.Crew.UpdateCrewBuff();
            return new Player("own", BattleSide.Agressor).AddUnit(Windlass, BattlePos.Front).DamageResist;
        }
    }

    [Test]
    public void TheDestroyersUpgradeIsAShareOfAFullyGrownShip()
    {
        // The upgrade has one level that costs 3 ore. The second payment is refused because of
        // that limit, not for lack of ore, since 6 of the 9 are left.
        Records.Fill(GameParamsStorage.Destroyer.DestroyerShipsUpgradeData,
            new { m_maxLevel = 1, m_maxHealth = 10, m_maxPower = 50, m_costs = new[] { 3 } });
        Records.Fill(DestroyerStorage.Const, new { m_shipsExpCurrencyId = ORE });
        Give(ORE, 9);

        Assert.That((Windlass.PayAndUpgradeByDestroyer(Inventory), Windlass.PayAndUpgradeByDestroyer(Inventory)),
            Is.EqualTo((true, false)));

        // Ten percent of the full growth of 24.2 * 1700 is added, 4114 on top of 1700.
        Assert.That(Windlass.GetParam(UnitParam.MaxHealth), Is.EqualTo(1700 + 0.1f * 24.2f * 1700).Within(1));
        Assert.That((Windlass.Power, Inventory.GetCount(ORE)), Is.EqualTo((120f, 6)).Within(0.01));
    }

    [Test]
    public void ACloneGrowsApartAndRemembersItsOrigin()
    {
        HeroInstance ship = HeroInstance.Create(TestData.WINDLASS, 20, 3, 15, 4, 2, 3)!;
        ship.Crew = Me.Crew;

        // The clone is cloned once more to show that the origin stays Windlass and does not become
        // Plumbline, the id of the direct source.
        HeroInstance clone = ship.CloneWithId(TestData.PLUMBLINE)!.Clone();
        Assert.That((clone.Id, clone.OriginalId, clone.Power, clone.Crew),
            Is.EqualTo((TestData.PLUMBLINE, TestData.WINDLASS, ship.Power, Me.Crew)));

        // The modules must not be shared: raising one in the clone to 5 has to leave the ship's
        // highest module rank at 4.
        clone.AutoModule.IncreaseRank();
        Assert.That((ship.MaxModuleRank, clone.MaxModuleRank), Is.EqualTo((4, 5)));
        Assert.That(ship.CloneWithId(404), Is.Null);
    }

    /// <summary>
    /// The passive opens at level 8. With ignoreLevel it is listed below that level too.
    /// </summary>
    [TestCase(7, false, ExpectedResult = 0)]
    [TestCase(7, true, ExpectedResult = 1)]
    [TestCase(8, false, ExpectedResult = 1)]
    public int PassivesOpenAtTheirLevel(int level, bool ignoreLevel) =>
        HeroInstance.Create(TestData.WINDLASS, level)!.GetPassiveAbilities(ignoreLevel).Count;
}
