namespace Server;

/// <summary>Whom each player has met last, so that the same faces don't return at once. Forgotten when the server ends.</summary>
public sealed class CrusadeOpponents(ServerState state) : Store(state)
{
    private const int REMEMBERED = 3;

    private readonly Dictionary<int, Queue<int>> m_met = [];

    /// <summary>The last three.</summary>
    public List<int> LastOf(int clientId)
    {
        lock (m_met)
            return [.. m_met.GetValueOrDefault(clientId) ?? []];
    }

    public void Remember(int clientId, int opponent)
    {
        lock (m_met)
        {
            Queue<int> last = m_met.TryGetValue(clientId, out Queue<int>? known) ? known : m_met[clientId] = new Queue<int>();
            last.Enqueue(opponent);
            if (last.Count > REMEMBERED)
                last.Dequeue();
        }
    }
}
