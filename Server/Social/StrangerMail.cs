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

    /// <summary>So many of the requests may be one player's. He could take each back, and ask again for ever.</summary>
    private const int MOST_REQUESTS_OF_ONE = 3;

    /// <summary>What has come today: letters and requests by receiver, and requests also by sender.</summary>
    private readonly Dictionary<int, int> m_letters = [], m_requests = [];

    private readonly Dictionary<(int Receiver, int Sender), int> m_requestsOfOne = [];
    private int m_day;

    /// <summary>Whether a letter still reaches him, which then counts. Whoever asks holds the database, so nobody else counts.</summary>
    public bool TakesLetter(int receiver, int sender) =>
        !State.Population.HasBlocked(receiver, sender) && (IsKnown(receiver, sender) || Count(m_letters, receiver, MOST));

    /// <summary>The same of a request: to be his friend, or to join his clan.</summary>
    public bool TakesRequest(int receiver, int sender) => !State.Population.HasBlocked(receiver, sender)
        && Count(m_requestsOfOne, (receiver, sender), MOST_REQUESTS_OF_ONE) && Count(m_requests, receiver, MOST);

    private bool IsKnown(int clientId, int other) =>
        State.Get<Friends>().AreFriends(clientId, other) || State.Get<Clans>().OfMember(clientId)?.Find(other) != null;

    private bool Count<T>(Dictionary<T, int> counts, T whose, int most) where T : notnull
    {
        int today = State.Now / A_DAY;
        if (m_day != today)
        {
            m_letters.Clear();
            m_requests.Clear();
            m_requestsOfOne.Clear();
        }

        m_day = today;
        return (counts[whose] = counts.GetValueOrDefault(whose) + 1) <= most;
    }
}
