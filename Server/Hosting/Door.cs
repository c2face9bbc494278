using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// Who may come in, and who stays. Each connection takes one of the files that the system allows to a process, so when there are many, one
/// makes room for the next: first of all somebody who was never invited.
/// </summary>
/// <param name="word">All paths begin with it. Null where nobody else can reach the server.</param>
public sealed class Door(string? word = null)
{
    /// <summary>Some systems allow a thousand files, and the server itself has two hundred open.</summary>
    public const int MOST_VISITORS = 500;

    private readonly Lock m_gate = new();

    /// <summary>Whoever came first stands first.</summary>
    private readonly List<Visitor> m_visitors = [];

    private readonly HashSet<IPAddress> m_knownAddresses = [];

    /// <summary>False for a request without the word. Who handles any other sees its path without it.</summary>
    public bool Admits(HttpContext http)
    {
        if (word != null)
        {
            if (http.Request.Path.Value?.Split('/', 3) is not ["", var shown, var rest]
                || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(shown), Encoding.UTF8.GetBytes(word)))
            {
                return false;
            }

            http.Request.Path = $"/{rest}";
        }

        http.Features.Get<Visitor>()!.Welcome();
        return true;
    }

    /// <param name="sendAway">Ends his connection.</param>
    public Visitor Enter(IPAddress address, Action sendAway)
    {
        var visitor = new Visitor(this, address, sendAway);
        Visitor? leaving = null;
        lock (m_gate)
        {
            if (m_visitors.Count >= MOST_VISITORS)
                m_visitors.Remove(leaving = ChooseWhoLeaves());
            m_visitors.Add(visitor);
        }

        leaving?.SendAway();
        return visitor;
    }

    internal void Welcome(Visitor visitor)
    {
        lock (m_gate)
        {
            visitor.IsWelcome = true;
            m_knownAddresses.Add(visitor.Address);
        }
    }

    internal void Leave(Visitor visitor)
    {
        lock (m_gate)
            m_visitors.Remove(visitor);
    }

    /// <summary>
    /// The oldest from whose address nobody was ever welcome. Without strangers it is the fault of whoever has the most connections.
    /// </summary>
    private Visitor ChooseWhoLeaves() =>
        m_visitors.Find(visitor => !visitor.IsWelcome && !m_knownAddresses.Contains(visitor.Address))
        ?? m_visitors.GroupBy(visitor => visitor.Address).MaxBy(group => group.Count())!.MinBy(visitor => visitor.IsWelcome)!;
}

/// <summary>A connection, for as long as it lasts.</summary>
public sealed class Visitor(Door door, IPAddress address, Action sendAway) : IDisposable
{
    internal IPAddress Address => address;
    internal bool IsWelcome { get; set; }

    /// <summary>He has shown the word, or proven an account.</summary>
    public void Welcome() => door.Welcome(this);

    public void Dispose() => door.Leave(this);

    internal void SendAway() => sendAway();
}
