/*
 * Drives the battle pass page and the windows around it, and compares what they show with the
 * pass, the season and the player's inventory. SetUp puts the player in the lobby with a level 10
 * pass and no elite track. Some tests then ask a rule directly, such as LevelMarks.Of or
 * GetParagonLevels, while others push a window on the WindowStack, let it settle and press widgets
 * by their path. Pass, Season and the inventory are shared static state that the tests change in
 * place.
 */
namespace Tests;

/// <summary>The Journey's page: what a level's card offers, and that each reward is paid once.</summary>
public sealed class JourneyTests : UITest
{
    private const string PAGE = nameof(BattlepassWindow), TAKE_ALL = nameof(TakeAllRewardWindow);

    private static BattlepassState Pass => BattlepassState.Instance;
    private static BattlepassSeason Season => BattlepassState.Data.CurrentSeason!;

    private static int Held(int id) => PlayerData.Current.Inventory.GetCount(id);

    [SetUp]
    public void BeginSeason()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        SampleJourney.Prepare(level: 10, hasElitePass: false);
        // Window tasks queued by entering the lobby are dropped, so that none of them opens over
        // the page that a test presses.
        Modals.RemoveAllTasks();
        Settle();
    }

    /// <summary>
    /// The pass stands at level 10, so 10 can be paid and 11 is not reached yet. In the last case
    /// the old mark covers level 5, which then is neither claimable nor shown as taken.
    /// </summary>
    [TestCase(10, 0, false, true, ExpectedResult = "claim", TestName = "the own level pays")]
    [TestCase(11, 0, false, true, ExpectedResult = "")]
    [TestCase(10, 0, true, true, ExpectedResult = "taken")]
    [TestCase(10, 0, false, false, ExpectedResult = "", TestName = "the elite track stays shut without its pass")]
    [TestCase(5, 5, false, true, ExpectedResult = "", TestName = "an old record has one mark for all levels below")]
    public string MarksOfALevel(int number, int oldMark, bool isClaimed, bool isOpen)
    {
        Pass.ClaimedLevel = oldMark;
        var marks = LevelMarks.Of(Pass, number, new SecureItemPack(CurrencyStorage.Const.GoldId, 5), isClaimed, isOpen);
        // CanClaim is asked first, so a result of "claim" says nothing about IsTaken.
        return marks.CanClaim ? "claim" : marks.IsTaken ? "taken" : "";
    }

    [TestCase("\u201EEmber's \"Tide\"\u201D", ExpectedResult = "Embers Tide")]
    [TestCase("", ExpectedResult = ".")]
    public string ASeasonWithoutATranslationIsAnnouncedInEnglish(string name)
    {
        TextStorage.Language = Language.German;
        Season.SeasonName = new LocalizedString(name);
        BattlepassNotificationWindowTypeA announcement = UI.GetWindow<BattlepassNotificationWindowTypeA>();
        announcement.Season = Season;
        return announcement.GetSeasonName();
    }

    [Test]
    public void TakeAllPaysOnceHoweverOftenItIsPressed()
    {
        // Read before anything is claimed, because the expected sums are built from what still
        // waits.
        List<SecureItemPack> waiting = Pass.GetUnclaimedRewards(Season, out _, out _);
        // Packs of one currency are added up per id: with 100 held and packs of 5 and 10, 115 is
        // expected. Rewards that are no currency are left out.
        var expected = waiting.Where(pack => pack.ItemData is CurrencyData).GroupBy(pack => pack.Id)
            .ToDictionary(same => same.Key, same => Held(same.Key) + same.Sum(pack => pack.Count));
        // Without a waiting currency the comparison below would match two empty dictionaries and
        // prove nothing.
        Assert.That(expected, Is.Not.Empty);

        WindowStack.Create().Push<BattlepassWindow>();
        Settle();
        BattlepassWindow page = UI.GetWindow<BattlepassWindow>();
        // Both requests come before Settle, so the second reaches the page before the UI has come
        // to rest after the first.
        page.ClaimAllRewards();
        page.ClaimAllRewards();
        Settle();
        Play($"click {TAKE_ALL}.m_takeButton");
        Play($"click {TAKE_ALL}.m_takeButton");
        // Equal sums fail on a double payment as well as on a missing one.
        Assert.That(expected.Keys.ToDictionary(id => id, Held), Is.EqualTo(expected));
        Assert.That(UI.GetWindow<TakeAllRewardWindow>().Items, Is.Empty);
        Assert.That((page.HasReward(), ((UIButton2)Dev.Find($"{PAGE}.m_takeAllButton")!).isEnabled), Is.EqualTo((false, false)));
    }

    [Test]
    public void ItsQuestsButtonTellsThatARewardWaitsBehindIt()
    {
        PlayerData.Current.Level = 60;
        QuestStates quests = QuestStates.Instance!;
        quests.UpdateQuests();
        // Makes sure that there is a new quest, or the dark sign below would prove nothing.
        Assert.That(quests.Quests.Exists(quest => quest.IsNew));
        WindowStack.Create().Push<BattlepassWindow>();
        Settle();
        Assert.That(HasSign(), Is.False, "new ones promise nothing yet");

        quests.Quests.First(quest => quest.Data is BattlepassWeeklyQuest).State = QuestStates.State.Completed;
        Assert.That(HasSign());

        static bool HasSign()
        {
            // The test sets a quest's state directly, so the page is told to refresh before its
            // sign is read.
            UI.GetWindow<BattlepassWindow>().UpdateContent();
            return ((Component)Dev.Find($"{PAGE}.m_dailiesNotif")!).obj.active;
        }
    }

    [Test]
    public void ASprintAndAMarathonThatAskForTheSameAreToldApart()
    {
        WindowGallery.Open(nameof(QuestsWindow));
        Settle();
        // Each row becomes one string of its description and its steps, so two quests with the
        // same wording pass only if their steps differ.
        string[] rows = [.. UI.GetWindow<QuestsWindow>().All<QuestSlot>().Where(row => row.Quest?.Data is BattlepassQuest).Select(row =>
            string.Join(": ", row.All<UILabel>().Where(label => label.obj.name is "m_desc" or "m_steps").Select(label => label.text)))];
        Assert.That(rows, Has.Length.GreaterThan(4));
        Assert.That(rows, Is.Unique);
    }

    /// <summary>What the player doesn't own yet is called new at the top of its card.</summary>
    [Test]
    public void TheFirstRowOfRewardsHasRoomForWhatIsSaidAboveThem()
    {
        WindowGallery.Open($"{TAKE_ALL}:NewOnes");
        Settle();
        string isNew = TextStorage.GetText("Quest_New");
        Widget[] tags = [.. UI.GetWindow<TakeAllRewardWindow>().All<Label>().Where(label => label.text == isNew)];
        Assert.That(tags, Is.Not.Empty);
        // Y grows upwards, so Max picks the highest tag, which may not stand above the upper edge
        // of the scroll view.
        Assert.That(tags.Max(Top), Is.LessThanOrEqualTo(Top(tags[0].InParents<ScrollView>()!.Get<Widget>()!)));

        static float Top(Widget widget) => widget.worldCorners[2].y;
    }

    [Test]
    public void WhoLacksTheGoldForStepsIsShownTheWayToIt()
    {
        PlayerData.Current.Inventory.RemoveAll(CurrencyType.Gold);
        WindowStack.Create().Push<BattlePassExpPurchaseWindow>();
        Settle();
        Play($"click {nameof(BattlePassExpPurchaseWindow)}.m_purchaseWidget.m_purchaseButton");
        Assert.That(UI.WindowIsActive<GoldOfferWindow>());
    }

    [Test]
    public void TheTrackGoesOnBehindItsLastLevelAndSurvivesASeasonWithoutParagons()
    {
        // At least one paragon level must be configured here. The remainders keep the indexes in
        // range for short lists: with two levels, 2 % 2 continues at the first.
        List<BattlepassLevel> configured = Season.ParagonLevels;
        List<BattlepassLevel> shown = BattlepassWindow.GetParagonLevels([configured[0], configured[1 % configured.Count]], configured);
        Assert.That(shown, Has.Count.EqualTo(5));
        Assert.That(shown[2], Is.SameAs(configured[2 % configured.Count]));
        Assert.That(BattlepassWindow.GetParagonLevels([], []), Is.Empty);
    }

    [Test]
    public void ACardBehindTheLastLevelPaysOnce()
    {
        int number = Season.Levels.Count + 1, gold = CurrencyStorage.Const.GoldId;
        BattlepassParagonLevelWidget card = Show("<journey-paragon/>").All<BattlepassParagonLevelWidget>()[0];
        // The number is one past the last regular level, and the pass is raised to it before the
        // card is filled, so the reward is within reach.
        Pass.Level = number;
        card.UpdateContent(new BattlepassLevel { FreeReward = new SecureItemPack(gold, 5) }, number);
        UIButton2 claim = card.All<UIButton2>(inactive: true)[0];
        Assert.That(claim.obj.activeSelf);

        int before = Held(gold);
        claim.OnAction!();
        // The handler runs again before the card is refreshed, so the button's disappearance can't
        // be what stops a second payment: 5 is expected, not 10.
        claim.OnAction();
        card.Refresh();
        Assert.That((Held(gold) - before, claim.obj.activeSelf), Is.EqualTo((5, false)));
    }
}
