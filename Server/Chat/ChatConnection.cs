using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Threading.Channels;

namespace Server;

/// <summary>
/// One game in the chat. Until it has logged in and has proven who it is it hears nothing but the challenge, and the little that is kept of
/// what it says waits.
/// </summary>
public sealed class ChatConnection(ServerState state, Stream stream, Visitor visitor)
{
    private const int CHALLENGE_BYTES = 16, LONGEST_PIECE = 4096;

    /// <summary>Before the proof: the commands that wait, and the bytes of one that hasn't come whole.</summary>
    private const int MAX_HELD = 10, MAX_HELD_BYTES = 4096;

    /// <summary>A slow reader loses the oldest lines.</summary>
    private const int MAX_UNSENT = 100;

    /// <summary>
    /// A game names its account at once. But it reads only while its chat is shown, so it may take its time to answer the challenge.
    /// </summary>
    private static readonly TimeSpan s_timeToJoin = TimeSpan.FromSeconds(10), s_timeToAnswer = TimeSpan.FromMinutes(30);

    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(0.5);

    private readonly Channel<byte[]> m_unsent = Channel.CreateBounded<byte[]>(
        new BoundedChannelOptions(MAX_UNSENT) { FullMode = BoundedChannelFullMode.DropOldest });

    private readonly List<Action> m_held = [];
    private readonly CancellationTokenSource m_end = new();
    private Account? m_account;
    private byte[]? m_challenge;
    private bool m_isProven, m_awaitsLogin;

    /// <summary>Where he hears what is said.</summary>
    public IReadOnlyList<string> Rooms { get; set; } = [];

    private ChatRooms ChatRooms => state.Get<ChatRooms>();
    private int ClientId => m_account!.ClientId;

    public bool IsOf(int clientId) => m_account?.ClientId == clientId;

    public void End() => m_end.Cancel();

    /// <summary>Ends with the connection.</summary>
    public async Task Run(CancellationToken serverEnds)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(serverEnds, m_end.Token);
        m_end.CancelAfter(s_timeToJoin);
        Task writing = Write(end.Token);
        try
        {
            var received = new ChatReceiveBuffer();
            byte[] piece = new byte[LONGEST_PIECE];
            while (await Read(piece, end.Token) is > 0 and var count)
            {
                received.Append(piece.AsSpan(0, count));
                new ChatReader(received.Stream).ReadAll(Process);
                received.DropRead();
                if (!m_isProven && received.Stream.Length > MAX_HELD_BYTES)
                    throw new InvalidDataException("Somebody talks at length before he has proven who he is");
            }
        }
        catch (InvalidDataException error)
        {
            // Strangers could fill the log.
            if (m_isProven)
                state.Log.Write($"Chat with {ClientId}: {error.Message}");
        }
        catch (Exception error) when (error is IOException or WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // He has gone.
        }
        finally
        {
            ChatRooms.Leave(this);
            await m_end.CancelAsync();
            await writing;
        }
    }

    public void Show(ChatLine line, string room)
    {
        ChatCommand command = room == ChatRooms.COMMON ? ChatCommand.CL_MESSAGE : ChatCommand.CL_CLAN_MESSAGE;
        Send(command, fields =>
        {
            fields.Write(line.SenderId);
            fields.Write(line.SenderName);
            fields.Write(line.SenderTitleId);
            fields.Write(line.SenderPrefix);
            fields.Write(line.Text);
            fields.Write(line.TimeStamp);
        });
    }

    public void Send(ChatCommand command, Action<BinaryWriter> writeFields)
    {
        using var bytes = new MemoryStream();
        using var fields = new BinaryWriter(bytes);
        fields.Write((byte)command);
        writeFields(fields);
        m_unsent.Writer.TryWrite(bytes.ToArray());
    }

    /// <summary>Meanwhile looks whether somebody has logged in who has to do that first.</summary>
    private async Task<int> Read(byte[] piece, CancellationToken end)
    {
        Task<int> reading = stream.ReadAsync(piece, end).AsTask();

        // No pause ends with the connection: the next ones would be over at once, until the reading has ended, too.
        while (m_awaitsLogin && await Task.WhenAny(reading, Task.Delay(s_betweenLooks, CancellationToken.None)) != reading)
        {
            if (state.Sessions.FindLatest(ClientId) == null)
                continue;

            // His game has yet to read what the login has answered.
            await Task.Delay(s_betweenLooks, end);
            Challenge();
        }

        return await reading;
    }

    private async Task Write(CancellationToken end)
    {
        try
        {
            await foreach (byte[] command in m_unsent.Reader.ReadAllAsync(end))
                await stream.WriteAsync(command, end);
        }
        catch (Exception error) when (error is IOException or WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            await m_end.CancelAsync();
        }
    }

    private void Process(ChatCommand command, ChatReader fields)
    {
        switch (command)
        {
            case ChatCommand.CL_JOIN:
                Join(fields);
                break;
            case ChatCommand.CL_JOIN_ROOM:
                Join(fields, namesRoom: true);
                break;
            case ChatCommand.CL_AUTH_CHALLENGE_RESPONSE:
                Prove(fields.ReadBlock());
                break;
            case ChatCommand.CL_LEAVE:
                m_end.Cancel();
                break;
            case ChatCommand.CL_MESSAGE:
                string line = ReadLine(fields);
                OnceProven(() => Say(ChatRooms.COMMON, line));
                break;
            case ChatCommand.CL_CLAN_MESSAGE:
                string clanLine = ReadLine(fields);
                OnceProven(() => SayToClan(clanLine));
                break;
            case ChatCommand.CL_POPULATION_REQUEST:
                RunErrand(() => Send(ChatCommand.CL_POPULATION, answer => answer.Write(state.Get<ChatTalk>().CountPresent())));
                break;
            case ChatCommand.CL_JOIN_CLAN_ROOM:
                int clanId = fields.ReadInt32();
                RunErrand(() => EnterClanRoom(clanId));
                break;
            case ChatCommand.CL_LEAVE_CLAN_ROOM:
                OnceProven(() => Rooms = [ChatRooms.COMMON]);
                break;
            case ChatCommand.CL_MUTE_PLAYER:
                int muted = fields.ReadInt32();
                RunErrand(() => Blank(muted));
                break;
            case ChatCommand.CL_CHANGE_PLAYER_NAME:
                int renamed = fields.ReadInt32();
                string name = ReadLine(fields);
                RunErrand(() => Rename(renamed, name));
                break;
        }
    }

    private string ReadLine(ChatReader fields) => PublicText.Clean(fields.ReadString(), state.Publisher.Client.ChatMessageMaxLength);

    private void Join(ChatReader fields, bool namesRoom = false)
    {
        _ = fields.ReadInt32(); // The version of the chat; there has been one.
        int clientId = fields.ReadInt32();
        _ = fields.ReadString(); // All languages share the room,
        if (namesRoom)
            _ = fields.ReadInt32(); // and there is one for all.

        if (m_account != null)
            return;
        if (state.Accounts.Find(clientId) is not { } account || account.BannedTill > state.Now)
        {
            m_end.Cancel();
            return;
        }

        m_account = account;
        m_end.CancelAfter(s_timeToAnswer);
        ChatRooms.Await(this);

        // An account is for ever, but only who knows the server's word can log in. After a restart games do so at their next call.
        if (state.Sessions.FindLatest(clientId) == null)
            m_awaitsLogin = true;
        else
            Challenge();
    }

    private void Challenge()
    {
        m_awaitsLogin = false;
        m_challenge = RandomNumberGenerator.GetBytes(CHALLENGE_BYTES);
        Send(ChatCommand.CL_AUTH_CHALLENGE, challenge =>
        {
            challenge.Write(m_challenge.Length);
            challenge.Write(m_challenge);
        });
    }

    private void Prove(byte[] answer)
    {
        if (m_isProven)
            return;
        if (IsRight(answer))
            Enter();
        else
            m_end.Cancel();
    }

    private bool IsRight(byte[] answer)
    {
        if (m_challenge == null || state.Sessions.FindLatest(ClientId) is not { } session)
            return false;

        // With his account's key a guest also answers other servers that may know him, and their hosts could pass that on.
        byte[] key = session.IsBound ? session.Key : m_account!.Key;
        return CryptographicOperations.FixedTimeEquals(new Hash { Key = key }.CalculateHash(m_challenge), answer);
    }

    private void Enter()
    {
        m_isProven = true;
        m_end.CancelAfter(Timeout.InfiniteTimeSpan);
        visitor.Welcome();
        ChatRooms.Admit(this, ClientId);
        state.Get<ChatTalk>().CatchUp(ChatRooms.COMMON);
        ChatRooms.Enter(this, ChatRooms.COMMON);
        Send(ChatCommand.CL_ROOM_ID, room => room.Write(ChatRooms.COMMON_ID));
        m_held.ForEach(act => act());
        m_held.Clear();
    }

    private void OnceProven(Action act)
    {
        if (m_isProven)
            act();
        else if (m_held.Count < MAX_HELD)
            m_held.Add(act);
    }

    private void RunErrand(Action act) => OnceProven(() =>
    {
        if (ChatRooms.Errands.TryTake(ClientId))
            act();
    });

    private void EnterClanRoom(int clanId)
    {
        if (!IsMember())
            return;

        string room = ChatRooms.OfClan(clanId);
        state.Get<ChatTalk>().CatchUp(room);

        // That takes a while. Whoever is put out of the clan meanwhile must not stay in its room.
        state.Database.Transaction(() =>
        {
            Rooms = [ChatRooms.COMMON];
            if (IsMember())
                ChatRooms.Enter(this, room);
            return 0;
        });

        bool IsMember() => state.Population.ClanOf(ClientId)?.ClanId == clanId;
    }

    private void SayToClan(string text)
    {
        // He may have left the clan since he came into its room.
        if (state.Population.ClanOf(ClientId) is { } clan && Rooms.Contains(ChatRooms.OfClan(clan.ClanId)))
            Say(ChatRooms.OfClan(clan.ClanId), text);
    }

    private void Say(string room, string text)
    {
        // The allowance comes first, since all else asks the database.
        if (text.Length == 0 || !ChatRooms.Allowance.TryTake(ClientId) || !state.Records.Has(ClientId)
            || (room == ChatRooms.COMMON && state.Get<Mutes>().IsMuted(ClientId, state.Now)))
        {
            return;
        }

        ChatRooms.Say(room, state.Population.Find(ClientId), ClientId, text, state.Now);
        if (room == ChatRooms.COMMON)
            state.Get<ChatTalk>().Hear(ClientId, text);
    }

    private void Blank(int clientId)
    {
        if (state.Accounts.Find(ClientId)?.Perks.HasFlag(GameMasterPerks.Mute) == true)
            ChatRooms.Blank(clientId);
    }

    /// <summary>
    /// The new name may come before the record that holds it. So it is taken from the game, unless it is somebody else's.
    /// </summary>
    private void Rename(int clientId, string name)
    {
        string clean = PublicText.Clean(name, state.Publisher.LongestName);
        if (clientId == ClientId && clean.Length > 0 && !state.Get<PublicPlayers>().HasName(clean, except: ClientId))
            ChatRooms.Rename(clientId, clean);
    }
}
