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
    private const int OF_ACCOUNT = 1 << 20;

    /// <summary>
    /// In bytes, for all that comes from one address without an account or with a new one. It is enough for 300 new players.
    /// </summary>
    private const int OF_ADDRESS = 10 << 20;

    private readonly Lock m_gate = new();
    private readonly Dictionary<object, long> m_taken = [];
    private int m_day;

    /// <summary>False, and nothing is taken, when the account's budget doesn't allow so much today.</summary>
    public bool TryTake(int clientId, long bytes) => TryTake(clientId, bytes, OF_ACCOUNT);

    /// <summary>The same for somebody who has no account yet.</summary>
    public bool TryTake(IPAddress from, long bytes) => TryTake(from, bytes, OF_ADDRESS);

    private bool TryTake(object sender, long bytes, long limit)
    {
        lock (m_gate)
        {
            int today = State.Now / A_DAY;
            if (m_day != today)
                m_taken.Clear();
            m_day = today;

            long taken = m_taken.GetValueOrDefault(sender) + bytes;
            if (taken > limit)
                return false;

            m_taken[sender] = taken;
            return true;
        }
    }
}
