namespace Server;

/// <summary>
/// What simulated players say in the chat: short exchanges, and an answer for whoever greets them. An exchange is said in keys of texts,
/// so that each game shows it in its own language. While nobody is there they are silent; the first who comes finds what they would have
/// said.
/// </summary>
public sealed class ChatTalk : Store
{
    private const int SHORTEST_PAUSE = 60, LONGEST_PAUSE = 120;
    private const int SHORTEST_THOUGHT = 4, LONGEST_THOUGHT = 10;

    /// <summary>The seconds that somebody who comes can read back.</summary>
    private const int BACKLOG = 20 * 60;

    private static readonly string[] s_greetings =
    [
        "hi", "hello", "hey", "hallo", "moin", "servus", "salut", "bonjour", "coucou", "cześć", "czesc", "hej", "siema",
        "привет", "здравствуйте", "хай", "привіт", "вітаю",
    ];

    private readonly Lock m_gate = new();
    private readonly Phrasebook m_welcomes = new("greetings.txt");
    private readonly string[][] m_exchanges;
    private readonly Dictionary<string, Conversation> m_conversations = [];
    private readonly List<(int Time, int Speaker, string Text)> m_answers = [];

    public ChatTalk(ServerState state) : base(state)
    {
        using var file = new StreamReader(typeof(ChatTalk).Assembly.GetManifestResourceStream("talk.txt")!);
        m_exchanges = [.. file.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t')[0])
            .GroupBy(key => key[..key.LastIndexOf('_')], (_, keys) => keys.ToArray())];
    }

    private ChatRooms Rooms => State.Get<ChatRooms>();

    /// <summary>Everybody in the common room, simulated players included.</summary>
    public int CountPresent() => Rooms.CountIn(ChatRooms.COMMON) + State.Population.Simulated.Count(player => player.IsOnline(State.Now));

    /// <summary>Somebody real has spoken.</summary>
    public void Hear(int speaker, string text)
    {
        string[] words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?', ')'], StringSplitOptions.RemoveEmptyEntries);
        if (!words.Take(2).Any(s_greetings.Contains))
            return;

        lock (m_gate)
        {
            var random = new Random(HashCode.Combine(speaker, State.Now));
            IReadOnlyList<string> welcomes = m_welcomes.AnswersTo(text);
            if (FindSpeaker(ChatRooms.COMMON, State.Now, random) is { } friend)
                m_answers.Add((State.Now + random.Next(SHORTEST_THOUGHT, LONGEST_THOUGHT), friend, welcomes[random.Next(welcomes.Count)]));
        }
    }

    /// <summary>Says all that is due where somebody hears it.</summary>
    public void RunDue()
    {
        foreach (string room in Rooms.Attended)
            CatchUp(room);

        lock (m_gate)
        {
            foreach ((int time, int speaker, string text) in m_answers.Where(answer => answer.Time <= State.Now).ToList())
            {
                Say(ChatRooms.COMMON, speaker, text, time);
                m_answers.RemoveAll(answer => answer.Speaker == speaker && answer.Time == time);
            }
        }
    }

    /// <summary>Says what was due in one room since its last line.</summary>
    public void CatchUp(string room)
    {
        lock (m_gate)
        {
            int now = State.Now;
            if (!m_conversations.TryGetValue(room, out Conversation? conversation))
            {
                int last = Rooms.Latest(room).LastOrDefault()?.TimeStamp ?? 0;
                conversation = m_conversations[room] = new Conversation { NextTime = last + SHORTEST_PAUSE };
            }

            // A clock that was moved back must not silence them.
            if (conversation.NextTime > now + LONGEST_PAUSE)
                conversation.NextTime = now + SHORTEST_PAUSE;
            for (conversation.NextTime = Math.Max(conversation.NextTime, now - BACKLOG); conversation.NextTime <= now;)
                SayNext(room, conversation);
        }
    }

    private void SayNext(string room, Conversation conversation)
    {
        int time = conversation.NextTime;
        var random = new Random(HashCode.Combine(time, room.Length));
        conversation.NextTime += random.Next(SHORTEST_PAUSE, LONGEST_PAUSE);
        if (conversation.Rest.Count == 0 && !Begin(room, conversation, time, random))
            return;

        (int speaker, string text) = conversation.Rest.Dequeue();
        Say(room, speaker, text, time);
    }

    /// <summary>Who has been muted since his exchange began is left out of the rest of it.</summary>
    private void Say(string room, int speaker, string text, int time)
    {
        if (MaySpeak(room, speaker, time))
            Rooms.Say(room, State.Population.Find(speaker), speaker, text, time);
    }

    private bool MaySpeak(string room, int speaker, int time) => room != ChatRooms.COMMON || !State.Get<Mutes>().IsMuted(speaker, time);

    /// <summary>Two players take turns with an exchange of which nothing has been said lately.</summary>
    private bool Begin(string room, Conversation conversation, int time, Random random)
    {
        HashSet<string> said = [.. Rooms.Latest(room).Select(line => line.Text)];
        string[][] fresh = [.. m_exchanges.Where(exchange => !exchange.Any(said.Contains))];
        if (fresh.Length == 0 || FindSpeaker(room, time, random) is not { } first
            || FindSpeaker(room, time, random, first) is not { } second)
            return false;

        int turn = 0;
        foreach (string line in fresh[random.Next(fresh.Length)])
            conversation.Rest.Enqueue((turn++ % 2 == 0 ? first : second, line));
        return true;
    }

    private int? FindSpeaker(string room, int time, Random random, int except = 0)
    {
        int[] ids = [.. Enumerable.Range(Population.FIRST_ID, Population.COUNT)];
        random.Shuffle(ids);
        return ids.Where(id => id != except && (room == ChatRooms.COMMON || IsInClanOf(room, id)))
            .Cast<int?>().FirstOrDefault(id => State.Population.FindSimulated(id!.Value)!.IsOnline(time) && MaySpeak(room, id.Value, time));
    }

    private bool IsInClanOf(string room, int id) => State.Population.ClanOf(id) is { } clan && ChatRooms.OfClan(clan.ClanId) == room;

    private sealed class Conversation
    {
        public int NextTime { get; set; }
        public Queue<(int Speaker, string Text)> Rest { get; } = [];
    }
}
