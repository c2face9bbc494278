/*
 * Checks the window of live events: the layout that an event gets, the texts, pictures and timers
 * shown for it, the offer and gifts on its page, and the ways that lead there. Begin starts a
 * player in the lobby and binds the sample events to the page before each test. Many tests then
 * run a sample event, change its start, length or priority in place, open the page, and let it
 * settle before they read it. The tests that take winter gifts get them from WinterGifts, which
 * makes them due first.
 */
namespace Tests;

/// <summary>The page of live events: which page each gets, where its button leads, and what happens when one ends.</summary>
public sealed class EventPageTests : UITest
{
    private static NewGameplayEventsWindow Page => UI.GetWindow<NewGameplayEventsWindow>();

    [SetUp]
    public void Begin()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        SampleEvents.BindTo(Page);
    }

    /// <summary>
    /// An event may have several activities but gets one layout. Inferno alone gives the Inferno
    /// page, yet Inferno followed by Halloween gives Roulette, so being first in the event's list
    /// does not decide.
    /// </summary>
    [TestCase(EventLayoutKind.Roulette, EventActivity.Inferno, EventActivity.Halloween,
        TestName = "the table decides, not the event's own order")]
    [TestCase(EventLayoutKind.Roulette, EventActivity.AncientEye)]
    [TestCase(EventLayoutKind.Roulette, EventActivity.GenericRoulette4)]
    [TestCase(EventLayoutKind.Inferno, EventActivity.Inferno)]
    [TestCase(EventLayoutKind.Container, EventActivity.Container3)]
    [TestCase(EventLayoutKind.Christmas2021, EventActivity.Xmas2021, EventActivity.Xmas2022Chest)]
    [TestCase(EventLayoutKind.ImmortalBoss, EventActivity.GenericImmortalBoss)]
    [TestCase(EventLayoutKind.DailyPresents, EventActivity.DailyNewbiesRewards)]
    [TestCase(EventLayoutKind.Spring, EventActivity.SpringEvent032022)]
    [TestCase(EventLayoutKind.SpaceAdventure, EventActivity.SpaceAdventure, EventActivity.SpinOfFortune)]
    [TestCase(EventLayoutKind.ValentineDay, EventActivity.GenericValentineDay)]
    [TestCase(EventLayoutKind.Base, EventActivity.Arena)]
    public void EachEventHasItsPage(EventLayoutKind expected, params EventActivity[] activities) =>
        Assert.That(EventLayout.KindOf(SampleEvents.Run(activities)), Is.EqualTo(expected));

    [TestCase(EventActivity.EventHistory, ExpectedResult = true)]
    [TestCase(EventActivity.DailyNewbiesRewards, ExpectedResult = false, TestName = "the newcomer's presents have a page of their own")]
    public bool TheLobbyTellsOfWhatWaitsOnThePage(EventActivity activity)
    {
        GameplayEvent e = SampleEvents.Run(activity);
        ActivityNotification.CreateNotificationHandlersFor(e);
        // With this list emptied, the event that was just run cannot raise the lobby's sign merely
        // by being on it.
        GameplayEvents.Instance!.ChangedEvents.Clear();
        // This holds in both cases, so the false expected for the newcomer's presents means that
        // the lobby passes over a notification that does exist.
        Assert.That(ActivityNotification.HasNotificationFor(e));
        return UIHelper.IsEventNotificationsAvailable();
    }

    [Test]
    public void EveryScheduledEventHasItsPictures()
    {
        // Events that are disabled, invalid or hidden from the window need no pictures. An empty
        // icon name is accepted, while any other name must be found in an atlas.
        foreach (GameplayEvent e in GameplayEvents.Events.Where(e => e is { Enabled: true, IsValid: true, HideInEventsWindow: false }))
        {
            Assert.That(UITexture.IsTextureExist(e.GetBackgroundPath()), $"{e.ServerId} has a background");
            Assert.That(e.ButtonIcon.Length == 0
                || UIResourcesContainer.TryGetMainAtlasForIcon(e.ButtonIcon, out _), $"{e.ServerId} has an icon");
        }
    }

    [Test]
    public void AnEventThatEndsGivesWayToTheNextAndANewPressOpensItsPage()
    {
        GameplayEvent first = SampleEvents.Run(EventActivity.Arena), second = SampleEvents.Run(EventActivity.GenericImmortalBoss);
        first.Priority = -2;
        second.Priority = -1;
        WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = new NewGameplayEventsWindow.Context
                { EventId = first.ServerId };
            window.EventActivityType = EventActivity.Any;
        });
        Settle();
        Assert.That(Page.CurrentContext!.EventId, Is.EqualTo(first.ServerId));

        // A length of zero and a start moved back by a minute put the end in the past while the
        // page is open. The page must then turn to the second event by itself and stay active.
        first.DurationMin = 0;
        first.StartUnixTime -= 60;
        Settle();
        Assert.That((Page.CurrentContext.EventId, Page.IsActive()), Is.EqualTo((second.ServerId, true)));
    }

    /// <summary>
    /// The same event runs in both cases, and only the configured id differs. With the event's own
    /// id the page opens at it and no message appears, hence null. With -1 no event matches, so the
    /// page is not opened at the running one and the message's key is returned.
    /// </summary>
    [TestCase(true, ExpectedResult = null, TestName = "the event that locks an episode explains it")]
    [TestCase(false, ExpectedResult = "EpisodeLocked", TestName = "without such an event a message does")]
    public string? ALockedEpisode(bool hasEvent)
    {
        int running = SampleEvents.Run(EventActivity.Arena).ServerId;
        GeneralData.Current.CampaignConfig.Episode5LockEventId = hasEvent ? running : -1;
        UIHelper.OnEpisodeLockIsActive(EpisodeStorage.Instance.Items[0]);
        Settle();
        Assert.That(Page.IsActive() && Page.CurrentContext!.EventId == running, Is.EqualTo(hasEvent));
        return UI.WindowIsActive<MessageWindow>() ? UI.GetWindow<MessageWindow>().MessageKey : null;
    }

    [Test]
    public void TheFurnacesDealIsOnSaleOnceInEachOfTheirWeeks()
    {
        Play("run progress 3001 Normal");
        IAPStoreOfferSlotState deal = IAPStoreState.Instance.GetOfferState(
            GeneralData.Current.IAPStore.OfferSlots.Find(slot => slot.OfferType == IAPStoreOfferType.SecretDeal)!.SlotId, true)!;
        // Progress alone does not make the deal available. Running an Inferno event and opening
        // its page does, as the next assertion shows.
        Assert.That(deal.IsAvailable, Is.False);

        Open();
        Assert.That(deal.IsAvailable);

        SceneObject button = Page.All<InfernoEventOfferButton>().Single().Get<UIButton2>()!.obj;
        // The purchase is acted out by raising the window's callbacks, without a store: the start
        // hides the button and a failure brings it back. Neither counts as a purchase, which
        // OnPurchased records further down.
        SecretDealOfferWindow.OnPurchaseStarted?.Invoke();
        Assert.That(button.activeSelf, Is.False, "while it is being paid");
        SecretDealOfferWindow.OnPurchaseFail?.Invoke();
        Assert.That(button.activeSelf, "the payment has failed");

        deal.OnPurchased();
        Open();
        Assert.That(deal.IsAvailable, Is.False, "bought in this week");

        // The purchase is moved back by 28 * 24 * 3600 = 2,419,200 seconds, so that it looks four
        // weeks old while the clock stays where it is.
        deal.LastPurchaseTimestamp -= 28 * 24 * 3600;
        Open();
        Assert.That(deal.IsAvailable, "four weeks later");

        static void Open()
        {
            // The old stack and windows go first, so that each call builds the page afresh around
            // a newly run event.
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
            SampleEvents.Run(EventActivity.Inferno);
            WindowStack.Create().Push<NewGameplayEventsWindow>();
            Settle();
        }
    }

    [Test]
    public void AnAnnouncementLeadsToItsEventAlsoAfterTheNewcomersPage()
    {
        // The page is left on the newcomer's activity on purpose. The announcement must change it
        // to Any as well as set the event's id, and the last assertion checks both together.
        Page.EventActivityType = EventActivity.DailyNewbiesRewards;
        GameplayEvent e = SampleEvents.Run(EventActivity.Arena);
        GenericEventNotificationWindow announcement = UI.GetWindow<GenericEventNotificationWindow>();
        announcement.CurrentContext =
            new GenericEventNotificationWindow.Context
                { EventID = e.ServerId, NotificationSettings = EventNotificationSettings.DefaultConfig };
        announcement.Show(Window.WindowMode.NotAnimated);
        Settle();
        Play($"click {nameof(GenericEventNotificationWindow)}.m_goToEventButton");
        Until(Page.IsActive);
        Assert.That((Page.CurrentContext!.EventId, Page.EventActivityType), Is.EqualTo((e.ServerId, EventActivity.Any)));
    }

    [TestCase(typeof(GenericEventNotificationWindow))]
    [TestCase(typeof(InfernoEventNotificationWindow))]
    [TestCase(typeof(BattlepassNotificationWindowTypeA))]
    public void WhoeverSilencesOneAnnouncementIsAskedAgainAtTheNext(Type type)
    {
        // The same window object is shown, hidden and shown again, so the tick from the first
        // showing would still be there if the window did not clear it.
        Window announcement = UI.GetWindow(type)!;
        announcement.Show(Window.WindowMode.NotAnimated);
        Settle();
        var never = (UICheckbox)Dev.Find($"{type.Name}.m_dontAskAgainCheckbox")!;
        Play($"click {type.Name}.m_dontAskAgainCheckbox");
        Assert.That(never.isChecked);

        announcement.Hide(Window.WindowMode.NotAnimated);
        Settle();
        announcement.Show(Window.WindowMode.NotAnimated);
        Settle();
        Assert.That(never.isChecked, Is.False);
    }

    [Test]
    public void AWinterGiftIsPaidBeforeItsPopUpIsClosed()
    {
        XmasEventActionOpenChest gift = WinterGifts()[0];
        int silver = PlayerData.Current.Inventory.GetResource(CurrencyType.Silver);
        // Two presses in a row, with no frame between them, must pay once: 1000 silver becomes
        // 1500 and not 2000, and Check turns false.
        gift.ButtonTriggerEvent();
        gift.ButtonTriggerEvent();
        Assert.That((PlayerData.Current.Inventory.GetResource(CurrencyType.Silver), gift.Check()), Is.EqualTo((silver + 500, false)));
    }

    [Test]
    public void AnAdvertisementDoublesAWinterGiftBeforeItsPopUpIsClosed()
    {
        TestAds.Offer(GameAds.Type.XMasChest22);
        PlayerData.Current.Level = 10;
        int gold = PlayerData.Current.Inventory.GetResource(CurrencyType.Gold);
        WinterGifts()[6].ButtonTriggerEvent();
        Settle();
        Play($"click {nameof(NewItemWindow)}.m_adsButton");
        // The gift and its advertisement must have brought 30 gold together while the pop-up is
        // still open. The same sum after the pop-up has gone shows that closing it pays nothing
        // more.
        Assert.That(PlayerData.Current.Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold + 30));
        Play($"click {nameof(NewItemWindow)}.m_nextButton\ngone {nameof(NewItemWindow)}");
        Assert.That(PlayerData.Current.Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold + 30));
    }

    [Test]
    public void TheSignOfTheWinterEventStaysWhileAnotherGiftWaits()
    {
        List<XmasEventActionOpenChest> gifts = WinterGifts();
        NotificationWidget sign = Page.All<EventActivityNotification>()[0].All<NotificationWidget>(inactive: true)[0];
        foreach (XmasEventActionOpenChest gift in gifts)
        {
            // Checked before each press, so the sign must outlast every gift but the last, and be
            // gone only after that one.
            Assert.That(sign.obj.active, $"gift {gifts.IndexOf(gift)} waits");
            gift.ButtonTriggerEvent();
        }

        Assert.That(sign.obj.active, Is.False);
    }

    /// <summary>
    /// Twelve hours from START_TIME the event ends at midnight, just when the next gift would open,
    /// so there is nothing to announce. Thirteen hours reach one hour past that midnight, and the
    /// next gift still falls within the event.
    /// </summary>
    [TestCase(13 * 60, ExpectedResult = true)]
    [TestCase(12 * 60, ExpectedResult = false, TestName = "nothing opens at the midnight with which the event ends")]
    public bool TheNextWinterGiftIsAnnounced(int minutes)
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.Xmas2021, EventActivity.Xmas2022Chest);
        e.StartUnixTime = START_TIME;
        e.DurationMin = minutes;
        Open(e);
        return Page.All<XmasEventGiftTimer>()[0].All<UILabel>()[0].text.Contains("Next gifts in");
    }

    [Test]
    public void TheShipAmongTheWinterGiftsIsUnveiledBeforeTheRest()
    {
        // The last gift contains the ship. Its own window must come up alone, and the item window
        // with the rest follows only when the player presses on.
        WinterGifts()[^1].ButtonTriggerEvent();
        Settle();
        Assert.That((UI.WindowIsActive<ShipCollectedWindow>(), UI.WindowIsActive<NewItemWindow>()), Is.EqualTo((true, false)));
        Play($"click {nameof(ShipCollectedWindow)}.m_nextButton\nwait {nameof(NewItemWindow)}");
    }

    [Test]
    public void TheGiftsOfWinterAreAnnouncedBeforeTheirPageWasEverOpen()
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.Xmas2021, EventActivity.Xmas2022Chest);
        // Each check makes a new notificator and no page is opened, so the answer must come from
        // the event and the stored state of the gifts. SetAlreadyState(0) marks the first gift as
        // taken.
        Assert.That(new EventXMasChestNotificator(e).EnableNotification, "the first opens at once");
        XmasEventActionOpenChest.SetAlreadyState(0);
        Assert.That(new EventXMasChestNotificator(e).EnableNotification, Is.False, "it is taken, and the next one opens tomorrow");
    }

    [TestCase("Plain")]
    [TestCase("Wheel", TestName = "a name that must be narrower than the texts")]
    public void TheNameOfAnEventBeginsWhereItsTextsDo(string sample)
    {
        WindowGallery.Open($"{nameof(NewGameplayEventsWindow)}:{sample}");
        Until(Page.IsActive);
        Settle();
        Assert.That(LeftOf(Page.All<EventName>()[0].All<UILabel>()[0]),
            Is.EqualTo(LeftOf(Page.All<EventDescription>()[0].All<UILabel>()[0])));

        // The left edge in the page's own coordinates, rounded to whole units because the two
        // edges are compared for equality.
        static int LeftOf(Widget widget) => Mathf.RoundToInt(Page.transform.PointToLocal(widget.worldCorners[0]).x);
    }

    /// <summary>
    /// One slot leads to two windows, depending on the day that the sample sets up. The name of the
    /// top window tells which of them answered the tap.
    /// </summary>
    [TestCase("Newcomer", ExpectedResult = nameof(ShipSkinWindow), TestName = "a present of another day is explained")]
    [TestCase("LastPresent", ExpectedResult = nameof(NonStackableRewardPackWindow), TestName = "today's present is taken")]
    public string ATapOnTheNewcomersLastPresent(string sample)
    {
        WindowGallery.Open($"{nameof(NewGameplayEventsWindow)}:{sample}");
        Until(Page.IsActive);
        Play("click m_bigRewardSlot");
        Settle();
        return UI.TopWindow!.name;
    }

    [Test]
    public void AnEventMovesItsBackground()
    {
        Vector3 before = MiddleOfBackground("(0, 0)");
        // Only the difference between two openings is compared, so it does not matter where the
        // picture lies without an offset. Half a unit is allowed for rounding.
        Vector3 moved = MiddleOfBackground("(60, -20)") - before;
        Assert.That((moved.x, moved.y), Is.EqualTo((60f, -20f)).Within(0.5f));

        static Vector3 MiddleOfBackground(string offset)
        {
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
            GameplayEvent e = SampleEvents.Run(EventActivity.Arena);
            e.BackgroundPixelOffset = offset;
            e.Priority = int.MinValue;
            WindowStack.Create().Push<NewGameplayEventsWindow>(window => window.CurrentContext = new NewGameplayEventsWindow.Context
                { EventId = e.ServerId });
            Settle();
            var picture = (Widget)Dev.Find($"{nameof(NewGameplayEventsWindow)}.m_backgroundTexture")!;
            // The mean of two opposite corners is the middle: (0, 0) and (100, 40) give (50, 20).
            // It stays the same whatever the size of the picture.
            return Page.transform.PointToLocal((picture.worldCorners[0] + picture.worldCorners[2]) / 2);
        }
    }

    /// <summary>
    /// 2000 minutes are about 33 hours, and the entry shows a name and a timer, two labels.
    /// 6,800,000 minutes are almost 13 years, and the name is the only label left.
    /// </summary>
    [TestCase(2000, true)]
    [TestCase(6_800_000, false, TestName = "nobody waits for the end of what always runs")]
    public void AnEntryTellsHowLongItsEventRuns(int minutes, bool isTimed)
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.Arena);
        e.DurationMin = minutes;
        GameplayEventSlot entry = Show("<column><event-slot-older/></column>").All<GameplayEventSlot>()[0];
        entry.SetContent(e);
        entry.UpdateTimer();
        string[] shown = [.. entry.All<UILabel>().Select(label => label.text)];
        Assert.That((shown[0], shown.Length), Is.EqualTo(("The Great Regatta", isTimed ? 2 : 1)));
    }

    [Test]
    public void AChestWithoutAModelOfItsOwnShowsNoneOfTheChestBefore()
    {
        HeroTicketData[] tickets = [.. HeroTicketStorage.Instance.Items.Where(ticket => ticket.HeroData is not null).Take(2)];
        EventContainerShipWidget card = Show("<event-ship inset='0'/>").All<EventContainerShipWidget>(inactive: true)[0];
        card.SetContent(new ContainerConfig { DisplayShipModel = true, PremiumItemId = tickets[0].Id });
        // The first model must have loaded before the content changes, or the final check would
        // also pass for a card that never showed a ship.
        Until(() => card.All<ShipModelWidget>()[0].ModelHasLoaded(out _));

        // This chest asks for a model but has no valid premium item, only a ship's ticket among
        // its drops. Neither that ticket nor the ship shown before may leave a loaded model on the
        // card.
        card.SetContent(new ContainerConfig
        {
            DisplayShipModel = true,
            PremiumItemId = ItemStorage.INVALID_ID,
            PremiumDropList = [new() { ItemId = tickets[1].Id, ItemCount = 1, MinPurchaces = 10 }],
        });
        Frames();
        Assert.That(card.All<ShipModelWidget>()[0].ModelHasLoaded(out _), Is.False);
    }

    /// <summary>Opens the winter calendar when the days of all its gifts have come.</summary>
    private static List<XmasEventActionOpenChest> WinterGifts()
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.Xmas2021, EventActivity.Xmas2022Chest);
        // The start goes back by a million seconds, about eleven and a half days, to bring the
        // gifts due. A length of 100,000 minutes, some 69 days, keeps the event running all the
        // same.
        e.StartUnixTime -= 1_000_000;
        e.DurationMin = 100_000;
        Open(e);
        return Page.All<XmasEventActionOpenChest>(inactive: true);
    }

    /// <summary>
    /// Callers set the event's start and length before this call, so that the page is built from
    /// the changed times.
    /// </summary>
    private static void Open(GameplayEvent e)
    {
        WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = new NewGameplayEventsWindow.Context
                { EventId = e.ServerId };
            window.EventActivityType = EventActivity.Any;
        });
        Settle();
    }
}
