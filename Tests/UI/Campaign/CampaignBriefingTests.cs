/*
 * Tests the campaign's briefing and raid pages, for the most part on the second mission of the
 * first episode: what holds back a battle or a raid, what the cards promise and what a victory
 * pays. BeginPlayer gives each test a player who has won the first mission on Normal. Tests then
 * shape that player with Prepare or Win before Open pushes the page, and read the outcome through
 * Question or from the page itself. The player, the missions and the configuration are shared
 * through static storages, so a test changes them in place.
 */
using System.Globalization;

namespace Tests;

public sealed class CampaignBriefingTests : UITest
{
    private const MissionDifficulty NORMAL = MissionDifficulty.Normal, HARD = MissionDifficulty.Hard, VETERAN = MissionDifficulty.Veteran;

    private static PlayerData Me => PlayerData.Current;
    private static MissionData Second => EpisodeStorage.Instance.OrderedItems[0]!.GetMainMission(1)!;
    private static MissionData First => EpisodeStorage.Instance.OrderedItems[0]!.GetMainMission(0)!;
    private static UIButton2 Repeat => (UIButton2)Dev.Find("RaidResultWindow.m_repeatButton")!;
    /// <summary>
    /// Gives the message key of an active dialog, or else the names of the open windows. One
    /// Contains check can thus expect either a question or a page.
    /// </summary>
    private static string Question =>
        UI.GetWindow<DialogWindow>() is { } dialog && dialog.IsActive() ? dialog.MessageKey ?? "" : OpenWindows;

    [SetUp]
    public void BeginPlayer()
    {
        PlayerStart.Begin();
        // The cap is ignored so that the full amounts arrive. The free raid's test relies on these
        // 500 to show that no stamina was spent.
        Me.Inventory.SetResource(CurrencyType.Stamina, 500, ignoreCap: true);
        Me.Inventory.SetResource(CurrencyType.RaidTicket, 50, ignoreCap: true);
        Win(First, NORMAL);
    }

    /// <summary>
    /// The second argument holds words for Prepare, the third a part of what Question must give.
    /// The Hard rows climb through the conditions one at a time: Normal won, the mission before won
    /// on Hard, then tries left.
    /// </summary>
    [TestCase(NORMAL, "", "DeckWindow")]
    [TestCase(NORMAL, "level", "game_mode_locked")]
    [TestCase(NORMAL, "stamina", "StaminaPurchaseWindow")]
    [TestCase(HARD, "", "BriefingWindow_NormalNotCompleted")]
    [TestCase(VETERAN, "", "BriefingWindow_HardNotCompleted")]
    [TestCase(HARD, "normal", "BriefingWindow_HardMissionNotReached", TestName = "the mission before it must be won on Hard too")]
    [TestCase(HARD, "normal before", "DeckWindow")]
    [TestCase(HARD, "normal before tries", "BriefingWindow_retries_reset_conf")]
    public void ABattleThatCantBeginSaysWhatIsLacking(MissionDifficulty difficulty, string state, string answer)
    {
        Prepare(state);
        Open(difficulty);
        // Read after Prepare, so the "stamina" row compares with 1 and not 500. Even the rows that
        // reach DeckWindow must have paid nothing and begun no mission yet.
        int stamina = Me.Inventory.GetResource(CurrencyType.Stamina);

        // Veteran shares the Hard buttons, so two groups serve three difficulties.
        Play($"click CampaignBriefingWindow.{(difficulty == NORMAL ? "m_normalButtons" : "m_hardButtons")}.m_battleButton");

        Assert.That(Question, Does.Contain(answer));
        Assert.That((Me.Inventory.GetResource(CurrencyType.Stamina), Campaign.ActiveMission), Is.EqualTo((stamina, (MissionData?)null)));
    }

    [Test]
    public void NobodyPaysForTriesThatANewDayHasBroughtBack()
    {
        // With plenty of gold in hand, an unchanged amount at the end can't be put down to a
        // purchase that the player couldn't afford.
        Me.Inventory.AddResource(CurrencyType.Gold, 5000, ignoreCap: true);
        Prepare("normal before tries");
        Open(HARD);
        Play("click CampaignBriefingWindow.m_hardButtons.m_battleButton");
        Assert.That(Question, Is.EqualTo("BriefingWindow_retries_reset_conf"));
        int gold = Me.Inventory.GetResource(CurrencyType.Gold);
        // The clock jumps a whole day, 86,400 seconds, while the question is still open. Accepting
        // it afterwards must charge nothing, although the question was asked when no tries were
        // left.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 86_400);
        Seconds(2);
        Play("click DialogWindow.m_buttonAccept");
        Assert.That(Me.Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold));
    }

    [TestCase(NORMAL, "normal", "RaidResultWindow")]
    [TestCase(NORMAL, "normal stamina", "StaminaPurchaseWindow")]
    [TestCase(NORMAL, "normal tickets", "BriefingWindow_notEnoughRaidTickets_vip0")]
    [TestCase(HARD, "normal before hard tries", "BriefingWindow_retries_reset_conf")]
    [TestCase(HARD, "normal before hard vip tries", "VipLevelWindow", TestName = "the Patron level is asked for first")]
    public void ARaidThatCantBeginSaysWhatIsLacking(MissionDifficulty difficulty, string state, string answer)
    {
        // The value is written for each row, 0 included, so that a 3 from an earlier row doesn't
        // linger in the shared configuration. "vip" is read here alone, and Prepare passes over
        // it.
        GeneralData.Current.CampaignConfig.EliteRaid1_UnlockVipLevel = state.Contains("vip", StringComparison.Ordinal) ? 3 : 0;
        Prepare(state);
        Open(difficulty);

        // The raid is started without a click, which gives access to its return value: null when
        // something was lacking, a result when the raid took place.
        RaidResult? result = UI.GetWindow<CampaignBriefingWindow>().StartRaid(RaidType.SingleRaid, isRepeat: false);
        Settle();

        Assert.That(Question, Does.Contain(answer));
        Assert.That(result is not null, Is.EqualTo(answer == "RaidResultWindow"));
    }

    [Test]
    public void ARepeatedRaidIsStillShownAfterAnotherPage()
    {
        Prepare("normal");
        Open(NORMAL);
        RaidResult first = UI.GetWindow<CampaignBriefingWindow>().StartRaid(RaidType.SingleRaid, isRepeat: false)!;
        RaidResultWindow page = UI.GetWindow<RaidResultWindow>();
        // The page is active before its repeat button is enabled, so both are awaited; an early
        // click would be lost.
        Until(() => page.IsActive() && Repeat.isEnabled);
        Play("click RaidResultWindow.m_repeatButton");
        // Taken from the page after the click, since the repeat replaces the result there.
        // Covering the page with the store and coming back must not bring the first result in
        // again.
        RaidResult second = page.Result!;
        WindowStack.Instance!.Push<GoldStoreWindow>();
        Until(UI.GetWindow<GoldStoreWindow>().IsActive);
        WindowStack.Instance.Pop();
        Until(page.IsActive);
        Assert.That(page.Result, Is.SameAs(second).And.Not.SameAs(first));
    }

    [Test]
    public void TheLessonsFreeRaidIsOfferedOnlyOnce()
    {
        Prepare("normal");
        // Reset comes before Start so that the lesson runs from its beginning. While it runs, the
        // raid costs no stamina, brings no experience and hides the repeat button.
        Me.Tutorial.Reset(TutorialType.Raid);
        Me.Tutorial.Start(TutorialType.Raid);
        Open(NORMAL);
        RaidResult result = UI.GetWindow<CampaignBriefingWindow>().StartRaid(RaidType.SingleRaid, isRepeat: false)!;
        Settle();
        Assert.That((Me.Inventory.GetResource(CurrencyType.Stamina), result.List[0].TotalReward.PlayerExperience), Is.EqualTo((500, 0)));
        Assert.That(Repeat.obj.active, Is.False);
    }

    [TestCase(0, ExpectedResult = false)]
    [TestCase(1, ExpectedResult = true)]
    public bool NobodyWatchesAnAdvertisementToDoubleNoTrophies(int trophies)
    {
        // The advertisement is on offer in both rows, which leaves the number of trophies as the
        // one thing that decides whether the button appears.
        TestAds.Offer(GameAds.Type.Raid, AdsShowResult.Finished);
        List<SecureItemPack> found = [.. Enumerable.Repeat(new SecureItemPack(CurrencyStorage.Const.GoldId), trophies)];
        WindowStack.Create().Push<RaidResultWindow>(window =>
            window.Result = new RaidResult { List = { new RaidResultEntry(0, new BattleReward(), [], found, []) } });
        Until(() => UI.GetWindow<RaidResultWindow>().IsActive() && Repeat.isEnabled);
        return ((UIButton2)Dev.Find("RaidResultWindow.m_adsButton")!).obj.active;
    }

    [Test]
    public void TheOfferToSwitchLeadsToTheLowerDifficulty()
    {
        Open(HARD);
        // Normal hasn't been won on this mission, so the click brings up the offer to switch.
        // Accepting it must change both the open page and the difficulty remembered for the
        // player.
        Play("click CampaignBriefingWindow.m_hardButtons.m_battleButton");
        Play("click DialogWindow.m_buttonAccept");
        CampaignBriefingWindow.Context context = UI.GetWindow<CampaignBriefingWindow>().CurrentContext!;
        Assert.That((context.MissionDifficulty, Me.LastCampaignDiff), Is.EqualTo((NORMAL, NORMAL)));
    }

    [Test]
    public void AnItemThatDropsTwiceIsListedOnce()
    {
        ItemDropData Drop(int id, int most, bool visible = true) => new() { ItemId = id, MaxCount = most, Visible = visible };
        int silver = CurrencyStorage.Const.SilverId, gold = CurrencyStorage.Const.GoldId;
        // The two gold drops merge into one entry with 5 + 9 = 14. Silver is listed although it is
        // marked invisible, while the invisible item 15658 is left out.
        List<ItemDropData> shown = MissionRewards.GetShown(
            [Drop(silver, 20, false), Drop(gold, 5), Drop(gold, 9), Drop(15658, 1, false)]);
        Assert.That(shown.Select(drop => (drop.ItemId, drop.MaxCount)), Is.EqualTo(new[] { (silver, 20), (gold, 14) }));
    }

    /// <summary>
    /// The expected texts are the range on the gold card. Their upper ends of 4, 12 and 20 are one,
    /// three and five times the event's max_count of 4.
    /// </summary>
    [TestCase(NORMAL, 0, ExpectedResult = "0–4")]
    [TestCase(HARD, 0, ExpectedResult = "0–12")]
    [TestCase(HARD, 5, ExpectedResult = "0–20", TestName = "a patron's five trophies may all be the same")]
    public string NoVictoryBringsMoreOrLessThanItsCardsPromise(MissionDifficulty difficulty, int patronLevel)
    {
        // The victory, the patron level and both events must be in place before Open, because the
        // cards are read from the page once and serve as the measure for the rewards that follow.
        Win(Second, difficulty);
        Me.VIPLevel = patronLevel;
        const string GOODS = """, "items":[{"id":"11456","min_count":"2","max_count":"4","chance":"60"}]""";
        SampleEvents.Run(GOODS, EventActivity.Campaign).Type = EventType.ItemsDrop;
        const string BOOSTS = """, "battle_silver_boost":"50","battle_player_exp_boost":"50" """;
        SampleEvents.Run(BOOSTS, EventActivity.Promotion).Type = EventType.Promotion;
        Open(difficulty);
        Dictionary<int, string> cards = UI.GetWindow<CampaignBriefingWindow>().All<ItemWidget>()
            .ToDictionary(card => card.ItemPack!.Id, card => card.CountLabel!.text);

        // Rewards depend on chance, so a single one would prove little. The many rounds give rare
        // amounts an occasion to break a card's range.
        for (int victory = 0; victory < 500; victory++)
        {
            BattleReward battle = Campaign.GetReward(Second, difficulty, raid: false)!;
            // A battle's trophies are rolled separately and added here, so that the total can be
            // held against cards that count them too.
            battle.AddItems(TrophiesState.GetReward(
                Campaign.GetCurrentMissionRewardData(Second, difficulty).TrophyItems, blueprintStepChance: difficulty != NORMAL));
            Check(battle);

            var raid = new BattleReward();
            // The raid hands its finds out separately as well. Check takes them off again, since
            // the cards don't promise them.
            raid.AddReward(Campaign.GetReward(Second, difficulty, out _, out _, out List<SecureItemPack> finds, raid: true)!);
            Check(raid, finds);
        }

        Assert.That(cards[CurrencyStorage.Const.SilverId], Does.Contain('–'), "a raid adds the promotion once more than a battle");
        return cards[CurrencyStorage.Const.GoldId];

        void Check(BattleReward reward, List<SecureItemPack>? finds = null)
        {
            foreach ((int id, string count) in cards)
            {
                // Experience isn't among the items. Its card carries a tooltip id, and the amount
                // comes from the reward's own field.
                int won = id == CurrencyStorage.Const.TeamExpId_Tooltip ? reward.PlayerExperience
                    : CountOf(reward.Items, id) - CountOf(finds ?? [], id);
                // "0–12" becomes the bounds 0 and 12. A text without a dash gives a single number,
                // which is then both first and last, so the reward must match it exactly.
                int[] range = [.. count.Split('–').Select(text => int.Parse(text, CultureInfo.InvariantCulture))];
                Assert.That(won, Is.InRange(range[0], range[^1]), ItemData.Get(id)!.Name);
            }
        }
    }

    [Test]
    public void AnEnemysPowerIsWhatHisShipsCardsAddUpTo()
    {
        CampaignBriefingWindow window = UI.GetWindow<CampaignBriefingWindow>();
        // Missions that hide their enemy on Normal are skipped, as there is no power on the page
        // to compare.
        foreach (MissionData mission in MissionStorage.Instance.Items.Where(mission => !mission.GetDescription(NORMAL).UnknownEnemy))
        {
            window.CurrentContext = CampaignBriefingWindow.Context.CreateMission(mission);
            // Empty places in the army count as 0, and the sum is made in long so that it can't
            // overflow an int.
            long power = EnemySide.Of(mission.GetDescription(NORMAL).Armies[0]).Ships.Sum(ship => (long)(ship?.Power ?? 0));
            // The page groups digits with spaces, which have to go before the text can be parsed.
            Assert.That(long.Parse(window.GetEnemyPower().Replace(" ", ""), CultureInfo.InvariantCulture), Is.EqualTo(power));
        }
    }

    [Test]
    public void OnlyThePayOfAMissionIsCounted()
    {
        WindowStack.Create().Push<BriefingWindow>(window => window.CurrentContext = BriefingWindow.Context.CreateMission(Second));
        Until(UI.GetWindow<BriefingWindow>().IsActive);
        List<ItemWidget> rewards = UI.GetWindow<BriefingWindow>().All<ItemWidget>();
        // A count is visible for silver and experience alone. The check below makes sure that
        // there are other cards as well, whose counts are hidden.
        Assert.That(rewards.Where(card => card.CountLabel!.obj.active).Select(card => card.ItemPack!.Id),
            Is.EquivalentTo(new[] { CurrencyStorage.Const.SilverId, CurrencyStorage.Const.TeamExpId_Tooltip }));
        Assert.That(rewards, Has.Count.GreaterThan(2));
    }

    [Test]
    public void ABriefingOpensInTheHardLightAndItsSelectorBringsTheVeterans()
    {
        WindowStack.Create().Push<BriefingWindow>(window =>
        {
            window.CurrentContext = BriefingWindow.Context.CreateMission(Second);
            // The difficulty is set before the page opens, yet the backdrop starts as Hard. The
            // Veteran look comes when the selector is used, and the test goes through Normal first
            // so that choosing Veteran is a real change.
            window.CurrentContext.MissionDifficulty = VETERAN;
        });
        BriefingWindow briefing = UI.GetWindow<BriefingWindow>();
        Until(briefing.IsActive);
        LobbyBackgroundWindow backdrop = UI.GetWindow<LobbyBackgroundWindow>();
        Assert.That(backdrop.CurrentMode, Is.EqualTo(LobbyBackgroundWindow.Mode.Hard));
        briefing.diffWidget.SetDifficulty(NORMAL);
        Assert.That(backdrop.CurrentMode, Is.EqualTo(LobbyBackgroundWindow.Mode.Normal));
        briefing.diffWidget.SetDifficulty(VETERAN);
        Assert.That(backdrop.CurrentMode, Is.EqualTo(LobbyBackgroundWindow.Mode.Veteran));
    }

    /// <summary>
    /// Adds up the packs, as the same item may lie in several of them; an item that is missing
    /// gives 0.
    /// </summary>
    private static int CountOf(IEnumerable<SecureItemPack> packs, int id) => packs.Where(pack => pack.Id == id).Sum(pack => pack.Count);

    private static void Open(MissionDifficulty difficulty)
    {
        // The context is complete before the push, and the callback merely hands it over, so the
        // page opens with the right difficulty from the start.
        var context = CampaignBriefingWindow.Context.CreateMission(Second);
        context.MissionDifficulty = difficulty;
        WindowStack.Create().Push<CampaignBriefingWindow>(window => window.CurrentContext = context);
        Until(UI.GetWindow<CampaignBriefingWindow>().IsActive);
    }

    /// <summary>
    /// Applies the words of a test row one after another. Unknown words are passed over without a
    /// complaint, so a new word has no effect until it gets a case here.
    /// </summary>
    private static void Prepare(string state)
    {
        foreach (string word in state.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "normal":
                    Win(Second, NORMAL);
                    break;
                case "hard":
                    Win(Second, HARD);
                    break;
                case "before":
                    Win(First, HARD);
                    break;
                case "tries":
                    // Leaves no tries on Hard; the other difficulties keep theirs.
                    Me.GetMissionStats(Second).GetStats(HARD).Retries = 0;
                    break;
                case "level":
                    // This changes the mission itself and not the player, who then stands below
                    // the level it asks for.
                    Second.GetDescription(NORMAL).MinPlayerLevel = 40;
                    break;
                case "stamina":
                    Me.Inventory.SetResource(CurrencyType.Stamina, 1);
                    break;
                case "tickets":
                    Me.Inventory.SetResource(CurrencyType.RaidTicket, 0);
                    break;
                default:
                    break;
            }
        }
    }

    private static void Win(MissionData mission, MissionDifficulty difficulty)
    {
        // Writes the victory straight into the statistics, so no battle is fought, nothing is paid
        // and Retries stays as it was.
        MissionStats.MissionStatsData stats = Me.GetMissionStats(mission).GetStats(difficulty);
        stats.CompleteTimes = 1;
        stats.Stars = 3;
    }
}
