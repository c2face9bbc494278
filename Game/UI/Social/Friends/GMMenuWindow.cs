/*
 * Offers what can be done about one player: report, befriend, mute, ignore or look at the profile.
 * The opener sets ClientId, Name and ChatMessage before showing the menu, and OnShow derives the
 * buttons from the session's perks, the friend list and the blacklist. A press goes through Bind,
 * which copies the three values, closes the menu and then runs the action, often behind a
 * confirmation. Requests to the server go through FriendActions, while ignoring is done on the
 * player's own data.
 */
namespace Game.UI;

/// <summary>What the player can do about another whose name he has tapped; a game master can do more.</summary>
public sealed class GMMenuWindow : TooltipWindowBase
{
    [Serialize] private UIButton2 m_reportButton = null!, m_addFriendGMButton = null!, m_muteButton = null!;
    [Serialize] private UIButton2 m_addFriendButton = null!, m_ignoreButton = null!, m_profileDetailsButton = null!;

    // Set by the opener.
    public int ClientId { get; set; }

    /// <summary>Ready for a label.</summary>
    public string? Name { get; set; }

    /// <summary>The line of the chat on which he was tapped.</summary>
    public string? ChatMessage { get; set; }

    private static PlayerData Me => PlayerData.Current;

    /// <summary>A game master's way to a friend, who isn't asked.</summary>
    public static IEnumerator AddFriendGMRoutine(int clientId) => FriendActions.Send(
        DelegateRemoteCallRequestTask.Create(answer => GameMasterServiceProxy.RemoteInstance.AddFriend(clientId, answer)));

    /// <summary>
    /// No success key is passed, so only a failure is told. The friend list is asked for again in
    /// both cases.
    /// </summary>
    public static IEnumerator MuteRoutine(int clientId, string? chatMessage) => FriendActions.Send(
        DelegateRemoteCallRequestTask.Create(answer => GameMasterServiceProxy.RemoteInstance.MutePlayer(clientId, chatMessage, answer)));

    protected override void OnInit()
    {
        base.OnInit();

        // The menu closes before anything else, and may be about somebody else when that is confirmed.
        Bind(m_reportButton, (clientId, _, message) =>
            ModalWindowManager.Instance.AddModalTask<GMReportWindow>(window =>
            {
                window.ClientId = clientId;
                window.ChatMessage = message;
            }));
        Bind(m_addFriendGMButton, (clientId, name, _) =>
            FriendActions.Confirm("GMMenuWindow_AddFriendConf", name, () => DelegateTask.Run(AddFriendGMRoutine(clientId))));
        Bind(m_muteButton, (clientId, name, message) => FriendActions.Confirm("GMMenuWindow_MuteConf", name, () =>
        {
            // Done as soon as the player confirms, without waiting for the server's answer to the
            // mute.
            ChatObserverTask.ChatClient?.ClearMutedPlayerMessages(clientId);
            DelegateTask.Run(MuteRoutine(clientId, message));
        }));
        Bind(m_addFriendButton, (clientId, name, _) =>
            FriendActions.Confirm("GMMenuWindow_AddFriendConf", name, () => DelegateTask.Run(FriendActions.Invite(clientId))));
        Bind(m_ignoreButton, (clientId, name, _) => FriendActions.Confirm("GMMenuWindow_IgnoreConf", name, () => Ignore(clientId)));
        Bind(m_profileDetailsButton,
            (clientId, _, _) => WindowStack.Create().Push<PlayerProfileWindow>(window => window.ClientId = clientId));
    }

    protected override void OnShow()
    {
        base.OnShow();
        LogicSession? session = GameCore.Instance?.Session;
        ClientFriendList? friends = FriendListObserverTask.Data;
        // Without a friend list nobody counts as a friend.
        bool isFriend = friends?.IsFriend(ClientId) == true, isIgnored = Me.Blacklist.Contains(ClientId);
        // The perks decide which of these buttons are seen; without a session none of them is.
        m_reportButton.obj.SetActive(session?.HasGMPerk(GameMasterPerks.Reporting) == true);
        m_addFriendGMButton.obj.SetActive(session?.HasGMPerk(GameMasterPerks.AddingFriends) == true);
        // Also needs the list to be there, unlike the ordinary button below. With no list and
        // nobody ignored, this one is off and the ordinary one is on.
        m_addFriendGMButton.isEnabled = friends is not null && !isFriend;
        m_muteButton.obj.SetActive(session?.HasGMPerk(GameMasterPerks.Mute) == true);
        // Somebody on the blacklist can't be asked to be friends from here.
        m_addFriendButton.isEnabled = !isFriend && !isIgnored;
        m_ignoreButton.isEnabled = !isIgnored;
    }

    private static void Ignore(int clientId)
    {
        // Keeps the id from being listed twice, as the blacklist may have changed between opening
        // the menu and confirming.
        if (!Me.Blacklist.Contains(clientId))
            Me.Blacklist.Add(clientId);
        DataSync.CommitAll();
        // Comes last, when the blacklist already holds the id.
        UICore.Instance.GetWindow<ChatWindow>().OnPlayerIgnored();
    }

    [Sample]
    private static void Typical(GMMenuWindow window)
    {
        window.ClientId = 3;
        window.Name = SamplePeople.Get(3).FormattedName;
    }

    /// <summary>
    /// The copies are made at the press and before Close. If the menu was about player 3 and is
    /// opened for player 5 while the question still stands, accepting it still concerns 3.
    /// </summary>
    private void Bind(UIButton2 button, Action<int, string?, string?> act) => button.OnAction = () =>
    {
        int clientId = ClientId;
        string? name = Name;
        string? message = ChatMessage;
        Close();
        act(clientId, name, message);
    };
}
