/*
 * Runs the social windows against a game server in the same test: boards, profiles, names, clans,
 * friends and chat. Most tests open a window, wait with Until for the server's answer, press a
 * button by name and compare the window with the player's or the server's state. Open, In, Press,
 * WaitForEntries and Rename carry these steps. Several tests hold back, overtake or repeat an
 * answer, and there the order of the calls is the very thing tested.
 */
using Server;

namespace Tests;

/// <summary>The windows that show other players, with the server that knows them.</summary>
public sealed class SocialWindowsTests : GameTest
{
    private const string OWN_NAME = "Quartzpepper";

    private static LeaderboardsWindow Boards => UI.GetWindow<LeaderboardsWindow>()!;

    /// <summary>
    /// The types of the checked entries in the list of boards; a correct list yields one, or none
    /// if the shown board isn't listed.
    /// </summary>
    private static IEnumerable<LeaderboardType> MarkedBoards =>
        Boards.All<LeaderboardSubCategory>().Where(board => board.Checkbox.isChecked).Select(board => board.Type);

    [Test]
    public void TheTenthOfABoardHasAProfileToFight()
    {
        LeaderboardsWindow.Open(LeaderboardType.Power);
        PlayerLeaderboardInfo tenth = WaitForEntries()[9];
        // Ranks count from zero, so the tenth entry has rank 9.
        Assert.That(tenth.Rank, Is.EqualTo(9));
        Open<PlayerProfileWindow>(window => window.ClientId = tenth.ClientId);
        // The name stays empty until the server has sent the profile, so the text is the sign that
        // it has come.
        Until(() => In<PlayerProfileWindow, UILabel>("m_name").text.Length > 0);
        Assert.That(In<PlayerProfileWindow, UILabel>("m_name").text, Does.Contain(tenth.Name));

        Press<PlayerProfileWindow>("m_fightButton");
        Assert.That(Me.ProfileBattleState.LastOpponentId, Is.EqualTo(tenth.ClientId));
        Assert.That(OpenWindows, Does.Contain(nameof(DeckWindow)));
    }

    [Test]
    public void ACaptainWithoutADestroyerHasBeatenNoWaves()
    {
        // A negative count of waves means that there is no destroyer; the profile must write 0 and
        // not the negative number.
        int novice = State.Get<Population>().Simulated.First(player => player.DestroyerWaves < 0).ClientId;
        Open<PlayerProfileWindow>(window => window.ClientId = novice);
        Until(() => In<PlayerProfileWindow, UILabel>("m_destroyerWaves").text.Length > 0);
        Assert.That(In<PlayerProfileWindow, UILabel>("m_destroyerWaves").text, Is.EqualTo("0"));
    }

    /// <summary>A newcomer has no arena yet, and is shown the board of its season instead.</summary>
    [Test]
    public void TheListMarksTheBoardThatIsShown()
    {
        LeaderboardsWindow.Open(LeaderboardType.CurrentArena);
        Settle();
        Assert.That(MarkedBoards, Is.EqualTo([LeaderboardType.GlobalArena]));
    }

    [Test]
    public void ABoardThatHasLeftTheListWithItsEventLeavesNoMarkOnAnother()
    {
        SampleEvents.Run(EventActivity.GenericValentineDay);
        LeaderboardsWindow.Open(LeaderboardType.GenericValentineDay);
        Settle();
        Assert.That(MarkedBoards, Is.EqualTo([LeaderboardType.GenericValentineDay]));

        // The event goes while the window is still open, and the window is then closed and opened
        // again. The board can still be asked for by type, but its entry is gone, and no other may
        // keep the mark.
        GeneralData.Current.GameplayEventsData.Events.RemoveAll(live => live.HasActivityType(EventActivity.GenericValentineDay));
        WindowStack.Instance!.Pop(1);
        Settle();
        LeaderboardsWindow.Open(LeaderboardType.GenericValentineDay);
        Settle();
        Assert.That(MarkedBoards, Is.Empty);

        WindowStack.Instance!.Pop(1);
        Settle();
        // The menu's way differs from Open: it leaves the remembered board that is no longer
        // offered and falls back to Power.
        StatusPanel.PushPopupWindowTask(LeaderboardsWindow.TaskForMenu());
        Settle();
        Assert.That(MarkedBoards, Is.EqualTo([LeaderboardType.Power]), "a menu opens no board that can't be chosen");
    }

    [Test]
    public void FindMeOpensAtTheOwnPlace()
    {
        bool isPosted = false;
        LeaderboardsServiceProxy.RemoteInstance.PostScores(
            [new LeaderboardScore { Type = LeaderboardType.Power, Score = 5000 }], code => isPosted = code == ServerResponseCodes.OK);
        // The board is opened after the score has been accepted; otherwise the player might not
        // yet have a place on it.
        Until(() => isPosted);
        LeaderboardsWindow.Open(LeaderboardType.Power);
        WaitForEntries();
        Press<LeaderboardsWindow>("m_findMe");
        // The button loads the list around the player's place, so the entries are waited for and
        // read anew.
        Assert.That(WaitForEntries().Select(entry => entry.ClientId), Does.Contain(PlayerSession.ClientId));
    }

    /// <summary>
    /// The podium holds ranks 1 to 3 whatever the start. Without a skip the rows therefore begin at
    /// 4; after skipping 100 entries they begin at 101.
    /// </summary>
    [TestCase(0, "4", TestName = "The first three stand on the podium, and the rows begin below them")]
    [TestCase(100, "101", TestName = "The first three stand on the podium also when a board opens further down")]
    public void TheFirstThreeStandOnThePodium(int skip, string firstRow)
    {
        LeaderboardsWindow.Open(LeaderboardType.Power, skip);
        WaitForEntries();
        string[] podium = ["m_first", "m_second", "m_third"];
        Until(() => podium.All(place => In<LeaderboardsWindow, LeaderboardListNode>(place).obj.active));
        Assert.That(podium.Select(place => RankOf(In<LeaderboardsWindow, LeaderboardListNode>(place))), Is.EqualTo(["1", "2", "3"]));
        // Active nodes with a negative data index are passed over, since they show no entry of the
        // list.
        Assert.That(RankOf(Boards.InChildren<LeaderboardList>()!.activeNodes.First(row => row.dataIndex >= 0)), Is.EqualTo(firstRow));

        static string RankOf(LeaderboardListNode node) => node.All<UILabel>(inactive: true).First(label => label.name == "m_rank").text;
    }

    /// <summary>
    /// The stern question needs three things together: the battle phase, a clan at war, and no
    /// skipping. The first three cases each break one of them and get the ordinary question.
    /// </summary>
    [TestCase(EClanWarState.Preparing, true, false, ExpectedResult = "ClanWindow_LeaveClanConfirmation")]
    [TestCase(EClanWarState.Battle, false, false, ExpectedResult = "ClanWindow_LeaveClanConfirmation")]
    [TestCase(EClanWarState.Battle, true, true, ExpectedResult = "ClanWindow_LeaveClanConfirmation")]
    [TestCase(EClanWarState.Battle, true, false, ExpectedResult = "ClanWindow_LeaveClanAtWarConfirmation")]
    public string? LeavingAClanWarnsOfOtherClansOnlyAmidItsOwnBattles(EClanWarState phase, bool isAtWar, bool isSkipping)
    {
        ClanWarStateObserverTask.ClanWarInfo =
            new ClanWarInfo { State = phase, IsClanAtWar = isAtWar, IsSkipping = isSkipping, ChangeTime = int.MaxValue };
        new LeaveClanTask(new PlayerClanDescription { Role = ClanMemberRole.Member }).Run();
        Until(() => UI.GetWindow<DialogWindow>().IsActive());
        return UI.GetWindow<DialogWindow>()!.MessageKey;
    }

    [Test]
    public void AnAnswerForTheBoardBeforeLeavesThePodiumAlone()
    {
        LeaderboardsWindow.Open(LeaderboardType.Power);
        WaitForEntries();
        LeaderboardList list = Boards.InChildren<LeaderboardList>()!;
        var answers = new List<Action<List<ILeaderboardEntry>?, ServerResponseCodes>>();
        // From here on requests are collected instead of answered, so the test can choose the
        // order in which the answers arrive.
        list.serverRequest = (_, _, onComplete) => answers.Add(onComplete);
        list.Begin(skip: 100);
        // The count is taken between the two calls to Begin. Lower indices belong to the board at
        // 100, and answers[asked] is the first request of the board at 0.
        int asked = answers.Count;
        list.Begin(skip: 0);

        // A late failure of the earlier board must not show the empty note over the current one.
        answers[asked - 2](null, ServerResponseCodes.HostUnreachable);
        Assert.That(In<LeaderboardsWindow, Transform>("m_emptyNote").obj.active, Is.False, "the board before has failed, and not this one");
        // The current board answers first with 70 and the earlier one afterwards with 50. If late
        // answers were accepted, the podium's first place would change to 50.
        answers[asked](Board(score: 70), ServerResponseCodes.OK);
        answers[asked - 1](Board(score: 50), ServerResponseCodes.OK);
        Assert.That(In<LeaderboardsWindow, LeaderboardListNode>("m_first").All<UILabel>().Select(label => label.text), Does.Contain("70"));

        // The last entry is the player's own.
        static List<ILeaderboardEntry> Board(int score) =>
            [.. Enumerable.Range(0, 4).Select(rank => new PlayerLeaderboardInfo { Rank = rank, Scores = score - rank, Name = "Pim" })];
    }

    [TestCase("m_avatarButton")]
    [TestCase("m_changeFrameButton")]
    public void WhatTheChoiceSellsIsAskedForBeforeTheChoiceCloses(string button)
    {
        Open<PlayerProfileWindow>(window => window.ClientId = PlayerSession.ClientId);
        Press<PlayerProfileWindow>(button);
        // The two buttons open different windows, so the one that is active tells which case is
        // running.
        if (UI.WindowIsActive<AvatarsWindow>())
        {
            // The click takes an index into the sorted items, so the same sorting is applied
            // before looking for one that is for sale and not yet owned.
            UI.GetWindow<AvatarsWindow>().OnAvatarClick(
                Array.FindIndex(AvatarsWindow.SortAvatars(AvatarStorage.Instance.Items),
                    avatar => avatar.AvailableForSale && !Avatars.IsAvailableAvatar(avatar)));
            Press<AvatarsWindow>("m_buyButton");
        }
        else
        {
            UI.GetWindow<FramesWindow>().OnFrameClick(
                Array.FindIndex(FramesWindow.SortFrames(FrameStorage.Instance.Items),
                    frame => frame.AvailableForSale && !Game.Core.Frames.IsAvailableFrame(frame)));
            Press<FramesWindow>("m_buyButton");
        }

        Assert.That(OpenWindows, Does.Contain(nameof(StoreConfirmationWindow)));
    }

    /// <summary>
    /// The window is visited twice, with another avatar put on in between. Going back the second
    /// time must leave that avatar alone and not bring back the one worn at the first visit.
    /// </summary>
    [Test]
    public void GoingBackFromTheChoiceKeepsWhatWasPutOnElsewhere()
    {
        Open<PlayerProfileWindow>(window => window.ClientId = PlayerSession.ClientId);
        LookAndGoBack();
        AvatarData other = AvatarStorage.Instance.Items.First(avatar => avatar.IsDefaultAvatar && avatar.Id != Me.AvatarData?.Id);
        Me.AvatarData = other;
        LookAndGoBack();
        Assert.That(Me.AvatarData, Is.SameAs(other));
        Assert.That(In<PlayerProfileWindow, UIButton2>("m_pickButton").isEnabled, Is.False, "the collection has it chosen, too");

        static void LookAndGoBack()
        {
            // The window object can be had before it is shown, which allows waiting for it to
            // become active and later idle.
            AvatarsWindow choice = UI.GetWindow<AvatarsWindow>();
            Press<PlayerProfileWindow>("m_avatarButton");
            Until(choice.IsActive);
            choice.TriggerInput(Window.InputEvent.ButtonBack, inputDevice: Window.InputDevice.Keyboard);
            Until(choice.IsIdle);
        }
    }

    [Test]
    public void TheFirstNameIsFreeAndTheSecondIsNot()
    {
        Inventory.Add(new ItemPack(CurrencyStorage.Const.GoldId, 5000));
        int gold = Inventory.GetResource(CurrencyType.Gold);

        // A simulated player's name is tried first. It is taken, so it must be refused without
        // using up the free change; the next call shows that by leaving the gold untouched.
        Rename(Enumerable.Range(Population.FIRST_ID, 50).Select(id => State.Population.Find(id)!.Name!).First(name => !name.Contains(' ')));
        Rename(OWN_NAME);
        Assert.That((Me.Name, Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((OWN_NAME, gold)));
        // Entering the name one already has costs nothing, even though the free change is gone.
        Rename(OWN_NAME);
        Assert.That(Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold), "the same name again");
        Rename("Otherwise", answer: "m_buttonCancel");
        Assert.That((Me.Name, Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((OWN_NAME, gold)), "declined");
        // The paid change takes 1000 gold, and only after the question has been accepted.
        Rename("Otherwise", answer: "m_buttonAccept");
        Assert.That((Me.Name, Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo(("Otherwise", gold - 1000)));
        // The server learns of the new name a little later than the client, hence the wait.
        Until(() => State.Population.NameOf(PlayerSession.ClientId) == "Otherwise");
    }

    /// <summary>The last of a few fast taps may still be on its way when the server has answered the first.</summary>
    [Test]
    public void ANameIsAskedForAndPaidOnceHoweverFastOneTaps()
    {
        // Marks the free change as used, so the price has to be confirmed.
        Me.ChangedNameFirstTime = true;
        Inventory.Add(new ItemPack(CurrencyStorage.Const.GoldId, 5000));
        int gold = Inventory.GetResource(CurrencyType.Gold);
        Open<ChangeNameWindow>();
        In<ChangeNameWindow, TextInput>("m_name").value = OWN_NAME;
        // The action itself is kept, so a second tap gets through whatever the button's state is
        // by then.
        Action tap = In<ChangeNameWindow, UIButton2>("m_buyButton").OnAction!;
        tap();
        // The second tap comes when the question is already queued but perhaps not yet on screen.
        Until(IsAsked);
        tap();
        Until(UI.WindowIsActive<DialogWindow>);
        // A lookup of the test's own is queued behind the one the second tap may have sent. Once
        // it is answered, a second question would have been queued and be seen below.
        Ask<bool>(answer => SocialServiceProxy.RemoteInstance.PlayerWithNameExists(OWN_NAME, answer));
        Press<DialogWindow>("m_buttonAccept");
        Assert.That((Me.Name, Inventory.GetResource(CurrencyType.Gold), IsAsked()), Is.EqualTo((OWN_NAME, gold - 1000, false)));

        static bool IsAsked() => Modals.HasTask(static task => task is WindowTask<DialogWindow>);
    }

    [Test]
    public void WhoeverLacksTheGoldForANameIsOfferedItOnce()
    {
        Me.ChangedNameFirstTime = true;
        // Takes away exactly what the player has, so the price can't be met.
        Inventory.ReduceResource(CurrencyType.Gold, Inventory.GetResource(CurrencyType.Gold));
        Open<ChangeNameWindow>();
        In<ChangeNameWindow, TextInput>("m_name").value = OWN_NAME;
        Action tap = In<ChangeNameWindow, UIButton2>("m_buyButton").OnAction!;
        tap();
        Until(() => CountOffers() > 0);
        tap();
        Ask<bool>(answer => SocialServiceProxy.RemoteInstance.PlayerWithNameExists(OWN_NAME, answer));
        // The second tap and its possible lookup are over by now, and still a single offer may be
        // queued.
        Assert.That(CountOffers(), Is.EqualTo(1));

        static int CountOffers() => Modals.Tasks.Count(static task => task is WindowTask<GoldOfferWindow>);
    }

    [Test]
    public void WhoeverClosesTheWindowKeepsHisNameAndHisGold()
    {
        string? name = Me.Name;
        int gold = Inventory.GetResource(CurrencyType.Gold);
        Open<ChangeNameWindow>();
        In<ChangeNameWindow, TextInput>("m_name").value = OWN_NAME;
        // The window is closed right after the tap, before the server's answer can be handled.
        // That answer must then neither rename nor charge.
        In<ChangeNameWindow, UIButton2>("m_buyButton").OnAction!();
        WindowStack.Create().Pop(1);

        // The server answers in turn, so the name has been looked for by then.
        Ask<bool>(answer => SocialServiceProxy.RemoteInstance.PlayerWithNameExists(OWN_NAME, answer));
        Settle();
        Assert.That((Me.Name, Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((name, gold)));
        // The abandoned attempt must not block a later one.
        Rename(OWN_NAME);
        Assert.That(Me.Name, Is.EqualTo(OWN_NAME));
    }

    [Test]
    public void FurtherPagesOfClansAreThoseOfTheSameSearch()
    {
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        Open<ClanWindow>();
        ClanList list = UI.GetWindow<ClanWindow>()!.InChildren<ClanList>(inactive: true)!;
        Until(() => list.dataList.first?.Value.ServerData is not null);
        // The text is typed but no search is started, so further pages must still follow the
        // search that filled the list.
        In<ClanWindow, TextInput>("m_search").value = "no clan has such a name";

        List<ClanClientDescription>? next = null;
        // A null answer becomes an empty list, which ends the wait and lets the count below fail
        // plainly instead of running into the time limit.
        list.serverRequest!(1, 5, (clans, _) => next = clans ?? []);
        Await(() => next != null);
        Assert.That(next, Has.Count.EqualTo(5));
    }

    [Test]
    public void TheClanIsCountedAnewWhenSomebodyIsExpelled()
    {
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        // The clan is founded on the server before the window opens, with the player and two
        // simulated captains, hence three rows.
        State.Get<Clans>().Found("Two Kettles", "", ClanType.Open, [PlayerSession.ClientId, Population.FIRST_ID, Population.FIRST_ID + 1]);
        Open<ClanWindow>();
        ClanMemberList list = UI.GetWindow<ClanWindow>()!.InChildren<ClanMemberList>(inactive: true)!;
        Until(() => list.currentActiveNodes.Count() == 3);

        list.Remove(list.currentActiveNodes.First(row => row.Member!.Rank == 1));
        Settle();
        // The expelled member had the middle rank of 0, 1 and 2. The one behind moves up to 1, so
        // no gap remains, and the count of members falls to two.
        Assert.That(list.currentActiveNodes.Select(row => row.Member!.Rank), Is.EqualTo([0, 1]));
        Assert.That(list.All<UILabel>(inactive: true).Select(label => label.text), Has.Some.Contains("2 of 15"));
    }

    [Test]
    public void AFriendGetsOneGiftADay()
    {
        TaskBase invitation = DelegateTask.Run(FriendActions.Invite(Population.FIRST_ID));
        Until(() => invitation.HasFinished);
        // The invited player doesn't accept at once; moving the server's clock on by 60 lets the
        // friendship come about.
        Server.Control("clock +60");
        Until(() => State.Get<Friends>().AreFriends(PlayerSession.ClientId, Population.FIRST_ID));

        Open<FriendWindow>();
        Until(() => UI.GetWindow<FriendWindow>()!.InChildren<FriendListNode>()?.linkToData is not null);
        Press<FriendWindow>("m_giftButton");
        // The gift has been sent when the button turns grey, which also bars a second one.
        Until(() => !In<FriendWindow, UIButton2>("m_giftButton").isEnabled);
    }

    [Test]
    public void AnAnswerAboutSomebodyElseIsDropped()
    {
        int first = Population.FIRST_ID, second = Population.FIRST_ID + 1;
        WindowStack.Create().Push<PlayerProfileWindow>(window => window.ClientId = first);
        PlayerProfileWindow profile = UI.GetWindow<PlayerProfileWindow>()!;
        // The first profile is closed straight after being asked for, so its answer may arrive
        // while the second is shown. Both use the same window object, which is why a late answer
        // could overwrite it.
        WindowStack.Create().Pop(1);
        Open<PlayerProfileWindow>(window => window.ClientId = second);
        Until(() => In<PlayerProfileWindow, UILabel>("m_name").text.Length > 0);
        Settle();
        Press<PlayerProfileWindow>("m_fightButton");
        // The fight must be with the second player, both by the window's id and by the opponent
        // noted on the player.
        Assert.That((profile.ClientId, Me.ProfileBattleState.LastOpponentId), Is.EqualTo((second, second)));
    }

    [Test]
    public void EachEventsButtonOpensTheBoardOfItsScores()
    {
        // The winter's two buttons choose between its boards.
        LeaderboardsWindow.DisplayedLeaderboardType = LeaderboardType.Xmas2021BossDamage;
        Assert.Multiple(() =>
        {
            // Events for which no board can be shown are passed over. For the others the chosen
            // board's identifier has to equal the event's server id, and mismatches are gathered
            // rather than ending at the first.
            foreach (GameplayEvent live in GameplayEvents.GetEvents(EventTimeState.Now).Where(live => live.HasLeaderboard))
            {
                if (LeaderboardsWindow.TryShowForEvent(live))
                    Assert.That(LeaderboardRules.GetIdentifier(LeaderboardsWindow.DisplayedLeaderboardType),
                        Is.EqualTo((uint)live.ServerId), $"{live.Type}");
            }
        });
    }

    [Test]
    public void WhatSimulatedPlayersSayFollowsTheLanguage()
    {
        UICore.Instance.ShowWindow<ChatWindow>();
        ChatWindow chat = UI.GetWindow<ChatWindow>()!;
        // The message carries a text key instead of words, and the label shows the translation.
        chat.ProcessMessage(new ChatWindow.Message { ClientId = 7, Name = "Pim", Text = "Talk_1_1", Mode = ChatWindow.Mode.Global });
        Assert.That(chat.All<UILabel>(inactive: true).Select(label => label.text), Has.Some.Contains("Does Capstan"));

        // No new message is sent: the line already shown has to change with the language.
        TextStorage.Language = Language.Russian;
        Assert.That(chat.All<UILabel>(inactive: true).Select(label => label.text), Has.Some.Contains("«Кабестан»"));
    }

    [Test]
    public void AMutedPlayerIsUnreadableEverywhere()
    {
        UICore.Instance.ShowWindow<ChatWindow>();
        ChatWindow chat = UI.GetWindow<ChatWindow>()!;
        foreach (ChatWindow.Mode mode in new[] { ChatWindow.Mode.Global, ChatWindow.Mode.Clan })
            chat.ProcessMessage(new ChatWindow.Message { ClientId = 7, Name = "Pim", Text = "buy [b]gold", Mode = mode });

        // Before the muting, the line still holds the text with its brackets, so the later
        // comparison proves a change.
        Assert.That(chat.GetMessageList(ChatWindow.Mode.Clan)![^1].GetFormattedLine(0, Color.white), Does.Contain("buy [b]gold"));
        // One call has to replace the player's texts in the global and in the clan list.
        chat.OnChatClearRequired(7);
        Assert.That(chat.GetMessageList(ChatWindow.Mode.Global)!.Concat(chat.GetMessageList(ChatWindow.Mode.Clan)!)
            .Where(message => message.ClientId == 7).Select(message => message.Text), Is.All.EqualTo(ChatClient.MutedPlayerStringReplace));
    }

    /// <summary>
    /// Searches hidden parts too, and takes the first of that name; a name that doesn't exist
    /// throws at once.
    /// </summary>
    private static TPart In<TWindow, TPart>(string name) where TWindow : Window where TPart : class =>
        UI.GetWindow<TWindow>()!.All<Transform>(inactive: true).First(part => part.name == name).Get<TPart>()!;

    /// <summary>Announcements of the lobby may come before it.</summary>
    private static void Open<TWindow>(Action<TWindow>? onShow = null) where TWindow : Window
    {
        WindowStack.Create().Push(onShow);
        Until(() => UI.GetWindow<TWindow>()!.IsActive());
    }

    /// <summary>The lobby's announcements may lie over the page, so the pointer isn't used.</summary>
    private static void Press<TWindow>(string button) where TWindow : Window
    {
        In<TWindow, UIButton2>(button).OnAction!();
        Settle();
    }

    /// <summary>
    /// Gives the leading entries that have already been loaded. Collecting stops at the first item
    /// without a player's data, so the result may be shorter than the board.
    /// </summary>
    private static List<PlayerLeaderboardInfo> WaitForEntries()
    {
        Settle();
        LeaderboardList list = Boards.InChildren<LeaderboardList>()!;
        Until(() => list.dataList.first?.Value.ServerData is not null);
        var entries = new List<PlayerLeaderboardInfo>();
        for (LinkedListNode<LeaderboardListItem>? item = list.dataList.first; item?.Value.ServerData is PlayerLeaderboardInfo entry;
            item = item.Next)
            entries.Add(entry);
        return entries;
    }

    /// <param name="answer">To the question about the price.</param>
    private static void Rename(string name, string? answer = null)
    {
        Open<ChangeNameWindow>();
        In<ChangeNameWindow, TextInput>("m_name").value = name;
        Press<ChangeNameWindow>("m_buyButton");
        // The warning shows the waiting text while the server looks for the name. Once it differs,
        // the name has been judged, whether refused, accepted or awaiting the price.
        Until(() => In<ChangeNameWindow, UILabel>("m_warning").text != TextStorage.GetText("ChangeNameWindow_Wait"));
        if (answer is not null)
        {
            // With an answer given, the question must come up; without one, a question that does
            // appear is not answered.
            Until(UI.WindowIsActive<DialogWindow>);
            Press<DialogWindow>(answer);
        }

        WindowStack.Create().Pop(1);
        Settle();
    }
}
