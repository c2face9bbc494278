namespace Game.UI;

/// <summary>
/// The chat: one line at the edge of the lobby and of the map, which opens to the talk of all players, that of the clan, and those whom the
/// player ignores. It lies over the pages and leaves them the pointer; the back key closes it first. The connection is read only while it
/// is shown.
/// </summary>
[StaysOnBack]
public sealed partial class ChatWindow : Window
{
    private const float UpdateRoomPopulatioCycleSec = 5, GLIDE_SECONDS = 0.2f;
    private const int FRAMES_TO_REACH_THE_END = 3;

    private static readonly float m_autoScrollDelay = 15;

    [Serialize] private int m_maxEntries = 10;
    [Serialize] private Transform m_lobbyAnchor = null!, m_campaignAnchor = null!, m_chatPanel = null!;
    [Serialize] private SceneObject m_fullPanel = null!, m_previewPanel = null!, m_messages = null!, m_blacklist = null!;
    [Serialize] private ChatEntryWidget m_preview = null!;
    [Serialize] private ChatList m_list = null!;
    [Serialize] private ScrollView m_blacklistScroll = null!;

    /// <summary>The first is the template of the others.</summary>
    [Serialize] private List<BlacklistEntryWidget> m_blacklistEntries = [];

    /// <summary>One for each <see cref="Mode"/>.</summary>
    [Serialize] private List<UICheckbox> m_modeButtons = [];
    [Serialize] private UIButton2 m_openButton = null!, m_closeButton = null!, m_sendButton = null!, m_rulesButton = null!;
    [Serialize] private TextInput m_input = null!;

    private readonly List<Message> m_globalMessages = [], m_clanMessages = [];
    private ChatClient? m_client;
    private Mode m_mode;
    private bool m_isOpened;

    /// <summary>Samples have no connection, and may begin opened.</summary>
    private bool m_isSample, m_startsOpened;
    private int m_clanId = SharedConsts.INVALID_CLAN_ID, m_lastClanId = SharedConsts.INVALID_CLAN_ID;
    private string m_inputText = "";
    private float m_updateRoomPopulationTime;

    /// <summary>When the view may follow the newest line again, by the real time.</summary>
    private double m_autoScrollTs;

    /// <summary>A line has come, and the view is still to move to it.</summary>
    private bool m_isBehind;
    private double? m_lastSentMessageTime;

    public ChatWindow()
    {
        m_zLayer = 25;
        m_ignoreSpecialInputEvents = true;
        m_createBackgroundCollider = false;
    }

    private static PlayerData Me => PlayerData.Current;
    private bool HasClan => m_clanId != SharedConsts.INVALID_CLAN_ID;

    /// <summary>The history of a tab; null for the blacklist.</summary>
    public List<Message>? GetMessageList(Mode mode) => mode switch
    {
        Mode.Global => m_globalMessages,
        Mode.Clan => m_clanMessages,
        _ => null,
    };

    public override bool TryCloseOverPage()
    {
        if (!m_isOpened)
            return false;

        SetOpened(false);
        return true;
    }

    public void SetOpened(bool isOpened)
    {
        m_isOpened = isOpened;
        m_fullPanel.SetActive(isOpened);
        m_previewPanel.SetActive(!isOpened);
        if (isOpened)
        {
            m_autoScrollTs = 0;
            SetupScroll(m_mode);
        }
        else
        {
            SetPreview();
        }
    }

    public void SetMode(Mode mode)
    {
        if (mode != m_mode)
        {
            m_mode = mode;
            SetupScroll(mode);
        }

        m_modeButtons[(int)mode].setChecked(true, UICheckbox.Source.Code, tween: true);
    }

    /// <summary>The lines of a clan are forgotten with it.</summary>
    public void ValidateClan()
    {
        m_clanId = ClanDescriptionObserverTask.Data?.ClanId ?? SharedConsts.INVALID_CLAN_ID;
        if (m_clanId == m_lastClanId)
            return;

        if (m_lastClanId != SharedConsts.INVALID_CLAN_ID)
            m_clanMessages.Clear();
        m_lastClanId = m_clanId;
        if (m_mode == Mode.Clan)
            m_list.ClearData();
    }

    /// <summary>Keeps a line, and shows it if its tab is open.</summary>
    public void ProcessMessage(Message message)
    {
        if (GetMessageList(message.Mode) is not { } history)
            return;

        history.Add(message);
        if (history.Count > m_maxEntries)
            history.RemoveAt(0);
        if (message.Mode != m_mode)
            return;

        if (m_isOpened)
            PushText(message);
        else
            SetPreview();
    }

    /// <summary>Shows the newest line of the chosen tab that is not by somebody ignored.</summary>
    public void SetPreview()
    {
        Message? newest = GetMessageList(m_mode)?.FindLast(IsReadable);
        m_preview.obj.SetActive(newest is not null);
        m_preview.SetPlayerMessage(newest?.ClientId ?? SharedConsts.INVALID_CLIENT_ID, newest);
    }

    /// <summary>Takes the lines of somebody who is ignored from now on off the screen.</summary>
    public void OnPlayerIgnored()
    {
        if (!IsIdle())
            SetOpened(m_isOpened);
    }

    /// <summary>A muted player's lines become unreadable, on screen and in both histories.</summary>
    public void OnChatClearRequired(int clientId) => Change(clientId, message => message.Text = ChatClient.MutedPlayerStringReplace);

    public void OnPlayerMessagesUpdateRequired(int clientId, string newPlayerName) =>
        Change(clientId, message => message.Name = newPlayerName);

    protected override void OnInit()
    {
        m_list.scrollView.moved += _ =>
        {
            // Code moves the view too, but without a pull.
            if (m_list.scrollView is { dragging: true } or { momentum.length: > 0 })
                m_autoScrollTs = Time.real + m_autoScrollDelay;
        };
        BindControls();
    }

    protected override void OnDestroy()
    {
        Follow(null);
        base.OnDestroy();
    }

    protected override void OnShow()
    {
        m_input.limit = PlayerSession.Config.ChatMessageMaxLength;
        bool isInLobby = GameCore.Instance?.GameState is null or GameState.None or GameState.Lobby && !IsOverClan();
        m_chatPanel.SetParent(isInLobby ? m_lobbyAnchor : m_campaignAnchor, keepWorld: false);
        m_chatPanel.localPosition = Vector3.zero;
        ValidateClan();
        SetOpened(m_startsOpened);
        m_modeButtons[(int)m_mode].setChecked(true, UICheckbox.Source.Code, tween: false);
        if (m_mode == Mode.Clan && !HasClan)
            SetMode(Mode.Global);
        m_input.value = "";
        if (m_inputText.Length > 0)
            StartRoutine(SelectInput());
    }

    protected override void OnFill() => Rewrite(row => row.CurrentMode == ChatEntryWidget.Mode.PlayerMessage);

    protected override void OnWindowUpdate()
    {
        // Whoever is about to tap a name would meet another one.
        if (m_isBehind && !m_list.IsInUse)
        {
            m_isBehind = false;
            if (Time.real >= m_autoScrollTs)
                ShowNewest(GLIDE_SECONDS);
        }

        if (m_isSample)
            return;

        if (ChatObserverTask.ChatClient is not { } client)
            return;

        Follow(client);
        m_updateRoomPopulationTime = client.ProcessMessages() ? 0 : m_updateRoomPopulationTime + Time.unscaledDelta;
        if (m_updateRoomPopulationTime > UpdateRoomPopulatioCycleSec)
        {
            m_updateRoomPopulationTime = 0;
            client.UpdateRoomPopulation();
        }

        while (client.GetMessageFromQueue() is { } line)
        {
            KzLog.Info($"{line.senderName}: {line.message}");
            ProcessMessage(new Message
            {
                ClientId = line.senderId, Name = line.senderName, TitleId = line.senderTitleId, Prefix = line.senderPrefix,
                    Text = line.message,
                ClanInfoMessage = line.clanInfoMsg, Mode = line.clanMsg ? Mode.Clan : Mode.Global,
            });
        }
    }

    /// <summary>Also while the clan's page comes in: it brings the chat along, and isn't counted as active before it is filled.</summary>
    private static bool IsOverClan()
    {
        foreach (Transform child in UICore.Instance.ParentOfWindows.transform)
        {
            if (child.Get<ClanWindow>() is { } page && !page.IsIdle())
                return true;
        }

        return false;
    }

    /// <summary>Another account brings another client, and reads nothing of what the one before was told.</summary>
    private void Follow(ChatClient? client)
    {
        if (client == m_client)
            return;

        if (m_client != null && client != null)
        {
            m_globalMessages.Clear();
            m_clanMessages.Clear();
            m_list.ClearData();
            SetPreview();
        }

        m_client?.OnMutedPlayerClearRequired -= OnChatClearRequired;
        m_client?.OnPlayerMessagesUpdateRequired -= OnPlayerMessagesUpdateRequired;
        m_client = client;
        m_client?.OnMutedPlayerClearRequired += OnChatClearRequired;
        m_client?.OnPlayerMessagesUpdateRequired += OnPlayerMessagesUpdateRequired;
    }

    private void Change(int clientId, Action<Message> change)
    {
        foreach (Message message in m_globalMessages.Concat(m_clanMessages).Where(message => message.ClientId == clientId))
            change(message);
        Rewrite(row => row.ClientId == clientId);
    }

    private void Rewrite(Func<ChatEntryWidget, bool> isMeant)
    {
        foreach (ChatEntryWidget row in m_list.activeNodes.Append(m_preview).Where(isMeant))
            row.SetPlayerMessage(row.ClientId, row.CurrentMessageData);
    }

    private bool IsReadable(Message message) =>
        message.Name.Length > 0 && message.Text.Length > 0 && !Me.Blacklist.Contains(message.ClientId);

    private void SetupScroll(Mode mode)
    {
        m_messages.SetActive(mode != Mode.Blacklist);
        m_blacklist.SetActive(mode == Mode.Blacklist);
        m_list.ClearData();
        StartRoutine(mode == Mode.Blacklist ? LoadBlacklist() : LoadMessages(mode));
    }

    /// <summary>After the frame, when a panel that has just opened knows its size, and the newest line can stand at its bottom.</summary>
    private IEnumerator LoadMessages(Mode mode)
    {
        yield return null;
        if (mode != m_mode)
            yield break;

        m_list.ClearData();
        foreach (Message message in GetMessageList(mode)!.Where(IsReadable))
            m_list.AddData(new ChatLine(message));
        m_list.UpdateList();

        // The list learns how long its lines are as they come into view.
        for (int i = 0; i < FRAMES_TO_REACH_THE_END; i++)
        {
            ShowNewest(seconds: 0);
            yield return null;
        }
    }

    /// <summary>Shows a line, unless its sender is ignored, and moves the view to it, unless the player is reading further up.</summary>
    private void PushText(Message message)
    {
        if (!IsReadable(message))
            return;

        if (m_list.dataList.count >= m_maxEntries)
            m_list.dataList.removeFirst();
        m_list.AddData(new ChatLine(message));
        m_list.UpdateList();
        m_isBehind = true;
    }

    private void ShowNewest(float seconds) => m_list.scrollView.SetDragAmount(0, 1, seconds: seconds);
}
