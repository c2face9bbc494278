/*
 * Plays the container hall as a player sees it: stepping up to a chest, paying, watching the
 * reveal and going back. Most tests first set the chest's content, price or free openings, then
 * press through StepUpAndPress and wait until the ColliderWindow no longer holds back input. Tests
 * of the reveal alone feed packs straight into the RewardPanel, and its buttons coming up mark the
 * end. The rest check chances, previews, the prize bar and texts by calling the methods directly.
 * Every test starts in the hall with at least 100,000 silver added.
 */
using static Game.UI.Form;

namespace Tests;

/// <summary>The walk to a chest, the ways out of a purchase, and what follows it, with the real scene and a real server.</summary>
public sealed class ContainersWindowTests : GameTest
{
    private const string WINDOW = nameof(ContainersWindow);
    /// <summary>
    /// Item ids that tests put into a chest's configuration, so that what comes out of it is known.
    /// </summary>
    private const int LOGBOOKS = 51101, FERMATA = 41004;

    private static ContainersWindow Hold => UI.GetWindow<ContainersWindow>();
    private static int Silver => Inventory.GetResource(CurrencyType.Silver);
    /// <summary>
    /// Input counts as blocked while the ColliderWindow is open; a click sent before it has gone
    /// would not reach the button.
    /// </summary>
    private static bool IsInputFree => !UI.WindowIsActive<ColliderWindow>();

    [SetUp]
    public void EnterTheHold()
    {
        Inventory.AddResource(CurrencyType.Silver, 100_000, ignoreCap: true);
        Enter(GameState.Containers);
    }

    [Test]
    public void EveryEventOfTheWindowMovesSomething()
    {
        ContainersSceneCore hold = ContainersSceneCore.Instance!;
        List<string> missing = [];
        // The numbers are the custom events the form must answer with an animation. One without an
        // animation would pass unnoticed in the game, as nothing would move.
        Expect("the hold", hold, 1, 9, 10, 11, 12, 20);
        foreach (Form chest in hold.Models)
            Expect("a chest", chest, 10, 11, 12);
        Expect("the window", Hold, 1, 9, 10);
        Expect("the plate", Hold.PurchaseWidget, 9, 10, 11, 12);
        Expect("the reward", Hold.RewardPanel, 11, 12, 15);
        Assert.That(missing, Is.Empty);
        Assert.That(Hold.PurchaseWidget.All<ItemWidget>(inactive: true).Count(card => Plays(card, 2)), Is.EqualTo(5));
        Assert.That(Hold.RewardPanel.All<ItemWidget>(inactive: true), Has.All.Matches<ItemWidget>(card => Plays(card!, 16)));

        // Gathers all gaps before the assertion, so one failure lists each form with its missing
        // numbers.
        void Expect(string who, Form form, params int[] events) =>
            missing.AddRange(events.Where(number => !Plays(form, number)).Select(number => $"{who} answers no custom{number}"));

        // Its own animations, not those of the forms in it.
        static bool Plays(Form form, int number) => form.All<UIWindowAnimation>(inactive: true).Exists(animation =>
            animation.getCustomEventNames().Contains($"window.custom{number}")
                && ReferenceEquals(animation.InParents<Form>(inactive: true), form));
    }

    [Test]
    public void TheHoldKnowsItsOwnCamera() =>
        Assert.That(ContainersSceneCore.Instance!.Camera, Is.Not.Null.And.SameAs(Camera.main));

    [Test]
    public void FreeChestsOpenAtOnceAndThePlayerOwnsWhatIsShown()
    {
        int before = Count();
        // Exchanges the chest's content before the purchase; the opening used here is a free one,
        // so silver must not fall below the amount added in the setup.
        Containers.Instance.GetConfig(ContainerPosition.Left).ItemId = LOGBOOKS;
        StepUpAndPress("m_purchaseButton");
        Await(() => Hold.RewardPanel.obj.active);
        int gained = Count() - before;
        Assert.That((gained > 0, Silver >= 100_000), Is.EqualTo((true, true)), "the goods are there before the lid moves");
        // The cards are already active but transparent, so nothing is given away before the lid
        // opens.
        Assert.That(Hold.RewardPanel.All<ItemWidget>().Select(card => card.Alpha), Is.All.LessThan(0.01f), "but not to be seen");
        Until(() => Hold.RewardPanel.Buttons.obj.active);
        Assert.That(Hold.RewardPanel.All<ItemWidget>().Count, Is.EqualTo(5));
        // The gain is the same as before the reveal, so its end hands out nothing a second time.
        Assert.That((IsInputFree, Count() - before), Is.EqualTo((true, gained)));

        // Going back takes two steps: from the reward to the plate, and with Escape from the plate
        // to the overview, where "Look inside" can be read.
        Play($"click {WINDOW}.m_buttonBack");
        Assert.That((Hold.PurchaseWidget.obj.active, Hold.RewardPanel.obj.active), Is.EqualTo((true, false)));
        Seconds(3);
        Assert.That(ContainersSceneCore.Instance!.Models[0].All<ParticleSystem>(), Is.Empty,
            "no light comes from the chest, which stays closed");
        Play("key Escape");
        Assert.That((Hold.PurchaseWidget.obj.active, Hold.All<UILabel>().Exists(label => label.text == "Look inside")),
            Is.EqualTo((false, true)));
    }

    [Test]
    public void AStoreOverTheHoldShowsOnlyItsOwnCounters()
    {
        string[] counters = ["m_customCurrency", "m_stamina", "m_silver", "m_gold"];
        // Lists the counters that are found and active, in the fixed order above, so a missing
        // name shows in the comparison.
        string Shown() => string.Join(' ', counters.Where(name => Dev.Find($"StatusPanel.{name}") is Label { obj.active: true }));
        // All four must have been visible first; otherwise the empty result further down could
        // just mean that the panel had not come yet.
        Until(() => Shown() == string.Join(' ', counters));
        VIPStore.Open();
        // OpenWindows runs from the back to the front, so ending with the store's name means that
        // it is on top.
        Until(() => OpenWindows.EndsWith(nameof(VIPStore), StringComparison.Ordinal));
        Frames(2);
        Assert.That(Shown(), Is.Empty);
    }

    [Test]
    public void TheEventsPageCountsWhatTheHoldIsPaidIn() =>
        Assert.That(NewGameplayEventsWindow.FindContainerPrice(), Is.EqualTo(Hold.CurrencyType));

    [Test]
    public void AnEventsChestCountsDownAlsoWithoutABoard()
    {
        // The event has to run before the state is entered, because the window picks its first
        // chest on arrival.
        SampleEvents.Run(EventActivity.Container3).Type = EventType.ContainerItemDrop;
        Enter(GameState.EventContainers);
        var timer = (UILabel)Dev.Find($"{WINDOW}.m_eventTimer")!;
        // The first seven characters are the words "Ends in"; the time after them changes and is
        // not compared.
        Assert.That((timer.obj.active, timer.text[..7]), Is.EqualTo((true, "Ends in")));
        Hold.ChooseLeft();
        Assert.That(timer.obj.active, Is.False, "the silver chest stays");
    }

    [Test]
    public void APressDuringTheRevealShowsTheRestAndExplainsNothing()
    {
        Containers.Instance.GetConfig(ContainerPosition.Left).ItemId = LOGBOOKS;
        StepUpAndPress("m_purchaseButton");
        // Catches the middle of the reveal: presses are accepted and a card is there, but the
        // buttons are not.
        Until(() => IsInputFree && Hold.RewardPanel.All<ItemWidget>().Count > 0);
        Assert.That(Hold.RewardPanel.Buttons.obj.active, Is.False);
        Play($"click {WINDOW}.m_rewardPanel.m_items[0]");
        Until(() => Hold.RewardPanel.Buttons.obj.active);
        // With the hall as the only window, the press has sped up the reveal and opened no
        // tooltip. The same press a moment later does open one.
        Assert.That(OpenWindows, Is.EqualTo(WINDOW));

        Play($"click {WINDOW}.m_rewardPanel.m_items[0]");
        Assert.That(OpenWindows, Does.Contain("Tooltip"), "now the cards answer");
    }

    [Test]
    public void ADoubleClickOnThePriceDoesNotSkipTheReveal()
    {
        // Forty cards make the reveal long enough to be caught in the middle, so a count of 40 can
        // only come from skipping.
        List<SecureItemPack> packs = [.. Enumerable.Repeat(new SecureItemPack(CurrencyStorage.Const.GoldId, 1), 40)];
        ContainerReward panel = Hold.RewardPanel;
        panel.obj.SetActive(true);
        panel.SetItems(packs, []);
        panel.Buttons.obj.SetActive(false);
        panel.PlayItemsSpawn(packs.Count, isSkipped: false, [], isBonusActive: false);
        Seconds(0.2f);
        // A tap 0.2 seconds after the start is ignored and at most 20 cards are out. Half a second
        // later the same tap brings all 40.
        Assert.That(ShownAfterATap(), Is.InRange(1, 20));
        Seconds(0.5f);
        Assert.That(ShownAfterATap(), Is.EqualTo(40), "by now the player has seen what he skips");

        int ShownAfterATap()
        {
            // The tap lands in the corner of the screen, away from the cards, since a skip does
            // not depend on where it is pressed.
            Stroke(Vector2.zero);
            Frames(2);
            return panel.All<ItemWidget>().Count;
        }
    }

    [Test]
    public void TheOnlyCardOfAChestExplainsItself()
    {
        ContainerReward panel = Hold.RewardPanel;
        panel.obj.SetActive(true);
        panel.SetItems([new SecureItemPack(LOGBOOKS, 8)], []);
        panel.PlayItemsSpawn(itemCount: 1, isSkipped: false, [], isBonusActive: false);
        Until(() => panel.Buttons.obj.active);
        Seconds(1);
        // A lone item has its own larger place, m_singleItem, and is not among m_items, so its
        // click is checked separately.
        Play($"click {WINDOW}.m_rewardPanel.m_singleItem");
        Assert.That(OpenWindows, Does.Contain("Tooltip"));
    }

    [Test]
    public void WhoTapsOnWhileTheOnlyCardComesOpensNoOtherChest()
    {
        ContainerReward panel = Hold.RewardPanel;
        panel.obj.SetActive(true);
        // The buttons are switched off first, so that seeing them later can only come from this
        // reveal.
        panel.Buttons.obj.SetActive(false);
        panel.SetItems([new SecureItemPack(LOGBOOKS, 8)], []);
        panel.PlayItemsSpawn(itemCount: 1, isSkipped: false, [], isBonusActive: false);
        // Fifteen taps with 0.3 seconds between them last over 4.5 seconds, and the buttons stay
        // away all that time. A pause of 0.3 seconds is too short for them, but 0.7 after the last
        // tap is enough, so no stray tap can land on an offer to open more.
        for (int tap = 0; tap < 15; tap++)
        {
            App.Post(() => Backend.input.Set(Key.Mouse0, true));
            Frames(2);
            App.Post(() => Backend.input.Set(Key.Mouse0, false));
            Seconds(0.3f);
            Assert.That(panel.Buttons.obj.active, Is.False, $"tap {tap + 1}");
        }

        Seconds(0.4f);
        Assert.That(panel.Buttons.obj.active);
    }

    [Test]
    public void TheBonusOfARevealThatIsCutOffStaysOutOfTheNext()
    {
        List<SecureItemPack> packs = [.. Enumerable.Repeat(new SecureItemPack(CurrencyStorage.Const.GoldId, 1), 10)];
        ContainerReward panel = Hold.RewardPanel;
        panel.obj.SetActive(true);
        panel.SetItems(packs, packs);
        panel.PlayItemsSpawn(packs.Count, isSkipped: false, [], isBonusActive: true);
        var bonus = (ItemWidget)Dev.Find($"{WINDOW}.m_rewardPanel.m_itemPackBonus")!;
        // The bonus card is hidden when a reveal begins and would come later. Starting the next
        // reveal from here cuts the first off before that.
        Until(() => !bonus.obj.active);

        panel.Buttons.obj.SetActive(false);
        panel.SetItems([packs[0]], []);
        panel.PlayItemsSpawn(itemCount: 1, isSkipped: false, [], isBonusActive: false);
        Until(() => panel.Buttons.obj.active);
        // The second reveal has no bonus. A step left over from the first would bring the card
        // back.
        Assert.That(bonus.obj.active, Is.False);
    }

    [Test]
    public void AShipIsPresentedBeforeTheButtonsCome()
    {
        Chest(ContainerPosition.Left).FreeCount = 1;
        Containers.Instance.GetConfig(ContainerPosition.Left).ItemId = FERMATA;
        StepUpAndPress("m_purchaseButton");
        Until(() => UI.WindowIsActive<ShipCollectedWindow>());
        // Four seconds is a long wait on purpose: the buttons must be held back by the open ship
        // window and not by the time that passes.
        Seconds(4);
        Assert.That(Hold.RewardPanel.Buttons.obj.active, Is.False);
        Play($"click {nameof(ShipCollectedWindow)}.m_nextButton");
        Until(() => Hold.RewardPanel.Buttons.obj.active);
        Assert.That(IsInputFree);
    }

    [Test]
    public void WhoQuitsDuringTheOpeningHasTheGoodsOnce()
    {
        Containers.Instance.GetConfig(ContainerPosition.Left).ItemId = LOGBOOKS;
        StepUpAndPress("m_purchaseButton");
        // The game is ended as soon as the panel appears, long before the reveal is over.
        Await(() => Hold.RewardPanel.obj.active);
        int owned = Count();
        Restart();
        // After the restart the goods are neither lost nor given again, and the free opening is
        // used up.
        Assert.That((Count(), Chest(ContainerPosition.Left).FreeCount), Is.EqualTo((owned, 0)));
    }

    [TestCase(ContainerPosition.Left)]
    [TestCase(ContainerPosition.Right)]
    [TestCase(ContainerPosition.Event)]
    [TestCase(ContainerPosition.Skin)]
    public void TheChancesNameEveryItemAndAddUp(ContainerPosition position)
    {
        // The names are read in German, so an item without a text in that language is found too.
        TextStorage.Language = Language.German;
        Dictionary<int, float> rates = Containers.Instance.GetItemsWithDropRate(position);
        // The rates are fractions of 1, not percentages. The small tolerance allows for rounding
        // in the sum of floats.
        Assert.That(rates.Values.Sum(), Is.EqualTo(1).Within(0.001));
        Assert.That(rates.Keys.Select(id => ItemData.Get(id)?.Name), Has.None.Null.And.None.Empty);
    }

    [Test]
    public void TheChancesStandInALineEachAndTheBackKeyClosesThem()
    {
        StepUpAndPress("m_dropRatesInfoButton");
        Until(() => UI.WindowIsActive<ScrollMessageWindow>());
        Settle();
        // One line for each item also means no heading and no line break at the end.
        Assert.That(UI.GetWindow<ScrollMessageWindow>().MessageText!.Split('\n').Length,
            Is.EqualTo(Containers.Instance.GetItemsWithDropRate(ContainerPosition.Left).Count));
        Play("key Escape");
        Assert.That((UI.WindowIsActive<ScrollMessageWindow>(), Hold.PurchaseWidget.obj.active), Is.EqualTo((false, true)));
    }

    [Test]
    public void WithoutTheServerAPressTakesNothingAndLeavesTheButtonsWorking()
    {
        // Without free openings the press costs silver, so a dialog asks first and the script has
        // to accept it.
        Chest(ContainerPosition.Left).FreeCount = 0;
        Server.Control("lose Ping");
        int silver = Silver;
        StepUpAndPress("m_purchaseButton", $"click {nameof(DialogWindow)}.m_buttonAccept");
        Await(() => IsInputFree);
        Settle();
        // The silver is untouched, no reward is shown and the button can be pressed again once the
        // attempt has failed.
        Assert.That((Silver, Hold.RewardPanel.obj.active, Hold.PurchaseButton.isEnabled), Is.EqualTo((silver, false, true)));
        TakeLogged(LogKind.Error);
    }

    [Test]
    public void ADiscountThatEndsMeanwhileIsAskedForAgain()
    {
        Chest(ContainerPosition.Left).FreeCount = 0;
        ContainerConfig config = Containers.Instance.GetConfig(ContainerPosition.Left);
        config.Price = new ResourcePrice(CurrencyType.Silver, 700);
        StepUpAndPress("m_purchaseButton");
        int silver = Silver;
        // The price changes while the dialog still names 700. Accepting must take nothing and ask
        // again, now with 1000 as the first parameter.
        config.Price = new ResourcePrice(CurrencyType.Silver, 1000);
        Play($"click {nameof(DialogWindow)}.m_buttonAccept");
        Await(() => UI.WindowIsActive<DialogWindow>());
        Assert.That((Silver, UI.GetWindow<DialogWindow>().MessageParams[0]), Is.EqualTo((silver, (object)1000)));
    }

    /// <summary>
    /// The offers follow the last purchase: on the left a pack leads to 10 and 50, a single opening
    /// to 1 and 10. Free openings that are left come first, as "3 more free", and replace the
    /// single offer.
    /// </summary>
    [TestCase(ContainerPosition.Left, true, false, 0, ExpectedResult = "Open 10 more, Open 50 more")]
    [TestCase(ContainerPosition.Left, false, false, 0, ExpectedResult = "Open 1 more, Open 10 more")]
    [TestCase(ContainerPosition.Right, true, false, 0, ExpectedResult = "Open 1 more, Open 10 more")]
    [TestCase(ContainerPosition.Right, false, true, 0, ExpectedResult = "Open 1 free, Open 10 more",
        TestName = "an advertisement follows a free opening")]
    [TestCase(ContainerPosition.Right, true, true, 0, ExpectedResult = "Open 1 more, Open 10 more", TestName = "but no pack")]
    [TestCase(ContainerPosition.Right, false, false, 3, ExpectedResult = "3 more free, Open 10 more")]
    public string AfterAPurchaseThePlayerMay(ContainerPosition position, bool wasPack, bool wasFree, int freeCount)
    {
        Chest(position).FreeCount = freeCount;
        ContainerReward panel = Hold.RewardPanel;
        panel.obj.SetActive(true);
        panel.Buttons.obj.SetActive(true);
        // Its button stands among the others and would otherwise appear in the list that is
        // returned.
        panel.LeaderboardButton.obj.SetActive(false);
        panel.Position = position;
        panel.PackPurchased = wasPack;
        panel.FreePurchase = wasFree;
        panel.UpdateContent();
        Settle();
        // The buttons are stored in the opposite order to the expected text, so they are reversed;
        // the first label of each holds its words.
        return string.Join(", ", panel.Buttons.All<UIButton2>().Select(button => button.All<UILabel>()[0].text).Reverse());
    }

    [TestCase(ContainerPosition.Left)]
    [TestCase(ContainerPosition.Right)]
    [TestCase(ContainerPosition.Event)]
    [TestCase(ContainerPosition.Skin)]
    public void ThePreviewShowsEachPictureOnceAndHowManyComeOfIt(ContainerPosition position)
    {
        // Each inner list is one card: all drops that share a picture.
        List<List<ItemDropData>> cards = ContainerWidget.GetPreview(position);
        Assert.That(cards.Select(alike => PictureOf(alike[0])), Is.Unique);
        // At least one card must span a range, or the check of amounts would prove little.
        Assert.That(cards.Exists(alike => alike.Min(thing => thing.MinCount) < alike.Max(thing => thing.MaxCount)));
        Assert.That(cards.SelectMany(alike => alike).Select(thing => thing.ItemData!.Name), Has.None.Empty, "a tap on a card explains it");

        ItemBundleData chest = ItemBundleData.Get(Containers.Instance.GetConfig(position, ignoreTutorial: true).ItemId)!;
        // A bundle marked ExpandPreview is shown by its contents, so it has no card of its own to
        // look for. Any other entry must appear with its own smallest and largest count.
        foreach (ItemDropData entry in chest.Items.Where(entry => entry.ItemData is not ItemBundleData { ExpandPreview: true }))
        {
            List<ItemDropData> card = cards.Find(alike => PictureOf(alike[0]) == PictureOf(entry))!;
            Assert.That(card.Select(thing => (thing.ItemId, thing.MinCount, thing.MaxCount)),
                Has.Member((entry.ItemId, entry.MinCount, entry.MaxCount)));
        }

        static string? PictureOf(ItemDropData entry) => entry.ItemData!.IsSkinPart ? entry.ItemData.SkinIcon : entry.ItemData.Icon;
    }

    /// <summary>The casket holds 1–3 blueprints of tier 4 or 3–5 of tier 3.</summary>
    [Test]
    public void ACardForSeveralThingsCountsAndNamesThemAll()
    {
        // Steps up to the first chest and closes the list of chances again, so the plate is open
        // before it is turned to the event's chest.
        StepUpAndPress("m_dropRatesInfoButton", "key Escape");
        Hold.PurchaseWidget.Position = ContainerPosition.Event;
        Hold.PurchaseWidget.StartItemRotation();
        Seconds(1);
        // The card joins 1–3 and 3–5 to 1–5, the smallest minimum to the largest maximum, and its
        // tooltip must still name both tiers.
        Play("click says:1–5");
        Until(() => UI.WindowIsActive<CurrencyTooltipWindow>());
        string explained = string.Join('\n', UI.GetWindow<CurrencyTooltipWindow>().All<Label>().Select(label => label.text));
        Assert.That(explained, Does.Contain("Tier 3 blueprints").And.Contain("Tier 4 blueprints"));
    }

    /// <summary>
    /// Three prizes at 5, 10 and 20 openings own a third of the bar each. 27 openings are 7 in the
    /// second round: one third plus 2 of 5 steps of the next, 0.333 + 0.133 = 0.467. For 19 it is
    /// two thirds plus 9 of 10 steps, 0.967.
    /// </summary>
    [TestCase(0, ExpectedResult = 0f)]
    [TestCase(27, ExpectedResult = 0.467f, TestName = "each prize owns an equal part of the bar")]
    [TestCase(19, ExpectedResult = 0.967f)]
    [TestCase(20, ExpectedResult = 0f, TestName = "after the last it begins anew")]
    public float TheBarStandsAt(int openings) => MathF.Round(ChestView.GetProgress(
        new ContainerConfig
            { PremiumDropList = [new() { MinPurchaces = 5 }, new() { MinPurchaces = 10 }, new() { MinPurchaces = 20 }] }, openings), 3);

    [Test]
    public void AChestWhosePrizesBeginLaterPointsToTheFirst()
    {
        ContainerConfig config = Containers.Instance.GetConfig(ContainerPosition.Right);
        config.DistributePremiumItemsByDays = true;
        // The first prize day is a day and a half ahead, so there is no current prize. The plate
        // must open all the same, with the bar at 0.
        config.StartDay = TimeManager.CurrentDateTime.AddDays(1.5);
        Enter(GameState.PremiumContainers);
        Play($"click {WINDOW}.m_selectButtons[1]");
        Until(() => IsInputFree);
        Assert.That((Hold.PurchaseWidget.obj.active, ChestView.GetProgress(config, 0)), Is.EqualTo((true, 0f)));
    }

    /// <summary>
    /// Without a running event, the event state falls back to the left chest.
    /// </summary>
    [TestCase(GameState.EventContainers, true, ExpectedResult = ContainerPosition.Event)]
    [TestCase(GameState.EventContainers, false, ExpectedResult = ContainerPosition.Left)]
    [TestCase(GameState.SkinContainers, false, ExpectedResult = ContainerPosition.Skin)]
    [TestCase(GameState.PremiumContainers, true, ExpectedResult = ContainerPosition.Right)]
    public ContainerPosition ThePlayerArrivesBefore(GameState state, bool isEventRunning) =>
        ContainersWindow.GetFirstPosition(state, isEventRunning);

    /// <summary>
    /// A plain string.Format would throw on the lone brace, so the text has to survive it. An empty
    /// prize leaves the placeholder as it is.
    /// </summary>
    [TestCase("Holds {0}.", "Vesperal", ExpectedResult = "Holds Vesperal.")]
    [TestCase("Holds {0} and a stray }.", "Vesperal", ExpectedResult = "Holds Vesperal and a stray }.")]
    [TestCase("Holds {0}.", "", ExpectedResult = "Holds {0}.")]
    public string ADescriptionNamesThePrize(string text, string prize) =>
        ContainerWidget.ParseDescription(new LocalizedString(text), prize);

    /// <summary>
    /// Adds up the counts of all stacks, so goods are noticed whether they open a new stack or join
    /// an old one.
    /// </summary>
    private static int Count() => Enumerable.Range(0, Inventory.StacksCount).Sum(index => Inventory[index].Count);

    private static ContainerState Chest(ContainerPosition position) => Containers.Instance.GetState(position, ignoreEvents: true);

    /// <summary>
    /// Chooses the first chest, waits until input is free again after the walk and only then
    /// presses the named button of the plate. The optional script goes on from there, for instance
    /// to accept a dialog.
    /// </summary>
    private static void StepUpAndPress(string button, string script = "")
    {
        Play($"click {WINDOW}.m_selectButtons[0]");
        Until(() => IsInputFree);
        Play($"click {WINDOW}.m_container.{button}");
        if (script != "")
            Play(script);
    }
}
