/*
 * Changes facts on the server while a page of the client still shows the old ones, then checks
 * what a press, a refusal or a piece of news does to that page. The usual course is to found a
 * clan, Open a page, wait with Until for its rows, alter State or its database, Press the outdated
 * button, Accept the dialog, and let UntilRead dismiss the message until the page is right. Other
 * tests deliver news during a held press or a half-typed line. GrowUp fills m_free before each
 * test, and Mate, Other and Applicant are read from it.
 */
using System.Runtime.CompilerServices;
using Server;

namespace Tests;

/// <summary>Pages of players and clans whose facts have changed on the server since they were drawn.</summary>
public sealed class StalePageTests : GameTest
{
    private const string CLAN = "Two Kettles";

    /// <summary>Simulated players who are in no clan.</summary>
    private int[] m_free = null!;

    private static int Own => PlayerSession.ClientId;
    private Clans Clans => State.Get<Clans>();
    /// <summary>
    /// The ids rise from Mate to Applicant because GrowUp picks them from a rising range, and
    /// AreListed relies on that order. The fourth free player has no name of his own; he serves as
    /// a second applicant or as one more member.
    /// </summary>
    private int Mate => m_free[0];
    private int Other => m_free[1];
    private int Applicant => m_free[2];

    [SetUp]
    public void GrowUp()
    {
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        // The founder must be done before free players are looked for, since a clan founded later
        // could take in somebody already picked.
        State.Get<ClanFounder>().EnsureDone();
        // Take gives fewer than four without complaint when the population runs short; a test
        // would then fail on the index into m_free.
        m_free = [.. Enumerable.Range(Population.FIRST_ID, Population.COUNT).Where(id => Clans.OfMember(id) == null).Take(4)];
    }

    /// <summary>
    /// The flag says whose row is pressed: the applicant's for accept and deny, the member's for
    /// the other three.
    /// </summary>
    [TestCase("m_acceptButton", true)]
    [TestCase("m_denyButton", true)]
    [TestCase("m_promoteButton", false)]
    [TestCase("m_demoteButton", false)]
    [TestCase("m_sendGiftButton", false)]
    public void WhatCanNoLongerBeDoneWithSomebodyTakesHimOffTheList(string button, bool isApplicant)
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Closed, [Own, Mate, Other]);
        Clans.Ask(Applicant, clan.Id);
        Open<ClanWindow>();
        // The rows must be drawn before the server changes, or the page would start out with the
        // new facts and nothing on it would be outdated.
        Until(() => AreListed(Own, Mate, Other, Applicant));

        // What the player has done himself is told to nobody's page but his own.
        Assert.That((Clans.Expel(Own, Mate), Clans.Answer(Own, Applicant, isAccepted: false)),
            Is.EqualTo((ServerResponseCodes.OK, ServerResponseCodes.OK)));
        // The index is read from the page as it still stands, so it finds the row of somebody whom
        // the server has already let go.
        Press($"ClanWindow.m_clanLobby.currentActiveNodes[{Listed().IndexOf(isApplicant ? Applicant : Mate)}].{button}");
        Accept();
        // Both Mate and the applicant must vanish although only one of their buttons was pressed,
        // so taking away just the pressed row wouldn't pass.
        UntilRead(() => AreListed(Own, Other));
    }

    /// <summary>
    /// Here the request still stands on the server, so the denial succeeds. The list is refreshed
    /// by hand first, and the press then has to find the right row among those redrawn.
    /// </summary>
    [Test]
    public void WhoeverIsRefusedAfterNewsLeavesTheOthersAsTheyWere()
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Closed, [Own, Mate, Other]);
        Clans.Ask(Applicant, clan.Id);
        Open<ClanWindow>();
        Until(() => AreListed(Own, Mate, Other, Applicant));
        UI.GetWindow<ClanWindow>().InChildren<ClanMemberList>()!.Refresh();
        Settle();

        Press($"ClanWindow.m_clanLobby.currentActiveNodes[{Listed().IndexOf(Applicant)}].m_denyButton");
        Accept();
        Settle();
        // A row without a member counts as 0 in Listed, so a blank row left in the applicant's
        // place fails this too. The order of the rows doesn't matter to EquivalentTo.
        Assert.That(Listed(), Is.EquivalentTo(new[] { Own, Mate, Other }));
    }

    /// <summary>
    /// Two players ask, and only the first request is settled, in one of four ways. The letter
    /// about the second must stay unread, which shows that letters are matched to their applicant
    /// and not all marked at once.
    /// </summary>
    [TestCase("granted")]
    [TestCase("declined")]
    [TestCase("taken back")]
    [TestCase("answered by the player")]
    public void ALetterAboutARequestIsReadOnceThatIsSettled(string how)
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Closed, [Own, Mate, Other], officers: 1);
        int patient = m_free[3];
        Clans.Ask(Applicant, clan.Id);
        Clans.Ask(patient, clan.Id);
        Fetch();
        // Both the client's copy of the clan and the two letters must have arrived; otherwise the
        // later wait for a single unread letter could be met before the second one came.
        Until(() => ClanDescriptionObserverTask.Data?.Requests.Count == 2 && Unread().SequenceEqual([Applicant, patient]));

        // The player's own answer goes through the client's request, while the other ways act on
        // the server directly. A request is taken back by putting the applicant into another clan.
        if (how == "answered by the player")
            new CompleteClanRequest(Applicant, isAccepted: false).Run();
        else if (how == "taken back")
            Clans.Found("One Kettle", "", ClanType.Open, [Applicant]);
        else
            Clans.Answer(Mate, Applicant, isAccepted: how == "granted");
        Fetch();
        Until(() => Unread().SequenceEqual([patient]));

        static void Fetch() => GameCore.Instance!.Session!.InboxManager.ForceSync();

        // Unread text letters are read by applicant in the order of the mail, so SequenceEqual
        // checks who is left as well as how many.
        static IEnumerable<int> Unread() =>
            Me.Mail.OfType<TextMessage>().Where(letter => !letter.IsRead).Select(letter => letter.ClanApplicantId);
    }

    /// <summary>
    /// Mate founds the clan and gives the answer, so the player's client learns of it only as news,
    /// with the mail already open.
    /// </summary>
    [Test]
    public void TheOpenMailShowsWhenARequestIsSettled()
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Closed, [Mate, Own, Other], officers: 1);
        Clans.Ask(Applicant, clan.Id);
        Until(() => Me.Mail.OfType<TextMessage>().Any(letter => letter.ClanApplicantId == Applicant));
        Open<MailWindow>();
        Until(IsLit);

        Clans.Answer(Mate, Applicant, isAccepted: true);
        Until(() => !IsLit());

        static bool IsLit()
        {
            // The row is looked up anew at each check, since the list may be redrawn in between.
            // FindIndex gives -1 when no such letter is shown.
            int row = UI.GetWindow<MailWindow>()!.InChildren<MailList>()!.currentActiveNodes.ToList()
                .FindIndex(node => node.linkToData?.Value.Data is TextMessage { ClanApplicantId: > 0 });
            return Dev.Find($"MailWindow.m_mailList.currentActiveNodes[{row}].m_newFrame") is SceneObject { active: true };
        }
    }

    /// <summary>Somebody asks to join, and would stand above all others, while the player's finger is on a button.</summary>
    [Test]
    public void AGiftGoesToTheMemberWhoseButtonWasPressed()
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Closed, [Own, Mate, Other]);
        Open<ClanWindow>();
        Until(() => AreListed(Own, Mate, Other));
        // The receiver is noted before the press. With rows A, B, C the press is on B; if the
        // applicant came on top at once, row 1 would hold A at the release and the gift would go
        // astray.
        int receiver = Listed()[1];

        Dev.Play("press ClanWindow.m_clanLobby.currentActiveNodes[1].m_sendGiftButton");
        Clans.Ask(Applicant, clan.Id);
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        // The client must know of the request before the finger is lifted, or the test would pass
        // without the list ever having had a reason to move.
        Until(() => ClanDescriptionObserverTask.Data?.Requests.Count == 1);
        Settle();
        Play("release");
        Until(() => State.Get<ClanGifts>().SentBy(Own).Count > 0);
        Assert.That(State.Get<ClanGifts>().SentBy(Own), Is.EqualTo(new[] { receiver }));
        // Once the button is released, the held-back news must show after all, with the applicant
        // in the top row.
        Until(() => Listed()[0] == Applicant);
    }

    /// <summary>
    /// Other is the only friend when the press begins, so row 0 is his. Mate joins during the
    /// press, and the gift must still go to Other.
    /// </summary>
    [Test]
    public void AFriendGetsHisGiftWhileAnotherComes()
    {
        Friends friends = State.Get<Friends>();
        friends.Join(Own, Other);
        Open<FriendWindow>();
        Until(() => UI.GetWindow<FriendWindow>()!.InChildren<FriendList>() is { HasData: true });

        Dev.Play("press FriendWindow.m_friendList.currentActiveNodes[0].m_giftButton");
        friends.Join(Own, Mate);
        // The event is put into the player's inbox by hand and then fetched, which makes the
        // client ask for its friends again while the button is held.
        State.Inbox.Append(InboxStream.Of(Own), new FriendUpdateEvent());
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        Until(() => FriendListObserverTask.Data?.Friends.Count == 2);
        Settle();
        Play("release");
        Until(() => FriendListObserverTask.Data!.GiftsSent.SequenceEqual([Other]));
    }

    [Test]
    public void TheMailOpensThatWasPressedWhileAnotherCame()
    {
        // The mail is emptied first, so that row 0 can only be the letter from Other when it is
        // pressed.
        Me.Mail.Clear();
        Me.AddToMail(LetterOf(Other));
        Open<MailWindow>();
        Dev.Play("press MailWindow.m_mailList.currentActiveNodes[0].m_widget");
        Me.AddToMail(LetterOf(Mate));
        Settle();
        Play("release");
        // SameAs compares references: a different letter with the same contents wouldn't pass for
        // the one that was pressed.
        Assert.That(UI.GetWindow<MailWindow>()!.InChildren<MailWidgetFull>()?.Mail, Is.SameAs(Me.Mail[0]));

        GiftMessage LetterOf(int sender) => new(State.Population.Find(sender)!.Card, new ItemPack(CurrencyStorage.Const.StaminaId, 1));
    }

    [Test]
    public void AClanThatSomebodyHasJoinedIsNotRemoved()
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Open, [Own]);
        Open<ClanWindow>();
        Until(() => AreListed(Own));
        Press("ClanWindow.m_clanLobby.m_leaveButton");
        Until(UI.WindowIsActive<DialogWindow>);
        // In an open clan asking is joining, so Mate is a member before the player confirms the
        // dialog, which was drawn when he was alone.
        Clans.Ask(Mate, clan.Id);
        Accept();

        // Until is used and not UntilRead, because UntilRead would press the message away before
        // its text could be checked.
        Until(UI.WindowIsActive<MessageWindow>);
        Assert.That(UI.GetWindow<MessageWindow>()!.All<UILabel>().Select(label => label.text),
            Does.Contain(TextStorage.GetText("ClanWindow_FailedToRemoveClan")));
        Press("MessageWindow.m_button");
        Until(() => AreListed(Own, Mate));
    }

    /// <summary>
    /// The join button of the outdated row is pressed for an open clan, where it means joining, and
    /// for a closed one, where it means asking.
    /// </summary>
    [TestCase(ClanType.Open)]
    [TestCase(ClanType.Closed)]
    public void AClanThatIsGoneLeavesTheSearch(ClanType type)
    {
        Clans.Found(CLAN, "", type, [Mate]);
        Open<ClanWindow>();
        ClanList list = UI.GetWindow<ClanWindow>()!.InChildren<ClanList>(inactive: true)!;
        // The list's first rows are awaited before the search, so that the check of the names
        // afterwards sees the search's result and not the list still being filled.
        Until(() => list.currentActiveNodes.Any());
        list.SearchFor(CLAN);
        Until(() => Names(list).SequenceEqual([CLAN]));

        // Mate founded the clan alone and removes it on the server; the player's list still shows
        // its row until the press brings the refusal.
        Clans.RemoveClan(Mate);
        Press("ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton");
        UntilRead(() => Names(list).Count == 0 && Dev.Find("ClanWindow.m_clanList.m_emptyNote") is SceneObject { active: true });
    }

    [Test]
    public void NewsOfTheClanLeaveTheLineThatIsBeingWritten()
    {
        Clan clan = Clans.Found(CLAN, "", ClanType.Open, [Own]);
        Open<ClanWindow>();
        // The chat has to be active before it can be opened and its input found, and the list has
        // to show the player alone so that Mate's arrival is a visible change.
        Until(() => AreListed(Own) && UI.WindowIsActive<ChatWindow>());
        UI.GetWindow<ChatWindow>()!.SetOpened(true);
        var line = (TextInput)Dev.Find("ChatWindow.m_input")!;
        line.value = "Who comes to the";

        Clans.Ask(Mate, clan.Id);
        UntilRead(() => AreListed(Own, Mate));
        Assert.That(line.value, Is.EqualTo("Who comes to the"));
        // TryCloseOverPage changes what it reports on: its true says the chat was open until now,
        // so it comes last.
        Assert.That(UI.GetWindow<ChatWindow>()!.TryCloseOverPage(), "it is still open");
    }

    /// <summary>
    /// Compares two ways of asking for the same state on four pages. HearOfChange must leave the
    /// page free for taps, while ForceUpdate must lay the ColliderWindow over it.
    /// </summary>
    [Test]
    public void APageTakesTapsWhileItAsksByItself()
    {
        Me.Level = 60;
        Clans.Found(CLAN, "", ClanType.Open, [Own, Mate]);
        Look<ClanWarWindow, ClanWarStateObserverTask, ClanWarInfoUpdateRequest>();
        Look<ArenaWindow, ArenaStateObserverTask, ArenaInfoUpdateRequest>();
        Look<GrandArenaWindow, GrandArenaStateObserverTask, GrandArenaInfoUpdateRequest>();
        Look<TitanWindow, TitanStateObserverTask, TitanInfoUpdateRequest>();

        static void Look<TPage, TObserver, TRequest>()
            where TPage : Window where TObserver : ObserverTask<TObserver, TRequest>, new() where TRequest : RequestTask
        {
            Open<TPage>();

            // The page's own question begins a frame after the one that was under way.
            int quietFrames = 0;
            // The count starts over whenever a request or the cover is seen: two quiet frames and
            // then a question give 0 again, and only the fourth quiet frame in a row ends the
            // wait.
            Until(() =>
            {
                bool isAsking = ObserverTask<TObserver, TRequest>.IsRequestActive || UI.WindowIsActive<ColliderWindow>();
                quietFrames = isAsking ? 0 : quietFrames + 1;
                return quietFrames > 3;
            });
            // The tuple is evaluated from left to right, so the quiet question is over before the
            // covered one is asked. The page's name goes along to tell which of the four failed.
            Assert.That((IsCoveredDuring(ObserverTask<TObserver, TRequest>.HearOfChange),
                IsCoveredDuring(ObserverTask<TObserver, TRequest>.ForceUpdate)), Is.EqualTo((false, true)), typeof(TPage).Name);

            static bool IsCoveredDuring(Action ask)
            {
                // The former request is kept for comparison. Without it the wait could end before
                // the new question had even begun, since nothing is active then either.
                TRequest? before = ObserverTask<TObserver, TRequest>.LastRequest;
                bool isCovered = false;
                ask();
                Until(() =>
                {
                    // The cover may come and go while the request runs, so one sighting is
                    // remembered until the end.
                    isCovered |= UI.WindowIsActive<ColliderWindow>();
                    return !ObserverTask<TObserver, TRequest>.IsRequestActive && ObserverTask<TObserver, TRequest>.LastRequest != before;
                });
                // The cover may outlast the request; waiting for it to go keeps it from being
                // counted against the next question.
                Until(() => !UI.WindowIsActive<ColliderWindow>());
                return isCovered;
            }
        }
    }

    [Test]
    public void AnOpponentIsChosenOnlyFromAnAnswerThatStands()
    {
        Me.Level = 60;
        Open<GrandArenaWindow>();
        Until(() => GrandArenaStateObserverTask.HasEnemy && !UI.WindowIsActive<ColliderWindow>());
        Settle();

        GrandArenaInfoUpdateRequest? last = GrandArenaStateObserverTask.LastRequest;
        GrandArenaStateObserverTask.HearOfChange();
        // LastRequest changes as soon as a question is under way, so the selection that follows
        // can fall before its answer. It must then open nothing.
        Until(() => GrandArenaStateObserverTask.LastRequest != last);
        UI.GetWindow<GrandArenaWindow>().TriggerInput(Window.InputEvent.SelectSlot);
        Until(() => GrandArenaStateObserverTask.HasEnemy);
        Settle();
        Assert.That(OpenWindows, Is.EqualTo("GrandArenaWindow"));

        // With the answer in, the same page lets an enemy be chosen: the deck opens and the
        // selected player is set, which shows that the earlier input was held off and not the page
        // broken.
        Press("GrandArenaWindow.m_enemies[0].m_battleButton");
        Seconds(3);
        Assert.That((OpenWindows, Me.GrandArenaState.SelectedPlayer is not null), Is.EqualTo(("DeckWindow", true)));
    }

    [Test]
    public void ASearchOutlastsTheQuestionToTheClanThatItFound()
    {
        int answers = 0;
        Clans.Found(CLAN, "", ClanType.Closed, [Mate]);
        Open<ClanWindow>();
        ClanList list = UI.GetWindow<ClanWindow>()!.InChildren<ClanList>(inactive: true)!;
        Until(() => list.currentActiveNodes.Any());
        list.SearchFor(CLAN);
        Until(() => Names(list).SequenceEqual([CLAN]));

        // Counting starts only after the search has shown its result, so answers above 0 means
        // that the clan was asked about because of the press.
        GetClanDescriptionRequest.OnUpdated += _ => answers++;
        Press("ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton");
        // A null name is a row still waited for. At least one real name must be back before the
        // names are compared, and OfType then leaves the nulls out.
        UntilRead(() => answers > 0 && Names(list).Exists(name => name != null));
        Assert.That(Names(list).OfType<string>(), Is.EqualTo(new[] { CLAN }));
    }

    [Test]
    public void AWishThatSomebodyElseHasFilledIsShownSo()
    {
        const int HELD = 50;
        ClanBlueprints blueprints = State.Get<ClanBlueprints>();
        Clans.Found(CLAN, "", ClanType.Open, [Own, Mate, Other]);
        blueprints.Ask(Mate, HeroStorage.Instance.Items.First(ship => ship.BlueprintId > 0).BlueprintId);
        // The wish is read back from the server, so that the player's stock and the gift from
        // Other are of the very item it holds.
        int wish = blueprints.WishOf(Mate)!.ItemId;
        Inventory.Add(new ItemPack(wish, HELD));
        Open<ClanExchangeWindow>();
        Until(() => Listed().Count == 3);

        int wanted = GeneralData.Current.Clans.BlueprintRequestCount;
        // Other gives the full count that a wish may ask for, so nothing is left for the player to
        // fill although his page still offers it.
        blueprints.Give(Other, Mate, wish, wanted);
        Press($"ClanExchangeWindow.m_clanLobby.currentActiveNodes[{Listed().IndexOf(Mate)}].m_giveButton");
        Accept();
        UntilRead(() => Rows().FirstOrDefault(row => row.Member?.ClientId == Mate)?.Member!.RequestedBlueprintCount == wanted);
        // The refused gift must cost nothing: all 50 blueprints are still there.
        Assert.That(Inventory.GetCount(wish), Is.EqualTo(HELD));
    }

    /// <summary>
    /// The settings page needs the clan handed to it. The lambda reads Data only when the page
    /// opens, by which time the test has already waited for the clan's rows.
    /// </summary>
    private static IEnumerable<TestCaseData> MembersPages() =>
    [
        Page<ClanExchangeWindow>(), Page<ClanBossStatisticsWindow>(), Page<ClanWarStatisticsWindow>(), Page<ClanBossWindow>(),
        Page<ClanWarWindow>(), Page<ClanSettingsWindow>(window => window.ClanInfo = ClanDescriptionObserverTask.Data),
    ];

    [TestCaseSource(nameof(MembersPages))]
    public void WhoeverIsExpelledComesBackToTheSearch(Action open, string page)
    {
        Clans.Found(CLAN, "", ClanType.Open, [Mate, Own, Other]);
        Open<ClanWindow>();
        // The three rows show that the client knows itself to be a member, and only then is the
        // other page opened on top.
        Until(() => Listed().Count == 3);
        open();
        Assert.That(OpenWindows, Does.Contain(page));

        Clans.Expel(Mate, Own);
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        // InChildren without the inactive flag finds the list of clans only when it is shown, so
        // this waits for the search and not for the lobby.
        Until(() => UI.WindowIsActive<ClanWindow>() && UI.GetWindow<ClanWindow>()!.InChildren<ClanList>() != null);
        Assert.That(OpenWindows, Does.Not.Contain(page));
    }

    /// <summary>Otherwise a new clan would pass for one at war, which can't be given up.</summary>
    /// <param name="isHeardOf">Otherwise the game asks for the war before it knows of the clan.</param>
    [TestCase(true)]
    [TestCase(false)]
    public void TheWarIsThatOfTheClanInWhichThePlayerIsNow(bool isHeardOf)
    {
        Server.Control("war prepare");
        // The four free players and the player make five members. Mate is the first of them and so
        // can expel the player further down.
        Clans.Found(CLAN, "", ClanType.Open, [.. m_free, Own]);
        if (isHeardOf)
            ClanDescriptionObserverTask.ForceUpdate();
        else
            ClanWarStateObserverTask.ForceUpdate();
        Until(() => ClanWarStateObserverTask.ClanWarInfo is { IsClanAtWar: true });
        Clans.Expel(Mate, Own);
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        // The pattern doesn't match null, so a war that has merely been forgotten isn't enough;
        // the client must hold one that says the clan isn't at war.
        Until(() => ClanWarStateObserverTask.ClanWarInfo is { IsClanAtWar: false });
    }

    /// <summary>The clock stands, so that the news can't come by a cycle.</summary>
    [Test]
    public void SupplyCountsAsSoonAsItsQuestIsClaimed()
    {
        Server.Control("war prepare");
        Clans.Found(CLAN, "", ClanType.Open, [.. m_free, Own]);
        ClanDescriptionObserverTask.ForceUpdate();
        // Supply must be earnable and still at 0, so that a value above 0 afterwards can only come
        // from the claim.
        Until(() => ClanWarStateObserverTask.ClanWarInfo is { CanEarnSupply: true, CurrentSupply: 0 });

        QuestState quest = Me.Quests.Quests.First(quest => !quest.IsStaminaQuest);
        quest.State = QuestStates.State.Completed;
        quest.Claim();
        // Await takes the place of Until here, because this is the step during which the clock
        // must stand.
        Await(() => ClanWarStateObserverTask.ClanWarInfo?.CurrentSupply > 0);
    }

    [Test]
    public void AWarsResultCountsWhatAnotherHasWonMeanwhile()
    {
        Server.Control("war prepare");
        Clans.Found(CLAN, "", ClanType.Open, [.. m_free, Own]);
        Server.Control("war battle");
        ClanWarStateObserverTask.ForceUpdate();
        Until(() => Me.ClanWar.Current == ClanWarState.Type.Phase2);
        // The deck gets a hero before the battle is started, and the start itself is asserted, so
        // that a refusal shows here and not as a wrong score later.
        Me.HeroCollection.ClanWarDeck.Add(Me.HeroCollection.Heroes[0].Id);
        Assert.That(Me.ClanWar.StartBattle());

        ClanWarInfo war = ClanWarStateObserverTask.ClanWarInfo!;
        // The row goes straight into the database, past the server's own methods, so the client
        // still counts without it.
        State.Database.Execute("INSERT INTO clan_war_kills VALUES ($1, $2, $3, 0)", war.Season, war.StageNumber, Mate);
        BattleResult won = HeadlessBattleDriver.Start()!.Finish(battle => BattleEndCommands.SinkWave(battle, BattleSide.Defender));
        Open<ClanWarDebriefingWindow>(window => window.BattleResult = won);
        // Mate's inserted kill and the player's own victory make 2; a page that added only its own
        // win to the old score would show 1.
        Await(() => Dev.Find("ClanWarDebriefingWindow.m_allyScores") is UILabel { text: "2" });
    }

    [Test]
    public void AMatesVictoryShowsOnTheWarsPageWhileItsRowIsDragged()
    {
        const string ROW = "ClanWarWindow.m_enemyClan.Streaks";
        OpenTheWar();
        // The finger goes down on the third row and moves to the second without being lifted, so
        // the scroll view is away from its rest and held there.
        Dev.Play($"press {ROW}[2]\nmove {ROW}[1]");
        Transform row = ((ScrollView)Dev.Find("ClanWarWindow.m_streakScroll")!).transform;
        Vector3 held = row.localPosition;
        ClanWarInfo war = ClanWarStateObserverTask.ClanWarInfo!;
        State.Database.Execute("INSERT INTO clan_war_kills VALUES ($1, $2, $3, 0)", war.Season, war.StageNumber, Mate);
        // Nothing announces the inserted kill. The time that passes lets the page ask by itself,
        // with the finger still down.
        Seconds(61);
        Until(() => Dev.Find("ClanWarWindow.m_clansScores.AllyScores") is UILabel { text: "1" });
        Assert.That(row.localPosition, Is.EqualTo(held));
        Dev.Play("release");
    }

    [Test]
    public void ALookAtTheWarsScoresThatFailsTakesNothingFromThePage()
    {
        OpenTheWar();
        Server.Control($"code {nameof(ClanWarServiceProxy.GetClanWarInfo)} {(int)ServerResponseCodes.HostUnreachable}");
        ClanWarInfoUpdateRequest last = ClanWarStateObserverTask.LastRequest!;
        // The request at hand may have finished long ago, so the wait is for a different one that
        // has ended too. Only that one can have met the error set above.
        Until(() => ClanWarStateObserverTask.LastRequest is { HasFinished: true } now && now != last);
        Seconds(1);
        Assert.That(Dev.Find("ClanWarWindow.m_clansScores") is Component { obj.active: true });
    }

    [TestCase("m_giftButton")]
    [TestCase("m_removeButton")]
    public void AFriendWhoHasGoneLeavesTheList(string button)
    {
        Friends friends = State.Get<Friends>();
        friends.Join(Own, Mate);
        friends.Join(Own, Other);
        Open<FriendWindow>();
        Until(() => Shown().Count == 2);

        // A friendship is two rows, one in each direction, and both go. Done in SQL, it sends the
        // player no news.
        State.Database.Execute("DELETE FROM friends WHERE client_id = $1 OR friend_id = $1", Mate);
        Press($"FriendWindow.m_friendList.currentActiveNodes[{Shown().IndexOf(Mate)}].{button}");
        Accept();
        UntilRead(() => Shown().SequenceEqual([Other]));

        static List<int> Shown() => [.. UI.GetWindow<FriendWindow>()!.InChildren<FriendList>(inactive: true)!.currentActiveNodes
            .Select(row => row.linkToData!.Value.Data.ClientId)];
    }

    [TestCase("PlayerProfileWindow")]
    [TestCase("GMMenuWindow")]
    public void WhoeverIsAFriendByNowIsNotAskedAgain(string page)
    {
        string button = $"{page}.m_addFriendButton";
        OpenPage();
        Until(() => IsEnabled(button));

        State.Database.Execute("INSERT INTO friends VALUES ($1, $2), ($2, $1)", Own, Mate);
        Press(button);
        Accept();
        // The message must be gone as well as the friendship known, since the page holds back its
        // news until the message has been read.
        UntilRead(() => FriendListObserverTask.Data?.IsFriend(Mate) == true && !UI.WindowIsActive<MessageWindow>());
        // The page may have closed along with the message. It is then opened again, so the button
        // is checked on a page that knows of the friendship.
        if (!OpenWindows.Contains(page))
            OpenPage();
        Assert.That(IsEnabled(button), Is.False);

        void OpenPage()
        {
            if (page == nameof(PlayerProfileWindow))
                Open<PlayerProfileWindow>(window => window.ClientId = Mate);
            else
                ModalWindowManager.Instance.AddModalTask<GMMenuWindow>(menu => menu.ClientId = Mate);
            Until(() => OpenWindows.Contains(page));
        }
    }

    [Test]
    public void WhoeverHasAFleetByNowCanBeFought()
    {
        const int STRANGER = 4711;
        PublicPlayers players = State.Get<PublicPlayers>();
        Until(() => State.Records.Has(Own));
        StoredRecord record = State.Records.Find(Own)!;
        // The stranger gets a copy of the player's own record, which yields a valid fleet to take
        // away and give back.
        players.Write(STRANGER, revision: 1, record, new PublicCopy(record));
        byte[] fleet = State.Database.Query("SELECT fleet FROM public_players WHERE client_id = $1", row => (byte[])row[0], STRANGER)[0];
        SetFleet(null);
        Open<PlayerProfileWindow>(window => window.ClientId = STRANGER);
        // The button is enabled although the fleet is missing; the first press is what makes the
        // page look again, and the second opens the deck.
        Until(() => IsEnabled("PlayerProfileWindow.m_fightButton"));

        SetFleet(fleet);
        Press("PlayerProfileWindow.m_fightButton");
        UntilRead(() => !((UILabel)Dev.Find("PlayerProfileWindow.m_emptyFleetLabel")!).obj.active);
        Press("PlayerProfileWindow.m_fightButton");
        Until(UI.WindowIsActive<DeckWindow>);

        void SetFleet(byte[]? ships)
        {
            State.Database.Execute("UPDATE public_players SET fleet = $2 WHERE client_id = $1", STRANGER, ships!);
            // Forget follows the update, so that the next look at the stranger is not answered
            // from what the server held before.
            players.Forget(STRANGER);
        }
    }

    [TestCase(true)]
    [TestCase(false)]
    public void NobodyGetsAGiftInReturnWhoHasLeft(bool isClanMate)
    {
        const string BUTTON = "MailWindow.m_openMail.m_sendGiftButton";
        Clans.Found(CLAN, "", ClanType.Open, [Own, Mate]);
        // Mate is made both friend and clan mate, and both ties are cut later, so the gift is
        // refused whichever tie the letter names.
        State.Get<Friends>().Join(Own, Mate);
        ClanDescriptionObserverTask.ForceUpdate();
        FriendListObserverTask.ForceUpdate();
        var gift = new GiftMessage(State.Population.Find(Mate)!.Card, new ItemPack(CurrencyStorage.Const.StaminaId, 1))
            { FromClanMember = isClanMate };
        Me.AddToMail(gift);
        Open<MailWindow>();
        UI.GetWindow<MailWindow>()!.OpenMail(gift);
        Until(() => IsEnabled(BUTTON));

        Clans.Expel(Own, Mate);
        State.Database.Execute("DELETE FROM friends WHERE client_id = $1 OR friend_id = $1", Mate);
        Press(BUTTON);
        UntilRead(() => !IsEnabled(BUTTON));
    }

    [TestCase("m_actionButton")]
    [TestCase("m_declineButton")]
    public void ARequestThatIsGoneLeavesTheMail(string button)
    {
        State.Get<Friends>().Ask(Mate, Own);
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        Until(() => Me.Mail.OfType<FriendInviteMessage>().Any());
        Open<MailWindow>();
        UI.GetWindow<MailWindow>()!.OpenMail(Me.Mail.OfType<FriendInviteMessage>().Single());

        State.Database.Execute("DELETE FROM friend_requests");
        Press($"MailWindow.m_openMail.{button}");
        UntilRead(() => !Me.Mail.OfType<FriendInviteMessage>().Any());
    }

    /// <summary>
    /// The mail page is never opened: the letter has to go by what the server tells, and the
    /// request from Other must survive.
    /// </summary>
    [Test]
    public void ARequestForFriendshipGoesWhenItIsAnsweredOutsideOfTheMail()
    {
        Friends friends = State.Get<Friends>();
        friends.Ask(Mate, Own);
        friends.Ask(Other, Own);
        Until(() => Me.Mail.OfType<FriendInviteMessage>().Count() == 2);

        // Whoever asks back has accepted.
        friends.Ask(Own, Mate);
        Until(() => Me.Mail.OfType<FriendInviteMessage>().Select(letter => letter.AskerId).SequenceEqual([Other]));
    }

    /// <summary>The clock stands, so that the news can't come by the inbox's own cycle.</summary>
    [Test]
    public void WhoeverHasBeenMutedIsToldSo()
    {
        UICore.Instance.ShowWindow<ChatWindow>();
        ChatWindow chat = UI.GetWindow<ChatWindow>()!;
        Until(() => State.Get<ChatRooms>().CountIn(ChatRooms.COMMON) > 0);
        chat.SetOpened(true);

        State.Get<Mutes>().Set(Own, State.Now + 3600);
        State.Get<ChatRooms>().Blank(Own);
        // The client must know of the mute before anything is sent, or the line would go out as an
        // ordinary one.
        Await(() => GameCore.Instance!.Session!.ChatMuted);
        ((TextInput)Dev.Find("ChatWindow.m_input")!).value = "Anyone up for the titan?";
        Press("ChatWindow.m_sendButton");
        Assert.That(chat.GetMessageList(ChatWindow.Mode.Global)![^1].SystemMessage, Is.Not.Empty);
    }

    /// <summary>A board may still list him.</summary>
    [Test]
    public void NothingCanBeAskedOfSomebodyWhoIsGone()
    {
        const int GONE = 4711;
        // The test writes nothing for this id, so the page opens for somebody whom the server
        // can't find.
        Open<PlayerProfileWindow>(window => window.ClientId = GONE);
        Ask<PlayerProfileInfo>(answer => PlayerProfileServiceProxy.RemoteInstance.GetPlayerInfo(GONE, answer));
        Settle();
        Assert.That((IsEnabled("PlayerProfileWindow.m_addFriendButton"), IsEnabled("PlayerProfileWindow.m_fightButton")),
            Is.EqualTo((false, false)));
    }

    /// <summary>
    /// A path that finds nothing throws here and doesn't read as a disabled button.
    /// </summary>
    private static bool IsEnabled(string button) => ((UIButton2)Dev.Find(button)!).isEnabled;

    /// <summary>
    /// The page is opened only when the test calls the action. The display name keeps the cases
    /// apart by page, where the delegates would look alike.
    /// </summary>
    private static TestCaseData Page<T>(Action<T>? onShow = null) where T : Window =>
        new TestCaseData((Action)(() => Open(onShow)), typeof(T).Name).SetArgDisplayNames(typeof(T).Name);

    private static void Open<T>(Action<T>? onShow = null) where T : Window
    {
        WindowStack.Create().Push(onShow);
        Until(() => UI.GetWindow<T>()!.IsActive());
    }

    /// <summary>The page of the clan war, amid the battles of the player's own clan.</summary>
    private void OpenTheWar()
    {
        Server.Control("war prepare");
        Clans.Found(CLAN, "", ClanType.Open, [.. m_free, Own]);
        Server.Control("war battle");
        ClanWarStateObserverTask.ForceUpdate();
        Until(() => Me.ClanWar.Current == ClanWarState.Type.Phase2);
        Open<ClanWarWindow>();
        // The page's own first question must be over, so that whatever a test sees change
        // afterwards comes from a later one.
        Until(() => !ClanWarStateObserverTask.IsRequestActive && !UI.WindowIsActive<ColliderWindow>());
        Settle();
    }

    /// <summary>
    /// OfType also takes in pages derived from ClanWindow, and the exchange test reads its rows
    /// through here too.
    /// </summary>
    private static IEnumerable<ClanMemberListNode> Rows() => from page in UI.ActiveWindows.OfType<ClanWindow>()
        from list in page.All<ClanMemberList>()
        from row in list.currentActiveNodes
        select row;

    /// <summary>The clans in the search; null stands where a page is awaited.</summary>
    private static List<string?> Names(ClanList list) => [.. list.currentActiveNodes.Select(row => row.linkToData?.Value.ServerData?.Name)];

    /// <summary>The members on the open page of the clan, from the top, and those who ask to join.</summary>
    private static List<int> Listed() => [.. Rows().Select(row => row.Member?.ClientId ?? 0)];

    /// <summary>
    /// Only the page's side is sorted, so the ids must be passed in rising order: the player, Mate,
    /// Other, Applicant.
    /// </summary>
    private static bool AreListed(params int[] players) => Listed().Order().SequenceEqual(players);

    /// <summary>The lobby's announcements may lie over the page, so the pointer isn't used.</summary>
    private static void Press(string button)
    {
        ((UIButton2)Dev.Find(button)!).OnAction!();
        Settle();
    }

    /// <summary>A page waits with its news until the player has read why nothing came of it.</summary>
    private static void UntilRead(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Until(
        () =>
        {
            // The message is dismissed before the condition is looked at, and again at later
            // checks if another one comes. The caller's condition is passed on as text, so a wait
            // that fails names it and not this lambda.
            if (UI.GetWindow<MessageWindow>().IsActive())
                ((UIButton2)Dev.Find("MessageWindow.m_button")!).OnAction!();
            return condition();
        },
        what);

    /// <summary>Says yes where the game asks.</summary>
    private static void Accept()
    {
        // Does nothing when no dialog is open, so it can follow a button whether or not that one
        // asks for confirmation.
        if (UI.WindowIsActive<DialogWindow>())
            Press("DialogWindow.m_buttonAccept");
    }
}
