namespace Game.Net;

/// <summary>
/// The game's end of the chat: one connection, the lines that have arrived and nobody has taken, and those that wait to be sent.
/// All is called on the main thread; only a connector's callbacks come from elsewhere.
/// </summary>
public sealed partial class ChatClient(IChatFactory factory)
{
    private const int NO_ROOM = -1;

    private volatile IChatConnector? m_client;
    private volatile bool m_ready;

    /// <summary>Each connection has to enter it anew.</summary>
    private volatile bool m_isInClanRoom;
    private volatile int m_roomId = NO_ROOM;

    /// <summary>Proves who the player is. A test has a player of its own.</summary>
    public Func<byte[]?> Key { get; init; } = static () => GameCore.Instance?.Session?.ChatKey;

    public int ClientId { get; private set; } = SharedConsts.INVALID_CLIENT_ID;
    public string ClientLanguage { get; private set; } = "";

    /// <summary>The players in the common room, as the server last told.</summary>
    public int RoomPopulation { get; private set; }

    public bool IsReadyForChat() => m_ready && m_client is { Connected: true };

    /// <summary>Takes a new connection. Does nothing while an attempt is under way.</summary>
    public void Connect(ChatClientCredentials credentials)
    {
        if (m_client is { Connecting: true })
            return;

        m_ready = false;
        StartClient(credentials);
    }

    public bool StartClient(ChatClientCredentials credentials)
    {
        if (m_client is { Connecting: true })
            return false;

        if (m_client is { } old)
        {
            if (old.Connected)
                s_log.Info("Chat disconnected");
            old.Disconnect();
        }

        IChatConnector connector = factory.GetConnector();
        m_client = connector;
        m_isInClanRoom = false;
        ClientId = credentials.ClientId;
        ClientLanguage = credentials.ClientLanguage;
        return connector.Connect(credentials, () => OnConnected(connector), OnFailed);
    }

    /// <summary>Sends what waits, and reads what has arrived. To be called once a frame while the chat is shown.</summary>
    /// <returns>Whether anything was read.</returns>
    public bool ProcessMessages()
    {
        if (!IsReadyForChat())
            return false;

        m_notSendedMessages.RemoveAll(static line => line.Sended);
        m_notSendedMessages.ForEach(SendIfHeard);
        return ProcessReadBuffer(m_client!);
    }

    /// <summary>Leaves and closes the connection. The room and the lines that wait are kept for the next.</summary>
    public void Leave()
    {
        if (!IsReadyForChat())
            return;

        Send(ChatCommand.CL_LEAVE);
        m_client!.Disconnect();
        s_log.Info("Chat disconnected");
        m_ready = false;
        m_lastMessageTimeStamp = 0;
        m_lastClanMessageTimeStamp = 0;
    }

    public bool JoinClanRoom(int clanId) =>
        m_isInClanRoom = IsReadyForChat() && Send(ChatCommand.CL_JOIN_CLAN_ROOM, fields => fields.Write(clanId));

    public bool LeaveClanRoom()
    {
        if (!IsReadyForChat())
            return false;

        m_lastClanMessageTimeStamp = 0;
        m_isInClanRoom = false;

        // What waits for this clan is not for the next.
        m_notSendedMessages.RemoveAll(static line => line.Command == ChatCommand.CL_CLAN_MESSAGE);
        return Send(ChatCommand.CL_LEAVE_CLAN_ROOM);
    }

    public void UpdateRoomPopulation()
    {
        if (IsReadyForChat())
            Send(ChatCommand.CL_POPULATION_REQUEST);
    }

    /// <summary>A game master's: blanks what the player has said on every screen.</summary>
    public void ClearMutedPlayerMessages(int clientId) => Send(ChatCommand.CL_MUTE_PLAYER, fields => fields.Write(clientId));

    /// <summary>Tells everybody of the player's new name.</summary>
    public void ProcessPlayerNicknameChange(int clientId, string newPlayerName) => Send(ChatCommand.CL_CHANGE_PLAYER_NAME, fields =>
    {
        fields.Write(clientId);
        fields.Write(newPlayerName);
    });

    private void OnConnected(IChatConnector connector)
    {
        m_ready = true;
        Join(connector, m_roomId);
        s_log.Info("Chat connected");
        m_pendingTAnalEvent = TAnalEventType.Connected;
    }

    private void OnFailed(Exception error)
    {
        m_ready = false;
        Note(TAnalEventType.FailedToConnect, error);
    }

    private void Join(IChatConnector connector, int roomId)
    {
        using var join = new CommandSender(connector, roomId < 0 ? ChatCommand.CL_JOIN : ChatCommand.CL_JOIN_ROOM);
        join.CommandBuffer.Write(CHAT_VERSION);
        join.CommandBuffer.Write(ClientId);
        join.CommandBuffer.Write(ClientLanguage);
        if (roomId >= 0)
            join.CommandBuffer.Write(roomId);
    }

    /// <summary>Sends a command once; it is lost when that fails.</summary>
    private bool Send(ChatCommand command, Action<BinaryWriter>? writeFields = null)
    {
        using var sender = new CommandSender(m_client, command);
        writeFields?.Invoke(sender.CommandBuffer);
        return true;
    }
}
