/*
 * Covers the tries of event modes: buying, granting, the daily reset, saving, and the lookup of a
 * storage by activity. InstallTables sets up adventure 3 with two free tries and one more for 10
 * gold, and GiveGold pays in 25. States come from GetOrCreateState, which is keyed by event and
 * configuration, so event 12 with adventure 3 is the entry 12_3. Most tests set TriesSpent
 * directly instead of playing.
 */
namespace Tests;

public sealed class EventTriesTests : PlayerTest
{
    private const int ADVENTURE = 3;

    private static SpaceAdventureStateStorage Adventures => Me.SpaceAdventureStateStorage;

    [SetUp]
    public void GiveGold() => Give(TestItems.GOLD, 25);

    [Test]
    public void OneTryMoreCanBeBoughtAndARefusedOneCostsNothing()
    {
        PurchasableTryHandler tries = Adventures.GetOrCreateState(12, ADVENTURE).TryHandler;
        tries.TriesSpent = 2;

        // The price list has one entry. The first purchase takes 25 - 10 = 15 and opens one try;
        // the second finds no further price and must leave both numbers as they are.
        Assert.That((tries.PurchaseAdditionTry(), tries.TriesLeft, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((true, 1, 15)));
        Assert.That((tries.PurchaseAdditionTry(), tries.TriesLeft, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((false, 1, 15)));

        // One purchase is on record while the list is now empty, so the count of purchases points
        // past its end. The answer has to be a refusal, not an exception.
        tries.TryContainer.AdditionalPrices.Clear();
        Assert.That(tries.PurchaseAdditionTry(), Is.False, "the configuration has dropped a price that was paid before");
    }

    [Test]
    public void GrantedTriesRestoreOnlySpentOnes()
    {
        SpaceAdventureState state = Adventures.GetOrCreateState(12, ADVENTURE);
        state.TryHandler.TriesSpent = 1;
        // Five are granted but one was spent, so the spent count stops at 0 and 2 are left, not 6.
        state.AddTry(5);
        Assert.That(state.TryHandler.TriesLeft, Is.EqualTo(2));
    }

    [TestCase(true, TestName = "the first entry of an event's mode is saved within a second")]
    [TestCase(false, TestName = "so is that of its announcement")]
    public void NewEntry(bool isMode)
    {
        Seconds(1); // The player's gold is saved.
        string file = DataSync.PlayerData!.FullDataPath;
        // Read after the first save, since otherwise the gold alone could change the file and the
        // test would prove nothing about the new entry.
        byte[] before = File.ReadAllBytes(file);

        if (isMode)
            Adventures.GetOrCreateState("12_3");
        else
            Me.EventNotificationStorage.MarkAsViewed(12);
        Seconds(1);

        Assert.That(File.ReadAllBytes(file), Is.Not.EqualTo(before));
    }

    [Test]
    public void AStatePlaysByTheConfigurationOfTheDay()
    {
        Adventures.GetOrCreateState(12, ADVENTURE).TryHandler.TriesSpent = 1;
        GeneralData.Current.SpaceAdventureConfigs[0].PurchasableTrySource.MaxFreeTries = 5;
        // The state was made under a limit of 2, yet it counts by the new one: 5 - 1 = 4. A day
        // later the spent try is forgotten as well, which gives 5.
        Assert.That(Adventures.GetOrCreateState(12, ADVENTURE).TryHandler.TriesLeft, Is.EqualTo(4));

        PassTime(86400);
        Assert.That(Adventures.GetOrCreateState(12, ADVENTURE).TryHandler.TriesLeft, Is.EqualTo(5));

        Assert.That(Adventures.GetState(13, configId: 99).TriesLeft, Is.Positive,
            "a configuration that is gone is replaced by the default one");
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("99"));
    }

    [Test]
    public void AnEventFindsTheStoragesOfAllItsActivities()
    {
        EventActivityToStateStorageAccess.RegisterStorage(EventActivity.SpaceAdventure, Adventures);
        EventActivityToStateStorageAccess.RegisterStorage(EventActivity.GenericImmortalBoss, Me.ImmortalBossStateStorage);
        GameplayEvent e = SampleEvents.Run(EventActivity.GenericImmortalBoss, EventActivity.SpaceAdventure);
        e.JsonData = """{"activities":["GenericImmortalBoss","SpaceAdventure"],"space_adventure_id":"3","immortal_boss_id":"1"}""";
        e.SetupParameters();

        // The order compared here is that of the two registrations; the event names its activities
        // the other way round.
        IStateStorageTryAccess[] expected = [Adventures, Me.ImmortalBossStateStorage];
        Assert.That(EventActivityToStateStorageAccess.GetStorageForEvent(e), Is.EqualTo(expected));
        ActivityNotification badge = ActivityNotification.GetNotificationHandlers(e, EventActivity.SpaceAdventure)[0];
        Assert.That(badge.EnableNotification, Is.True);

        SpaceAdventureState state = Adventures.GetOrCreateState(e.ServerId, ADVENTURE);
        state.TryHandler.TriesSpent = 3;
        // Two free tries and one bought make 3, all spent, so the badge has nothing to announce.
        state.TryHandler.AdditionalTriesPurchased = 1;
        Assert.That(badge.EnableNotification, Is.False);

        ImmortalEventBossState boss = Me.ImmortalBossStateStorage.GetOrCreateState(e.ServerId, configId: 1);
        boss.TryHandler.TriesSpent = 1;
        // The message names the activity besides the event, because both modes run under the same
        // event id and only the boss may get its try back.
        new InboxManager().OnPopStoredEvents(
            [new EventAddTryMessage { EventId = e.ServerId, EventActivity = EventActivity.GenericImmortalBoss, Amount = 1 }]);
        Assert.That((boss.TryHandler.TriesSpent, state.TryHandler.TriesSpent), Is.EqualTo((0, 3)), "a granted try is for one activity");
    }

    [Test]
    public void OnlyTheLatestStatesAreKept()
    {
        // Eight states are one too many: after the restart the first is gone and the second is
        // still there, so seven are kept. The ship index carries the event id to show that state 2
        // was loaded and not made anew.
        for (int eventId = 1; eventId <= 8; eventId++)
            Adventures.GetOrCreateState(eventId, ADVENTURE).LastSelectedShipIndex = eventId;
        Restart();

        Assert.That(Adventures.StatesList.ElementExists("1_3"), Is.False);
        Assert.That(Adventures.GetOrCreateState(2, ADVENTURE).LastSelectedShipIndex, Is.EqualTo(2));
    }

    protected override void InstallTables()
    {
        base.InstallTables();
        var tries = new PurchasableTryContainer { MaxFreeTries = 2, AdditionalPrices = [new ResourcePrice(CurrencyType.Gold, 10)] };
        GeneralData.Current.SpaceAdventureConfigs = [new SpaceAdventureConfig { Id = ADVENTURE, PurchasableTrySource = tries }];
    }
}
