/*
 * Checks how trophies are drawn, held and granted: slots by VIP level and mission, limits on
 * blueprints, loot not yet paid for, and the advertisement that repeats a grant. Static calls to
 * GetReward draw from a bundle, while the player's own TrophiesState keeps drawn items until
 * AddAllItemsToInventory moves them to the inventory. Paid and unpaid loot are kept apart, and
 * most calls choose the side by the unpaid argument.
 */
using static Tests.Records;

namespace Tests;

public sealed class TrophiesTests : ModeTest
{
    private static TrophiesState Trophies => Me.Trophies;
    private static ItemBundleData Plates => Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.PLATE));

    /// <summary>
    /// Three slots are open at VIP level 0, four at 2 and five at 4. The total rises to five once
    /// the gate mission is won, the gate is -1, or VIP opens a fourth slot.
    /// </summary>
    [TestCase(0, 1001, false, ExpectedResult = "3 of 3")]
    [TestCase(0, 1001, true, ExpectedResult = "3 of 5")]
    [TestCase(0, -1, false, ExpectedResult = "3 of 5")]
    [TestCase(2, 1001, false, ExpectedResult = "4 of 5")]
    [TestCase(4, 1001, false, ExpectedResult = "5 of 5")]
    public string SlotsOpenWithVipLevelAndMission(int vipLevel, int gate, bool isWon)
    {
        Me.VIPLevel = vipLevel;
        GeneralData.Current.CampaignConfig.UnlockTrophySlotsMissionId = gate;
        MarkWon(NORMAL, isWon ? [First.Id] : []);
        ItemBundleData bundle = Bundle(ItemDropType.Weight, TestItems.Drop(TestItems.ORE));

        Assert.That(TrophiesState.GetReward(bundle, false), Has.Count.EqualTo(TrophiesState.AvailableSlotCount));
        // The slot count must not be written into the bundle, which is shared design data; its
        // limit stays at -1.
        Assert.That(bundle.Limit, Is.EqualTo(-1));
        return $"{TrophiesState.AvailableSlotCount} of {TrophiesState.TotalSlotCount}";
    }

    /// <summary>
    /// Even with blueprints at 1 to 1000, three ores in a row is the longest run; with the weights
    /// turned round, two blueprints in a row is.
    /// </summary>
    [TestCase(1, 1000, 3, "0000")]
    [TestCase(1000, 1, 1, "111")]
    public void BlueprintsStayWithinTheirLimits(int blueprintWeight, int oreWeight, int most, string never)
    {
        Fill(MissionStorage.Const, new { m_blueprintDropMax = most });
        ItemBundleData bundle = Bundle(
            ItemDropType.Weight, TestItems.Drop(BLUEPRINT, blueprintWeight), TestItems.Drop(TestItems.ORE, oreWeight));

        // One character per item from 100 chests of three, joined so that runs are also counted
        // across the border between two chests.
        string draws = string.Concat(
            Enumerable.Range(0, 100).SelectMany(_ => TrophiesState.GetReward(bundle, true))
                .Select(pack => pack.Id == BLUEPRINT ? '1' : '0'));

        // The run one shorter than the forbidden one must occur, which shows that the limit is
        // really reached.
        Assert.That(draws, Has.Length.EqualTo(300).And.Contain(never[1..]).And.Not.Contain(never));
    }

    [Test]
    public void AHardChestWithoutBlueprintsIsFilledAllTheSame() =>
        Assert.That(TrophiesState.GetReward(Bundle(ItemDropType.Weight, TestItems.Drop(TestItems.ORE)), true), Has.Count.EqualTo(3));

    [Test]
    public void NothingGrantsLootThatHasNotBeenPaid()
    {
        // Loot marked unpaid must stay out of reach of the advertisement, of a victory and of a
        // general grant.
        Trophies.InitReward(Plates, null, null, 0, false, null, addToInventory: false, unpaid: true);
        Trophies.GetItemsListToReceive(unpaid: true);
        TestAds.Offer(GameAds.Type.Radar);
        Assert.That(Trophies.CanWatchAd, Is.False);

        Fight(BattleEndType.Victory);
        Trophies.AddAllItemsToInventory();
        Assert.That((Inventory.GetCount(TestItems.PLATE), Trophies.IsEmpty(), Trophies.IsEmpty(unpaid: true)),
            Is.EqualTo((0, true, false)));

        Restart();
        // Unpaid loot is gone after a restart, so it is dropped and not granted.
        Assert.That((Inventory.GetCount(TestItems.PLATE), Trophies.IsEmpty(unpaid: true)), Is.EqualTo((0, true)));
    }

    [Test]
    public void TheNextVictoryGrantsWhatStillWaitsAndBrokenEntriesCostOnlyThemselves()
    {
        // Puts a null drop and one with an unknown item id before the real one, so the ore comes
        // through only if both are skipped.
        First.GetDescription(NORMAL).Reward.TrophyItems.Items.InsertRange(0, [null!, TestItems.Drop(77)]);
        Fight(BattleEndType.Victory);
        Fight(BattleEndType.Victory);
        // The second win grants the ore of the first and leaves its own waiting: one owned, one
        // held.
        Assert.That((Inventory.GetCount(TestItems.ORE), Trophies.ItemCount), Is.EqualTo((1, 1)));
        Assert.That(TakeErrors(), Has.Some.StartWith("NULL drop data in bundle ").And.Some.StartWith("NULL item data in bundle "));
    }

    [Test]
    public void DatabanksSpendTheLevelsBudgetOnTheLargestLogbooksFirst()
    {
        new AddExpStorage().Install(
            new AddExpData { Id = 31001, Value = 30 }, new AddExpData { Id = 31002, Value = 500 }, new AddExpData
                { Id = 31003, Value = 100 });
        // The budget is 250. The 500 doesn't fit, two of 100 leave 50, one of 30 leaves 20, and
        // that rest buys nothing.
        Fill(GameParamsStorage.Player, new { m_levelToSupplyPointExp = Table((1, 250)) });
        CurrencyStorage.Const.TeamExpId_Tooltip = 14727;

        Trophies.GenerateAdditionalRewards(Make<DatabanksRewardData>(new { m_enabled = true }), 7);

        Assert.That(string.Join(", ", Trophies.GetItemsListToReceive()), Is.EqualTo("31003 x 2, 31001 x 1, 14727 x 7"));
    }

    [TestCase(AdsShowResult.Finished, 2, ExpectedResult = false)]
    [TestCase(AdsShowResult.Failed, 1, ExpectedResult = true)]
    public bool TheAdvertisementOffersTheLastGrantUntilItIsWatched(AdsShowResult shown, int plates)
    {
        Trophies.InitReward(Plates, null, null, 0, false, null, addToInventory: true);
        Trophies.AddAllItemsToInventory();
        // A second grant finds nothing to give, and must not make the state forget the last grant,
        // which the advertisement repeats.
        Assert.That(Trophies.AddAllItemsToInventory(), Is.Empty);
        Assert.That(Trophies.CanWatchAd, Is.False);

        TestAds.Offer(GameAds.Type.Radar, shown);
        Trophies.WatchVideoAd(null);

        // A finished advertisement doubles the plate and uses up the offer, while a failed one
        // leaves one plate and can be tried again.
        Assert.That(Inventory.GetCount(TestItems.PLATE), Is.EqualTo(plates));
        return Trophies.CanWatchAd;
    }
}
