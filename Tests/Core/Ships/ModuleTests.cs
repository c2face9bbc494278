/*
 * Checks the modules of ships and mobs: what raising a level costs, which items the slots take,
 * how filled slots count towards the rank, and what survives storing. It also covers the upgrade
 * points, which come back with time and can be refilled for silver. InstallTables gives the ranks
 * of the test modules the slots ORE, PLATE and VALVE in this order and sets the point limits and
 * prices, on which the expected numbers rest.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class ModuleTests : PlayerTest
{
    private static ModuleBase Module => Windlass.AutoModule;

    [Test]
    public void ALevelCostsSilverAndAPointAndNeverPassesTheShip()
    {
        // Silver and points are enough from the start, so the refusal comes from the ship's level
        // of 1 alone.
        Inventory.AddRange([new ItemPack(SILVER, 100), new ItemPack(IdOf(CurrencyType.ModuleUpgradePoints), 5)]);
        Assert.That((Module.CanIncreaseLevel(Inventory), Module.PayAndIncreaseLevel(Inventory)), Is.EqualTo((false, false)));

        Windlass.MaxLevel = 2;
        Windlass.Level = 2;
        Assert.That((Module.CanIncreaseLevel(Inventory), Module.PayAndIncreaseLevel(Inventory)), Is.EqualTo((true, true)));

        // The level took 15 of 100 silver and one of five points.
        Assert.That((Module.Level, Inventory.GetCount(SILVER), Inventory.GetResource(CurrencyType.ModuleUpgradePoints)),
            Is.EqualTo((2, 85, 4)));
    }

    [TestCase(PLATE, 1, ExpectedResult = true)]
    [TestCase(ORE, 0, ExpectedResult = false, TestName = "a filled slot takes nothing")]
    [TestCase(ORE, 1, ExpectedResult = false, TestName = "a slot takes only its own item")]
    [TestCase(ORE, 3, ExpectedResult = false)]
    [TestCase(ORE, -1, ExpectedResult = false)]
    public bool Equipping(int itemId, int slot)
    {
        // Slot 0 is filled beforehand, so a second ORE is refused there. Slots -1 and 3 lie
        // outside the three slots and give false instead of an exception.
        Module.EquipItem(ORE, 0);
        return Module.EquipItem(itemId, slot);
    }

    [Test]
    public void EachItemIsAQuarterRankAndARankUpEmptiesTheSlots()
    {
        // Five is more than the three slots, so the count is cut to 3 and the rank is 1 + 3/4.
        Module.SetEquipedItemsCount(5);
        Assert.That((Module.RankEx, Module.CanIncreaseRank()), Is.EqualTo((1.75f, true)));

        Module.SetEquipedItemsCount(1);
        Assert.That((Module.RankEx, Module.IsItemEquiped(0), Module.CanIncreaseRank()), Is.EqualTo((1.25f, true, false)));

        // IncreaseRank works although CanIncreaseRank was false; the check is left to the caller.
        // The filled slot is not carried over, or the result would be 2.25.
        Module.IncreaseRank();
        Assert.That(Module.RankEx, Is.EqualTo(2));
    }

    [Test]
    public void ABadgeCountsEachModuleOnce()
    {
        // The ship is raised to the level at which passives open, so that all four modules can
        // count.
        Windlass.MaxLevel = HeroStorage.Const.PassiveAvailableLevel;
        Windlass.Level = HeroStorage.Const.PassiveAvailableLevel;
        foreach (ModuleBase module in Windlass.Modules)
            module.SetEquipedItemsCount(ModuleBase.SLOT_COUNT);
        // Three filled slots in each of four modules give 4, not 12.
        Assert.That(UIHelper.GetAvailableModuleRankUpgradeCount(Windlass), Is.EqualTo(4));
    }

    [Test]
    public void ASlotKnowsWhatItLacks()
    {
        Give(ORE, 3);
        Module.EquipItem(ORE, 0);

        // Slot 0 is filled already. A PLATE can be made from the three ORE at hand, so slot 1 can
        // be equipped without holding one. A VALVE needs two plates and one ORE, seven ORE in all,
        // so slot 2 cannot.
        Assert.That(Enumerable.Range(0, 3).Select(slot => new ModuleEquipPreview(Module, slot, Inventory).CanEquip),
            Is.EqualTo(new[] { false, true, false }));
        Assert.That(ItemHelper.IsItemRequired(Windlass, EquipmentData.Get(PLATE)!), Is.True);
        Assert.That(ItemHelper.IsItemRequired(Windlass, EquipmentData.Get(ORE)!), Is.False, "enough is held");
        Assert.That(ItemHelper.IsItemRequired(Windlass, EquipmentData.Get(ENGINE)!), Is.False);
    }

    [Test]
    public void AModuleWithoutOwnerLosesNothingByBeingLookedAt()
    {
        AutoModule stored = Rududa.Deserialize<AutoModule>(Rududa.Serialize(new AutoModule(TestData.AUTO_MODULE, null, 1, 9)))!;
        // The values are read on purpose while there is no owner. Reading must not replace the
        // stored id or cut the rank, because SetOwner relies on both afterwards.
        _ = (stored.BaseData, stored.Rank, stored.RankEx);

        stored.SetOwner(Windlass);

        Assert.That((stored.Id, stored.Rank), Is.EqualTo((TestData.AUTO_MODULE, 9)));
        Assert.That(new AutoModule(12345, Windlass).Id, Is.EqualTo(TestData.AUTO_MODULE), "the owner's design names the module");
    }

    [Test]
    public void AStoredMobKeepsOnlyTheSlotsOfItsProtectionModule()
    {
        MobInstance mob = MobInstance.Create(
            Records.Make<UnitInfo>(new { m_id = TestData.SNAG, m_level = 7, m_moduleLevel = 500, m_moduleRank = 3.5f }))!;
        // The mob's own level of 7 overrides the module level of 500 asked for.
        Assert.That(mob.Modules.Select(module => (module.Level, module.RankEx)), Is.All.EqualTo((7, 3.5f)));

        MobInstance read = Rududa.Deserialize<MobInstance>(Rududa.Serialize(mob))!;
        // The half rank consists of filled slots. Storing keeps it for the protection module,
        // while the auto module falls back to the whole rank 3.
        Assert.That((read.ProtectionModule!.RankEx, read.AutoModule!.RankEx, read.AutoModule.Level), Is.EqualTo((3.5f, 3f, 7)));
    }

    [Test]
    public void PointsComeBackWhileTheGameIsClosedUpToTheCap()
    {
        // A point takes 300 seconds: 700 seconds give two points, and 200 seconds remain until the
        // third.
        Restart(secondsLater: 700);
        Assert.That((Inventory.GetResource(CurrencyType.ModuleUpgradePoints), CyclicResourceRegen.ModuleUpgradePointRegen.SecondsLeft),
            Is.EqualTo((2, 200)));

        // The time would be enough for 333 points, but they end at 15, and no timer may go on
        // running at the cap.
        Restart(secondsLater: 100000);
        Assert.That(Inventory.GetResource(CurrencyType.ModuleUpgradePoints), Is.EqualTo(15));
        Assert.That(TimersInfo.GetAllBySource(Source.ModuleUpgrade), Is.Empty);
    }

    [Test]
    public void RefillsGetDearerEndAtTheCapAndStartAgainEachDay()
    {
        ModuleUpgradePointsState refills = Me.MUP_State;
        Give(SILVER, 100);

        // The two refills cost 10 and 20 silver, which leaves 70 of 100. The refused third takes
        // nothing.
        Assert.That(new[] { refills.Reset(), refills.Reset(), refills.Reset() }, Is.EqualTo(new[] { true, true, false }));
        Assert.That((Inventory.GetResource(CurrencyType.ModuleUpgradePoints), Inventory.GetCount(SILVER)), Is.EqualTo((15, 70)));

        // Twelve hours lead into the next day here, so the price is back at that of the first
        // refill.
        PassTime(12 * 3600);
        Assert.That(refills.GetResetPrice().Count, Is.EqualTo(10));
    }

    protected override void InstallTables()
    {
        // The module tables must exist before their ranks can be filled, so the base comes first.
        base.InstallTables();
        foreach (ModuleRankData rank in ModuleStorage.KnownTypes.SelectMany(RanksOf))
            Records.Fill(rank, new { m_items = new[] { ORE, PLATE, VALVE } });
        GeneralData.Current.UpgradeConfig = new UpgradeConfig
        {
            MUP_VipToLimit =
                Records.Table((0, 15)), MUP_VipToResetLimit = Records.Table((0, 3)), MUP_ResetToPrice = Records.Table((1, 10), (2, 20)),
        };

        static IEnumerable<ModuleRankData> RanksOf(Type kind) =>
            ((ModuleData)ModuleStorage.Instance.GetStorageByModuleType(kind).Records[0]).Ranks;
    }
}
