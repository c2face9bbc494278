using System.Text.RegularExpressions;
using static Tests.TestItems;

namespace Tests;

public sealed class ItemBundleTests : PlayerTest
{
    private const int OUTER = 51100;

    [SetUp]
    public void Seed() => SeededRandom.SeedAll(1);

    [TestCase(ItemDropType.Chance, -1, new[] { 50, 20, 0 }, new[] { 50, 20, 0, 10 })]
    [TestCase(ItemDropType.Weight, 1, new[] { 10, 20, 0 }, new[] { 25, 50, 0, 25 })]
    public void RollsAgreeWithThePreview(ItemDropType type, int limit, int[] chances, int[] percents)
    {
        var inner = new ItemBundleData { Id = OUTER + 1, DropType = ItemDropType.Weight, Limit = 1, Items = [Drop(ENGINE, 3)] };
        TestData.Add(ItemBundleStorage.Instance, inner, new ItemBundleData
        {
            Id = OUTER, DropType = type, Limit = limit,
            Items = [Drop(ORE, chances[0]), Drop(PLATE, chances[1]), Drop(VALVE, chances[2]), Drop(inner.Id, 10)],
        });

        MatchCollection lines = Regex.Matches(Dev.Play($"run roll {OUTER} 10000"), @"([\d.]+) % \(expected ([\d.]+)\)");
        double[] Column(int group) => [.. lines.Select(line => double.Parse(line.Groups[group].Value))];

        Assert.That(Column(2), Is.EqualTo(percents).Within(0.01));
        Assert.That(Column(1), Is.EqualTo(percents).Within(1));
        Assert.That(Column(1)[2], Is.Zero);
    }

    [Test]
    public void LimitsAndFiltersDecideWhatDrops()
    {
        var bundle = new ItemBundleData { Limit = 2, Items = [Drop(404), Drop(ORE), Drop(TestData.WINDLASS), Drop(PLATE)] };

        Assert.That(Ids(bundle.RollDrop()), Is.EqualTo(new[] { ORE, TestData.WINDLASS }));
        Assert.That(Ids(bundle.RollDrop(dropType: DropType.ExceptBlueprints)), Is.EqualTo(new[] { ORE, PLATE }));
        Assert.That(Ids(bundle.RollDrop(dropType: DropType.OnlyBlueprints)), Is.EqualTo(new[] { TestData.WINDLASS }));
        Assert.That(Enumerable.Range(0, 30).SelectMany(_ => Ids(bundle.RollDrop(randomOrder: true))), Does.Contain(PLATE));
    }

    [Test]
    public void PicksStackAndCountsCoverTheirRange()
    {
        var bundle =
            new ItemBundleData { DropType = ItemDropType.Weight, Limit = 3, Items = [new() { ItemId = ORE, MinCount = 1, MaxCount = 2 }] };

        Assert.That(bundle.RollDrop(stackSameItems: false), Has.Count.EqualTo(3));
        Assert.That(Enumerable.Range(0, 200).Select(_ => bundle.RollDrop().Single().Count).Distinct(),
            Is.EquivalentTo(new[] { 3, 4, 5, 6 }));
    }

    [TestCase(ItemBundleStorage.Constants.BundleRollMode.RollCountTimes, ExpectedResult = 10)]
    [TestCase(ItemBundleStorage.Constants.BundleRollMode.IgnoreCount, ExpectedResult = 5)]
    public int ANestedBundlesCount(ItemBundleStorage.Constants.BundleRollMode mode)
    {
        ItemBundleStorage.Const.RollMode = mode;
        return new ItemBundleData { Items = [Drop(CHEST, count: 2)] }.RollDropTakeFirst()!.Count;
    }

    [Test]
    public void PricesComeFromTheOutermostEntry()
    {
        ItemDropData chest = Drop(CHEST);
        chest.Price = new ResourcePrice(CurrencyType.Gold, 7);

        var prices = new ItemBundleData { Items = [chest, Drop(PLATE)] }.RollDropWithPrice(true)
            .ToDictionary(pack => pack.Id, pack => pack.Price.GetPriceString());

        Assert.That((prices[ORE], prices[PLATE]), Is.EqualTo(("7[Symbol_Gold]", "100[Symbol_Silver]")));
    }

    [Test]
    public void ARewardIsOpenedAndMergedWithoutChangingItsPacks()
    {
        SecureItemPack[] reward = [new(CHEST, 2), new(404), new(PLATE), new(GOLD, 10), new(GOLD, 5)];

        Assert.That(ItemHelper.Process(reward).Select(pack => (pack.Id, pack.Count)),
            Is.EqualTo(new[] { (PLATE, 1), (GOLD, 25), (ORE, 2) }));
        Assert.That(reward[3].Count, Is.EqualTo(10));
    }

    [Test]
    public void ABundleThatContainsItselfStopsWithAnError()
    {
        var loop = new ItemBundleData { Id = SERVER_BUNDLE, DropType = ItemDropType.Weight, Limit = 10, Items = [Drop(SERVER_BUNDLE)] };
        GeneralData.Current.ItemStorage.Items = [loop];

        Assert.That((loop.RollDrop().Count, loop.GetAllItems().Count, loop.GetNormalizedDropData().Count), Is.EqualTo((0, 0, 0)));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(3).And.All.Contains($"{SERVER_BUNDLE}"));
        Assert.That(loop.IsValid(), Is.False);
    }

    [Test]
    public void APreviewOpensOnlyBundlesThatAllowIt()
    {
        var bundle = new ItemBundleData { Items = [Drop(CHEST), Drop(404), Drop(PLATE)] };
        Assert.That(bundle.GetAllItems().Select(entry => entry.ItemId), Is.EqualTo(new[] { GOLD, ORE, PLATE }));

        ItemBundleData.Get(CHEST)!.ExpandPreview = false;
        Assert.That(bundle.GetAllItems().Select(entry => entry.ItemId), Is.EqualTo(new[] { CHEST, PLATE }));
    }

    [TestCase(ItemDropType.Weight, 25, ExpectedResult = new[] { 750, 750, 500 })]
    [TestCase(ItemDropType.Weight, 150, ExpectedResult = new[] { 0, 0, 150 })]
    [TestCase(ItemDropType.Weight, 0, ExpectedResult = new[] { 50, 50 })]
    [TestCase(ItemDropType.Chance, 25, ExpectedResult = new[] { 50, 50, 25 })]
    public int[] AnAddedDropGetsItsShare(ItemDropType type, int percent)
    {
        var bundle = new ItemBundleData { DropType = type, Items = [Drop(ORE, 50), Drop(PLATE, 50)] };

        ItemBundleData changed = ItemHelper.AddItemToBundle(bundle, Drop(GOLD, percent), isCopied: true);

        Assert.That(bundle.Items.Select(entry => entry.Chance), Is.EqualTo(new[] { 50, 50 }));
        return [.. changed.Items.Select(entry => entry.Chance)];
    }

    [Test]
    public void TheCampaignIsSearchedForTheFirstDrop()
    {
        MissionDescription mission = MissionData.Get(1005)!.GetDescription(MissionDifficulty.Hard);
        Records.Fill(mission, new { m_minPlayerLevel = 4 });
        mission.Reward.TrophyItems.Items.Add(Drop(CHEST));
        ItemBundleData.Get(CHEST)!.ExpandPreview = false;

        Assert.That((ItemHelper.IsItemDroppedInCampaign(id => id == ORE, out int level), level), Is.EqualTo((true, 4)));
        Assert.That((ItemHelper.IsItemDroppedInCampaign(id => id == PLATE, out level), level), Is.EqualTo((false, 100)));
    }

    private static IEnumerable<int> Ids(List<SecureItemPack> packs) => packs.Select(pack => pack.Id);
}
