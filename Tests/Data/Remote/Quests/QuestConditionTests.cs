/*
 * Runs quest conditions against game events and compares what CheckCondition adds to a quest's
 * progress. Most tests prepare the player, ships or static lists, then hand rows to Check, which
 * also asks each condition about an empty event. Some conditions read more than the event, such as
 * the friend list, the purchase history or a ship's present modules, so that state has to be set
 * before Check is called. Other tests cover counting from the player's record, whether a quest is
 * displayed, and cloning.
 */
using static Game.Data.MissionDifficulty;
using static Tests.TestData;

namespace Tests;

/// <summary>What each kind of condition adds for an event: a row is the condition, the event and the count.</summary>
public sealed class QuestConditionTests : PlayerTest
{
    private const int FIRST = 1001, SIDE_MISSION = 1501;

    [Test]
    public void BattlesOfTheModes()
    {
        // A clientId of -1 stands for a battle without a known opponent, which counts for neither
        // friends nor clan members.
        static CompleteBattleEvent Battle(BattleType type, BattleEndType result, int clientId = -1) => new(type, result, clientId);

        static CompleteBattleOfTypeCondition Against(ConditionEnums.ProfileBattleOpponentType opponent) =>
            new() { BattleType = BattleType.ProfileDefense, ProfileBattleOpponent = opponent };

        // The opponent rows read these static lists. Client 7 is just a friend and 8 just a clan
        // member, so a condition that looked in the wrong list would fail its row.
        FriendListObserverTask.Data = new ClientFriendList { Friends = [new FriendInfo { ClientId = 7 }] };
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 3, MembersIds = [8] };
        // With InvertBattleResult the battles that were not won count, so quitting adds 1 and a
        // victory 0. The battle type still has to match: a lost titan battle adds nothing.
        var lostArena = new CompleteBattleOfTypeCondition { BattleType = BattleType.Arena, InvertBattleResult = true };
        CompleteBattleOfTypeCondition friends = Against(ConditionEnums.ProfileBattleOpponentType.Friend);
        CompleteBattleOfTypeCondition clan = Against(ConditionEnums.ProfileBattleOpponentType.MyClanMember);
        var anyChallenge = new BeginBattleOfTypeCondition { BattleType = BattleType.Challenge };
        // The threshold is inclusive: place 10 counts and 11 doesn't. Left unset, it admits not
        // even the first place.
        var place = new ReachRatingPlaceCondition { LeaderboardType = LeaderboardType.ImmortalBossDamage, MaxPlaceThreshold = 10 };
        // Modes differ in what a battle without a win is worth: a quit clan war battle counts, a
        // quit crusade battle doesn't. With Defeat as its Result, the arena condition gives 0 for
        // a defeat and 1 for a victory. Clan boss damage of 5000000000 doesn't fit the counter and
        // stops at int.MaxValue.
        Check(
            (new BattleInArenaCondition { Result = BattleResultTypeFlags.Defeat }, new ArenaBattleEvent(BattleEndType.Defeat), 0),
            (new BattleInArenaCondition { Result = BattleResultTypeFlags.Defeat }, new ArenaBattleEvent(BattleEndType.Victory), 1),
            (new BattleInClanWarCondition(), new ClanWarBattleEvent(BattleEndType.Quit), 1),
            (new BattleInCrusadeCondition(), new CrusadeBattleEvent(1, BattleEndType.Quit), 0),
            (new ToDamageClanBossCondition(), new ClanBossAddDamageEvent(BattleEndType.Defeat, 5_000_000_000), int.MaxValue),
            (anyChallenge, new BeginBattleEvent(BattleType.Challenge, Challenge.Mode.ShipGraveyard), 1),
            (anyChallenge, new BeginBattleEvent(BattleType.Arena, Challenge.Mode.Null), 0),
            (lostArena, Battle(BattleType.Arena, BattleEndType.Quit), 1),
            (lostArena, Battle(BattleType.Arena, BattleEndType.Victory), 0),
            (lostArena, Battle(BattleType.Titan, BattleEndType.Defeat), 0),
            (friends, Battle(BattleType.ProfileDefense, BattleEndType.Defeat, 7), 1),
            (friends, Battle(BattleType.ProfileDefense, BattleEndType.Victory, 8), 0),
            (friends, Battle(BattleType.ProfileDefense, BattleEndType.Victory), 0),
            (clan, Battle(BattleType.ProfileDefense, BattleEndType.Defeat, 8), 1),
            (clan, Battle(BattleType.ProfileDefense, BattleEndType.Victory, 7), 0),
            (place, Mail(rank: 10), 1),
            (place, Mail(rank: 11), 0),
            (new ReachRatingPlaceCondition { LeaderboardType = LeaderboardType.Flappy, MaxPlaceThreshold = 10 }, Mail(rank: 1), 0),
            (new ReachRatingPlaceCondition { LeaderboardType = LeaderboardType.ImmortalBossDamage }, Mail(rank: 1), 0));

        // The leaderboard is fixed here, so the row that asks for Flappy gives 0 because of the
        // board and not because of the place.
        static MailMessageReceivedEvent Mail(int rank) =>
            new(new EventRewardMessage([], rank, isClan: false) { LeaderboardType = LeaderboardType.ImmortalBossDamage });
    }

    [Test]
    public void Missions()
    {
        // The two numbers are the mission's stars before and after the battle; the conditions
        // below work from the step between them.
        static MissionCompletedEvent Win(int before, int now, int id = FIRST, MissionDifficulty difficulty = Normal) =>
            new(MissionData.Get(id)!, difficulty, isRaid: false, before, now);

        // A raid leaves the stars at 3, which shows that the raid condition counts without any
        // gain. A fought battle on Hard gives it 0 in turn.
        var raid = new MissionCompletedEvent(MissionData.Get(SIDE_MISSION)!, Hard, isRaid: true, 3, 3);
        // Counts when the stars pass the goal, not when they merely stand above it: 0 to 1 falls
        // short, 1 to 3 passes 2, and 3 to 3 had passed it before. The unset difficulty doesn't
        // match Hard.
        var twoStars = new CompleteMissionCondition { MissionId = FIRST, Stars = 2 };
        var hardRaid = new CompleteMissionCondition { IsRaid = true, Difficulty = Hard };
        // A mission is new when it had no stars before, so 0 to 1 counts and 1 to 3 doesn't,
        // unless CountReplays is set.
        var newMissions = new CompleteAnyMissionCondition { MissionType = MissionType.Any };
        // EnableSpecifyDifficultyValue makes the difficulty a filter; without it, stars of both
        // difficulties below are added together. For an event the gain is counted, so 1 to 3 stars
        // adds 2 and not 3.
        var hardStars = new CollectStarsInMissionsCondition { EnableSpecifyDifficultyValue = true, SpecifyDifficultyValue = Hard };
        Check(
            (twoStars, Win(0, 1), 0),
            (twoStars, Win(1, 3), 1),
            (twoStars, Win(3, 3), 0),
            (twoStars, Win(0, 3, difficulty: Hard), 0),
            (hardRaid, raid, 1),
            (hardRaid, Win(0, 3, difficulty: Hard), 0),
            (newMissions, Win(0, 1, SIDE_MISSION), 1),
            (newMissions, Win(1, 3), 0),
            (new CompleteAnyMissionCondition { CountReplays = true }, Win(1, 3), 1),
            (new CompleteAnyMissionCondition { MissionType = MissionType.Side }, Win(0, 3), 0),
            (new CollectStarsInMissionsCondition { EpisodeId = EPISODE_1 }, Win(1, 3, SIDE_MISSION), 2),
            (new CollectStarsInMissionsCondition { EpisodeId = EPISODE_2 }, Win(1, 3), 0),
            (hardStars, Win(1, 3), 0));

        // The retrospective count takes the player's record instead of an event: 3 stars on Normal
        // and 2 on Hard make 5, of which the Hard filter leaves 2.
        Me.OnMissionComplete(MissionData.Get(FIRST)!, Normal, 3);
        Me.OnMissionComplete(MissionData.Get(FIRST)!, Hard, 2);
        Assert.That(new CollectStarsInMissionsCondition().CheckConditionRetrospectively(), Is.EqualTo(5));
        Assert.That(hardStars.CheckConditionRetrospectively(), Is.EqualTo(2));
    }

    [Test]
    public void FallenShipsAndDamage()
    {
        // Level 2 separates the two enemy fleets: one fallen ship is of level 1 and the other of
        // level 2, so GreaterOrEqualPlayerLevel lets through one of the two.
        Me.Level = 2;
        // The order of ids is the order of places, so WINDLASS stands in the first slot and the
        // fourth is empty. PLUMBLINE is there twice to show that kills are multiplied by its
        // copies: 2 fallen ships * 2 copies = 4.
        Player own = Side(BattleSide.Agressor, 1, WINDLASS, PLUMBLINE, PLUMBLINE);
        Player foes = Side(BattleSide.Defender, 1, SNAG, BOSS);
        Player strongFoes = Side(BattleSide.Defender, 2, SNAG);
        own.Units[0].Stats.ActiveAbility.Damage = 500;
        // Just the two SNAG ships fall. BOSS keeps its health, and still the pirate condition
        // counts it, since it looks for BOSS among the foes of the battle.
        foes.Units[0].SetHealth(0);
        strongFoes.Units[0].SetHealth(0);
        var battle = new KillUnitsEvent([foes, strongFoes], [own]);
        // A slot of -1 demands an empty place. This fleet of three fits an empty fourth slot, but
        // not an empty third one, which is why the row with both gives 0. Slots that are left
        // unset accept what stands there.
        var slots = new ToDamageUsingHeroInArmyCondition { FirstHeroSlot = WINDLASS, FourthHeroSlot = -1 };
        // Role names are matched with their case, so "gunship" finds nothing. ArmySize must fit
        // the fleet: 2 fails against three ships. Damage to specific targets needs such a target
        // on the other side, and BOSS is not among strongFoes.
        Check(
            (new KillUnitsWithRoleCondition(), battle, 2),
            (new KillUnitsWithRoleCondition { Role = "Gunship", Faction = "Ormund" }, battle, 2),
            (new KillUnitsWithRoleCondition { Role = "gunship" }, battle, 0),
            (new KillUnitsUsingHeroInArmyCondition { HeroId = PLUMBLINE }, battle, 4),
            (new KillUnitsUsingHeroInArmyCondition { HeroId = WINDLASS, GreaterOrEqualPlayerLevel = true }, battle, 1),
            (slots, battle, 500),
            (new ToDamageUsingHeroInArmyCondition { FirstHeroSlot = LONGWICK }, battle, 0),
            (new ToDamageUsingHeroInArmyCondition { ThirdHeroSlot = -1, FourthHeroSlot = -1 }, battle, 0),
            (new ToDamageUsingHeroInArmyCondition { DamageToSpecificTargets = $"{BOSS};{SNAG}" }, battle, 500),
            (new ToDamageUsingHeroInArmyCondition { DamageToSpecificTargets = $"{BOSS}" }, new KillUnitsEvent([strongFoes], [own]), 0),
            (new ToDamageUsingHeroInArmyWithSizeCondition { HeroId = WINDLASS, ArmySize = 2 }, battle, 0),
            (new PirateKilledCondition { SpecificTargets = $"{BOSS}" }, new PirateKilledEvent(battle), 1));

        // The log is emptied so that the assertion sees just this row. The trailing semicolon
        // leaves an empty id, which logs one error and brings the count to 0 even though BOSS was
        // readable.
        Logged.Clear();
        Check((new PirateKilledCondition { SpecificTargets = $"{BOSS};" }, new PirateKilledEvent(battle), 0));
        Assert.That(TakeLogged(LogKind.Error), Is.EqualTo(new[] { "Can't parse enemy id from value " }));
    }

    [Test]
    public void OnlyABetterBattleCounts()
    {
        Player own = Side(BattleSide.Agressor, 1, WINDLASS);
        // The condition remembers its best battle between calls, so one object has to serve the
        // whole sequence, and in this order. It adds the improvement alone: 500 first, then 0 for
        // 300, then 800 - 500 = 300.
        var best = new ToDamageUsingHeroInArmyCondition { CountMaxDamageOnly = true, UniqueId = "baseQuest_1" };

        Assert.That(new long[] { 500, 300, 800 }.Select(Fight), Is.EqualTo(new[] { 500, 0, 300 }));

        long Fight(long damage)
        {
            own.Units[0].Stats.ActiveAbility.Damage = damage;
            return best.CheckCondition(new KillUnitsEvent([], [own]));
        }
    }

    [Test]
    public void ShipsAndModules()
    {
        // The step to rank 3 is marked as a rank the ship already has, so a condition for rank 3
        // gives 0, while -1 accepts any step of a real ship.
        var paidStep = new UpgradeShipRankEvent(WINDLASS, 3, isMaxUpdated: false, alreadyHasRank: true);
        // This event carries no ship, just the news of a new maximum. It counts for ReachNewMax
        // and not for a condition on ranks.
        var newBest = new UpgradeShipRankEvent(HeroCollection.INVALID_ID, -1, isMaxUpdated: true, alreadyHasRank: false);
        // An event without a ship must give 0 instead of failing on the null.
        var start = new HeroRankReachedEvent(null, -1, isMaxUpdated: false);
        var passive = new ModuleLevelReachedEvent(Windlass, ModuleType.Passive, 4, isMaxUpdated: false);
        var moduleRank = new ModuleRankReachedEvent(Windlass, ModuleType.Auto, 1, isMaxUpdated: false);
        var allModules = new ReachModuleRank { UpgradeAllModules = true, Rank = 1 };
        // A level of 0 with AnyModule accepts the passive module, but without AnyModule the
        // passive one is passed over even at the right level. Collecting the named ship adds its
        // whole Rank at once, while a step in the shipyard adds 1. The expected Windlass.Rank is
        // read when the row is built.
        Check(
            (new IncreaseHeroRarityCondition { Rarity = 3 }, paidStep, 0),
            (new IncreaseHeroRarityCondition { Rarity = -1 }, paidStep, 1),
            (new IncreaseHeroRarityCondition { Rarity = -1 }, newBest, 0),
            (new IncreaseHeroRarityCondition { ReachNewMax = true }, newBest, 1),
            (new ReachHeroRank(), start, 0),
            (new ReachModuleLevel { Level = 0, AnyModule = true }, passive, 1),
            (new ReachModuleLevel { Level = 4 }, passive, 0),
            (new ReachModuleLevel { Level = 0, AnyModule = true }, new ModuleLevelReachedEvent(null, ModuleType.Active, -1, false), 0),
            (allModules, moduleRank, 1),
            (new ReachSpecificHeroFiveStarRankCondition { HeroId = WINDLASS }, new HeroCollectedEvent(WINDLASS), Windlass.Rank),
            (new ReachSpecificHeroFiveStarRankCondition { HeroId = WINDLASS }, new UpgradedShipInFactoryEvent(1, 2), 1),
            (new ReachSpecificHeroFiveStarRankCondition { HeroId = LONGWICK }, new UpgradedShipInFactoryEvent(1, 2), 0));

        // The same event that added 1 above adds 0 after these changes: with UpgradeAllModules the
        // condition looks at the ship's modules as they are now, not just at the module in the
        // event.
        Ships.UpdateMaxLevel(8);
        Windlass.Level = 8;
        Windlass.PassiveModule!.Rank = 2;
        Check((allModules, moduleRank, 0));
        Assert.That(new CollectHeroCondition().CheckConditionRetrospectively(), Is.EqualTo(Ships.Count));
    }

    [Test]
    public void LevelsAndCrew()
    {
        CrewMember gunner = Me.Crew.GetMemberWithId(GUNNER)!;
        gunner.Level = 10;
        CrewMember[] peers = [.. Me.Crew.GetMembersWithPerk(gunner.Data!.Perk)];
        // Both flags together ask about the whole group of the perk, though the event names one
        // member.
        var together = new UpgradeCrewMemberCondition { AllInPerk = true, FullStar = true };
        // The player's level may jump over the goal: 12 counts for a goal of 10, and 9 doesn't.
        Check(
            (new ReachPlayerLevelCondition { Level = 10 }, new PlayerLevelReachedEvent(12), 1),
            (new ReachPlayerLevelCondition { Level = 10 }, new PlayerLevelReachedEvent(9), 0),
            (new UpgradeCrewMemberCondition { FullStar = true }, new CrewMemberUpgradedEvent(gunner), 1),
            (together, new CrewMemberUpgradedEvent(gunner), 1));

        // Level 10 is a full star and 11 is not. One member of the perk out of step is enough to
        // stop the count, while the event stays the same.
        peers[^1].Level = 11;
        Check((together, new CrewMemberUpgradedEvent(gunner), 0));
    }

    [Test]
    public void ItemsAndPurchases()
    {
        // DynamicCurrency stands for whatever the schedule names at the moment. Starting the entry
        // at 0 makes it AlienCrystal in this test, and the spending row finds shards through it;
        // the collecting row adds nothing.
        GeneralData.Current.DynamicCurrencyConfig.Schedule = [new() { StartTime = 0, Currency = CurrencyType.AlienCrystal }];
        int shards = TestItems.IdOf(CurrencyType.AlienCrystal);
        // Two packs of the same item show that the count is that of the first, 5, and not the sum
        // of 14. MustBuy takes purchases alone, so silver that was merely collected gives 0.
        var bought = new ItemBoughtEvent([new ItemPack(TestItems.SILVER, 5), new ItemPack(TestItems.SILVER, 9)]);
        // The unreadable "gold" in CurrencyIds is skipped and the 7 gold still count. With
        // isSpaceLoot false, the same event is nothing to the space loot condition.
        var loot = new SubscriptionDailyRewardsCollectedEvent([new(TestItems.GOLD, 7), new(TestItems.SILVER, 2)], isSpaceLoot: false);
        var product = new IAPProduct { ServerProductId = 5, UsdValue = 20 };
        // Slot ids are compared whole, so 102 is not found in "101;1020". A matching
        // ServerProductId is enough when the slot isn't listed.
        var payment = new PlayerIAPDoneEvent(product, new IAPStoreRegularSlot { SlotId = 102 });
        Check(
            (new CollectCurrencyCondition { MustBuy = true }, bought, 5),
            (new CollectCurrencyCondition { MustBuy = true }, new ItemCollectedEvent(TestItems.SILVER, 5), 0),
            (new CollectCurrencyCondition(), new ItemCollectedEvent(TestItems.SILVER, 5), 5),
            (new CollectCurrencyCondition { Currency = CurrencyType.DynamicCurrency }, new ItemCollectedEvent(shards, 5), 0),
            (new SpendCurrencyCondition { Currency = CurrencyType.DynamicCurrency }, new ItemRemovedEvent(shards, 5), 5),
            (new OpenContainerCondition { AnyContainer = false, ContainerType = ContainerType.Right }, Chest(ContainerPosition.Right), 10),
            (new OpenContainerCondition { AnyContainer = false, ContainerType = ContainerType.Right }, Chest(ContainerPosition.Left), 0),
            (new OpenContainerCondition(), Chest(ContainerPosition.Skin), 10),
            (new MakeRouletteSpinCondition(), new RouletteSpinEvent(12, 0), 1),
            (new MakeRouletteSpinCondition { ConfigId = 12 }, new RouletteSpinEvent(12, 0), 1),
            (new MakeRouletteSpinCondition { ConfigId = 12 }, new RouletteSpinEvent(13, 0), 0),
            (new CollectSubscriptionDailyRewardsCondition { CurrencyIds = $"{TestItems.GOLD};gold" }, loot, 7),
            (new CollectSpaceLootCondition(), loot, 0),
            (new MakeIAPAmountOfTimesCondition(), payment, 1),
            (new MakeIAPAmountOfTimesCondition { SlotStoreIds = "101;102" }, payment, 1),
            (new MakeIAPAmountOfTimesCondition { SlotStoreIds = "101;1020" }, payment, 0),
            (new MakeIAPAmountOfTimesCondition { SlotStoreIds = "101", ServerProductId = 5 }, payment, 1),
            (new IAPCumulativeSpentMoneyCondition(), payment, 20),
            (new IAPConsecutiveDaysCondition(), payment, 1));

        // The history is kept by ServerProductId. Its two dates lie 86401 seconds apart, and with
        // them the payment that added 1 above adds 0.
        Me.IAPTransactionHistory.TransactionDatesByServerProductID[5] = [START_TIME - DailyTimeLimit.SECONDS_IN_DAY, START_TIME + 1];
        Check((new IAPConsecutiveDaysCondition(), payment, 0));

        // The 10 is the number of chests opened, and the conditions add that number rather than 1
        // for the event.
        static ContainerOpenedEvent Chest(ContainerPosition position) => new(position, 10);
    }

    [Test]
    public void ChestQuestsComeAndGoWithTheirEvents()
    {
        var onSale = new OpenContainerCondition { AnyContainer = false, ContainerType = ContainerType.Event, ForDiscount = true };
        var ofEvent = new OpenContainerCondition { AnyContainer = false, ContainerType = ContainerType.Event, IsEvent = true };
        var otherwise = new OpenContainerCondition { AnyContainer = false, ContainerType = ContainerType.Event };
        // Taken before the event starts. Shown gives a finished string, so the later changes to
        // the event can't alter an earlier entry.
        List<string> shown = [Shown()];

        GameplayEvent sale = SampleEvents.Run(EventActivity.Container2);
        sale.Type = EventType.ContainerItemDrop;
        shown.Add(Shown());
        // The discount goes into JsonData first and SetupParameters follows; the sale quest is
        // expected only after both.
        sale.JsonData = """{"activities":["Container2"],"discount":"30"}""";
        sale.SetupParameters();
        shown.Add(Shown());

        // With no chest event the plain quest is shown. Once the event runs, the event quest takes
        // its place, and the discount adds the sale quest beside it.
        Assert.That(shown, Is.EqualTo(new[] { "- - otherwise", "- event -", "sale event -" }));

        // Hidden quests leave a dash, so each position in the string belongs to the same quest.
        string Shown() => string.Join(' ', new[] { (onSale, "sale"), (ofEvent, "event"), (otherwise, "otherwise") }
            .Select(quest => quest.Item1.IsQuestDisplayed() ? quest.Item2 : "-"));
    }

    [Test]
    public void FriendsAndTheMap()
    {
        // The gift is counted, not its contents: both items are listed in ItemsIds and the result
        // is still 1. The unreadable "x" is skipped, and a condition without ItemsIds accepts no
        // gift.
        var gift = new GiftFromPlayerReceivedEvent([new(TestItems.GOLD, 5), new(TestItems.SILVER, 5)], ReceiveSourceEnum.FromClanMember);
        // By default a pickup counts once. CountRewardItems adds up the amounts instead, 2 + 30 =
        // 32, and LootCountItemIds narrows that to the 2 gold.
        var pickup = new CampaignMapLootCollectedEvent(LootData.LootType.Common, [new(TestItems.GOLD, 2), new(TestItems.SILVER, 30)]);
        // One flight serves several conditions, with values just short of their goals: health
        // below full, 6 ore where 7 are asked and 50 points against 51.
        var run = new SpaceAdventureCompletedEvent
        {
            EndTrigger = SpaceAdventureEndTrigger.ExitPointReached,
            ShipId = WINDLASS,
            ShipHealthInfo = new SpaceShipHealthInfo(100, 99, 99, -1),
            ItemsOfGroupCollected = { [SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType.RareResource] = 4 },
            DroppedItemsCollected = { [TestItems.ORE] = new(TestItems.ORE, 6) },
            GoalPointsGained = 50,
        };
        var exit = new ReachSpaceMapExitWithShipCondition { EndTrigger = SpaceAdventureEndTrigger.ExitPointReached };
        SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType rare =
            SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType.RareResource;
        SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType spins =
            SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType.SpinCurrency;
        // An Amount of -1 sets no goal and returns what was collected, here 4. A clan id of -1
        // means no clan, so that update is no joining.
        Check(
            (new ReceiveGiftFromPlayerCondition { ItemsIds = $"x;{TestItems.SILVER};{TestItems.GOLD}" }, gift, 1),
            (new ReceiveGiftFromPlayerCondition { ItemsIds = $"{TestItems.GOLD}", ReceiveSource = ReceiveSourceEnum.FromFriend }, gift, 0),
            (new ReceiveGiftFromPlayerCondition(), gift, 0),
            (new JoinClanCondition(), new ClanDescriptionUpdatedEvent { Desc = new PlayerClanDescription { ClanId = -1 } }, 0),
            (new JoinClanCondition(), new ClanDescriptionUpdatedEvent { Desc = new PlayerClanDescription { ClanId = 4 } }, 1),
            (new CollectCampaignMapLootCondition(), pickup, 1),
            (new CollectCampaignMapLootCondition { LootType = LootData.LootType.AdsGold }, pickup, 0),
            (new CollectCampaignMapLootCondition { LootCountWay = LootCountWay.CountRewardItems }, pickup, 32),
            (new CollectCampaignMapLootCondition { LootCountWay = LootCountWay.CountRewardItems, LootCountItemIds = "1;11456" }, pickup, 2),
            (exit, run, 1),
            (new ReachSpaceMapExitWithShipCondition { EndTrigger = exit.EndTrigger, FullHPCondition = true }, run, 0),
            (new CollectItemsOnSpaceMapCondition(), run, 1),
            (new CollectItemsOnSpaceMapCondition { CollectableType = rare, Amount = -1 }, run, 4),
            (new CollectItemsOnSpaceMapCondition { CollectableType = spins }, run, 0),
            (new CollectItemsOnSpaceMapCondition { ItemId = TestItems.ORE, Amount = 7 }, run, 0),
            (new CollectItemsOnSpaceMapCondition { ShipId = PLUMBLINE }, run, 0),
            (new SpaceMapReceiveGoalPoints { PointsAmount = 51 }, run, 0));
    }

    [Test]
    public void ACopyCountsTheSameAndLeadsNowhere()
    {
        // Clone keeps the goal itself, here Level, but drops the common parameter, the id and the
        // button's destination. Code that copies a quest has to set those again.
        var original = new ReachPlayerLevelCondition { Level = 9, CommonParam1 = "3", UniqueId = "baseQuest_7" };
        original.ProcessButtonDestinationValue = ProcessButtonDestinationEnum.Windows_Friends;

        var copy = (ReachPlayerLevelCondition)original.Clone();

        Assert.That((copy.Level, copy.CommonParam1, copy.UniqueId, copy.ProcessButtonDestinationValue),
            Is.EqualTo((9, (string?)null, (string?)null, ProcessButtonDestinationEnum.None)));
    }

    private static void Check(params (BaseCondition Condition, GameEventBase Event, long Count)[] rows)
    {
        // The condition runs when the sequence is compared, so rows are asked in order, after all
        // their events have been built.
        Assert.That(rows.Select(row => row.Condition.CheckCondition(row.Event)), Is.EqualTo(rows.Select(row => row.Count)));
        // A condition has to answer 0 to an event of a kind it doesn't know. This is a second call
        // on the same object.
        Assert.That(rows.Select(row => row.Condition.CheckCondition(new EmptyEvent())), Is.All.Zero, "nothing counts for an empty event");
    }

    private static Player Side(BattleSide side, int level, params int[] ids)
    {
        // An id's index becomes its BattlePos, so the order of the arguments decides which hero
        // slot a ship fills.
        var player = new Player("test", side);
        foreach ((int place, int id) in ids.Index())
            player.AddUnit(UnitInstanceBase.Create(id, level), (BattlePos)place);
        return player;
    }
}
