/*
 * Holds the search list for items against the game itself. Given draws from shops, offers,
 * missions, chests and wrecks many times and files the items under the key of their place; Find
 * asks for the listed ways, and NameOf turns these into the same keys so that both sides can be
 * compared. The other tests use Tap to open the list for an item, take one way and check the page
 * that appears. The set-up opens as many places as possible, since a closed one could be neither
 * listed nor drawn from.
 */
namespace Tests;

/// <summary>
/// The list of places where an item can be had, held against what shops, offers, chests, missions and modes really give when they are
/// asked again and again.
/// </summary>
public sealed class WhereToGetTests : UITest
{
    /// <summary>
    /// ROLLS is the number of shop refreshes and of rolls per wreck bundle, and chests are opened
    /// 20 times as often, 20,000 in all; FLIGHTS is the number of raids per mission. Lower numbers
    /// make the test quicker, but a rare item that is never drawn is then reported as wrongly
    /// listed.
    /// </summary>
    private const int ROLLS = 1000, FLIGHTS = 20;
    private const string CAMPAIGN = "campaign", OFFERS = "ShortcutMenuWindow_Offers";

    private static PlayerData Me => PlayerData.Current;

    [SetUp]
    public void EnterLobby()
    {
        BeginWithEveryShip();
        MissionCommands.Reach(MissionData.Get(2001)!, MissionDifficulty.Normal);
        Me.Level = Me.MaxLevel;
        Me.GotPresentFromSecondGoldContainer = true;
        // The type is replaced on the event that is already running, which is the one the lobby
        // then finds.
        SampleEvents.Run(EventActivity.Container3).Type = EventType.ContainerItemDrop;

        // It closes for four days in every fourteen.
        GeneralData.Current.DynamicEventStore.TimeLimited = false;
        Enter(GameState.Lobby);
        // Given passes over offers that are not available, so the stores are brought up to date
        // and the offers triggered before a test begins.
        VIPStore.UpdateStates();
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: false);
    }

    [Test]
    public void APlaceIsListedForWhatItGivesAndForNothingElse()
    {
        // Stored in a list because it is read more than once, and a second run would draw
        // everything anew and refresh the shops again.
        List<(string Key, IEnumerable<int> Items)> given = [.. Given()];
        // Turns the places round into a lookup from an item to the places that gave it. Distinct
        // makes an item sold 300 times in one shop count there once.
        ILookup<int, string> places = given.SelectMany(place => place.Items.Distinct(), (place, item) => (item, place.Key)).ToLookup(
            pair => pair.item, pair => pair.Key);
        List<string> wrong = [];
        foreach (IGrouping<int, string> item in places)
        {
            string name = $"{ItemData.Get(item.Key)?.Name} ({item.Key})";
            // Ways that Given does not try out, such as the quests, are left aside here, since
            // nothing was drawn that could confirm or refute them.
            List<string> listed = [.. Find(item.Key).Select(NameOf).Intersect(given.Select(place => place.Key))];
            // First the places that gave the item but are not listed, then the listed ones that
            // never gave it. Items that came from nowhere are not looked at.
            wrong.AddRange(item.Distinct().Except(listed).Select(place => $"{name} is not looked for in {place}"));

            // Which offer is opened, and that it shows the item, is another test.
            wrong.AddRange(listed.Except(item).Except([OFFERS]).Select(place => $"{name} is never in {place}"));
        }

        // The complaints are collected and joined, so one run shows all of them.
        Assert.That(string.Join('\n', wrong), Is.Empty);
        // Guards against a run in which hardly anything was drawn and the comparison above had
        // nothing to find.
        Assert.That(places.Count, Is.GreaterThan(100));
    }

    [Test]
    public void ReelsComeFromWhereTheMessageAboutThemSays()
    {
        int reel = CurrencyStorage.GetResourceId(CurrencyType.RaidTicket);
        Assert.That(Find(reel).Select(NameOf), Does.Contain("StoreWindow_Title_main"));
        // The quests are judged by what their rewards may bring, without finishing or claiming
        // one.
        Assert.That(QuestStates.Instance!.GetExtendedQuestData(ExtendedQuestData.QuestType.DailyQuests)!.QuestList
            .Exists(quest => ItemHelper.MayBring(quest.Reward, id => id == reel)));
    }

    [TestCase("main"), TestCase("grarena"), TestCase("arena"), TestCase("crusade"), TestCase("cln"), TestCase("sp")]
    [TestCase("dynamicEvent")]
    [TestCase("evt", nameof(StoreWindow), TestName = "the event's shop shows the event's currency")]
    public void AShopIsOpenedWhereTheItemStands(string shopId, string window = nameof(GeneralStoreWindow))
    {
        SampleEvents.Run(EventActivity.Any).Type = EventType.ItemsDrop;
        StoreState shop = StoreState.GetAvailableStores[shopId];
        // The item is taken from the first slot now on view, so no id has to be kept up to date; a
        // shop without visible slots fails here.
        int item = StoreWindow.GetVisibleSlots(shop).Select(slot => shop.GetSlotState(slot)!.Item!.Id).First();
        Tap($"StoreWindow_Title_{shopId}", item);
        Assert.That((OpenWindows, Shows(item)), Is.EqualTo((window, true)));
        if (shopId == "evt")
            Assert.That(((UILabel)Dev.Find($"{window}.m_resource")!).text, Does.Contain($"{ItemHelper.GetCurrentDynamicCurrency()}"));
    }

    [TestCase(301, TestName = "an offer of the old kind")]
    [TestCase(311, TestName = "one of the new kind")]
    [TestCase(321, TestName = "one for newcomers")]
    [TestCase(331, TestName = "one after a defeat")]
    [TestCase(341, TestName = "one of a set")]
    [TestCase(351, TestName = "a secret deal")]
    [TestCase(361, TestName = "an event's ship")]
    [TestCase(412, TestName = "one on a shelf of the VIP store")]
    [TestCase(1466, TestName = "a pack of the day")]
    public void AnOfferIsOpenedOnThePageOfItsKind(int slotId)
    {
        IAPStoreState store = IAPStoreState.Instance;
        // With the other offers locked, the way through the list can't lead to one of them that
        // happens to hold the same item.
        store.OfferSlots.ForEach(offer => offer.IsUnlocked = false);
        IAPStoreOfferSlotState wanted = store.GetOfferState(slotId, true)!;
        // An offer that is sold on the VIP shelf alone is not unlocked here, and still has to be
        // shown there.
        if (wanted.SlotData!.OfferType != IAPStoreOfferType.VipStoreOnly)
            wanted.SetUnlocked();
        SampleEvents.Run(EventActivity.OffersSetDependence);
        // The contents of a secret deal are generated first, because the next step picks an item
        // out of its purchase context.
        if (wanted.SlotData.OfferType == IAPStoreOfferType.SecretDeal)
            SecretDealOfferWindow.GenerateItems(wanted);

        // An offer from a set has a way of its own and is not reached through the general one.
        Tap(wanted.SlotData.IsOfferFromSet ? "GameplayEventsWindow_Special_Offer" : OFFERS,
            Process(wanted.SlotData.GetPurchaseContext()).First());
        Assert.That(ShownOffers(), Does.Contain(slotId));
    }

    [TestCase(CAMPAIGN, ExpectedResult = nameof(ItemSearchWindow))]
    [TestCase("MainMenu_Button_Quests", ExpectedResult = nameof(QuestsWindow))]
    [TestCase("LobbyWindow_SpecialChallenge", ExpectedResult = nameof(ShipGraveyardWindow))]
    [TestCase("ContainersWindow_RightTitle", ExpectedResult = nameof(GameState.PremiumContainers))]
    [TestCase("LobbyWindow_Chests", ExpectedResult = nameof(GameState.Containers))]
    [TestCase("Container_Skin", ExpectedResult = nameof(GameState.SkinContainers))]
    [TestCase("ContainersWindow_Event_name", ExpectedResult = nameof(GameState.EventContainers))]
    [TestCase("ShortcutMenuWindow_Destroyer", ExpectedResult = nameof(GameState.Destroyer))]
    [TestCase("DestroyerStoreWindow_Title", ExpectedResult = nameof(DestroyerStoreWindow))]
    [TestCase("ShortcutMenuWindow_Clans", ExpectedResult = nameof(ClanWindow))]
    [TestCase("LobbyWindow_BattlePass", ExpectedResult = nameof(BattlepassWindow))]
    public string? AnotherPlaceIsEntered(string key)
    {
        // Searches currencies first and then equipment for an item whose list contains this way,
        // so the cases name just the way. If no item has it, First throws and the case fails.
        int item = CurrencyStorage.Instance.Items.Concat<ItemData>(EquipmentStorage.Instance.Items).Select(item => item.Id)
            .First(id => Find(id).Exists(way => NameOf(way) == key));
        Tap(key, item);
        return GameCore.Instance!.GameState is var state and not GameState.Lobby ? $"{state}" : WindowStack.Instance?.Peek?.WindowType.Name;
    }

    [TestCase("MineBriefingWindow_Title", EventType.Mine, EventActivity.Campaign + 1, ExpectedResult = nameof(NewGameplayEventsWindow))]
    [TestCase("Button_Buy", EventType.BlueprintPurchase, EventActivity.Any,
        ExpectedResult = $"{nameof(LobbyWindow)} {nameof(IAPContextPurchaseWindow)}")]
    [TestCase("LobbyWindow_Titan_title", EventType.Custom, EventActivity.Any, ExpectedResult = nameof(TitanWindow))]
    [TestCase("ShortcutMenuWindow_Event", EventType.ContainerItemDrop, EventActivity.Container3, ExpectedResult = nameof(ContainersWindow))]
    public string AWayThatIsOpenOnlyNowAndThenIsEntered(string key, EventType type, EventActivity activity)
    {
        // The activity decides which event is run, and its type is then overwritten with the one
        // that the case needs.
        SampleEvents.Run(""","lb_reward":"10" """, activity).Type = type;
        SampleModes.Titan(durability01: 1);
        int item = CurrencyStorage.Instance.Items.Concat<ItemData>(EquipmentStorage.Instance.Items).Select(item => item.Id)
            .First(id => Find(id).Exists(way => NameOf(way) == key));
        Tap(key, item);
        // The open windows are returned here and not the game state, so the chests answer with
        // their window's name, and the purchase is seen lying over the lobby.
        return OpenWindows;
    }

    [TestCase(1920)]
    [TestCase(1440, TestName = "the track is enlarged on a tall screen")]
    public void TheJourneyShowsTheLevelThatPaysTheItem(int width)
    {
        const int LEVEL = 30;
        // At a height of 1080 the two widths give screens of 16:9 and 4:3.
        Backend.window.Resize(width, 1080);
        int ticket = HeroTicketStorage.Instance.Items.First().Id;
        // The ticket is written into the season's premium reward at index 30, far enough along
        // that the track has to scroll to it.
        GeneralData.Current.Battlepass.CurrentSeason!.Levels[LEVEL].PremiumReward = new SecureItemPack(ticket, 1);
        Tap("LobbyWindow_BattlePass", ticket);
        Seconds(3);
        BattlepassWindow journey = UI.GetWindow<BattlepassWindow>();
        ScrollView track = journey.RewardScroll;
        // The level's position is converted into the track's own space, so an enlarged track is
        // measured rightly too. It has to lie within one unit of the middle.
        Assert.That(track.transform.PointToLocal(journey.Levels[LEVEL].transform.position).x,
            Is.EqualTo(track.panel.localRect.center.x).Within(1));
    }

    /// <summary>Looks the item up as a player does, and takes the way that the list offers.</summary>
    private static void Tap(string key, int itemId)
    {
        UIHelper.ShowItemOffer(itemId, showMinCampaignLevel: false, [itemId]);
        Settle();
        // The position depends on the item, so the way is found by its key. The first five are
        // clicked with the list scrolled to its top, later ones with it scrolled down.
        int index = UI.GetWindow<ShortcutMenuWindow>().Shortcuts.FindIndex(way => NameOf(way) == key);

        // The last ones wait below the edge.
        Play($"wheel {nameof(ShortcutMenuWindow)}.m_scroll {(index > 4 ? -50 : 50)}");
        Play($"click {nameof(ShortcutMenuWindow)}.m_shortcuts[{index}]");
        // The way may lead into another game state, so the transition has to end before a caller
        // looks at the windows.
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        Settle();
    }

    /// <summary>
    /// A card that is switched off does not count, even when it still holds the item.
    /// </summary>
    private static bool Shows(int itemId) =>
        UI.ActiveWindows.SelectMany(window => window.All<ItemWidget>()).Any(card => card.obj.active && card.ItemPack?.Id == itemId);

    /// <summary>
    /// Each kind of page keeps its offers in widgets of its own, so a new kind needs a branch here
    /// or it counts as showing nothing. Cards without a slot give null, which matches no slot id.
    /// </summary>
    private static IEnumerable<int?> ShownOffers() => UI.ActiveWindows.SelectMany(window => window switch
    {
        IAPStoreOffersWindow pages => pages.All<IAPStoreOfferSlotWidget>().Select(card => card.Slot?.SlotId),
        OfferWindowBase offer => [offer.SlotState?.SlotId],
        IAPStoreOffersWindowSet set => set.All<OfferSetWidget>().Select(card => card.Slot?.SlotId),
        DailySpecialPacksWindow packs => packs.All<DailySpecialPackItem>().Select(card => card.Slot?.SlotId),
        VIPStore store => store.Cards.Select(card => card.Slot?.SlotId),
        _ => [],
    });

    private static List<UIHelper.ShipSearchShortcut> Find(int itemId) =>
        UIHelper.GetSearchShortcuts(null, id => id == itemId, null, showMinCampaignLevel: false);

    /// <summary>
    /// Campaign ways are all given one name, whatever their text key, so that they match the single
    /// entry that Given makes for the missions.
    /// </summary>
    private static string NameOf(UIHelper.ShipSearchShortcut shortcut) => shortcut.IsCampaign ? CAMPAIGN : shortcut.TextKey;

    /// <summary>What each place has given, over many days.</summary>
    private static IEnumerable<(string Key, IEnumerable<int> Items)> Given()
    {
        StoreState[] shops =
        [
            Me.MainStoreState, Me.GrandArenaStoreState, Me.ArenaStoreState, Me.CrusadeStoreState, Me.ClanStoreState, Me.SkinPartStoreState,
            Me.DynamicEventStoreState,
        ];
        // The key is put together from the shop's id, in the same form as the text key of its way
        // in the list.
        foreach (StoreState shop in shops)
            yield return ($"StoreWindow_Title_{shop.StoreId}", Sell(shop));

        // Offers from sets are left out because they are listed under another key. ToList, here
        // and below, does the drawing at once and keeps the result, where a lazy sequence would
        // roll again each time it is read.
        yield return (OFFERS, Me.IAPStore.OfferSlots
            .Where(offer => offer.IsAvailable && !offer.SlotData!.IsOfferFromSet)
            .SelectMany(offer => Process(offer.SlotData!.GetPurchaseContext())).ToList());
        // The known missions are gone through 20 times, and each pass raids every one of them once
        // at its own difficulty.
        yield return (CAMPAIGN, Enumerable.Repeat(ItemHelper.KnownMainMissions(), FLIGHTS).SelectMany(missions => missions)
            .SelectMany(known => Campaign.GetReward(known.Mission, known.Difficulty, raid: true)!.Items).Select(pack => pack.Id).ToList());

        // Both chests stand on one page, and one way leads there.
        List<int> gold = OpenChest(ContainerPosition.Right);
        yield return ("ContainersWindow_RightTitle", gold);
        // What the gold chest gives as well is taken out here: such an item is expected under the
        // gold chest's key alone, and counting it twice would report a missing way.
        yield return ("LobbyWindow_Chests", OpenChest(ContainerPosition.Left).Except(gold).ToList());
        yield return ("Container_Skin", OpenChest(ContainerPosition.Skin));
        yield return ("ContainersWindow_Event_name", OpenChest(ContainerPosition.Event));

        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> wrecks, out _);
        // Both the trophy and the raid bundle of each step are rolled 1000 times, since either may
        // hold items that the other lacks.
        yield return ("LobbyWindow_SpecialChallenge", wrecks.SelectMany(wreck => wreck.Descriptions)
            .SelectMany(step => new[] { step.TrophyRewardBundle, step.RaidRewardBundle })
            .SelectMany(bundle => Enumerable.Range(0, ROLLS).SelectMany(_ => bundle.RollDrop())).Select(pack => pack.Id).ToList());
    }

    private static List<int> Sell(StoreState shop)
    {
        List<int> sold = [];
        // Each pass stands for one day: the shop is restocked and what lies in its slots is noted,
        // without buying. Slots without an item become -1 and are filtered out.
        for (int day = 0; day < ROLLS; day++)
        {
            shop.Refresh(resetTimer: false);
            sold.AddRange(shop.CurrentSlots.Select(slot => shop.GetSlotState(slot.SlotId)?.Item?.Id ?? -1).Where(id => id != -1));
        }

        return sold;
    }

    private static List<int> OpenChest(ContainerPosition position)
    {
        List<SecureItemPack> bonus = [];
        // All openings are made in one call, which must succeed. The bonus list is filled by that
        // call and counts as part of what the chest gives.
        Assert.That(Containers.Instance.OpenContainer(position, ROLLS * 20, out List<SecureItemPack> items, bonus));
        return [.. items.Concat(bonus).Select(pack => pack.Id)];
    }

    /// <summary>
    /// A pack may itself be something that is opened, so it is replaced by the items it can turn
    /// into. A context of another kind, or none, gives an empty sequence.
    /// </summary>
    private static IEnumerable<int> Process(PurchaseContextBase? context) =>
        context is ItemsPurchaseContext purchase ? purchase.Items.SelectMany(pack => ItemHelper.GetPossibleItems(pack.Id)) : [];
}
