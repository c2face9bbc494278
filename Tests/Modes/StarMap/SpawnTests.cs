/*
 * Checks when pirates, loot and dreadnoughts are present on the maps, what they pay and how long
 * they stay away. InstallTables supplies their data and InstallMap the spawn entries, which join
 * an entry id to a pirate. Pirates also share the slots of a category: a slot is free, held by an
 * entry, or cooling down until a given time. The tests meet, collect or beat something, ask
 * whether it is there, move the clock and ask again. Where a timer has to act, ForceNotifications
 * follows PassTime.
 */
using static Tests.Records;

namespace Tests;

/// <summary>What appears on the star maps, when, and how much of it at once.</summary>
public sealed class SpawnTests : ModeTest
{
    /// <summary>
    /// Pirates and loot lie in separate storages, so 1101 and 1102 may serve both. ENTRY is the id
    /// of a spawn entry, not of a pirate, and it is what the slots hold.
    /// </summary>
    private const int ROVER = 1101, RAIDER = 1102, ENTRY = 7, CRATE = 1101, DAILY = 1102, SEALED = 1103, PLATES = 4;
    private const string CROWDED = "Crowded";

    private static SpawnCountRestrictionStorage Slots => Me.SpaceEntitySpawnState.SpawnCountRestrictionStorage;
    private static SpaceEntitySpawnState Spawns => Me.SpaceEntitySpawnState;
    private static PirateData Rover => (PirateData)SpaceEntityData.Get(ROVER)!.SpecificData!;

    [SetUp]
    public void InstallMap()
    {
        GeneralData.Current.SpaceEntitiesSpawn.Configs =
            [new SpaceEntityConfig { Id = ENTRY, EntityId = ROVER }, new SpaceEntityConfig { Id = ENTRY + 1, EntityId = RAIDER }];
        // The storage is assigned to the class and not to one loot state, so it has to be set to
        // that of the present player before loot is asked for.
        LootState.AssignSpawnStorage(Me.Loot.SpawnCountRestrictionStorage);
        Logged.Clear();
    }

    [Test]
    public void APirateThatWasMetRestsAndThenComesBack()
    {
        Assert.That((Spawns.HasSpawned(ROVER), Spawns.GetSecondsLeftTillNextSpawn(ROVER)), Is.EqualTo((true, 0)));
        // Marks the pirate as met, without a battle, and so starts its rest.
        Spawns.UpdateConfigStatusForEntity(ROVER, Rover);
        Assert.That((Spawns.HasSpawned(ROVER), Spawns.GetSecondsLeftTillNextSpawn(ROVER)), Is.EqualTo((false, 700)));
        // The two steps try both sides of the limit: still away at 699 seconds, back at exactly
        // 700.
        PassTime(699);
        Assert.That(Spawns.HasSpawned(ROVER), Is.False);
        PassTime(1);
        Assert.That(Spawns.HasSpawned(ROVER), Is.True);
    }

    [Test]
    public void ThreeOfACategoryShareTwoSlots()
    {
        int[] ids = [1, 2, 3];
        Array.ForEach(ids, id => Slots.TryToRegisterCategoryConfig(CROWDED, id));
        Assert.That(ids.Sum(id => Slots.TryToSpawnElementFromCategory(CROWDED, id) ? 1 : 0), Is.GreaterThanOrEqualTo(2));
        int[] present = [.. ids.Where(id => Slots.IsSpawned(CROWDED, id))];
        // Single throws unless exactly one id is left over, which proves that two of the three
        // hold the slots.
        int outside = ids.Except(present).Single();
        Assert.That(Slots.TryToSpawnElementFromCategory(CROWDED, outside), Is.False);

        // One slot now cools down and the other is still held, so nothing can appear. The nearest
        // cooldown is the one just set, and at its very second the id that was left out gets the
        // slot.
        Slots.MoveCategoryElementToCooldown(CROWDED, present[0], TimeManager.CurrentTimeGMT0 + 60);
        Assert.That(Slots.CanSpawnElementFromCategory(CROWDED), Is.False);
        Assert.That(Slots.GetNearestCooldownForCategory(CROWDED), Is.EqualTo(TimeManager.CurrentTimeGMT0 + 60));
        PassTime(60);
        Assert.That(Slots.TryToSpawnElementFromCategory(CROWDED, outside), Is.True);
    }

    [Test]
    public void APirateOfAMapThatWasNeverOpenIsPromisedOnlyWhileASlotIsFree()
    {
        // The pirate has not been registered in its category here, so the answer can rest on no
        // slot of its own. With all slots cooling down it must be no, and once they are free
        // again, yes.
        Slots.GetCategoryStates(nameof(PirateData)).ForEach(slot => slot.MoveToCooldown(TimeManager.CurrentTimeGMT0 + 60));
        Assert.That(Spawns.HasSpawned(ROVER), Is.False);
        PassTime(60);
        Assert.That(Spawns.HasSpawned(ROVER), Is.True);
    }

    [Test]
    public void APirateThatRestsLeavesTheOtherSlotsToThoseOfOtherMaps()
    {
        Slots.TryToRegisterCategoryConfig(nameof(PirateData), ENTRY);
        Assert.That(Spawns.HasSpawned(ROVER), Is.True);
        Spawns.UpdateConfigStatusForEntity(ROVER, Rover);
        Assert.That(Spawns.HasSpawned(ROVER), Is.False);
        // Resting may block one slot of the category. If it blocked more, pirates of other maps
        // would stay away with this one.
        Assert.That(Slots.GetCategoryStates(nameof(PirateData)).Count(slot => !slot.ReadyToSpawn), Is.EqualTo(1), "the one he had");
    }

    [Test]
    public void WhatCanNoLongerAppearGivesItsSlotBack()
    {
        Slots.TryToRegisterCategoryConfig(CROWDED, ENTRY);
        // No spawn entry has the id 99, whereas ENTRY stands in the configuration. Initialize must
        // drop the first from both the list and its slot, which then shows -1, and leave the
        // second where it is.
        Slots.TryToRegisterCategoryConfig(CROWDED, 99);
        Assert.That(Slots.TryToSpawnElementFromCategory(CROWDED, 99) && Slots.TryToSpawnElementFromCategory(CROWDED, ENTRY));
        Spawns.Initialize();
        Assert.That(Slots.GetSpawnConfigs(CROWDED), Is.EqualTo(new[] { ENTRY }));
        Assert.That(Slots.GetCategoryStates(CROWDED).Select(slot => slot.ConfigId), Is.EquivalentTo(new[] { -1, ENTRY }));
    }

    /// <summary>
    /// At difficulty 1 the fleet stays at level 1 though the player has 3. At 2 and 13 it has the
    /// player's 40, and 14 and 15 go above him to 60 and 90. The rank doesn't look at the player
    /// here, as isRankAdaptive is false.
    /// </summary>
    [TestCase(1, 3, ExpectedResult = "1 1")]
    [TestCase(2, 40, ExpectedResult = "40 1")]
    [TestCase(13, 40, ExpectedResult = "40 5")]
    [TestCase(14, 40, ExpectedResult = "60 5")]
    [TestCase(15, 40, ExpectedResult = "90 5")]
    public string AFixedFleetFollowsThePlayersLevel(int difficulty, int playerLevel)
    {
        var ship = new UnitInfo { Id = TestData.SNAG };
        PirateState.SetLevelAndRank(ship, new SpaceEnemiesModifiers(difficulty, 1, 1), playerLevel, isRankAdaptive: false);
        // The modules must follow the ship's level, or a strong ship would carry weak ones.
        Assert.That(ship.ModuleLevel, Is.EqualTo(ship.Level));
        return $"{ship.Level} {ship.Rank}";
    }

    [Test]
    public void APirateCostsFuelOnlyWhenTheBattleBeginsAndRestsAfterIt()
    {
        SpaceEntityStates.Init();
        var pirate = new PirateState { Id = ROVER, PlayerInfo = MapEnemies.CreateCommander(TestData.Wave(TestData.PLUMBLINE)) };
        Me.SpaceEntities.List.Add(pirate);
        Assert.That(SpaceEntityStates.StartBattle(ROVER), Is.False, "without a fleet the battle is refused");
        // A refused battle must leave the fuel untouched.
        Assert.That(Stamina, Is.EqualTo(STAMINA));

        pirate.Army = TestData.Wave(TestData.SNAG);
        pirate.IsArmyGenerated = true;
        pirate.Init();
        SpaceEntityStates.Instance.OnRestart();
        SpaceEntityStates.Instance.CurrentReward = new BattleReward(); // of another, who was met and let go
        // The second Init has to replace the empty reward set just above. Otherwise the victory
        // would pay nothing instead of the four plates.
        pirate.Init();
        Assert.That(SpaceEntityStates.StartBattle(ROVER), Is.True);
        Assert.That(SpaceEntityStates.StartBattle(ROVER), Is.False, "one battle at a time");
        // Two starts were tried and one was accepted, so the cost is taken once.
        Assert.That(Stamina, Is.EqualTo(STAMINA - COST));
        End(BattleEndType.Victory);
        BattleCore.Shutdown();
        Assert.That(Inventory.GetCount(TestItems.PLATE), Is.EqualTo(PLATES));
        // The victory starts the rest: the pirate is gone from the map, and its cooldown ends 700
        // seconds from now.
        Assert.That((Spawns.HasSpawned(ROVER), pirate.CooldownTs), Is.EqualTo((false, TimeManager.CurrentTime + 700)));
        Assert.That(Events.OfType<PirateKilledEvent>().Count(), Is.EqualTo(1));
    }

    [TestCase(-5)]
    [TestCase(0)]
    [TestCase(3)]
    public void DailyLootComesBackWithThePlayersNextDay(int hoursFromServer)
    {
        // The zone is set before the loot is collected, because its return depends on where the
        // player's day ends.
        Me.TimeZone = hoursFromServer * 3600;
        LootNode node = EngineObject.Clone(Templates.FromXml($"""<object is="LootNode" m_lootId="{DAILY}"/>""")).Get<LootNode>()!;
        node.IsInOpenSector = true;
        Assert.That(Me.Loot.HasSpawned(DAILY), Is.True);
        Me.Loot.GetState(DAILY)!.Collect(() => { });
        // After collecting, the node is refreshed by hand. Later, when the loot is back, there is
        // no such call, so the timer's notification has to make the node clickable.
        node.UpdateState();
        Assert.That((Me.Loot.HasSpawned(DAILY), node.IsClickable), Is.EqualTo((false, false)));

        // The seconds until the player's midnight, with fractions cut off. One more is added
        // below, so that the clock is surely past it.
        int left = (int)(TimeManager.NextDayStart - TimeManager.CurrentDateTime).TotalSeconds;
        Assert.That(Me.Loot.GetSecondsLeftTillNextSpawn(DAILY), Is.EqualTo(left));
        PassTime(left + 1);
        TimerManager.ForceNotifications();
        Assert.That((Me.Loot.HasSpawned(DAILY), node.IsClickable), Is.EqualTo((true, true)));
    }

    [Test]
    public void SealedLootStaysUntilItIsPaidFor()
    {
        LootState loot = Me.Loot.GetState(SEALED)!;
        // This loot costs energy, so collecting puts it among the unpaid trophies. Neither a
        // victory nor taking over all trophies may move it to the inventory, and its count stays
        // at 1.
        loot.Collect(() => { });
        Fight(BattleEndType.Victory);
        Me.Trophies.AddAllItemsToInventory();
        Assert.That((loot.Count, Inventory.GetCount(TestItems.PLATE)), Is.EqualTo((1, 0)));
        Assert.That(Me.Trophies.IsEmpty(unpaid: true), Is.False);

        // The crate costs nothing and goes straight into the inventory, and the four plates are
        // its own alone.
        Me.Loot.GetState(CRATE)!.Collect(() => { });
        Assert.That(Inventory.GetCount(TestItems.PLATE), Is.EqualTo(PLATES));
    }

    /// <summary>
    /// Each pair tells whether the ship is there and how many seconds are left, first after the
    /// victory and then 3601 seconds later. Zero seconds don't mean that it is there: one that
    /// can't come back also answers 0.
    /// </summary>
    [TestCase(true, ExpectedResult = "False 3600, True 0")]
    [TestCase(false, ExpectedResult = "False 0, False 0", TestName = "a dreadnought that can't come back")]
    public string ABeatenDreadnoughtPaysOnceAndStaysAway(bool canRespawn)
    {
        const int ID = 1201;
        // The data has to be in the storage before the states are made, or there would be no state
        // for this id.
        TestData.Add(DreadnoughtStorage.Instance, Make<DreadnoughtData>(new
        {
            m_id = ID, m_cooldown = 3600, m_canRespawn = canRespawn,
            m_reward = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.PLATE, count: PLATES)),
        }));
        DreadnoughtsState.Init();
        DreadnoughtState ship = Me.Dreadnoughts.GetState(ID)!;
        ship.Player = MapEnemies.CreateCommander(TestData.Wave(TestData.PLUMBLINE));
        ship.Init();
        // The defeat comes first and must leave the ship in place, or the second battle couldn't
        // start.
        foreach (BattleEndType end in new[] { BattleEndType.Defeat, BattleEndType.Victory })
        {
            Assert.That(DreadnoughtsState.StartBattle(ID), Is.True);
            End(end);
            BattleCore.Shutdown();
        }

        // Four plates after two battles show that the defeat paid nothing. The commander is
        // cleared with the victory.
        Assert.That((Inventory.GetCount(TestItems.PLATE), ship.SpawnCounter, ship.Player), Is.EqualTo((PLATES, 1, (PlayerInfo?)null)));
        string beaten = $"{Me.Dreadnoughts.HasSpawned(ID)} {Me.Dreadnoughts.GetSecondsLeftTillNextSpawn(ID)}";
        PassTime(3601);
        TimerManager.ForceNotifications();
        return $"{beaten}, {Me.Dreadnoughts.HasSpawned(ID)} {Me.Dreadnoughts.GetSecondsLeftTillNextSpawn(ID)}";
    }

    protected override void InstallTables()
    {
        base.InstallTables();
        // Pirates and loot share this one bundle, so four plates in the inventory stand for
        // exactly one payment.
        ItemBundleData plates = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.PLATE, count: PLATES));
        // The upper end of the cooldown is exclusive: 700 and 701 leave 700 as the one possible
        // value, on which the tests count to the second.
        SpaceEntityData Pirate(int id, bool isEvent) => Make<SpaceEntityData>(new
        {
            m_id = id,
            m_specificData = Make<PirateData>(new
            {
                m_reward = plates, m_cooldownMin = 700, m_cooldownMax = 701, m_interactEnergyConsumption = COST, m_isEvent = isEvent,
            }),
        });
        new SpaceEntityStorage().Install(Pirate(ROVER, isEvent: false), Pirate(RAIDER, isEvent: true));
        // Starts empty; the test of the dreadnought adds its own, with or without a return.
        new DreadnoughtStorage().Install();
        // The three differ in what the tests need: the crate is free and has no respawn, the daily
        // one returns with the next day, and the sealed one costs energy.
        new LootStorage().Install(
            Make<LootData>(new { m_id = CRATE, m_items = plates, m_itemCount = 1 }),
            Make<LootData>(new { m_id = DAILY, m_items = plates, m_itemCount = 1, m_respawn = true, m_respawnDaily = true }),
            Make<LootData>(new { m_id = SEALED, m_items = plates, m_itemCount = 1, m_interactEnergyConsumption = COST }));
    }
}
