/*
 * Checks what ships, upgrades and crew cost and how their tables are read between, below and above
 * their rows. Each test fills a table with a few rows, often with a gap or a missing entry, and
 * asks for values on both sides of it. The answers for a missing entry differ from method to
 * method: NEVER, 0, -1, null, the nearest row or an exception. Callers depend on these
 * differences, so they are pinned one by one.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

public sealed class UnitPriceTests : DataTest
{
    /// <summary>
    /// The price of what cannot be had. Being the largest int it cannot be afforded by mistake, but
    /// adding to it would overflow.
    /// </summary>
    private const int NEVER = int.MaxValue;

    private static HeroStorage.Constants Rules => HeroStorage.Const;

    /// <summary>
    /// Ranks 1 to 5 exist. Outside them there are no steps, and the total is NEVER rather than 0,
    /// which would read as free.
    /// </summary>
    [TestCase(1, 4, 10)]
    [TestCase(3, 4, 70)]
    [TestCase(5, 4, 310)]
    [TestCase(0, 0, NEVER)]
    [TestCase(6, 0, NEVER)]
    public void BlueprintsAddUp(int rank, int steps, int total) =>
        Assert.That((Rules.GetUpgradeCountForRank(rank), Rules.GetBlueprintsToMakeShip(rank)), Is.EqualTo((steps, total)));

    [TestCase(2, 0, ExpectedResult = 3125, TestName = "silver is read at the fractional rank")]
    [TestCase(4, 3, ExpectedResult = 100000)]
    [TestCase(5, 0, ExpectedResult = NEVER)]
    public int SilverOfAStep(int rank, int steps) => Rules.GetSilverForRankUpgrade(rank, steps);

    [Test]
    public void NothingCanBeBoughtFromAnEmptySlot()
    {
        // Asked first with the table intact, so that the NEVER below can only come from the
        // emptied entry.
        Assert.That(Rules.GetSilverToMakeShip(3), Is.EqualTo(8000));
        // Index 2 belongs to rank 3. Rank 4 is asked for too, because its total includes the
        // missing rank and must not come out as a smaller sum.
        Rules.AllRankUpgrades[2] = new();
        int[] prices = [Rules.GetSilverToMakeShip(3), Rules.GetBlueprintsForRankUpgrade(3, 0), Rules.GetBlueprintsToMakeShip(4)];
        Assert.That(prices, Is.All.EqualTo(NEVER));
    }

    [Test]
    public void ExperienceIsReadBackwardsFromItsTable()
    {
        Assert.That((Rules.GetExpForLevel(10), Rules.GetTotalExpForLevel(3)), Is.EqualTo((244, 35 + 48 + 61)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Rules.GetExpForLevel(0));
    }

    [Test]
    public void ATableWithoutInverseIsReportedOnce()
    {
        // Both 10 and 20 experience lead to level 2, so no single amount belongs to that level.
        // Two different questions follow, and together they may log one error.
        Fill(Rules, new { m_expToLevel = Table((10, 2), (20, 2)) });
        Assert.That(new[] { Rules.GetExpForLevel(2), Rules.GetTotalExpForLevel(5) }, Is.All.EqualTo(NEVER));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Level 3 lies halfway between the rows: 10 + (30 - 10) * 2 / 4 = 20. Level 0 is read as level
    /// 1, and above the last row its values stay.
    /// </summary>
    [TestCase(0, 1, 10)]
    [TestCase(3, 3, 20)]
    [TestCase(9, 5, 30)]
    public void UpgradeRowsAreInterpolated(int level, int rowLevel, float percent)
    {
        UnitUpgradeData.Config row = Make<UnitUpgradeData>(new { m_configs = Rows((1, 10), (5, 30)) }).GetConfig(-1, level);
        Assert.That((row.Level, row.GetParam(UnitParam.MaxHealth)), Is.EqualTo((rowLevel, percent)));
    }

    [Test]
    public void TheFirstOverrideWinsAndKeepsItsCostToItself()
    {
        // The tables have rows for different levels, so parameters and cost are looked up
        // separately. Of the two overrides for id 7 the first one counts.
        UnitUpgradeData track = Make<UnitUpgradeData>(new
        {
            m_configs = Rows((2, 10)),
            m_costConfigs = new[] { new { m_level = 1, m_timeMin = -5 }, new { m_level = 3, m_timeMin = 11 } },
            m_override = new[] { new { Ids = new[] { 7 }, Configs = Rows((1, 50)) }, new { Ids = new[] { 7 }, Configs = Rows((1, 99)) } },
            m_overrideCost = new[] { new { Ids = new[] { 7 }, CostConfigs = new[] { new { m_timeMin = 600 } } } },
        });
        UnitUpgradeData.Config special = track.GetConfig(7, 2);
        // Fetched after the special row, so a cost of 600 written into shared data would show up
        // here. The expected 6 is halfway from 0, not from -5, to 11: 5.5, rounded.
        UnitUpgradeData.Config plain = track.GetConfig(8, 2);

        Assert.That((special.GetParam(UnitParam.Health), special.Cost.TimeMin), Is.EqualTo((50f, 600)));
        Assert.That((plain.GetParam(UnitParam.Health), plain.Cost.TimeMin), Is.EqualTo((10f, 6)));
        Assert.That(track.GetConfig(8, 1).GetParam(UnitParam.Health), Is.Zero, "below the first row");
        // A row is built for each call, so whoever changes one does not change the next.
        Assert.That(track.GetConfig(8, 2), Is.Not.SameAs(plain));
    }

    [TestCase(-1, ExpectedResult = 0)]
    [TestCase(1, ExpectedResult = 5)]
    [TestCase(7, ExpectedResult = 10)]
    public int FactorySlotsNeedVipLevels(int slot) =>
        Make<UnitUpgradeData>(new { m_vipLevelForSlot = new[] { 0, 5, 10 } }).GetVipLevelForSlot(slot);

    /// <summary>
    /// The maximum is reached at level 40: at level 20 half of 50 and 8 comes out, at level 10 a
    /// quarter of 4. Costs are indexed by level, and past the end one table answers 0, the other
    /// -1.
    /// </summary>
    [Test]
    public void DestroyerUpgradesGrowEvenly()
    {
        DestroyerUpgradeData own = Make<DestroyerUpgradeData>(new
            { m_maxActiveAttack3 = new { MaxParamPercent = 50, MaxPowerPercent = 8 }, m_costs = new[] { 5, 9 } });
        DestroyerShipsUpgradeData fleet = Make<DestroyerShipsUpgradeData>(new { m_maxDodge = 4 });

        Assert.That((own.GetParam(UnitParam.ActiveAttack, 2, 20), own.GetParamPowerBonus(UnitParam.ActiveAttack, 2, 20)),
            Is.EqualTo((25f, 4f)));
        Assert.That((own.GetParam(UnitParam.DodgeChance, 0, 20), own.GetParamPowerBonus(UnitParam.ActiveAttack, 4, 20)),
            Is.EqualTo((0f, 0f)));
        Assert.That(fleet.GetParamBonus(UnitParam.DodgeChance, 10), Is.EqualTo(1));
        Assert.That((own.GetCost(1), own.GetCost(40), fleet.GetCost(40)), Is.EqualTo((9, 0, -1)));
    }

    [TestCase(1, 1, 0)]
    [TestCase(60, 5, 0)]
    [TestCase(61, 5, 6)]
    [TestCase(111, 1, 0)]
    public void EnemiesKeepPace(int level, int rank, int upgrade) =>
        Assert.That(UnitAdaptiveRank.GetRankForLevel(level), Is.EqualTo((rank, upgrade)));

    /// <summary>
    /// The list is out of order on purpose: the entry with the highest rank not above the wanted
    /// one has to be found, not the last one passed. Rank 4 thus takes the colour of rank 3.
    /// </summary>
    [TestCase(0, ExpectedResult = -1)]
    [TestCase(4, ExpectedResult = 30)]
    [TestCase(9, ExpectedResult = 50)]
    public int RankColoursHoldUntilTheNext(int rank) =>
        Make<RankColorContainer>(new { m_list = new[] { 5, 1, 3 }.Select(from => new { m_id = from * 10, m_rank = from }) })
            .GetRankColorIdByRank(rank);

    /// <summary>
    /// The multiplier is a percentage: 5 * 50 / 100 = 2.5 and 7 * 50 / 100 = 3.5. An item that is
    /// neither pack gives 0.
    /// </summary>
    [TestCase(1, 0, ExpectedResult = 2, TestName = "2.5 rounds down to even")]
    [TestCase(2, 0, ExpectedResult = 4, TestName = "3.5 rounds up to even")]
    [TestCase(2, 25, ExpectedResult = 10)]
    [TestCase(3, 10, ExpectedResult = 0)]
    public int CrewPacks(int item, int vipLevel) => Fill(CrewStorage.Const, new
    {
        m_baseExpMultiplier = 50, m_smallExpPackId = 1, m_smallExpPackSize = 5, m_mediumExpCurrencyId = 2, m_mediumExpPackSize = 7,
    }).GetExpPackSize(item, vipLevel);

    [Test]
    public void CrewRecords()
    {
        CrewMemberData tactician = Make<CrewMemberData>(new
        {
            m_perk = CrewMemberPerk.TacticalAbilities, m_maxCritChanceBonus = 2, m_maxDodgeChanceBonus = 3, m_maxDamageResistBonus = 5,
        });
        Assert.That(tactician.GetMaxBonusPercent(), Is.EqualTo(10));
        // The constructor pulls the level into the range from 1 to 25.
        Assert.That(new[] { 0, 40 }.Select(level => new CrewStorage.Constants.CostConfig(level, 1, 0, 0).Level),
            Is.EqualTo(new[] { 1, 25 }));
        Assert.That(new[] { 0, 4 }.Select(CrewStorage.Const.GetRankConfig), Is.All.Null);
    }

    /// <summary>
    /// The type of the record tells which storage has answered; an id without a record gives null.
    /// </summary>
    [TestCase(ACTIVE_MODULE, ExpectedResult = typeof(ActiveModuleData))]
    [TestCase(PROTECTION_MODULE, ExpectedResult = typeof(ProtectionModuleData))]
    [TestCase(31500, ExpectedResult = null)]
    [TestCase(10500, ExpectedResult = null)]
    [TestCase(50000, ExpectedResult = null)]
    public Type? ModulesAreFoundByRange(int id) => ModuleData.Get(id)?.GetType();

    [TestCase(0, ExpectedResult = null)]
    [TestCase(15, ExpectedResult = 15)]
    [TestCase(16, ExpectedResult = null)]
    public int? ModuleRanksCountFromOne(int number) => ModuleData.Get(AUTO_MODULE)!.GetRankData(number)?.Number;

    /// <summary>
    /// The property names must match the fields they are to fill. The rows are plain objects
    /// because an anonymous type cannot be named as a return type.
    /// </summary>
    private static object[] Rows(params (int Level, int Health)[] rows) =>
        [.. rows.Select(row => new { m_level = row.Level, m_health = row.Health })];
}
