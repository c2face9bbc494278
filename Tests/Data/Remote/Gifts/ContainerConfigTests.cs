/*
 * Checks which chest a container position offers and which premium item comes next. The first half
 * asks a ContainerConfig for its schedule, counted by openings or by days. The second half covers
 * ContainersData: how it fills its lists, how an event replaces the current chest, and how
 * TutorialContainers puts the lesson's items in place. s_chest is shared by the tests, so a test
 * that changes it works on a clone.
 */
using static Tests.Records;
using static Tests.TestItems;

namespace Tests;

public sealed class ContainerConfigTests : PlayerTest
{
    private const int DAY = 24 * 3600;

    // The steps end after 3, 5 and 10 openings.
    private static readonly ContainerConfig s_chest = new()
    {
        PremiumItemId = LOGBOOK, MinPurchasesForPremium = 8,
        PremiumDropList =
        [
            new() { ItemId = ORE, MinPurchaces = 3, ItemCount = 5 }, new() { ItemId = PLATE, MinPurchaces = 5 },
            new() { ItemId = VALVE, MinPurchaces = 10 },
        ],
    };

    /// <summary>
    /// MinPurchaces is cumulative while the third number is the length of the step: PLATE ends at 5
    /// and starts at 3, so it answers 2, and VALVE answers 10 - 5 = 5 at both 5 and 9 openings. An
    /// ItemCount left out means 1. At 10 openings the count wraps to 0.
    /// </summary>
    [TestCase(0, ExpectedResult = new[] { ORE, 5, 3 })]
    [TestCase(2, ExpectedResult = new[] { ORE, 5, 3 })]
    [TestCase(3, ExpectedResult = new[] { PLATE, 1, 2 })]
    [TestCase(5, ExpectedResult = new[] { VALVE, 1, 5 })]
    [TestCase(9, ExpectedResult = new[] { VALVE, 1, 5 })]
    [TestCase(10, ExpectedResult = new[] { ORE, 5, 3 }, TestName = "after the last step the schedule begins anew")]
    public int[] PremiumItemByOpenings(int opened) =>
        [s_chest.GetPremiumItemId(opened), s_chest.GetPremiumItemCount(opened), s_chest.GetPurchasesForPremium(opened)];

    [TestCase(0, ExpectedResult = ORE)]
    [TestCase(4, ExpectedResult = PLATE)]
    [TestCase(-1, ExpectedResult = LOGBOOK, TestName = "before the first day there is no schedule")]
    public int PremiumItemByDays(int day)
    {
        ContainerConfig chest = s_chest.Clone();
        // Openings stay at 0, so only the days passed can choose the item. Day 4 lies between 3
        // and 5 and gives PLATE; a day before StartDay falls back to PremiumItemId.
        chest.DistributePremiumItemsByDays = true;
        chest.StartDay = TimeManager.CurrentDateTime;
        PassTime(day * DAY);
        return chest.GetPremiumItemId(0);
    }

    [Test]
    public void AChestWithoutAScheduleHasOnePremiumItem()
    {
        var chest = new ContainerConfig { PremiumItemId = ORE, PremiumItemChance = 30, MinPurchasesForPremium = 8 };
        Assert.That((chest.GetPremiumItemId(9), chest.GetPremiumItemChance(9)), Is.EqualTo((ORE, 30)));
        Assert.That((chest.GetPremiumItemCount(9), chest.GetPurchasesForPremium(9)), Is.EqualTo((1, 8)));
        Assert.That(chest.GetPurchasesForLastPremiumDone(9), Is.Zero);
        // 23 openings are two rounds of 10 and 3 more, which just completes the first step of 3.
        Assert.That(s_chest.GetPurchasesForLastPremiumDone(23), Is.EqualTo(3));
    }

    /// <summary>
    /// Reading leaves exactly four entries: surplus ones are cut off, and missing ones are filled
    /// with empty chests of id 0.
    /// </summary>
    [TestCase(6)]
    [TestCase(2)]
    public void EveryPositionHasAnOldConfiguration(int sent)
    {
        var data = new ContainersData { Containers = [.. Enumerable.Range(1, sent).Select(id => new ContainerConfig { Id = id })] };
        ContainersData read = Rududa.Deserialize<ContainersData>(Rududa.Serialize(data))!;
        Assert.That(read.Containers.Select(config => config.Id), Is.EqualTo(sent > 4 ? new[] { 1, 2, 3, 4 } : [1, 2, 0, 0]));
    }

    [Test]
    public void NullCheckGivesEachPositionTheOldChest()
    {
        var data = new ContainersData { Containers = null! };
        data.NullCheck();
        // The first NullCheck has made the chests. Only the silver list is emptied before the
        // second call, so it alone is refilled, now from the first old chest with its ORE. The
        // gold list must not pick up that item.
        data.Containers[0].ItemId = ORE;
        data.SilverContainers.Clear();
        data.NullCheck();
        Assert.That(data.SilverContainers.Single().ItemId, Is.EqualTo(ORE));
        Assert.That(data.GoldContainers.Single().ItemId, Is.Zero);
    }

    /// <summary>
    /// Without an event CurrentSilverConfigId chooses chest 5. An event's id is looked up in
    /// SilverContainers, and if it isn't there, the position's old chest 1 is used, not the current
    /// 5.
    /// </summary>
    [TestCase("", ExpectedResult = 5)]
    [TestCase("12", ExpectedResult = 12, TestName = "an event puts another chest in place")]
    [TestCase("13", ExpectedResult = 1, TestName = "or the old one, if it names none that there is")]
    public int TheSilverChest(string eventsConfigId)
    {
        if (eventsConfigId != "")
        {
            GameplayEvent e = SampleEvents.Run(EventActivity.Container1);
            e.JsonData = $$"""{"activities":["Container1"],"containerConfig":"{{eventsConfigId}}"}""";
            // The event was made with other JSON, so its parameters must be read again.
            e.SetupParameters();
        }

        return new ContainersData
        {
            Containers = [new() { Id = 1 }, new(), new(), new()],
            SilverContainers = [new() { Id = 5 }, new() { Id = 12 }],
            CurrentSilverConfigId = 5,
        }.GetConfig(ContainerPosition.Left).Id;
    }

    /// <summary>
    /// The results are the items of the two old chests and of the served gold chest. The number of
    /// openings on the right picks from SecondChestItemIds: 0 gives VALVE, 1 gives ENGINE, and at 2
    /// the list is used up.
    /// </summary>
    [TestCase(1, 0, 0, ExpectedResult = new[] { ORE, 0, VALVE })]
    [TestCase(2, 0, 1, ExpectedResult = new[] { 0, ENGINE, ENGINE })]
    [TestCase(1, 1, 0, ExpectedResult = new[] { 0, 0, 0 }, TestName = "once its items are drawn, the lesson changes nothing")]
    [TestCase(0, 0, 2, ExpectedResult = new[] { 0, 0, 0 })]
    public int[] TheTutorialsChests(int stage, int openedLeft, int openedRight)
    {
        Fill(TutorialStorage.Instance, new { FirstChestItemIds = new[] { ORE }, SecondChestItemIds = new[] { VALVE, ENGINE } });
        Containers.Instance.GetState(ContainerPosition.Left, false).PurchaseCount = openedLeft;
        Containers.Instance.GetState(ContainerPosition.Right, false).PurchaseCount = openedRight;
        var served = new ContainersData { GoldContainers = [new() { Id = 12, Price = new ResourcePrice(CurrencyType.Gold, 250) }] };

        ContainersData lesson = TutorialContainers.Make(served, stage);
        Assert.That(lesson.GoldContainers[0].Id, Is.EqualTo(12));
        // Make must write into a copy, because the served configuration is still needed once the
        // lesson is over.
        Assert.That(served.GoldContainers[0], Has.Property(nameof(ContainerConfig.ItemId)).Zero);
        return [lesson.Containers[0].ItemId, lesson.Containers[1].ItemId, lesson.GoldContainers[0].ItemId];
    }
}
