namespace Game.Net;

/// <summary>Keeps the player in the chat, and in the room of the clan that he is in.</summary>
public sealed class ChatObserverTask : WatchTask
{
    private static ChatObserverTask? s_instance;
    private static int s_lastClanId = SharedConsts.INVALID_CLAN_ID;
    private static string s_lastClanMessage = "";

    /// <summary>The seconds between two looks at the connection.</summary>
    public static float CheckCycle { get; set; } = 3;

    public static IChatFactory ChatFactory { get; } = new ClientChatFactory();

    /// <summary>Null until the chat has been looked for once.</summary>
    public static ChatClient? ChatClient { get; private set; }

    private static bool IsChatEnabled => PlayerSession.Config is { ChatInLobbyEnabled: true } or { ChatInCampaignEnabled: true };

    /// <summary>Joins anew, as the player is known now.</summary>
    public static void Start()
    {
        AccountScope.OnEnd(Forget);
        OnRestart();
        if (IsChatEnabled && GameCore.Instance?.Session != null)
            (s_instance = new ChatObserverTask()).Run();
    }

    public static void OnRestart()
    {
        GetClanDescriptionRequest.OnUpdated -= UpdateClanRoom;
        ChatClient?.Leave();
        s_instance?.Stop();
    }

    /// <summary>The next account neither reads what this one was told, nor rejoins its rooms.</summary>
    private static void Forget()
    {
        OnRestart();
        s_instance = null;
        ChatClient = null;
        s_lastClanMessage = "";
        Reset();
    }

    /// <summary>Has the clan's room joined again.</summary>
    public static void Reset() => s_lastClanId = SharedConsts.INVALID_CLAN_ID;

    public static void UpdateClanRoom(PlayerClanDescription? clan) =>
        UpdateClanRoom(clan?.ClanId ?? SharedConsts.INVALID_CLAN_ID, clan?.Name ?? "", clan?.Message ?? "");

    public static void UpdateClanRoom(int clanId, string name, string message)
    {
        if (clanId == s_lastClanId)
        {
            ShowNotice(name, message);
        }
        else if (ChangeClanRoom(clanId))
        {
            ShowNotice(name, message);
            s_lastClanMessage = message;
        }
    }

    protected override IEnumerator Watch()
    {
        // The room of a new clan opens with the news, and not only at the next look.
        GetClanDescriptionRequest.OnUpdated -= UpdateClanRoom;
        GetClanDescriptionRequest.OnUpdated += UpdateClanRoom;
        while (true)
        {
            ChatClient ??= new ChatClient(ChatFactory);
            if (!ChatClient.IsReadyForChat())
            {
                Reset();
                while (GameCore.Instance?.Session is not { IsValid: true })
                    yield return null;
                Connect(ChatClient, GameCore.Instance.Session);
            }

            UpdateClanRoom(ClanDescriptionObserverTask.Data);
            for (double end = Time.real + CheckCycle; Time.real < end;)
            {
                ChatClient.CheckAndProcessTAnalEvent();
                yield return null;
            }

            yield return null;
        }
    }

    /// <summary>All players share the rooms of one language.</summary>
    private static void Connect(ChatClient client, LogicSession session) => client.Connect(new ChatClientCredentials(
        new ChatConnectionStrings(session.ChatServerSocketAddress, session.ChatServerWebsocketUrl), session.ClientId, "cn"));

    private static void ShowNotice(string name, string message)
    {
        if (message == "" || message == s_lastClanMessage)
            return;

        ChatClient?.AddClanMessage(name, message);
        s_lastClanMessage = message;
    }

    private static bool ChangeClanRoom(int clanId)
    {
        if (ChatClient is not { } client || !client.IsReadyForChat())
            return false;
        if (s_lastClanId != SharedConsts.INVALID_CLAN_ID && !client.LeaveClanRoom())
            return false;

        s_lastClanId = SharedConsts.INVALID_CLAN_ID;
        if (clanId != SharedConsts.INVALID_CLAN_ID && !client.JoinClanRoom(clanId))
            return false;

        s_lastClanId = clanId;
        return true;
    }
}
