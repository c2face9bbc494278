using System.Net;

namespace Server;

/// <summary>
/// How much of the disk each sender may fill in a day (UTC). What goes beyond isn't stored, and nothing that is stored makes room for it.
/// It is counted in memory, since nobody whom it holds back can restart the server.
/// </summary>
public sealed class DailyBudget(ServerState state) : Store(state)
{
    /// <summary>What a row takes beside its texts and records, with its place in the indexes.</summary>
    public const int ROW = 200;

    private const int A_DAY = 24 * 3600;

    /// <summary>In bytes. The busiest game fills a tenth of it with its record, its posts and its scores.</summary>
    private const int OF_ACCOUNT = 1 << 20, OF_BUSY_GAME = OF_ACCOUNT / 10;

    /// <summary>
    /// In bytes, for all that comes from one address without an account or with new ones: anybody could make a thousand of those. What one
    /// of them takes beyond a busy game must leave half of it to the others.
    /// </summary>
    private const int OF_ADDRESS = 10 << 20;

    /// <summary>In bytes. New players have a share of their own, which no large record can take from them.</summary>
    private const int OF_REGISTRATIONS = 1 << 20;

    private readonly Lock m_gate = new();
    private readonly Dictionary<object, long> m_taken = [];
    private readonly Dictionary<int, (IPAddress From, int NewUntil)> m_newcomers = [];
    private int m_day;

    /// <summary>
    /// False, and nothing is taken, when the account's budget doesn't allow so much today, or for a new one that of its address.
    /// </summary>
    /// <param name="from">Where somebody calls from who has nothing stored yet, however old his account is.</param>
    public bool TryTake(int clientId, long bytes, IPAddress? from = null)
    {
        lock (m_gate)
        {
            if (m_newcomers.TryGetValue(clientId, out (IPAddress From, int NewUntil) newcomer) && State.Now < newcomer.NewUntil)
                from = newcomer.From;
            long own = TakenBy(clientId) + bytes;
            return own <= OF_ACCOUNT && (from == null || TryTake(from, bytes, own <= OF_BUSY_GAME ? OF_ADDRESS : OF_ADDRESS / 2))
                && TryTake(clientId, bytes, OF_ACCOUNT);
        }
    }

    /// <summary>The same for somebody who has no account.</summary>
    public bool TryTake(IPAddress from, long bytes) => TryTake(from, bytes, OF_ADDRESS);

    /// <summary>The same for an account that is about to be made.</summary>
    public bool TryRegister(IPAddress from, long bytes) => TryTake((from, nameof(TryRegister)), bytes, OF_REGISTRATIONS);

    /// <summary>For a day, all that the new account stores counts for its address too.</summary>
    public void Welcome(int clientId, IPAddress from)
    {
        lock (m_gate)
            m_newcomers[clientId] = (from, State.Now + A_DAY);
    }

    private long TakenBy(object sender)
    {
        int today = State.Now / A_DAY;
        if (m_day != today)
        {
            m_taken.Clear();
            foreach (int old in m_newcomers.Where(entry => entry.Value.NewUntil <= State.Now).Select(entry => entry.Key).ToList())
                m_newcomers.Remove(old);
        }

        m_day = today;
        return m_taken.GetValueOrDefault(sender);
    }

    private bool TryTake(object sender, long bytes, long limit)
    {
        lock (m_gate)
        {
            long taken = TakenBy(sender) + bytes;
            if (taken > limit)
                return false;

            m_taken[sender] = taken;
            return true;
        }
    }
}
