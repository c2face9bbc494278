/*
 * Drives a ChatClient through Line, a connector in memory that hands it the bytes of the test and
 * keeps what it sends. A test usually lets the client hear commands, which ProcessMessages reads,
 * and then takes lines from the queue or compares the sent bytes one by one. Nothing runs in the
 * background: connecting, sending and receiving happen within the calls, so the order of calls in
 * a test is the order of events.
 */
using System.Buffers.Binary;

namespace Tests;

/// <summary>The game's end of the chat against bytes that the test sends.</summary>
public sealed class ChatClientTests : EngineTest
{
    /// <summary>
    /// The 1001 is seen again in the sent bytes as E9 03 00 00, lowest byte first.
    /// </summary>
    private static readonly ChatClientCredentials s_me = new(default, 1001, "cn");

    private readonly Line m_line = new();
    private ChatClient m_client = null!;

    [SetUp]
    public void Connect()
    {
        // Makes "drat" a forbidden word, which has to leave as four asterisks.
        StringUtils.UseDictionaries("", "drat");
        m_line.Reset();
        m_client = new ChatClient(m_line) { Key = () => [1, 2, 3] };
        m_client.Connect(s_me);
    }

    [Test]
    public void CommandsAreReadWhereverTheirBytesAreCut()
    {
        // The 200 stands alone between two commands and must be passed over without taking bytes
        // of the next one. "Grüße" is 5 letters but 7 bytes, and the length 300 takes two bytes,
        // so some cuts fall inside a letter or a length.
        byte[] bytes =
        [
            .. Command(6, 7), 200, .. Said(3, 5, "Grüße", 10), .. Command(9, 12),
            .. Said(12, 6, new string('x', 300), 10), .. Command(14, 0),
        ];
        // At cut 0 the first part is empty and everything comes with the second.
        for (int cut = 0; cut < bytes.Length; cut++)
        {
            Connect();
            m_client.Leave();
            m_client.Connect(s_me);
            // Drops what connecting has sent, so that only answers to the received bytes are
            // counted.
            m_line.Sent.Clear();
            m_line.Receive(bytes[..cut]);
            m_client.ProcessMessages();
            m_line.Receive(bytes[cut..]);
            m_client.ProcessMessages();

            // The third Take gives "" only when the queue is empty, so no line came twice.
            Assert.That((Take(), Take(), Take()), Is.EqualTo(("5: Grüße", "6: " + new string('x', 300), "")), $"cut at {cut}");
            Assert.That(
                (m_client.RoomPopulation, m_line.Sent.Count, m_line.Sent[0].Length), Is.EqualTo((12, 1, 21)),
                    "the challenge is answered once");
        }
    }

    [Test]
    public void WhatARoomRepeatsAfterAReconnectIsShownOnce()
    {
        Hear(Said(3, 5, "a", 10), Said(3, 5, "b", 11), Said(12, 5, "clan", 3));
        m_client.Connect(s_me);
        // Stamps 10 and 11 were heard before the reconnect, so only "c" with 12 is new. The clan's
        // stamp 3 was shown the first time although it is below 11: the two rooms are judged
        // apart.
        Hear(Said(3, 5, "a", 10), Said(3, 5, "b", 11), Said(3, 5, "c", 12), Said(12, 5, "clan", 3));
        Assert.That((Take(), Take(), Take(), Take(), Take()), Is.EqualTo(("5: a", "5: b", "5: clan", "5: c", "")));

        // Leaving the clan's room forgets its stamps; otherwise stamp 1 would pass for old after
        // 3.
        m_client.LeaveClanRoom();
        Hear(Said(12, 5, "another clan", 1));
        Assert.That(Take(), Is.EqualTo("5: another clan"));
    }

    [Test]
    public void TheOldestOfTooManyLinesGoes()
    {
        // The queue keeps 100 lines, so the 101st pushes out "1" and "2" is the first to be taken.
        Hear([.. Enumerable.Range(1, 101).Select(stamp => Said(3, 5, $"{stamp}", stamp))]);

        Assert.That(Take(), Is.EqualTo("5: 2"));
    }

    [Test]
    public void NoticesChangeWhatNobodyHasTaken()
    {
        (int, string) renamed = default;
        int blanked = 0;
        m_client.OnPlayerMessagesUpdateRequired += (id, name) => renamed = (id, name);
        m_client.OnMutedPlayerClearRequired += id => blanked = id;
        // The notices come after the lines in the same batch and still change them, since nobody
        // has taken them yet. The 3 is the length of the new name.
        Hear(Said(3, 5, "rude", 1), Said(3, 6, "kind", 2), Command(17, 5), [.. Command(19, 6), 3, .. "Ivo"u8]);

        Assert.That((Take(), m_client.GetMessageFromQueue()!.senderName), Is.EqualTo(($"5: {ChatClient.MutedPlayerStringReplace}", "Ivo")));
        Assert.That((blanked, renamed), Is.EqualTo((5, (6, "Ivo"))));
    }

    [Test]
    public void ALineWaitsForTheNextConnectionAndIsSentOnce()
    {
        // Tells the client its room, 7, which it has to name again when it reconnects.
        Hear(Command(6, 7));
        m_line.Connected = false;
        m_client.SendMessage("oh drat", clanChat: false);
        m_client.ProcessMessages();
        m_line.Sent.Clear();

        m_client.Connect(s_me);
        m_client.ProcessMessages();
        // The second call proves that the line has left the client's store and isn't sent again.
        m_client.ProcessMessages();

        Assert.That(m_line.Sent, Has.Count.EqualTo(2));
        Assert.That(
            m_line.Sent[0], Is.EqualTo(new byte[] { 7, 1, 0, 0, 0, 0xE9, 3, 0, 0, 2, (byte)'c', (byte)'n', 7, 0, 0, 0 }),
                "back to the old room");
        // The 7 here is the length of the text, not the room.
        Assert.That(m_line.Sent[1], Is.EqualTo([3, 7, .. "oh ****"u8]));
    }

    [Test]
    public void ALineForTheClanWaitsForItsRoomOnEachConnection()
    {
        m_client.JoinClanRoom(14);
        m_line.Connected = false;
        m_client.SendMessage("hello", clanChat: true);

        m_client.Connect(s_me);
        m_line.Sent.Clear();
        m_client.ProcessMessages();
        Assert.That(m_line.Sent, Is.Empty, "nobody would hear it yet");

        // The clan's room has to be joined anew on each connection. Only then does the waiting
        // line go out, behind the command that joins.
        m_client.JoinClanRoom(14);
        m_client.ProcessMessages();
        m_client.ProcessMessages();
        Assert.That(m_line.Sent, Is.EqualTo(new[] { Command(11, 14), [12, 5, .. "hello"u8] }));
    }

    [Test]
    public void AConnectorThatThrowsCostsNoLine()
    {
        // Send throws before it records anything, while the line stays connected. The client must
        // swallow the fault, keep the text and send it with the next ProcessMessages.
        m_line.Fault = new IOException("The cable is out");
        m_client.SendMessage("hello", clanChat: false);
        m_line.Fault = null;
        m_line.Sent.Clear();

        m_client.ProcessMessages();

        Assert.That(m_line.Sent.Single(), Is.EqualTo([3, 5, .. "hello"u8]));
    }

    /// <summary>
    /// Numbers are written lowest byte first, so 01040000 is 1025. In the last two cases 5 is the
    /// sender and a length follows, in which a byte of 80 or more says that another one comes: 7F
    /// ends it, six times FF doesn't.
    /// </summary>
    [TestCase("0E FFFFFFFF", TestName = "a negative length")]
    [TestCase("0E 01040000", TestName = "a block that is too long")]
    [TestCase("03 05000000 FFFFFFFF7F", TestName = "a text that is too long")]
    [TestCase("03 05000000 FFFFFFFFFFFF", TestName = "a length without an end")]
    public void NonsenseEndsTheConnection(string bytes)
    {
        Hear(Convert.FromHexString(bytes.Replace(" ", "")));

        Assert.That((m_line.Connected, m_client.IsReadyForChat()), Is.EqualTo((false, false)));
    }

    private static byte[] Command(byte command, int number)
    {
        byte[] bytes = [command, 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(1), number);
        return bytes;
    }

    /// <summary>
    /// Writes the fields in the order in which the client reads them. BinaryWriter puts the length
    /// in bytes before each text, seven bits to a byte.
    /// </summary>
    private static byte[] Said(byte command, int sender, string text, int stamp)
    {
        using var bytes = new MemoryStream();
        using var fields = new BinaryWriter(bytes);
        fields.Write(command);
        fields.Write(sender);
        fields.Write("name");
        fields.Write(-1);
        fields.Write("");
        fields.Write(text);
        fields.Write(stamp);
        return bytes.ToArray();
    }

    private void Hear(params byte[][] commands)
    {
        // Joins the commands into one block, so the client has to find where each ends.
        m_line.Receive([.. commands.SelectMany(command => command)]);
        m_client.ProcessMessages();
    }

    private string Take() => m_client.GetMessageFromQueue() is { } line ? $"{line.senderId}: {line.message}" : "";

    private sealed class Line : IChatFactory, IChatConnector
    {
        private ChatReceiveBuffer m_received = new();

        public List<byte[]> Sent { get; } = [];
        public bool Connecting => false;
        public bool Connected { get; set; }
        public bool CanReceive { get; private set; }
        public Exception? Fault { get; set; }

        /// <summary>
        /// The same Line serves one client after another, so what the last one sent must go. Fault
        /// is left as it is.
        /// </summary>
        public void Reset()
        {
            Sent.Clear();
            Connected = false;
        }

        public void Receive(byte[] bytes)
        {
            m_received.Append(bytes);
            CanReceive = true;
        }

        public IChatConnector GetConnector()
        {
            // A new connection begins with an empty buffer, so bytes that the old one left unread
            // can't run into it.
            m_received = new ChatReceiveBuffer();
            CanReceive = false;
            return this;
        }

        public bool Connect(ChatClientCredentials credentials, Action onConnected, Action<Exception> onFailed)
        {
            Connected = true;
            // Reports success before Connect returns; onFailed isn't used.
            onConnected();
            return true;
        }

        public bool Disconnect() => Connected = false;

        public bool Send(byte[] buffer, int bufferLength, Action<bool> callback)
        {
            if (Fault != null)
                throw Fault;
            if (Connected)
                Sent.Add(buffer[..bufferLength]);
            callback(Connected);
            return Connected;
        }

        public Stream BeginReceive() => m_received.Stream;

        public void EndReceive()
        {
            // Only what was read goes. The beginning of a cut command has to stay until Receive
            // appends the rest.
            m_received.DropRead();
            CanReceive = false;
        }
    }
}
