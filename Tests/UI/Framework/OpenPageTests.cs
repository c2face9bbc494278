/*
 * Opens a page from the window gallery, notes what it shows, changes the game's data beneath it
 * and checks that the page follows without being opened again. Three tests end in the same check:
 * after two seconds the page must read differently than before, and just as it reads once it has
 * been hidden and shown again. The quest test counts the buttons in view instead. The first
 * reading has to be taken before the change, or there is nothing to compare with.
 */
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>What has changed while a page was open looks as if the page had been opened now.</summary>
public sealed partial class OpenPageTests : UITest
{
    private const int DAY = 86_400;

    private static Inventory Bag => PlayerData.Current.Inventory;

    [TestCase("CrewWindow:Recruits")]
    [TestCase("EquipWindow:Recipe")]
    [TestCase("FleetWindow")]
    [TestCase("ShipsFactoryUpgradeWindow:NextLevel")]
    public void APurchaseArrives(string entry)
    {
        BeginWithEveryShip();
        Window page = Open(entry);
        string[] before = Read(page);
        Bag.AddRange(
        [
            .. ItemStorage.Instance.GetItems<EquipmentData>().Select(item => new ItemPack(item.Id, 9)),
            .. ItemStorage.Instance.GetItems<HeroTicketData>().Select(item => new ItemPack(item.Id, 900)),
            .. ((CurrencyType[])[CurrencyType.Silver, CurrencyType.Monocrystal, CurrencyType.CrewExp])
                .Select(currency => new ItemPack(CurrencyStorage.GetResourceId(currency), 5_000_000)),
        ], ignoreCap: true);
        AssertIsUpToDate(page, before);
    }

    [TestCase("InvasionEventStartWindow:SecondDay")]
    [TestCase("SubscriptionInfoWindow:Typical")]
    public void ANewDayBegins(string entry)
    {
        PlayerStart.Begin();
        Window page = Open(entry);
        string[] before = Read(page);
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + DAY);
        AssertIsUpToDate(page, before);
    }

    [Test]
    public void AnEventEnds()
    {
        PlayerStart.Begin();
        Window page = Open("InGameActivitiesWindow:Recharge");
        string[] before = Read(page);
        GameplayEvent sale = GameplayEvents.GetActiveEvents(EventType.Custom, EventActivity.TotalRecharge)[0];
        // From 0 and for one minute, the event ended 60 seconds into Unix time, so it is over at
        // any current time. The page gets no call of its own; only the events are told.
        sale.StartUnixTime = 0;
        sale.DurationMin = 1;
        GameplayEvents.OnEventEnd(sale);
        AssertIsUpToDate(page, before);
    }

    [Test]
    public void AQuestIsDone()
    {
        BeginWithEveryShip();

        // At noon a gift of Fuel closes.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 60);
        var page = (QuestsWindow)Open("QuestsWindow:Daily");
        int done = CountClaimable();
        // The state is set on the quest itself, so the page has to find out unaided. Exactly one
        // more button must then be active.
        QuestHelper.GetRegularQuests().Select(row => row.Data).OfType<QuestState>().First(quest => quest.State == QuestStates.State.Active)
            .State = QuestStates.State.Completed;
        Seconds(2);
        Assert.That(CountClaimable(), Is.EqualTo(done + 1));

        int CountClaimable() => page.QuestButtons.Count(button => button.obj.active);
    }

    private static Window Open(string entry)
    {
        Window page = WindowGallery.TaskFor(entry).Window;
        WindowGallery.Open(entry);
        Until(page.IsActive);
        Settle();
        return page;
    }

    /// <summary>
    /// Without the first assertion, a change that touches nothing on the page would pass, as both
    /// later readings would be equal.
    /// </summary>
    private static void AssertIsUpToDate(Window page, string[] before)
    {
        // Timers are looked at once a second.
        Seconds(2);
        string[] shown = Read(page);
        Assert.That(shown, Is.Not.EqualTo(before));

        WindowStack.DestroyWindowStack();
        page.Hide(Window.WindowMode.NotAnimated);
        page.Show(Window.WindowMode.NotAnimated);
        Settle();
        Assert.That(shown, Is.EqualTo(Read(page)));
    }

    /// <summary>All texts but countdowns, and which buttons can be pressed. Lists use their rows again in any order.</summary>
    private static string[] Read(Window page) =>
    [
        .. page.All<Label>().Select(label => label.text).Where(text => !Countdown().IsMatch(text)).Order(),
        .. page.All<UIButton2>().Select(button => $"{button.name} {button.isEnabled}").Order(),
    ];

    /// <summary>
    /// Matches "1:05" and also "12:30:00". Such texts tick on between two readings and would differ
    /// on a page that is up to date.
    /// </summary>
    [GeneratedRegex(@"\d:\d\d")]
    private static partial Regex Countdown();
}
