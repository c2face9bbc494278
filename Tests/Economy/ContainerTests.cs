/*
 * Checks the chests: what an opening costs, what it holds, which openings bring a bonus, and how
 * events, rotation and timers change this. Configure supplies the data and each test adjusts the
 * gold chest in the right position. Purchase and the pack methods go through free openings and
 * prices, while the helper Open calls OpenContainer directly and so tests contents without paying.
 * RunEvent lays an event over a chest, after which GetState answers with the event's own state.
 * Timers and rotation move when UpdateTimers or ForceNotifications is called after PassTime.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class ContainerTests : PlayerTest
{
    private const ContainerPosition LEFT = ContainerPosition.Left, RIGHT = ContainerPosition.Right, EVENT = ContainerPosition.Event;
    private const int DAY = 86400;

    private static Containers Chests => Me.Containers;
    private static ContainersData Data => GeneralData.Current.ContainersData;
    private static ContainerConfig Gold => Data.GoldContainers[0];
    /// <summary>
    /// Looked up at each use: during an event this is the event's state, afterwards the ordinary
    /// one again.
    /// </summary>
    private static ContainerState State => Chests.GetState(RIGHT, ignoreEvents: false);

    /// <summary>
    /// New containers give each test fresh counters and one free opening.
    /// </summary>
    [SetUp]
    public void BringTheChests()
    {
        Configure();
        Me.Containers = new Containers();
    }

    [Test]
    public void EachStepOfTheScheduleIsPaidAtItsEnd()
    {
        // Each chance is 100, so only the counter decides. The highest step, 10, closes the round,
        // and opening 13 is the third of the next one.
        Gold.PremiumDropList =
        [
            new() { ItemId = LOGBOOK, ItemChance = 100, MinPurchaces = 3 }, new() { ItemId = VALVE, ItemChance = 100, MinPurchaces = 5 },
            new() { ItemId = ENGINE, ItemChance = 100, MinPurchaces = 10, ItemCount = 4 },
        ];
        List<string> paid = [];
        for (int opening = 1; opening <= 13; opening++)
        {
            List<SecureItemPack> bonus = Open(RIGHT, 1).Bonus;
            paid.AddRange(bonus.Select(pack => $"{opening}: {pack}"));
        }

        Assert.That(paid, Is.EqualTo((string[])[$"3: {LOGBOOK} x 1", $"5: {VALVE} x 1", $"10: {ENGINE} x 4", $"13: {LOGBOOK} x 1"]));
        // The bonus is not merely listed but has been put into the inventory.
        Assert.That(Inventory.GetCount(ENGINE), Is.EqualTo(4));
    }

    [Test]
    public void AllFreeOpeningsAreUsedAtOnceAndThenItCosts()
    {
        Give(GOLD, 30);
        State.FreeCount = 3;
        // One purchase uses up the three free openings and leaves the gold alone. The next one
        // costs 20 of the 30, and the last fails with 10 left. The 4 ore are 3 free and 1 paid.
        Assert.That((Chests.Purchase(RIGHT, out List<SecureItemPack> free, []), free.Count, Inventory.GetCount(GOLD)),
            Is.EqualTo((true, 3, 30)));
        Assert.That((Chests.Purchase(RIGHT, out List<SecureItemPack> paid, []), paid.Count, Inventory.GetCount(GOLD)),
            Is.EqualTo((true, 1, 10)));
        Assert.That((Chests.Purchase(RIGHT, out _, []), Inventory.GetCount(GOLD), Inventory.GetCount(ORE)), Is.EqualTo((false, 10, 4)));
        Assert.That(Events.OfType<ContainerOpenedEvent>().Select(e => e.Times), Is.EqualTo((int[])[3, 1]));
    }

    [Test]
    public void APackLeavesTheFreeOpeningsAlone()
    {
        Give(GOLD, 1000);
        Assert.That(Chests.PurchaseNormalPack(RIGHT, out List<SecureItemPack> items, []) && Chests.PurchaseLargePack(RIGHT, out _, []));
        // 1000 - 180 - 600 = 220. The free opening is still there, and the pack for an
        // advertisement does not touch it either.
        Assert.That((items.Count, Inventory.GetCount(GOLD), State.FreeCount), Is.EqualTo((10, 220, 1)));
        Assert.That(Chests.PurchaseAdsPack(RIGHT, out items, []) && items.Count == 1 && State.FreeCount == 1);
    }

    [Test]
    public void AChestWithoutContentCostsNothing()
    {
        Give(GOLD, 1000);
        // Without free openings the purchase has to go by way of the price, which is where gold
        // could be lost.
        State.FreeCount = 0;
        Gold.ItemId = 404;
        Assert.That((Chests.Purchase(RIGHT, out _, []), Chests.PurchaseNormalPack(RIGHT, out _, []), Inventory.GetCount(GOLD)),
            Is.EqualTo((false, false, 1000)));
    }

    [Test]
    public void OneOpeningInFiveGivesAShip()
    {
        Gold.ItemId = CHEST;
        Gold.PurchasesForShip = 5;
        // With a chance of 0 the ticket cannot be drawn by luck, so it appears only when the count
        // of five forces it.
        ItemBundleData.Get(CHEST)!.Items.Add(Drop(PLUMBLINE_TICKET, chance: 0));
        List<int> ships = [];
        for (int opening = 1; opening <= 10; opening++)
        {
            if (Open(RIGHT, 1).Items.Exists(pack => pack.Id == PLUMBLINE_TICKET))
                ships.Add(opening);
        }

        Assert.That(ships, Is.EqualTo((int[])[5, 10]));
    }

    [Test]
    public void TheSecondGoldChestHoldsAPresentOnce()
    {
        Gold.SecondDropItemId = ENGINE;
        Gold.PremiumItemId = LOGBOOK;
        Gold.PremiumItemChance = 100;
        Gold.MinPurchasesForPremium = 1;
        // Three openings with a premium due each time: the second holds the engine instead of ore
        // and goes without its logbook, so two logbooks remain.
        Assert.That(Show(Open(RIGHT, 3)), Is.EqualTo($"{ORE} {ENGINE} {ORE} + {LOGBOOK} {LOGBOOK}"), "the present comes without a premium");
        // Setting the counter back makes the next opening the second again. The present must still
        // not return, so it is remembered apart from the counter.
        State.PurchaseCount = 1;
        Assert.That(Show(Open(RIGHT, 1)), Is.EqualTo($"{ORE} + {LOGBOOK}"));
    }

    [Test]
    public void ANewRevisionOfThePremiumPutsOneOpeningOff()
    {
        Gold.PremiumItemId = LOGBOOK;
        Gold.PremiumItemChance = 100;
        Gold.MinPurchasesForPremium = 2;
        Open(RIGHT, 1);
        // The next opening is the second and would have brought the logbook. The changed revision
        // makes it come away empty, and the two after it hold one logbook between them.
        Gold.PremiumCounterRev = 1;
        Assert.That(Show(Open(RIGHT, 1)), Is.EqualTo($"{ORE} + "));
        Assert.That(Show(Open(RIGHT, 2)), Is.EqualTo($"{ORE} {ORE} + {LOGBOOK}"));
    }

    [Test]
    public void AnEventHasCountersOfItsOwnAndSharesTheFreeOpenings()
    {
        Give(GOLD, 100);
        // Gives the ordinary state a count of 4, which must be untouched when the event is over.
        Open(RIGHT, 4);
        RunEvent(RIGHT, $"\"premium_item_id\":\"{ENGINE}\",\"premium_item_chance\":\"100\",\"discount\":\"25\"");
        Gold.MinPurchasesForPremium = 2;
        // Written to the event's state, but the next lookup shows 1 again: free openings belong to
        // the ordinary state.
        State.FreeCount = 9;
        Assert.That((State.PurchaseCount, State.FreeCount), Is.EqualTo((0, 1)));
        // Uses the shared free opening and counts as the first in the event, so the next one
        // reaches the premium at two. The discount makes the price 20 * 0.75 = 15.
        Assert.That(Chests.Purchase(RIGHT, out _, []));
        Assert.That(((ResourcePrice)Chests.GetCurrentPrice(RIGHT)).Count, Is.EqualTo(15));
        Assert.That(Show(Open(RIGHT, 1)), Is.EqualTo($"{ORE} + {ENGINE}"));

        GeneralData.Current.GameplayEventsData.Events.Clear();
        // The old count and price are back, while the free opening used during the event stays
        // used.
        Assert.That((State.PurchaseCount, State.FreeCount, ((ResourcePrice)Chests.GetCurrentPrice(RIGHT)).Count), Is.EqualTo((4, 0, 20)));
    }

    [Test]
    public void TheStateOfAnEndedEventGoesWhereTheServerWantsIt()
    {
        Assert.That(Chests.CanGetItemInEvent(item => item == PLATE), Is.False);
        RunEvent(EVENT, "\"discount\":\"25\"");
        Assert.That(Chests.CanGetItemInEvent(item => item == PLATE));
        Open(EVENT, 1);
        GeneralData.Current.GameplayEventsData.Events.Clear();
        Open(RIGHT, 1);
        // By default an opening leaves the state of the ended event in the list.
        Assert.That(Chests.List.FindAll(state => state.EventServerId >= 0), Has.Count.EqualTo(1));

        // With this switch in the session's configuration the next opening removes such states.
        GameCore.Create().Session = new LogicSession { ClientConfig = new ClientConfig { RemoveInactiveContainerStates = true } };
        Open(RIGHT, 1);
        Assert.That(Chests.List.FindAll(state => state.EventServerId >= 0), Is.Empty);
    }

    // The first number counts what was opened before the event, the second what was opened in it. After ten all begins anew.
    [TestCase(0, 3, ExpectedResult = 3)]
    [TestCase(5, 3, ExpectedResult = 5)]
    [TestCase(12, 3, ExpectedResult = 3)]
    public int TheWayToAPrizeOutlivesItsEvent(int before, int during)
    {
        // The longer way counts, not the sum: 5 before and 3 during the event give 5. Of 12
        // before, ten have closed a round, so 2 against 3 gives 3.
        Data.EventContainers[0].PremiumDropList = [new() { ItemId = PLATE, MinPurchaces = 10 }];
        Open(EVENT, before);
        RunEvent(EVENT, "\"discount\":\"25\"");
        Assert.That(Chests.GetState(EVENT, ignoreEvents: false).PurchaseCount, Is.Zero);
        Open(EVENT, during);
        // Puts an end to the event while its entry stays in the list.
        GameplayEvents.Events[0].StartUnixTime = 0;

        // Asks for the state anew at each call, because it is a different one after the event.
        int Shown() => Data.EventContainers[0].GetPurchasesForLastPremiumDone(Chests.GetState(EVENT, ignoreEvents: false).PurchaseCount);
        int kept = Shown();
        Open(EVENT, 1);
        // One more opening moves on from the value kept, so it is the real counter and not just a
        // display.
        Assert.That(Shown(), Is.EqualTo(kept + 1));
        return kept;
    }

    [TestCase(0, ExpectedResult = 12)]
    [TestCase(7 * DAY - 1, ExpectedResult = 12)]
    [TestCase(7 * DAY, ExpectedResult = 13)]
    [TestCase(60 * DAY, ExpectedResult = 13, TestName = "one look moves one step")]
    public int ContentsTakeTurns(int seconds)
    {
        // The spaces and the entry that is no number must not disturb the list. The chests below
        // are in another order, as they are found by id and not by position.
        Data.GoldContainerRotationConfig = new() { EnableRotation = true, RotationPeriodDays = 7, RotationConfigs = " 12, 13, x,14" };
        Data.GoldContainers = [new() { Id = 13 }, new() { Id = 14 }, new() { Id = 12 }];
        // The first call starts the period and the second one moves on. As a call moves one step
        // at most, 60 days still lead to 13 only.
        Chests.UpdateTimers();
        PassTime(seconds);
        Chests.UpdateTimers();
        return Chests.GetConfig(RIGHT).Id;
    }

    [Test]
    public void TheLastContentIsFollowedByTheFirstAndANewRuleBeginsThere()
    {
        ContainersData.RotationConfig rules = Data.GoldContainerRotationConfig = new()
            { EnableRotation = true, RotationPeriodDays = 1, RotationConfigs = "1,2" };
        var seen = new List<int>();
        for (int day = 0; day < 4; day++)
        {
            // The revision is 0 for three days and 1 on the fourth. The third day returns to the
            // first content, and the fourth would show 2 but begins again with 1.
            rules.Revision = day / 3;
            Chests.UpdateTimers();
            seen.Add(State.ConfigRotationState.CurrentConfig);
            PassTime(DAY);
        }

        Assert.That(seen, Is.EqualTo((int[])[1, 2, 1, 1]));
    }

    [TestCase(-5, 12, ExpectedResult = 2, TestName = "west of GMT the game day begins at 13:00 GMT")]
    [TestCase(3, 12, ExpectedResult = 1, TestName = "east of GMT it has begun at 5:00")]
    [TestCase(3, 18, ExpectedResult = 2)]
    public int DailyOpeningsComeBackWithTheGameDay(int hoursFromGMT, int hoursLater)
    {
        // The offset is in seconds and is set before the restart, so that the timers are set up
        // with it. In both zones the game day begins at 8:00 local time.
        Me.TimeZone = hoursFromGMT * 3600;
        Restart(meanwhile: Configure);
        int opened = Chests.Purchase(RIGHT, out _, []) ? 1 : 0;
        PassTime(hoursLater * 3600);
        TimerManager.ForceNotifications();
        // 1 for the opening that was bought, and 1 more if the free one has come back.
        return opened + State.FreeCount;
    }

    [Test]
    public void ACooldownBeginsWithTheLastFreeOpening()
    {
        Gold.RefreshType = ContainerRefreshType.Cooldown;
        Gold.Cooldown = 100;
        Gold.FreeCount = 2;
        Chests.UpdateTimers();
        Assert.That(TimersInfo.GetTimer(Containers.GetTimerId(RIGHT)), Is.Null, "nothing runs while there are some");
        // Takes both free openings at once, which starts the cooldown. After 99 seconds there is
        // still nothing, after 100 both are back.
        Chests.Purchase(RIGHT, out _, []);
        PassTime(99);
        TimerManager.ForceNotifications();
        Assert.That(State.FreeCount, Is.Zero);
        PassTime(1);
        TimerManager.ForceNotifications();
        Assert.That(State.FreeCount, Is.EqualTo(2));
    }

    /// <summary>
    /// The id is the word followed by the number of the position. Without the number or with
    /// another word it is Invalid.
    /// </summary>
    [TestCase("Containers1", ExpectedResult = RIGHT)]
    [TestCase("Containers", ExpectedResult = ContainerPosition.Invalid)]
    [TestCase("Exchanger1", ExpectedResult = ContainerPosition.Invalid)]
    public ContainerPosition TimersNameTheirChest(string id) => Containers.GetPositionByTimerId(id);

    [Test]
    public void WhatMayDropIsKnown()
    {
        Gold.ItemId = CHEST;
        Gold.PremiumItemId = ENGINE;
        // The premium item counts as something the chest may drop, although the drop rates below
        // list only the contents of the bundle.
        Assert.That((Chests.CanGetItem(item => item == ENGINE, out ContainerPosition pos), pos), Is.EqualTo((true, RIGHT)));
        // Several chests hold plates, and the left one is named. An item found nowhere yields
        // Invalid along with false.
        Assert.That((Chests.CanGetItem(item => item == PLATE, out pos), pos), Is.EqualTo((true, LEFT)));
        Assert.That((Chests.CanGetItem(item => item == VALVE, out pos), pos), Is.EqualTo((false, ContainerPosition.Invalid)));
        Assert.That(Chests.GetItemsWithDropRate(RIGHT).Keys, Is.EquivalentTo((int[])[GOLD, ORE]));
    }

    /// <summary>
    /// Takes neither gold nor free openings but does advance the counters. Zero times is allowed
    /// and succeeds, which a test with nothing opened before its event relies on.
    /// </summary>
    private static (List<SecureItemPack> Items, List<SecureItemPack> Bonus) Open(ContainerPosition pos, int times)
    {
        List<SecureItemPack> bonus = [];
        Assert.That(Chests.OpenContainer(pos, times, out List<SecureItemPack> items, bonus));
        return (items, bonus);
    }

    /// <summary>
    /// Shows ids without counts: the contents, a plus sign, then the bonus, which may be empty.
    /// </summary>
    private static string Show((List<SecureItemPack> Items, List<SecureItemPack> Bonus) drop) =>
        $"{string.Join(' ', drop.Items.Select(pack => pack.Id))} + {string.Join(' ', drop.Bonus.Select(pack => pack.Id))}";

    /// <summary>
    /// The parameters are further JSON pairs, placed behind the list of activities. SetupParameters
    /// has to come last, because it reads the text set just before.
    /// </summary>
    private static void RunEvent(ContainerPosition pos, string parameters)
    {
        GameplayEvent e = SampleEvents.Run(ContainersData.GetActivity(pos));
        e.Type = EventType.ContainerItemDrop;
        e.JsonData = $$"""{"activities":["{{ContainersData.GetActivity(pos)}}"],{{parameters}}}""";
        e.SetupParameters();
    }

    /// <summary>
    /// Builds new data at each call, so changes made by a test do not last. Tests that restart pass
    /// it along to have the chests configured again.
    /// </summary>
    private static void Configure() => GeneralData.Current.ContainersData = new ContainersData
    {
        CurrentSilverConfigId = 1, CurrentGoldConfigId = 1, CurrentSkinConfigId = 1,
        SilverContainers = [new() { Id = 1, ItemId = PLATE }],
        EventContainers = [new() { ItemId = PLATE }],
        SkinContainers = [new() { Id = 1, ItemId = PLATE }],
        GoldContainers =
        [
            new()
            {
                Id = 1, ItemId = ORE, RefreshType = ContainerRefreshType.Daily, Price = new ResourcePrice(CurrencyType.Gold, 20),
                PackPrice = new ResourcePrice(CurrencyType.Gold, 180), LargePackPrice = new ResourcePrice(CurrencyType.Gold, 600),
            },
        ],
    };
}
