/*
 * Checks how base values, levels, ranks, upgrades, modules and extra levels combine into a unit's
 * parameters and power. Most tests take the record of WINDLASS, overwrite a few fields through
 * Fill or put a new storage in place with Install, and compare GetParam or GetPower with a sum
 * written out in full. Others follow how a mob borrows from its hero, and how lookups answer for
 * skins, slots and ids that have no entry.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

public sealed class UnitArithmeticTests : DataTest
{
    /// <summary>
    /// Looked up anew at each use. Tests that call Fill on it rely on later lookups seeing the
    /// changed record.
    /// </summary>
    private static HeroData Windlass => HeroData.Get(WINDLASS)!;

    /// <summary>
    /// The texts are regular expressions: " +" stands for one or more spaces of padding, not for a
    /// plus sign, and "$" ties the power to the end of the sheet.
    /// </summary>
    [TestCase("15658 50 4 50 9", "MaxHealth +22,270\n", "Power +6,150$")]
    [TestCase("15658 50 4 50 9 10", "MaxHealth +30,498\n", "Power +8,490$")]
    [TestCase("18001 1 1 1 1", "MaxHealth +9,000\n", "CritDamage +100 %")]
    public void TheCommandPrintsTheBalanceSheet(string line, string first, string second) =>
        Assert.That(UnitCommands.Describe(line.Split(' ')), Does.Match(first).And.Match(second));

    [TestCase(UnitParam.AutoAttack, 11, 2, ExpectedResult = 112.5f)]
    [TestCase(UnitParam.Shield, 1, 1.5f, ExpectedResult = 1125)]
    [TestCase(UnitParam.DodgeChance, 100, 5, ExpectedResult = 5, TestName = "dodge does not grow")]
    [TestCase(UnitParam.CritChance, 100, 5, ExpectedResult = 6, TestName = "crit chance comes from the role")]
    [TestCase(UnitParam.CritDamage, 100, 5, ExpectedResult = 150)]
    public float Grows(UnitParam param, int level, float rank) => Windlass.GetParam(param, 0, level, rank, 0, 0, 0, null);

    /// <summary>
    /// An own chance of -1 means that none is set, so the role decides, and without a role the
    /// result is 0. An own 0 is a real value and still beats the role.
    /// </summary>
    [TestCase(-1, -1, ExpectedResult = 0)]
    [TestCase(12, TANK, ExpectedResult = 12)]
    [TestCase(0, TANK, ExpectedResult = 0)]
    public float OwnCritChanceBeatsTheRole(int own, int role) =>
        Hero(new { m_customCritChance = own, m_roleId = role }).GetParam(UnitParam.CritChance, 0, 40, 3, 0, 0, 0, null);

    [Test]
    public void ParametersOfTheBattleHaveNoBase() =>
        Assert.Throws<NotImplementedException>(() => Windlass.GetParam(UnitParam.ContextAttack, 0, 1, 1, 0, 0, 0, null));

    /// <summary>
    /// The upgrade is a share of the finished ship, added to the present value: 1700 + 41140 * 0.2
    /// with the module, 1700 + 21930 * 0.2 without it.
    /// </summary>
    [Test]
    public void UpgradesCountFromTheFinishedShipWithOrWithoutItsModule()
    {
        var module = new ProtectionModule(PROTECTION_MODULE, null);
        Assert.That(Windlass.GetParam(UnitParam.MaxHealth, 0, 1, 1, 10, 0, 0, module), Is.EqualTo(1700 + 1700 * 24.2 * 0.2).Within(0.1));
        Assert.That(Windlass.GetParam(UnitParam.MaxHealth, 0, 1, 1, 10, 0, 0, null), Is.EqualTo(1700 + 1700 * 12.9 * 0.2).Within(0.1));
    }

    [Test]
    public void ExtraLevelsReadTheLevelTableForParametersAndTheRankTableForPower()
    {
        // The two tracks differ by a factor of ten, so a result tells which one was read: three
        // extra levels give 3 % from the level table and 30 % from the rank table.
        static object Track(int percent) => new { m_configs = new[] { new { m_level = 2, m_health = percent, m_power = percent } } };
        Make<GameParamsStorage>(new { m_ships = new { m_upgradeData = Track(1), m_rankUpgradeData = Track(10) } }).Install();

        Assert.That(Windlass.GetParam(UnitParam.Health, 0, 1, 1, 0, 0, 3, null), Is.EqualTo(1700 + 1700 * 12.9 * 0.03).Within(0.1));
        Assert.That(UnitDataBase.GetPower(1, 1, WINDLASS, 0, 0, 3, new(1, 1)), Is.EqualTo(100 + 11700 * 0.3).Within(0.1));
    }

    [Test]
    public void ProtectionCountsTwiceInThePower()
    {
        // Ten more module levels add 100 in the second place but 200 in the last, which is the
        // place of the protection module.
        UnitDataBase.ModuleParams plain = new(1, 1), raised = new(11, 1);
        Assert.That(UnitDataBase.GetPower(1, 1, -1, 0, 0, 0, plain, raised, plain, plain), Is.EqualTo(200).Within(0.01));
        Assert.That(UnitDataBase.GetPower(1, 1, -1, 0, 0, 0, plain, plain, plain, raised), Is.EqualTo(300).Within(0.01));
    }

    [Test]
    public void NewTablesEmptyTheCaches()
    {
        HeroData ship = Windlass;
        // Both values are read before the new table is installed, so that the caches are filled
        // and an old value would be noticed afterwards.
        float before = ship.GetReferenceParam(UnitParam.Health, 0, withModule: true);
        Assert.That(UnitDataBase.MaxPower, Is.EqualTo(11700).Within(0.1));

        // Lowering the top level must reach a ship record fetched earlier as well as the static
        // maxima. The power is rounded because the tuple is compared without a tolerance.
        Make<GameParamsStorage>(new { m_player = new { m_maxLevel = 50 } }).Install();
        Assert.That(ship.GetReferenceParam(UnitParam.Health, 0, withModule: true), Is.EqualTo(before - 1700 * 10).Within(0.1));
        Assert.That((UnitDataBase.MaxModule.Level, MathF.Round(UnitDataBase.MaxPower)), Is.EqualTo((50, 6700f)));
    }

    [Test]
    public void WithoutAProtectionRecordTheTopModuleIsANewOne()
    {
        new ProtectionModuleStorage().Install();
        // MaxModule is read twice here, yet a single error may be logged, so the fallback has to
        // be remembered.
        Assert.That((UnitDataBase.MaxModule.Level, UnitDataBase.MaxModule.Rank), Is.EqualTo((1, 1)));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(1));
    }

    [Test]
    public void AMobTakesFromItsHeroOnlyWhatItAsksFor()
    {
        // These values differ from what the mob has itself, so each result shows its source: idle
        // animation 7 against -1, Frigate against Boss, and a critical damage of 150 against 120.
        Fill(Windlass, new { m_idleAnimId = 7, m_tagsEnum = Tagged(UnitTags.Type.Frigate), m_activeAbilities = new[] { CANNON } });
        Fill(MobStorage.Const, new { m_baseCritDamage = 120 });
        MobData own = Mob(new { m_heroId = WINDLASS, m_referalAnimSettings = false, m_tagsEnum = Tagged(UnitTags.Type.Boss) });
        MobData copy = MobData.Get(WINDLASS_COPY)!;
        static float Param(MobData mob, UnitParam param) => mob.GetParam(param, 0, 1, 1, 0, 0, 0, null);

        // Prefab, ability and automatic module come from the hero even though this mob keeps its
        // own animations and tags.
        Assert.That((own.Prefab, own.ActiveAbility!.Id, own.AutoModuleId), Is.EqualTo(("windlass", CANNON, AUTO_MODULE)));
        Assert.That((Param(own, UnitParam.Health), Param(own, UnitParam.CritDamage), Param(own, UnitParam.CritChance)),
            Is.EqualTo((800f, 120f, 6f)));
        Assert.That((own.IdleAnimId, own.TagsEnum.Is(UnitTags.Type.Boss)), Is.EqualTo((-1, true)));
        // The copy takes health and critical damage from the hero, past the base of 120 set for
        // mobs, but keeps its own id.
        Assert.That((Param(copy, UnitParam.Health), Param(copy, UnitParam.CritDamage)), Is.EqualTo((1700f, 150f)));
        Assert.That((copy.Id, copy.IdleAnimId, copy.TagsEnum.Is(UnitTags.Type.Frigate)), Is.EqualTo((WINDLASS_COPY, 7, true)));
        Assert.That(MobData.Get(SNAG)!.AutoModuleId, Is.EqualTo(-1));
    }

    [TestCase(SNAG, ExpectedResult = true)]
    [TestCase(WINDLASS, ExpectedResult = true)]
    [TestCase(LONGWICK, ExpectedResult = false, TestName = "destroyers are not found among units")]
    [TestCase(500, ExpectedResult = false)]
    [TestCase(25000, ExpectedResult = false)]
    public bool Finds(int id) => UnitDataBase.Exist(id);

    /// <summary>
    /// Skin 0 is the plain ship and skin 1 the first entry of m_skins. A number behind the end
    /// falls back to the plain prefab.
    /// </summary>
    [TestCase(0, ExpectedResult = "windlass")]
    [TestCase(1, ExpectedResult = "painted")]
    [TestCase(2, ExpectedResult = "windlass")]
    public string SkinsCountFromOne(int skin) => Fill(Windlass, new { m_skins = new[] { new { Prefab = "painted" } } }).GetPrefab(skin);

    /// <summary>
    /// Slots count from zero while the field names count from one, so slot 2 reads
    /// m_activeAttack3Base. A slot without a field gives 0 and does not throw.
    /// </summary>
    [TestCase(2, ExpectedResult = 33)]
    [TestCase(4, ExpectedResult = 0)]
    public int ADestroyerHasAnAttackForEachSlot(int slot) =>
        Make<DestroyerData>(new { m_activeAttack3Base = 33 }).GetParamBase(UnitParam.ActiveAttack, slot);
}
