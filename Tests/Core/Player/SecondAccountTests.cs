/*
 * Checks that nothing of one account is left in the process when another begins. The first is
 * given marked texts, a clan, a friend, chat lines and open windows; then the account is switched,
 * and everything reachable from static fields is searched for the mark, for the old record's
 * sections and for values unlike those of a fresh account. A second test makes sure that an answer
 * meant for the old account does not arrive as one. Each test enters through a local channel,
 * which the setup has to open before the game can be entered.
 */
using Server;

namespace Tests;

/// <summary>Another account in the process that has played a first.</summary>
public sealed class SecondAccountTests : GameTest
{
    /// <summary>In every text that is only for the first account.</summary>
    private const string MARK = "Firstling";

    private const string WAY_OUT = "clear what a static knows of the account in AccountScope.OnEnd";

    private const int FRIEND = Population.FIRST_ID + 3;

    /// <summary>Of the device, loaded once, or counted for the whole run.</summary>
    private static readonly string[] s_ofTheProcess =
    [
        $"{typeof(GatelineController)}.s_uid", $"{typeof(GatelineController)}.<{nameof(GatelineController.PlayerName)}>",
        $"{typeof(AccountScope)}.<{nameof(AccountScope.Number)}>", $"{typeof(CommandSender)}.s_sendedMessagesCount",
        $"{typeof(Window)}.<{nameof(Window.LastShowing)}>",
        $"{typeof(ShipShell)}.s_lastMaterialId",
        $"{typeof(NodeMapShip)}.m_dreadnoughtModel",
    ];

    [SetUp]
    public void EnterThroughTheChannel()
    {
        // The choice is answered at once with null, so no dialog waits for a person.
        GatelineController.Sdk = new LocalChannelSdk { Choose = static (_, choose) => choose(null) };
        GatelineController.HasPlayerGivenInitialConsent = true;
        GatelineController.Open(static () => { });
        // The channel has to give an id before the game is entered.
        Until(() => GatelineController.UID.Length > 0);
        GatelineController.EnterGame();
    }

    [Test]
    public void ItFindsNothingOfTheFirst()
    {
        // Also the first look at clean values follows a switch, so both snapshots come from
        // accounts begun in the same way.
        BeginAnotherAccount();
        Dictionary<string, string> fresh = StaticGraph.Values();
        HaveEverything();
        // Sections are compared by reference, or one of the new account that counts as equal could
        // be taken for one of the first.
        var sections = new HashSet<object>(Sections().Select(section => section.Value), ReferenceEqualityComparer.Instance);
        // A check on the search itself: an empty result after the switch means something only if
        // the same search finds plenty before it.
        Assert.That(StaticGraph.Find(IsOfFirst), Has.Count.GreaterThan(sections.Count), "what is sought can be found");

        BeginAnotherAccount();
        Assert.Multiple(() =>
        {
            // The device keeps the letters of each account under its id.
            Assert.That(StaticGraph.Find(IsOfFirst).Where(path => !path.StartsWith(nameof(LocalSettings))), Is.Empty, WAY_OUT);
            Assert.That(StaticGraph.Values().Where(entry => IsLeftOver(entry.Key, entry.Value)), Is.Empty, WAY_OUT);
        });

        bool IsOfFirst(object value) => value is string text ? text.Contains(MARK) : sections.Contains(value);

        // A static is left over if it was known in the fresh state and has another value now;
        // names that were not seen then are passed over. The exceptions are matched by the
        // beginning of the name, so one entry also covers what lies beneath it.
        bool IsLeftOver(string name, string value) =>
            fresh.TryGetValue(name, out string? before) && before != value && !Array.Exists(s_ofTheProcess, name.StartsWith);
    }

    /// <summary>Letters and gifts would go into the wrong record.</summary>
    [Test]
    public void ItGetsNoAnswerToTheFirst()
    {
        (byte[]? Record, ServerResponseCodes Code)? heard = null;
        // Asked for, but not waited for: the scope is stopped while the answer is still due.
        DataSyncServiceProxy.RemoteInstance.GetPlayerData((record, code) => heard = (record, code));
        AccountScope.StopAll();
        Await(() => heard != null);
        // The callback is still called, so that no caller waits for ever, but with an error code
        // and no record.
        Assert.That(heard, Is.EqualTo(((byte[]?)null, ServerResponseCodes.InvalidSessionId)));
    }

    private static void BeginAnotherAccount()
    {
        // The old id is kept because the game may still be in a valid state of the first account
        // just after the switch; only a different id shows that the second has come.
        int before = PlayerSession.ClientId;
        GatelineController.SwitchAccount();
        Until(() => PlayerSession.ClientId != before && PlayerData.WorkingCopy != null && GameCore.Instance!.GameState != GameState.None
            && GameStateTransitionTask.Started == 0);
        Me.Tutorial.CompleteEverything();
        PopupLogic.MarkNewsAsSeen(Me);
        Enter(GameState.Lobby);
        // Leaves time for what starts late, so that the values are taken from a game at rest.
        Seconds(20);
    }

    private void HaveEverything()
    {
        Play("run level 60");
        // The server has the new level before the requests below are sent.
        DataSync.CommitAll();
        Await(() => !DataSync.IsAnyLock);
        Do(new CreateClanRequest($"{MARK} Clan", $"{MARK} notice", ClanType.Open));
        ClanDescriptionObserverTask.ForceUpdate();
        Do(new SendFriendRequestTask(FRIEND));
        Server.Control("clock +60");
        GameCore.Instance!.Session!.InboxManager.ForceSync();
        // Puts the mark in a letter, as the clan's name and notice already carry it.
        InboxManager.SendMessage(new PlayerMessage { ReceiverId = FRIEND, Message = $"{MARK} letter" });
        // These waits make sure that the observers really hold data of the first account; with
        // empty ones the search after the switch would pass without proof.
        Until(() => FriendListObserverTask.Data?.IsFriend(FRIEND) == true && SocialDataObserverTask.IsValidData);
        Until(() => ClanDescriptionObserverTask.Clan != null);
        Until(() => ClanBossStateObserverTask.IsValidData && ClanWarStateObserverTask.IsValidData);
        Until(() => ArenaStateObserverTask.IsValidData && GrandArenaStateObserverTask.IsValidData && TitanStateObserverTask.IsValidData);
        Until(() => IntelOffersObserverTask.HasValidData);

        UICore.Instance.ShowWindow<ChatWindow>();
        Until(() => ChatObserverTask.ChatClient?.IsReadyForChat() == true);
        ChatObserverTask.ChatClient!.SendMessage($"{MARK} line", clanChat: true);
        // Waits for the line to come back into the window's own list, and not just for it to be
        // sent.
        Until(() => UI.GetWindow<ChatWindow>()!.GetMessageList(ChatWindow.Mode.Clan)!.Any(line => line.Text.Contains($"{MARK} line")));

        WindowStack.Create().Push<ClanWindow>();
        Until(() => ClanWindow.ClanDescription != null);
        // Fills a static on purpose, and the visit to the map then gives the game the chance to
        // keep more of the first account.
        EpisodeMap.EpisodeToLoad = EpisodeStorage.Instance.OrderedItems[1];
        Enter(GameState.Campaign_EpisodeMap);
        Enter(GameState.Lobby);
    }

    private static void Do(RequestTask request)
    {
        request.Run();
        Until(() => request.HasFinished);
        // A refused request fails the test here, or the account would lack what the search is
        // meant to look for.
        Assert.That(request.IsSuccess);
    }
}
