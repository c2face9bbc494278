/*
 * Tests the server's chat over real connections, mostly with bare clients that write and read the
 * commands byte by byte. Join logs a player in, connects a BareChat and returns once the server
 * has let it into a room; the tests then send commands and look at what was heard. A BareChat has
 * no thread of its own: it reads only inside UntilIn, Until, UntilDone and IsEnded, and Note turns
 * what came into lines of text. UntilDone serves as a barrier, for the server takes one game's
 * commands in order. One test uses the game's own ChatClient instead.
 */
using System.Net.Sockets;
using Server;

namespace Tests;

/// <summary>Players and simulated players in the server's chat.</summary>
public sealed class ChatServerTests : ServerTest
{
    /// <summary>
    /// Holds the chats that Join opened, for Close to dispose of after the test. A chat that a test
    /// constructs by itself isn't in here and needs its own using.
    /// </summary>
    private readonly List<BareChat> m_open = [];

    protected override bool IsForFriends => true;

    [SetUp]
    public void LoadRealTables()
    {
        GameContent.Load();
        Switches.Set("--server", Entrance);
    }

    [TearDown]
    public void Close()
    {
        m_open.ForEach(chat => chat.Dispose());
        m_open.Clear();
    }

    [TestCase(false)]
    [TestCase(true, TestName = "over a WebSocket")]
    public void TheGameHearsItselfAndWhatWasSaidBefore(bool overWebSocket)
    {
        BareClient player = SavedPlayer();
        // The key is given as a function, so the client gets the session's key of the moment at
        // which it asks for it.
        var game = new ChatClient(new Connectors(overWebSocket)) { Key = () => player.Session!.Key };
        game.Connect(new ChatClientCredentials(
            new ChatConnectionStrings($"127.0.0.1:{State.ChatPort}", $"ws://{Address}/chat"), player.ClientId, "cn"));
        List<MessageFromServer> heard = [];
        game.SendMessage("Anybody home?", clanChat: false);

        Await(() =>
        {
            // The condition also does the work: each call lets the client process what has come
            // and empties its queue into heard, so lines of earlier calls are kept.
            game.ProcessMessages();
            while (game.GetMessageFromQueue() is { } line)
                heard.Add(line);
            return heard.Exists(line => line.message == "Anybody home?");
        });

        // The player's own line is the last, so more than five means that at least five lines from
        // before he came were sent to him.
        Assert.That(heard, Has.Count.GreaterThan(5));
        Assert.That(heard.ConvertAll(line => line.timeStamp), Is.Ordered.And.Unique);
        Assert.That(heard[^1].senderId, Is.EqualTo(player.ClientId));
        // The player's own line is left out here and below, as it is plain words and not the key
        // of a text.
        Assert.That(heard[..^1].ConvertAll(line => line.message), Is.Unique);
        Assert.That(heard[..^1].ConvertAll(line => TextStorage.GetText(line.message)), Has.None.StartsWith("["), "each is a text");
        game.Leave();
    }

    [Test]
    public void NobodySpeaksForOthers()
    {
        BareChat honest = Join("A"), forger = Join("B");
        // Nothing from here to the blank message may reach the honest player: another's name, a
        // simulated player's name, a mute, a clan's room and a line to a clan. Only the last two
        // commands are allowed.
        forger.Send(ChatCommand.CL_CHANGE_PLAYER_NAME, honest.Id, "Thief");
        forger.Send(ChatCommand.CL_CHANGE_PLAYER_NAME, forger.Id, State.Population.NameOf(Population.FIRST_ID)!);
        forger.Send(ChatCommand.CL_MUTE_PLAYER, honest.Id);
        forger.Send(ChatCommand.CL_JOIN_CLAN_ROOM, 5);
        forger.Send(ChatCommand.CL_CLAN_MESSAGE, "to a clan");
        forger.Send(ChatCommand.CL_MESSAGE, " \n ");
        forger.Send(ChatCommand.CL_CHANGE_PLAYER_NAME, forger.Id, "Honest name");
        forger.Send(ChatCommand.CL_MESSAGE, "two\nlines");

        // The permitted line was sent last, so once it is here the forbidden commands before it
        // have been dealt with too. The exact comparison below then proves that they left no
        // trace. It also shows that a line break within a message arrives as a space.
        honest.Until(line => line.EndsWith("two lines"));
        Assert.That(honest.News, Is.EqualTo(new[] { $"{forger.Id} is Honest name", $"{forger.Id}: two lines" }));
    }

    [Test]
    public void AWrongAnswerToTheChallengeHearsNothing()
    {
        BareClient player = Player();
        // The block [1] stands in the place of the session's key, so the answer that Note computes
        // from it can't match.
        using var chat = new BareChat(State.ChatPort, player.ClientId, [1]);

        Assert.That(chat.IsEnded(), Is.True);
        Assert.That(chat.News, Is.Empty);
    }

    /// <summary>Somebody who was shut out by a new word still has his account. Others log in again at once.</summary>
    [Test]
    public void AfterARestartNobodyIsInBeforeHeHasLoggedIn()
    {
        BareChat friend = Join("A");
        using BareClient former = SavedPlayer("B");
        Control("forget-sessions");
        // This chat reads nothing until UntilIn below. Its challenge therefore stays unanswered
        // while the message is already on its way, and the account's key given here is replaced
        // before it is used.
        using var chat = new BareChat(State.ChatPort, former.ClientId, former.Account!.key);
        chat.Send(ChatCommand.CL_MESSAGE, "Still here!");
        Thread.Sleep(1500);
        friend.UntilDone();
        // One player in the room and one piece of news, the friend's own new name from UntilDone:
        // the message hasn't been passed on.
        Assert.That((State.Get<ChatRooms>().CountIn(ChatRooms.COMMON), friend.News.Length), Is.EqualTo((1, 1)));

        SessionData login = former.Call("AuthService/AuthChallangeResponse", former.ClientId, former.Solve()).As<SessionData>();
        // Note takes Key at the moment when it reads the challenge, so the answer is made with the
        // key of the new session. It has to be set before UntilIn.
        chat.Key = SecurityUtils.Bind(login.Key, former.Account.key);
        chat.UntilIn();
        // The message was sent before the login and isn't sent again, so the server must have kept
        // it until its sender was in.
        friend.Until(line => line.EndsWith("Still here!"));
    }

    /// <summary>A guest gives such an answer to each server that may know him, and its host passes it on.</summary>
    [Test]
    public void WhoHasOnlyAnAnswerUnderTheAccountsKeyIsNotIn()
    {
        using BareClient guest = SavedPlayer();
        // The player has a session, but this chat answers with the account's key alone, where Join
        // uses the session's key.
        using var host = new BareChat(State.ChatPort, guest.ClientId, guest.Account!.key);

        Assert.That(host.IsEnded(), Is.True);
        Assert.That(host.News, Is.Empty);
    }

    [Test]
    public void WhoeverTalksBeforeHisProofIsSentAway()
    {
        // All forty are connected before the first one writes, so the server has them open at the
        // same time.
        TcpClient[] strangers = [.. Enumerable.Range(0, 40).Select(_ => new TcpClient("127.0.0.1", State.ChatPort))];
        // One command with a string of 60,000 letters. The three bytes before the letters are its
        // length in groups of seven bits, lowest first: 96 + 84 * 128 + 3 * 16384 = 60,000.
        byte[] line = [(byte)ChatCommand.CL_MESSAGE, 0xE0, 0xD4, 0x03, .. Enumerable.Repeat((byte)'x', 60_000)];
        foreach (TcpClient stranger in strangers)
        {
            // A connection that was closed before all had come ends with an error, and any other with nothing to read.
            Assert.That(() =>
            {
                // Each line has 60,004 bytes, so a stranger offers about 6 MB. A write fails as
                // soon as the closed connection is noticed, which may be well before the
                // hundredth.
                for (int i = 0; i < 100; i++)
                    stranger.GetStream().Write(line);
                stranger.ReceiveTimeout = (int)(PATIENCE * 1000);
                if (stranger.GetStream().ReadByte() < 0)
                    throw new IOException("It has ended");
            }, Throws.InstanceOf<IOException>());
            stranger.Dispose();
        }

        // An honest player must still get in after all this.
        Join("A");
    }

    [Test]
    public void AMuteBlanksOldLinesAndEndsByItself()
    {
        BareChat friend = Join("A"), rude = Join("B");
        rude.Send(ChatCommand.CL_MESSAGE, "rude");
        friend.Until(line => line.EndsWith("rude"));

        State.Get<Mutes>().Set(rude.Id, State.Now + 3600);
        State.Get<ChatRooms>().Blank(rude.Id);
        rude.Send(ChatCommand.CL_MESSAGE, "more");
        // Makes sure that the server has dealt with "more" while the mute still holds; otherwise
        // the clock might move first. A new name is accepted from a muted player, so the barrier
        // works for him.
        rude.UntilDone();
        // One second more than the 3600 for which the mute was set.
        Control("clock +3601");
        Thread.Sleep(1100);
        rude.Send(ChatCommand.CL_MESSAGE, "sorry");
        friend.Until(line => line.EndsWith("sorry"));

        Assert.That(friend.News, Has.None.EndsWith("more").And.One.EqualTo($"{rude.Id} is muted"));
        // Blank works on the lines that the room keeps, so somebody who comes later doesn't see
        // the old text either.
        Assert.That(State.Get<ChatRooms>().Latest(ChatRooms.COMMON).Find(line => line.SenderId == rude.Id)!.Text, Does.StartWith("***"));
    }

    [Test]
    public void TooManyLinesAtOnceAreDropped()
    {
        BareChat friend = Join("A"), eager = Join("B");
        for (int i = 1; i <= 20; i++)
            eager.Send(ChatCommand.CL_MESSAGE, $"line {i}");
        eager.UntilDone();
        // The pause gives the sender his allowance back, so that "last" gets through and marks the
        // end of what the friend has to wait for.
        Thread.Sleep(1100);
        eager.Send(ChatCommand.CL_MESSAGE, "last");
        friend.Until(line => line.EndsWith("last"));

        Assert.That(friend.News.Count(line => line.Contains(": line ")), Is.InRange(5, 8));
    }

    [Test]
    public void NobodysQuestionsKeepTheServerFromOthers()
    {
        BareChat friend = Join("A"), rival = Join("B"), speaker = Join("C");
        for (int i = 1; i <= 2000; i++)
            rival.Send(ChatCommand.CL_CHANGE_PLAYER_NAME, rival.Id, $"Name {i}");
        // The rival never reads, so the answers to his 200,000 questions pile up on his connection
        // while the others go on talking.
        rival.Ask(ChatCommand.CL_POPULATION_REQUEST, times: 200_000);
        rival.Send(ChatCommand.CL_MESSAGE, "done");
        speaker.Send(ChatCommand.CL_MESSAGE, "hello");
        friend.Until(line => line.EndsWith("hello"));
        // Either line may come first: Until also searches what has been heard already.
        friend.Until(line => line.EndsWith("done"));

        Assert.That(friend.News.Count(line => line.Contains(" is Name")), Is.InRange(1, 30));
    }

    [Test]
    public void WhoeverIsBannedSpeaksNoMore()
    {
        BareChat friend = Join("A"), rude = Join("B");
        State.Get<PlayerFiles>().Impose(EffectType.Ban, rude.Id, minutes: 10, EffectReason.ChatViolation);

        // UntilDone fails in one of two ways, depending on when the connection is closed: its
        // write throws, or its read finds the end and the assertion in Until throws.
        Assert.That(() => rude.UntilDone(), Throws.Exception);
        friend.UntilDone();
        Assert.That(friend.News, Has.None.StartsWith($"{rude.Id}"));
    }

    [Test]
    public void WhoeverLeavesAClanWhileHeEntersItsRoomHearsNothingOfIt()
    {
        State.Get<ClanFounder>().EnsureDone();
        // An open clan with room admits whoever asks at once, which the assertion after Ask
        // confirms.
        int clan = State.Get<Clans>().All.First(clan => clan.Type == ClanType.Open && State.Get<Clans>().HasRoom(clan)).Id;
        BareChat spy = Join("A");
        State.Get<Clans>().Ask(spy.Id, clan);
        Assert.That(State.Population.ClanOf(spy.Id)!.ClanId, Is.EqualTo(clan));
        State.Database.Transaction(() =>
        {
            // Known as a member still, he now waits for what was said there.
            spy.Send(ChatCommand.CL_JOIN_CLAN_ROOM, clan);
            // Gives the server time to take up the command while the transaction is still open.
            // The player leaves within the same transaction, so the entry can't be completed on
            // the old state of the clan.
            Thread.Sleep(300);
            return State.Get<Clans>().Leave(spy.Id);
        });
        // The server has finished the entry into the room once it answers this later command.
        spy.UntilDone();

        Assert.That(State.Get<ChatRooms>().CountIn(ChatRooms.OfClan(clan)), Is.Zero);
    }

    [Test]
    public void AGreetingIsReturnedInItsLanguage()
    {
        BareChat player = Join("A");
        player.Send(ChatCommand.CL_MESSAGE, "Привет всем!");
        player.Until(line => line.EndsWith("Привет всем!"));
        Control("clock +15");

        // Until searches the simulated players' lines too, which News leaves out. Any of four
        // words will do, as the answer may vary, and none of them occurs in the greeting itself.
        player.Until(line => line.Contains("Садись") || line.Contains("Добрый") || line.Contains("Впервые") || line.Contains("Заходи"));
    }

    private BareChat Join(string installation)
    {
        BareClient player = SavedPlayer(installation);
        var chat = new BareChat(State.ChatPort, player.ClientId, player.Session!.Key);
        m_open.Add(chat);
        chat.UntilIn();
        return chat;
    }

    private sealed class Connectors(bool overWebSocket) : IChatFactory
    {
        public IChatConnector GetConnector() => overWebSocket ? new WebsocketChatConnector() : new SocketChatConnector();
    }

    /// <summary>Another player's game. It notes whatever real players do.</summary>
    private sealed class BareChat : IDisposable
    {
        private readonly TcpClient m_tcp = new();
        private readonly ChatReceiveBuffer m_received = new();
        /// <summary>
        /// Contains the lines of simulated players as well, under the name "somebody".
        /// </summary>
        private readonly List<string> m_news = [];
        private bool m_isIn;

        public BareChat(int port, int id, byte[] key)
        {
            Id = id;
            Key = key;
            m_tcp.Connect("127.0.0.1", port);
            m_tcp.ReceiveTimeout = (int)(PATIENCE * 1000);
            // The server answers with a challenge, which is read and answered only when one of the
            // waiting methods is called.
            Send(ChatCommand.CL_JOIN, 1, id, "cn");
        }

        public int Id { get; }
        public byte[] Key { get; set; }
        /// <summary>
        /// Leaves out what simulated players say, since they may talk at any moment and would upset
        /// exact comparisons and counts.
        /// </summary>
        public string[] News => [.. m_news.Where(line => !line.StartsWith("somebody"))];

        /// <summary>
        /// Writes the command's byte and then the values without any marks between them. An int
        /// takes four bytes, a string carries its length, but a block goes out bare, so the caller
        /// sends its length first. A value of another type fails at the cast to string.
        /// </summary>
        public void Send(ChatCommand command, params object[] values)
        {
            using var bytes = new MemoryStream();
            using var fields = new BinaryWriter(bytes);
            fields.Write((byte)command);
            foreach (object value in values)
            {
                if (value is int number)
                    fields.Write(number);
                else if (value is byte[] block)
                    fields.Write(block);
                else
                    fields.Write((string)value);
            }

            m_tcp.GetStream().Write(bytes.ToArray());
        }

        /// <summary>A question that is one byte long.</summary>
        public void Ask(ChatCommand question, int times) => m_tcp.GetStream().Write([.. Enumerable.Repeat((byte)question, times)]);

        public void UntilIn()
        {
            while (!m_isIn)
                Assert.That(Read(), Is.True, "the server has closed the chat");
        }

        /// <summary>
        /// Looks at the lines heard so far before it reads, so it returns at once for old news. The
        /// timeout of the connection limits each single read, not the whole wait.
        /// </summary>
        public void Until(Predicate<string> news)
        {
            while (!m_news.Exists(news))
                Assert.That(Read(), Is.True, "the server has closed the chat");
        }

        /// <summary>The server takes the commands of one game in their order, and tells him too of his new name.</summary>
        public void UntilDone()
        {
            // The name is the same at each call, so a second call on one chat would be content
            // with the line of the first.
            Send(ChatCommand.CL_CHANGE_PLAYER_NAME, Id, $"Name {Id}");
            Until(line => line == $"{Id} is Name {Id}");
        }

        /// <summary>
        /// Returns only when the server has closed the connection, and fails if it let the player
        /// into a room before that.
        /// </summary>
        public bool IsEnded()
        {
            while (Read())
                Assert.That(m_isIn, Is.False);
            return true;
        }

        public void Dispose() => m_tcp.Dispose();

        /// <summary>
        /// Waits for the next piece and notes the commands in it. A piece may end in the middle of
        /// a command, so the bytes are collected in m_received. False means that the server has
        /// closed the connection.
        /// </summary>
        private bool Read()
        {
            byte[] piece = new byte[4096];
            int count = m_tcp.GetStream().Read(piece);
            m_received.Append(piece.AsSpan(0, count));
            new ChatReader(m_received.Stream).ReadAll(Note);
            m_received.DropRead();
            return count > 0;
        }

        private void Note(ChatCommand command, ChatReader fields)
        {
            if (command == ChatCommand.CL_AUTH_CHALLENGE)
            {
                // The answer is a hash of the server's block under Key, sent as its length and
                // then its bytes.
                byte[] answer = new Hash { Key = Key }.CalculateHash(fields.ReadBlock());
                Send(ChatCommand.CL_AUTH_CHALLENGE_RESPONSE, answer.Length, answer);
            }
            else if (command == ChatCommand.CL_ROOM_ID)
            {
                m_isIn = fields.ReadInt32() > 0;
            }
            else if (command == ChatCommand.CL_MESSAGE)
            {
                int sender = fields.ReadInt32();
                // The fields have no names and must be read in their order, also those that no
                // test needs.
                _ = (fields.ReadString(), fields.ReadInt32(), fields.ReadString());
                string text = fields.ReadString();
                _ = fields.ReadInt32();
                m_news.Add($"{(Population.IsSimulated(sender) ? "somebody" : sender)}: {text}");
            }
            else if (command == ChatCommand.CL_CLEAR_MUTED_PLAYER_MESSAGES)
            {
                m_news.Add($"{fields.ReadInt32()} is muted");
            }
            else if (command == ChatCommand.CL_UPDATE_CHANGED_PLAYER_NAME)
            {
                m_news.Add($"{fields.ReadInt32()} is {fields.ReadString()}");
            }
        }
    }
}
