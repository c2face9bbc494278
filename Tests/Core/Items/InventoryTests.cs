using static Tests.TestItems;

namespace Tests;

public sealed class InventoryTests : PlayerTest
{
    private static List<InventoryCapWarningWindowTask> Warnings =>
        [.. ModalWindowManager.Instance.Tasks.OfType<InventoryCapWarningWindowTask>()];

    [TestCase(7, 2, false, 9, 2, 0)]
    [TestCase(7, 3, false, 10, 3, 1, TestName = "filling a cap exactly counts as capped")]
    [TestCase(7, 5, false, 10, 3, 1, TestName = "a gain is clipped to the cap")]
    [TestCase(10, 1, false, 10, 0, 1, TestName = "nothing is collected at the cap")]
    [TestCase(7, 5, true, 12, 5, 0, TestName = "a cap can be ignored")]
    public void Caps(int held, int gain, bool ignoreCap, int expected, int collected, int warnings)
    {
        Inventory.Add(new ItemPack(CAPPED, held), ignoreCap: true);
        Events.Clear();

        Inventory.Add(new ItemPack(CAPPED, gain), ignoreCap);

        Assert.That(Inventory.GetCount(CAPPED), Is.EqualTo(expected));
        Assert.That(Events.OfType<ItemCollectedEvent>().Sum(gained => gained.Count), Is.EqualTo(collected));
        Assert.That(Warnings, Has.Count.EqualTo(warnings));
    }

    [Test]
    public void TheCapWarningIsAskedForOnceAndStaysMutedUntilTheNextGameDay()
    {
        Give(CAPPED, 7);
        Dev.Play($"run give {CAPPED} 5\nrun give {CAPPED} 5");
        Assert.That((Inventory.GetCount(CAPPED), Warnings.Count), Is.EqualTo((10, 1)));

        Me.InventoryCappedTs = TimeManager.CurrentTime;
        Restart(secondsLater: 19 * 3600);
        Give(CAPPED);
        Assert.That((Inventory.GetCount(CAPPED), Warnings.Count), Is.EqualTo((10, 0)), "at seven the next morning");

        PassTime(3600);
        Give(CAPPED);
        Assert.That(Warnings, Has.Count.EqualTo(1));
    }

    [Test]
    public void StacksStaySortedAndVanishWhenEmptied()
    {
        Array.ForEach([PLATE, LOGBOOK, GOLD, ORE, 404], id => Give(id, 4));
        int changes = Inventory.ChangeCount;

        Assert.That(Inventory.Remove(ORE, 10), Is.EqualTo(4));

        Assert.That(Inventory.GetItems(), Is.EqualTo(new[] { GOLD, PLATE, LOGBOOK }));
        Assert.That(Inventory.GetItems(EquipmentStorage.Instance), Is.EqualTo(new[] { PLATE }));
        Assert.That(Events.OfType<ItemRemovedEvent>().Single().Count, Is.EqualTo(4));
        Assert.That(Inventory.ChangeCount, Is.GreaterThan(changes));
    }

    [Test]
    public void HugeCountsNeverWrap()
    {
        Inventory.AddRange([new ItemPack(ORE, int.MaxValue), new ItemPack(ORE, int.MaxValue)]);
        Give(ORE, 5);
        Assert.That((Inventory.GetCount(ORE), Inventory.GetStackCount(ORE)), Is.EqualTo((int.MaxValue, 2)));

        Inventory.Remove(ORE, 7);
        Assert.That((Inventory.GetCount(ORE), Inventory.GetStackCount(ORE)), Is.EqualTo((int.MaxValue - 2, 1)));
        Assert.That(ItemHelper.Process(new SecureItemPack(CHEST, int.MaxValue))[0].Count, Is.EqualTo(int.MaxValue));
    }

    [Test]
    public void ARangeIsMergedAndNotifiesOnce()
    {
        int notified = 0;
        void Count() => notified++;
        Inventory.OnChanged += Count;
        Inventory.AddRange([new ItemPack(GOLD), new SecureItemPack(GOLD, 2), new ItemPack(GOLD, 3)]);
        Inventory.OnChanged -= Count;

        Assert.That(Events.OfType<ItemCollectedEvent>().Select(gained => gained.Count), Is.EqualTo(new[] { 6 }));
        Assert.That(notified, Is.EqualTo(1));
    }

    [Test]
    public void ThreeTicketsGiveTheShipAndBlueprintsForTwo()
    {
        Ships.Remove(TestData.PLUMBLINE);

        Give(PLUMBLINE_TICKET, 3);

        Assert.That(Ships.TryGet(TestData.PLUMBLINE)?.Crew, Is.SameAs(Me.Crew));
        Assert.That(Inventory.GetItems(), Is.EqualTo(new[] { TestData.PLUMBLINE }));
        Assert.That(Inventory.GetCount(TestData.PLUMBLINE), Is.EqualTo(20));
    }

    [Test]
    public void ATicketAboveTheOwnedShipPaysTheSilverOfTheMissingSteps()
    {
        HeroTicketData.Get(PLUMBLINE_TICKET)!.Rank = 2;
        Ships.TryGet(TestData.PLUMBLINE)!.RankUpgradeCount = 2;

        Give(PLUMBLINE_TICKET, 2);

        Assert.That((Inventory.GetCount(TestData.PLUMBLINE), Inventory.GetCount(SILVER)), Is.EqualTo((40, 1175 + 1500)));
    }

    [TestCase(new[] { 1 }, 0)]
    [TestCase(new[] { 3 }, 80)]
    [TestCase(new[] { 1, 1 }, 40)]
    public void OnlyTheFirstCopyOfASkinIsKept(int[] gains, int parts)
    {
        Array.ForEach(gains, count => Give(SKIN, count));

        Assert.That((Inventory.GetCount(SKIN), Inventory.GetCount(SKIN_PART)), Is.EqualTo((1, parts)));
        Assert.That(Me.HasHeroSkin(TestData.WINDLASS, 1), Is.True);
    }

    [Test]
    public void ATitleBringsItsLooksAndTakesThemAway()
    {
        Give(TITLE);
        Assert.That(Inventory.GetItems(), Is.EqualTo(new[] { TITLE, TITLE_AVATAR, TITLE_FRAME }));

        Inventory.Remove(TITLE, 1);
        Assert.That(Inventory.GetItems(), Is.EqualTo(new[] { TITLE }));
    }

    [Test]
    public void TheDynamicCurrencyStandsForTheScheduledOne()
    {
        var price = new ResourcePrice(CurrencyType.DynamicCurrency, 4);
        Assert.That(price.CanCharge(), Is.False);
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("isn't assigned"));

        GeneralData.Current.DynamicCurrencyConfig.Schedule =
        [
            new() { StartTime = START_TIME + 100, Currency = CurrencyType.Ambrosia },
            new() { StartTime = START_TIME, Currency = CurrencyType.XmasCoin },
        ];
        Inventory.AddResource(CurrencyType.DynamicCurrency, 10);

        Assert.That(price.Charge().ResultType, Is.EqualTo(CheckoutResultType.Success));
        Assert.That((Inventory.GetResource(CurrencyType.XmasCoin), price.GetPriceString()), Is.EqualTo((6, "4[Symbol_XmasCoin]")));
        PassTime(100);
        Assert.That(price.CanCharge(), Is.False);
    }

    [Test]
    public void SomeItemsTurnIntoProgress()
    {
        GeneralData.Current.Battlepass.Seasons.Add(
            new() { LevelExp = 100, EndUnixTime = START_TIME + 10, PremiumBuyRewards = [new(GOLD, 7)] });

        Inventory.AddResource(CurrencyType.VipPoints, 150);
        Inventory.AddResource(CurrencyType.BattlepassExp, 250);
        Give(CREW_PACK, 2);
        Give(PREMIUM_PASS);
        Give(PREMIUM_PASS);

        Assert.That((Me.VIPLevel, Me.VIPExperience), Is.EqualTo((1, 50)));
        Assert.That((Me.Battlepass.Level, Inventory.GetResource(CurrencyType.BattlepassExp), Me.Battlepass.HasPremium),
            Is.EqualTo((3, 350, true)));
        Assert.That(Inventory.GetItems(), Is.EquivalentTo(new[] { GOLD, IdOf(CurrencyType.CrewExp) }));
        Assert.That((Inventory.GetCount(GOLD), Inventory.GetResource(CurrencyType.CrewExp)), Is.EqualTo((7, 168)));
    }

    [Test]
    public void AnEventsHandlerLastsUntilTheNextStart()
    {
        Inventory.AddHandler(new Inventory.Handler(item => item.Id == ORE, (pack, _) => Give(GOLD, pack.Count)));
        Give(ORE, 2);
        Restart();
        Give(ORE, 3);

        Assert.That((Inventory.GetCount(GOLD), Inventory.GetCount(ORE)), Is.EqualTo((2, 3)));
    }

    [Test]
    public void AnItemThatOnlyTheServerKnowsHasLooksAndCanBeSpent()
    {
        TextStorage.Items_Bundle.Item(LENDER).Name = "Patron's gift";
        GeneralData.Current =
            new GeneralData { ItemStorage = { Items = [new ItemBundleData { Id = SERVER_BUNDLE }, new ItemBundleData { Id = ORE }] } };
        Give(SERVER_BUNDLE, 2);

        Assert.That(ItemData.Get(SERVER_BUNDLE) is { Name: "Patron's gift", Icon: "gift" });
        Assert.That(ItemData.Get(ORE), Is.InstanceOf<EquipmentData>(), "the design tables win");
        Assert.That(Dev.Play($"run take {SERVER_BUNDLE} 1"), Does.Contain("took 1").And.Contain("Patron's gift: 1 held"));
    }
}
