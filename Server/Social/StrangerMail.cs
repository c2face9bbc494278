namespace Server;

/// <summary>
/// Guards a player's mailbox against whoever is neither his friend nor in his clan. All mail becomes part of his record, and one that grows
/// by too much in a day is no longer taken.
/// </summary>
public sealed class StrangerMail(ServerState state) : Store(state)
{
    private const int A_DAY = 24 * 3600;

    /// <summary>
    /// So many letters of strangers reach a player in a day (UTC), and so many requests. More would bury what his friends send.
    /// </summary>
    private const int MOST = 50;

    /// <summary>So many of each may come from one address. Accounts cost nothing, and the next stranger finds the mailbox open.</summary>
    private const int MOST_OF_ADDRESS = MOST / 2;

    /// <summary>So many of the requests may be one player's. He could take each back, and ask again for ever.</summary>
    private const int MOST_REQUESTS_OF_ONE = 3;

    /// <summary>What has come today: of everybody, where it names no sender, and of one player or address.</summary>
    private readonly Dictionary<(string Kind, int Receiver, object? From), int> m_counts = [];

    private int m_day;

    /// <summary>Whether a letter still reaches him, which then counts. Whoever asks holds the database, so nobody else counts.</summary>
    public bool TakesLetter(int receiver, int sender) =>
        !State.Population.HasBlocked(receiver, sender) && (IsKnown(receiver, sender) || Takes("letter", receiver, sender));

    /// <summary>The same of a request: to be his friend, or to join his clan.</summary>
    public bool TakesRequest(int receiver, int sender) => !State.Population.HasBlocked(receiver, sender)
        && Count(("request of one", receiver, sender), MOST_REQUESTS_OF_ONE) && Takes("request", receiver, sender);

    private bool IsKnown(int clientId, int other) =>
        State.Get<Friends>().AreFriends(clientId, other) || State.Get<Clans>().OfMember(clientId)?.Find(other) != null;

    /// <summary>What one address sends too much takes nothing from the others. Who has none, as simulated players, counts alone.</summary>
    private bool Takes(string kind, int receiver, int sender) =>
        Count((kind, receiver, State.Accounts.AddressOf(sender) ?? (object)sender), MOST_OF_ADDRESS) && Count((kind, receiver, null), MOST);

    private bool Count((string Kind, int Receiver, object? From) what, int most)
    {
        int today = State.Now / A_DAY;
        if (m_day != today)
            m_counts.Clear();

        m_day = today;
        return (m_counts[what] = m_counts.GetValueOrDefault(what) + 1) <= most;
    }
}
