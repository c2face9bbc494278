/*
 * Checks when scheduled events begin and end, and what follows for listeners, badges, prices and
 * drops. Run creates an event relative to the game's clock, and m_told collects what the static
 * events announce. Some tests make a single pass with UpdateEventsState, some let
 * GameplayEventsObserverTask work while time passes, and one calls GameplayEvents.Update itself.
 * StartSchedule has to come first, since it initialises the schedule and adds the listeners.
 */
namespace Tests;

public sealed class GameplayEventsTests : PlayerTest
{
    /// <summary>
    /// In seconds, while events store minutes: Run divides by 60 in whole numbers, so a value below
    /// 60 would give a duration of 0.
    /// </summary>
    private const int DURATION = 60;

    private readonly List<string> m_told = [];

    private static GameplayEvents Schedule => Me.GameplayEvents;

    [SetUp]
    public void StartSchedule()
    {
        // NUnit by default uses one fixture object for all tests, so entries of an earlier test
        // would still be here.
        m_told.Clear();
        Schedule.Init();
        GameplayEvents.onEventBegin += _ => m_told.Add("begun");
        GameplayEvents.onEventEnd += _ => m_told.Add("ended");
    }

    // The event runs from second 0 to second 60, both included.
    [TestCase(false, -1, ExpectedResult = "", TestName = "not yet begun")]
    [TestCase(false, 0, ExpectedResult = "begun; current", TestName = "begins with its first second")]
    [TestCase(false, 60, ExpectedResult = "begun; current", TestName = "can still begin with its last second")]
    [TestCase(false, 61, ExpectedResult = "", TestName = "over before it was seen")]
    [TestCase(true, 60, ExpectedResult = "current", TestName = "runs through its last second")]
    [TestCase(true, 61, ExpectedResult = "ended", TestName = "ends after its last second")]
    [TestCase(true, -1, ExpectedResult = "", TestName = "put off while it ran, and not said to have ended")]
    public string ThePassMovesAnEvent(bool wasRunning, int second)
    {
        // The start is shifted the opposite way: for second 61 the event began 61 seconds ago, and
        // for -1 it begins in one second.
        GameplayEvent e = Run(EventActivity.Arena, -second);
        if (wasRunning)
            Schedule.CurrentEvents.Add(e.ServerId);

        Schedule.UpdateEventsState(out _);

        Assert.That(Schedule.StartedEvents.Concat(Schedule.EndedEvents), Is.Empty, "acknowledged in the same pass");
        return string.Join("; ", m_told.Concat(GameplayEvents.IsCurrentEvent(e.ServerId) ? ["current"] : []));
    }

    [Test]
    public void EventsBeginAndEndBehindThePauseMenu()
    {
        GameplayEventsObserverTask.Start();
        // Game time stands still at scale 0, so the observer has to go by a clock that doesn't
        // depend on it.
        Time.scale = 0;
        GameplayEvent e = Run(EventActivity.HideFirstShip, startsIn: 3);
        Assert.That(IsHidden(), Is.False);

        Seconds(5);
        Assert.That((GameplayEvents.IsCurrentEvent(e.ServerId), IsHidden()), Is.EqualTo((true, true)));

        // The event starts at second 3 and lasts 60, so it is over after 63; by now 65 have
        // passed.
        Seconds(DURATION);
        Assert.That((GameplayEvents.IsCurrentEvent(e.ServerId), IsHidden()), Is.EqualTo((false, false)));

        static bool IsHidden() => GameplayEvents.HasEventsWithActivity(EventActivity.HideFirstShip);
    }

    [Test]
    public void AFailingListenerHoldsUpNoOtherEvent()
    {
        // The assignment replaces the listeners from StartSchedule. The exception is thrown before
        // Add is reached, so the event with priority 0 leaves no entry and the single begun
        // belongs to the other.
        GameplayEvents.onEventBegin = e => m_told.Add(e.Priority == 0 ? throw new InvalidOperationException("a listener") : "begun");
        Run(EventActivity.Arena);
        Run(EventActivity.Boss).Priority = 1;

        Schedule.UpdateEventsState(out _);

        Assert.That(m_told, Is.EqualTo(new[] { "begun" }));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("a listener"));
    }

    [Test]
    public void AFailedSaveHoldsUpNoLaterEvent()
    {
        GameplayEventsObserverTask.Start();
        DataSync.Base<PlayerData>.BeforeLocalSave = () => throw new InvalidOperationException("a broken record");
        Run(EventActivity.Arena);
        // In this time the first event begins and the save fails. The observer must survive that
        // to see the second event at all.
        Seconds(3);
        GameplayEvent later = Run(EventActivity.Boss);
        Seconds(3);
        // The hook is static and would break the saves of later tests. It is removed before the
        // assertions, so a failed one can't leave it behind.
        DataSync.Base<PlayerData>.BeforeLocalSave = null;

        Assert.That(GameplayEvents.IsCurrentEvent(later.ServerId));
        Assert.That(TakeLogged(LogKind.Exception), Has.Some.Contains("a broken record"));
    }

    [Test]
    public void ANewConfigurationKeepsRunningEventsAndTheirBadgesAndEndsThoseItLacks()
    {
        GameplayEvent kept = Run(EventActivity.SpinOfFortune), gone = Run(EventActivity.Boss);
        GameplayEvents.Update(2);
        NotificationWidget badge = new SceneObject("badge").Add<NotificationWidget>();
        ActivityNotification.RegisterCommonNotificationFor(kept, badge);
        // Both events have announced their beginning by now; what is told from here on comes from
        // the change of configuration alone.
        m_told.Clear();

        // The copy has the same server id but is another object, as after a new configuration
        // arrives. Whatever compares events by reference would take it for a new one.
        GameplayEvent successor = Rududa.Deserialize<GameplayEvent>(Rududa.Serialize(kept))!;
        var next = new GeneralData();
        next.GameplayEventsData.Events.Add(successor);
        GeneralData.Current = next;
        // Hides the badge, so that it can be visible at the end only if the update for the
        // successor reached it.
        badge.SetValue(0);
        GameplayEvents.Update(2);
        ActivityNotification.TriggerNotificationUpdate(successor);

        Assert.That(m_told, Is.EqualTo(new[] { "ended" }));
        Assert.That(Schedule.CurrentEvents, Is.EqualTo(new[] { kept.ServerId }));
        Assert.That((ActivityNotification.HasNotificationFor(successor), badge.obj.activeSelf), Is.EqualTo((true, true)));
        Assert.That(ActivityNotification.HasNotificationFor(gone), Is.False);
        List<ActivityNotification> rules = ActivityNotification.GetNotificationHandlers(successor, EventActivity.Any);
        // The rules must have moved to the new object; one that held on to the old event would go
        // by outdated data.
        Assert.That(rules.ConvertAll(rule => rule.GameplayEvent), Is.All.SameAs(successor));
    }

    /// <summary>
    /// A full discount changes the kind of price. Otherwise a fraction doesn't make the price fall
    /// below the next whole number: 1 less 99% is 0.01 and stays 1, and 10 less 25% is 7.5 and
    /// becomes 8.
    /// </summary>
    [TestCase(100, 50, ExpectedResult = "FreePrice")]
    [TestCase(99, 1, ExpectedResult = "1")]
    [TestCase(25, 10, ExpectedResult = "8")]
    [TestCase(0, 10, ExpectedResult = "10")]
    public string AnEventMakesChestsCheaper(int percent, int price)
    {
        GameplayEvent e = Run(EventActivity.Container1);
        e.Type = EventType.ContainerItemDrop;
        e.JsonData = $$"""{"activities":["Container1"],"discount":"{{percent}}"}""";

        SyncPriceBase? reduced =
            GameplayEventHelper.ApplyContainerDiscount(EventActivity.Container1, new ResourcePrice(CurrencyType.Gold, price));
        return reduced is ResourcePrice { Count: var count } ? $"{count}" : reduced!.GetType().Name;
    }

    [Test]
    public void DropsOfAllRunningEventsAreAddedToOneCopy()
    {
        foreach (int id in new[] { TestItems.GOLD, TestItems.SILVER })
        {
            GameplayEvent e = Run(EventActivity.Arena);
            e.Type = EventType.ItemsDrop;
            e.JsonData = $$"""{"activities":["Arena"],"items":[{"id":"{{id}}","chance":"50"}]}""";
        }

        var bundle = new ItemBundleData();
        ItemBundleData added = GameplayEventHelper.ProcessItemDropEvents(EventActivity.Arena, bundle, isBundleCopied: true);

        Assert.That(added.Items.ConvertAll(item => item.ItemId), Is.EqualTo(new[] { TestItems.GOLD, TestItems.SILVER }));
        // Both drops went into one copy, and the bundle passed in is still empty.
        Assert.That(bundle.Items, Is.Empty);
        // No event runs for this activity, so no copy is made and the same object comes back.
        Assert.That(GameplayEventHelper.ProcessItemDropEvents(EventActivity.Crusade, bundle, isBundleCopied: true), Is.SameAs(bundle));
    }

    private static GameplayEvent Run(EventActivity activity, int startsIn = 0)
    {
        GameplayEvent e = SampleEvents.Run(activity);
        e.StartUnixTime = GameplayEvents.CurrentUnixTime + startsIn;
        e.DurationMin = DURATION / 60;
        return e;
    }
}
