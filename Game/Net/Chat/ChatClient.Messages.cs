using System.Net.Sockets;

namespace Game.Net;

// The lines of the chat, and what the server says about them.
public sealed partial class ChatClient
{
    public const string MutedPlayerStringReplace = "****************";

    private const int CHAT_VERSION = 1, MAX_QUEUE_SIZE = 100;

    private static readonly Logger s_log = LogManager.GetLogger(typeof(ChatClient));

    // Of the last line kept from each room, so that what a room repeats after a reconnect is shown once.
    private int m_lastMessageTimeStamp, m_lastClanMessageTimeStamp;

    private readonly Queue<MessageFromServer> m_bufferForMsgs = [];
    private readonly List<CommandSender> m_notSendedMessages = [];
    private volatile TAnalEventType m_pendingTAnalEvent;
    private volatile string m_lastErrorMsg = "";

    public enum TAnalEventType { None = 0, Connected = 1, FailedToConnect = 2, ChatError = 3 }

    /// <summary>The lines of this player have been blanked.</summary>
    public event Action<int>? OnMutedPlayerClearRequired;

    /// <summary>A player has a new name.</summary>
    public event Action<int, string>? OnPlayerMessagesUpdateRequired;

    /// <summary>The oldest line that nobody has taken, or null.</summary>
    public MessageFromServer? GetMessageFromQueue() => m_bufferForMsgs.TryDequeue(out MessageFromServer? message) ? message : null;

    /// <summary>Shows the clan's notice among its lines.</summary>
    public void AddClanMessage(string name, string message) => m_bufferForMsgs.Enqueue(
        new MessageFromServer { clanMsg = true, clanInfoMsg = true, senderId = ClientId, senderName = name, message = message });

    /// <summary>Sends a line now, or as soon as there is a connection. A muted player speaks to his clan alone.</summary>
    public void SendMessage(string message, bool clanChat)
    {
        if (GameCore.Instance?.Session is { ChatMuted: true } && !clanChat)
            return;

        var line = new CommandSender(m_client, clanChat ? ChatCommand.CL_CLAN_MESSAGE : ChatCommand.CL_MESSAGE);
        StringUtils.ReplaceDirtyWords(ref message);
        line.CommandBuffer.Write(message);
        m_notSendedMessages.Add(line);
        if (IsReadyForChat())
            SendIfHeard(line);
    }

    /// <summary>The server drops what is said to a clan before its room has been entered, so such a line waits until then.</summary>
    private void SendIfHeard(CommandSender line)
    {
        if (m_isInClanRoom || line.Command != ChatCommand.CL_CLAN_MESSAGE)
            line.Send(m_client);
    }

    /// <summary>Reports how the connection does; only the latest news.</summary>
    public void CheckAndProcessTAnalEvent()
    {
        if (m_pendingTAnalEvent == TAnalEventType.None)
            return;

        EventManager.SendChatEvent(m_pendingTAnalEvent, m_lastErrorMsg);
        m_pendingTAnalEvent = TAnalEventType.None;
    }

    private bool ProcessReadBuffer(IChatConnector connector)
    {
        try
        {
            if (!connector.CanReceive)
                return false;

            new ChatReader(connector.BeginReceive()).ReadAll(Process);
            connector.EndReceive();
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or SocketException or InvalidOperationException)
        {
            // What follows can't be understood, so the chat begins anew.
            m_ready = false;
            connector.Disconnect();
            Note(TAnalEventType.ChatError, error);
            return false;
        }
    }

    private void Process(ChatCommand command, ChatReader fields)
    {
        switch (command)
        {
            case ChatCommand.CL_MESSAGE or ChatCommand.CL_CLAN_MESSAGE:
                Keep(new MessageFromServer
                {
                    senderId = fields.ReadInt32(), senderName = fields.ReadString(), senderTitleId = fields.ReadInt32(),
                    senderPrefix = fields.ReadString(), message = fields.ReadString(), timeStamp = fields.ReadInt32(),
                    clanMsg = command == ChatCommand.CL_CLAN_MESSAGE,
                });
                break;
            case ChatCommand.CL_ROOM_ID:
                m_roomId = fields.ReadInt32();
                break;
            case ChatCommand.CL_POPULATION:
                RoomPopulation = fields.ReadInt32();
                break;
            case ChatCommand.CL_AUTH_CHALLENGE:
                Answer(fields.ReadBlock());
                break;
            case ChatCommand.CL_CLEAR_MUTED_PLAYER_MESSAGES:
                Blank(fields.ReadInt32());
                break;
            case ChatCommand.CL_UPDATE_CHANGED_PLAYER_NAME:
                Rename(fields.ReadInt32(), fields.ReadString());
                break;
        }
    }

    private void Keep(MessageFromServer message)
    {
        ref int last = ref message.clanMsg ? ref m_lastClanMessageTimeStamp : ref m_lastMessageTimeStamp;
        if (message.timeStamp > last)
        {
            last = message.timeStamp;
            m_bufferForMsgs.Enqueue(message);
        }

        if (m_bufferForMsgs.Count > MAX_QUEUE_SIZE)
            m_bufferForMsgs.Dequeue();
    }

    private void Answer(byte[] challenge)
    {
        if (Key() is not { } key)
            return;

        Integrity.LocalHash.Key = key;
        byte[] answer = Integrity.LocalHash.CalculateHash(challenge);
        Send(ChatCommand.CL_AUTH_CHALLENGE_RESPONSE, fields =>
        {
            fields.Write(answer.Length);
            fields.Write(answer);
        });
    }

    private void Blank(int clientId)
    {
        foreach (MessageFromServer message in m_bufferForMsgs.Where(message => message.senderId == clientId))
            message.message = MutedPlayerStringReplace;
        OnMutedPlayerClearRequired?.Invoke(clientId);

        // That he is muted himself stands in his inbox. Until he has read it, his lines would go nowhere without a word.
        if (clientId == ClientId)
            GameCore.Instance?.Session?.InboxManager.ForceSync();
    }

    private void Rename(int clientId, string name)
    {
        foreach (MessageFromServer message in m_bufferForMsgs.Where(message => message.senderId == clientId))
            message.senderName = name;
        OnPlayerMessagesUpdateRequired?.Invoke(clientId, name);
    }

    private void Note(TAnalEventType what, Exception error)
    {
        s_log.Info($"{what}: {error.Message}");
        m_lastErrorMsg = error.Message;
        m_pendingTAnalEvent = what;
    }
}
